/*
 * Turns one ranked entry into the texts, picture and flag that a row's template binds to; Show
 * sets them together, and the rank tests read back the text it stored.
 */
namespace Farlane.Game;

/// <summary>One row of the rivals on the road. Its template shows these values through bindings.</summary>
public sealed class LeaderboardUiEntry : Component
{
    public string Score = "999999";
    public string UserName = "UserName";
    public string Rank = "99";
    public Sprite? PlayerAvatar;
    public bool IsOwn;

    /// <summary>
    /// Compares text, so it relies on Show writing plain digits: rank 1 gives "1".
    /// </summary>
    public bool IsFirstRank => Rank == "1";
    public bool IsSecondRank => Rank == "2";
    public bool IsThirdRank => Rank == "3";
    public bool IsNormalRank => !IsFirstRank && !IsSecondRank && !IsThirdRank;

    public static string NameOfRow(int index) => $"LB Entry {index:D3}";

    public void Show(LeaderboardTable.LeaderboardEntry entry, long rank)
    {
        Score = LanguageUtils.FormatNumber(entry.Score);
        UserName = PlayerName.ForBoards(entry.ShownName);
        Rank = $"{rank}";
        PlayerAvatar = entry.AvatarImage ?? Community.Instance.DefaultAvatar;
        IsOwn = entry.IsMainPlayerEntry;
    }
}
