namespace Farlane.Game;

/// <summary>Holds the debug page's switch for drawing touches. Nothing draws them.</summary>
public sealed class JXDebugTouchRender : Component
{
    public static bool Active { get; set; }
}
