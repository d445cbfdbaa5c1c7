namespace Farlane.Game;

/// <summary>What is different about its object while the window is wider than high. What it does not name stays as it is.</summary>
public sealed class LandscapeModeModifier : PageComponent
{
    [Authored] Vector4? m_anchor;
    [Authored] Vector2? m_position;
    [Authored] Vector2? m_size;
    [Authored] float m_scale = 1;

    /// <summary>Objects that are active in landscape only, and those that are in portrait only.</summary>
    [Authored] SceneObject[] m_shows = [];
    [Authored] SceneObject[] m_hides = [];

    Place m_portrait;
    bool? m_isLandscape;

    protected override void Wake() => m_portrait = new Place(Rect.Anchors, Rect.AnchoredPosition, Rect.SizeDelta);

    protected override void OnEnabled() => FollowWindow();

    protected override void Step() => FollowWindow();

    void FollowWindow()
    {
        bool isLandscape = Screen.Width > Screen.Height;
        if (isLandscape == m_isLandscape)
            return;
        m_isLandscape = isLandscape;
        if (m_anchor is { } anchor)
            Rect.Anchors = isLandscape ? anchor : m_portrait.Anchor;
        if (m_position is { } position)
            Rect.AnchoredPosition = isLandscape ? position : m_portrait.Position;
        if (m_size is { } size)
            Rect.SizeDelta = isLandscape ? size : m_portrait.Size;
        if (m_scale != 1)
            Rect.LocalScale = isLandscape ? new Vector3(m_scale) : Vector3.One;
        foreach (SceneObject part in m_shows)
            part.Active = isLandscape;
        foreach (SceneObject part in m_hides)
            part.Active = !isLandscape;
    }

    readonly record struct Place(Vector4 Anchor, Vector2 Position, Vector2 Size);
}
