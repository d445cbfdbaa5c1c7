namespace Farlane.Game;

/// <summary>The table of best scores that needs no server: the rivals that <see cref="Community"/> names, and the player.</summary>
public sealed class LeaderboardsManager
{
    const int RowsAsked = 50;

    static readonly string[] leaderBoardId = ["zqHighestScore"];

    public enum LeaderboardType { HighestScore }

    public LeaderboardTable ResultTable { get; } = new();

    /// <summary>The games service takes no scores.</summary>
    public static void ResportScore(long score, LeaderboardType boardId, Action<bool>? actionCallBack) => actionCallBack?.Invoke(false);

    /// <summary>What the games service would be asked, if the table came from there.</summary>
    public static GamesBoard GetLeaderboardRequest(LeaderboardType id) => new(leaderBoardId[(int)id], FromRank: 1, RowsAsked);

    /// <summary>The table is complete when this returns.</summary>
    public void LoadLeaderboard(Action<bool>? callBack)
    {
        ResultTable.Rank([.. Community.Instance.ListLeaderboardEntries, LeaderboardTable.NewOwnEntry()]);
        callBack?.Invoke(true);
    }
}
