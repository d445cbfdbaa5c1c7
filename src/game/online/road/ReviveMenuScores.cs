/*
 * Each time it is enabled, compares the current friend's score with the score at the end of the
 * run, then hides the panel or fills it with the gap, name and picture.
 */
namespace Farlane.Game;

/// <summary>On the revive page, a reason to go on: the rival who was nearly passed.</summary>
public sealed class ReviveMenuScores : Component
{
    [Authored] SceneObject m_panel = null!;
    [Authored] Text m_friendScoreText = null!;
    [Authored] Text m_friendNameText = null!;
    [Authored] Image m_friendImageU = null!;
    [Authored] Sprite m_defaultFriendImage = null!;

    protected override void OnEnabled()
    {
        LeaderboardTable.LeaderboardEntry? friend = HudContent_FriendDisplay.CurrentFriend;
        // Without a friend the comparison of null with a number is false, so the panel is hidden
        // and the lines below can rely on a friend.
        m_panel.Active = friend?.Score > ScoreTracker.ScoreAtEnd && HudContent_FriendDisplay.Instance.IsFriendNear;
        if (!m_panel.Active)
            return;
        string gap = LanguageUtils.FormatNumber(ScoreTracker.PointsMissingTo(friend!.Score));
        m_friendScoreText.Content = QVLanguage.Strings.Format("REVIVE_REMAINING", gap);
        m_friendNameText.Content = friend.ShownName;
        m_friendImageU.Sprite = friend.AvatarImage ?? m_defaultFriendImage;
    }
}
