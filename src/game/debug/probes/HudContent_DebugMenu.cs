namespace Farlane.Game;

/// <summary>Marks the button that opens the debug page.</summary>
public sealed class HudContent_DebugMenu : Component;
