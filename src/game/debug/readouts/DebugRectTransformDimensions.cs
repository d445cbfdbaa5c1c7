namespace Farlane.Game;

/// <summary>The size of a rectangle in whole units, for scripts and debuggers.</summary>
public sealed class DebugRectTransformDimensions : PageComponent
{
    [Authored] RectTransform? m_target;

    public float m_width => MathF.Round((m_target ?? Rect).Area.Width);
    public float m_height => MathF.Round((m_target ?? Rect).Area.Height);
}
