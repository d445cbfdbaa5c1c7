namespace Farlane.Game;

/// <summary>A row that takes its height from the list around it, if that wants to say.</summary>
public sealed class LeaderboardItemHeight : Component
{
    /// <summary>Its own when empty.</summary>
    [Authored] LayoutElement? m_layoutElement;

    protected override void OnEnabled()
    {
        m_layoutElement ??= Get<LayoutElement>();
        if (m_layoutElement is not null && Get<LeaderboardItemHeightController>(Reach.Parents)?.ItemHeight is { } height)
            m_layoutElement.Preferred = m_layoutElement.Preferred with { Y = height };
    }
}
