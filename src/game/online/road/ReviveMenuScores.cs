namespace Farlane.Game;

/// <summary>On the revive page, a reason to go on: the rival who was nearly passed.</summary>
public sealed class ReviveMenuScores : Component
{
    [Authored] SceneObject m_panel = null!;
    [Authored] Text m_friendScoreText = null!;
    [Authored] Text m_friendRankText = null!;
    [Authored] Text m_friendNameText = null!;
    [Authored] Image m_friendImageU = null!;
    [Authored] Sprite m_defaultFriendImage = null!;

    protected override void OnEnabled()
    {
        LeaderboardTable.LeaderboardEntry? friend = HudContent_FriendDisplay.CurrentFriend;
        long gap = friend is not null && HudContent_FriendDisplay.Instance.IsFriendNear ? friend.Score - ScoreTracker.CurrentScore : 0;
        m_panel.Active = gap > 0;
        if (gap <= 0)
            return;
        m_friendScoreText.Content = QVLanguage.Strings.Format("REVIVE_FRIEND_POINTS", LanguageUtils.FormatNumber(gap));
        m_friendRankText.Content = $"{friend!.Rank}";
        m_friendNameText.Content = QVLanguage.Strings.Format("REVIVE_FRIEND_NAME", friend.ShownName);
        m_friendImageU.Sprite = friend.AvatarImage ?? m_defaultFriendImage;
    }
}
