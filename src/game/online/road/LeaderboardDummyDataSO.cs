namespace Farlane.Game;

/// <summary>Authored rows whose names are ids of texts, from which a board can be made without any service.</summary>
public sealed class LeaderboardDummyDataSO(IReadOnlyList<LeaderboardTable.LeaderboardEntry> defaultOfflineEntries)
{
    public IReadOnlyList<LeaderboardTable.LeaderboardEntry> DefaultOfflineEntries => defaultOfflineEntries;

    /// <summary>Ranked copies of the rows in the player's language, with the player among them once there is a best score.</summary>
    public List<LeaderboardTable.LeaderboardEntry> GenerateProcessedEntries()
    {
        List<LeaderboardTable.LeaderboardEntry> rows = [.. defaultOfflineEntries];
        if (ScoreTracker.HighScore > 0)
            rows.Add(LeaderboardTable.NewOwnEntry());
        var table = new LeaderboardTable();
        table.Rank(rows.Select(row => row with { UserName = row.ShownName }));
        return table.ListEntry;
    }
}
