namespace Farlane.Game;

/// <summary>Sits on a list and gives all its rows one height.</summary>
public sealed class LeaderboardItemHeightController : Component
{
    [Authored] float m_leaderboardItemHeight = 210;
    [Authored] bool m_overrideItemHeight;

    /// <summary>Null leaves each row its own.</summary>
    public float? ItemHeight => m_overrideItemHeight ? m_leaderboardItemHeight : null;
}
