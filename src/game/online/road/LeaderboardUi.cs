namespace Farlane.Game;

/// <summary>Lists the whole table of the rivals on the road as its children, anew each time it is enabled.</summary>
public sealed class LeaderboardUi : Component
{
    [Authored] SceneObject DefaultEntry = null!;

    protected override void OnEnabled()
    {
        LeaderboardsManager boards = Community.Instance.Leaderboards;
        boards.LoadLeaderboard(null);
        Object.DestroyChildren();
        foreach ((int index, LeaderboardTable.LeaderboardEntry entry) in boards.ResultTable.ListEntry.Index())
        {
            SceneObject row = DefaultEntry.Copy(Object);
            row.Name = LeaderboardUiEntry.NameOfRow(index);
            row.Need<LeaderboardUiEntry>().Show(entry, entry.Rank);
        }
    }
}
