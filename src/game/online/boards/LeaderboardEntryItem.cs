namespace Farlane.Game;

/// <summary>One row of a board. Filling it allocates nothing but for a very long name, since a list does so while it scrolls.</summary>
public sealed class LeaderboardEntryItem : Component
{
    [Authored] Text playerNameText = null!;
    [Authored] Image playerAvatarImage = null!;
    [Authored] Text playerRankText = null!;
    [Authored] Image[] topRankImages = [];
    [Authored] Text scoreText = null!;
    [Authored] Image m_ground = null!;
    [Authored] Sprite m_ownGround = null!;

    public void SetData(LeaderboardManager.LeaderboardEntry entry)
    {
        if (string.IsNullOrEmpty(entry.playerId))
        {
            playerNameText.Content = "#Error";
            return;
        }
        FillGaps(entry);
        Span<char> digits = stackalloc char[LanguageUtils.LongestNumber];
        playerNameText.Content = PlayerName.ForBoards(entry.playerName);
        scoreText.Write(LanguageUtils.FormatNumber(entry.score, digits));
        playerAvatarImage.Sprite = Avatars.SpriteOf(entry.playerAvatarUrl);
        m_ground.Override = entry.IsPlayer ? m_ownGround : null;

        // Who has yet to run is listed all the same, on a Monday morning in the first place.
        ShowRank(entry.score > 0 ? entry.rank : -1);
    }

    /// <summary>0 is the first place; below it there is none.</summary>
    public void ShowRank(int rank)
    {
        for (int i = 0; i < topRankImages.Length; i++)
            topRankImages[i].Object.Active = i == rank;
        playerRankText.Object.Active = rank < 0 || rank >= topRankImages.Length;
        if (rank < 0)
            playerRankText.Write("-");
        else
            playerRankText.Write(rank + 1L);
    }

    static void FillGaps(LeaderboardManager.LeaderboardEntry entry)
    {
        if (entry.playerName == "")
        {
            entry.playerName = "#Unknown";
            Log.Warning($"Null player name: {entry.playerId}");
        }
        if (entry.playerAvatarUrl == "")
        {
            entry.playerAvatarUrl = Avatars.UrlOf(1);
            Log.Warning($"Null avatar, id: {entry.playerId}, name: {entry.playerName}");
        }
    }
}
