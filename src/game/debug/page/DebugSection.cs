namespace Farlane.Game;

/// <summary>A group of controls on the debug page. Sections that name the same tab are shown together.</summary>
public sealed class DebugSection : Component
{
    [Authored] public string Tab { get; set; } = "";

    /// <summary>Its tab is left out where the game runs without the local services.</summary>
    [Authored] public bool NeedsServices { get; set; }
}
