namespace Farlane.Game;

/// <summary>Keeps one rectangle to a greatest width inside its parent, when it is enabled again or when a callback asks.</summary>
public sealed class ClampContentWidth : PageComponent
{
    /// <summary>Its own when empty.</summary>
    [Authored] RectTransform? m_target;
    [Authored] float m_maximumWidth;

    RectTransform? m_parent;
    Vector2 m_cachedOffsetMin;
    Vector2 m_cachedOffsetMax;
    float m_cachedWidth;

    RectTransform Target => m_target ?? Rect;

    public void SetTransformOffsets()
    {
        if (m_parent is null)
            return;
        if (m_parent.Area.Width > m_maximumWidth && Target.Area.Width >= m_cachedWidth)
            Clamp(m_parent);
        else
            (Target.OffsetMin, Target.OffsetMax) = (m_cachedOffsetMin, m_cachedOffsetMax);
    }

    protected override void Start() => m_parent = Target.Object.Parent?.Transform as RectTransform;

    protected override void OnEnabled()
    {
        if (m_parent is null)
            return;
        (m_cachedOffsetMin, m_cachedOffsetMax, m_cachedWidth) = (Target.OffsetMin, Target.OffsetMax, Target.Area.Width);
        if (m_parent.Area.Width > m_maximumWidth)
            Clamp(m_parent);
    }

    void Clamp(RectTransform parent) => Target.SetSideMargins(SideMargins.For(m_maximumWidth, parent.Area.Width));
}
