using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

/// <summary>Fills a fixed set of rows with the rivals on the road, and scrolls the player's own row into the middle.</summary>
public sealed class HighScorePopulator : Component
{
    [Authored] int m_entriesToShow = 11;
    [Authored] SceneObject m_entryTemplate = null!;

    /// <summary>Shown while the board has no more rows than the next says.</summary>
    [Authored] SceneObject m_emptyBoardContent = null!;
    [Authored] int m_maximumEntriesForEmptyContent = 4;
    [Authored] ScrollView viewport = null!;

    readonly List<LeaderboardUiEntry> m_panelEntries = [];

    protected override void OnEnabled()
    {
        if (m_panelEntries.Count == 0)
            CreateIndividualEntries();
        Community.Instance.Leaderboards.LoadLeaderboard(OnLoadLeaderboardComplete);
    }

    void CreateIndividualEntries()
    {
        for (int i = 0; i < m_entriesToShow; i++)
        {
            SceneObject row = m_entryTemplate.Copy(Object);
            row.Name = LeaderboardUiEntry.NameOfRow(i);
            m_panelEntries.Add(row.Need<LeaderboardUiEntry>());
        }
    }

    void OnLoadLeaderboardComplete(bool success)
    {
        List<LeaderboardTable.LeaderboardEntry> entries = Community.Instance.Leaderboards.ResultTable.ListEntry;
        PlayerStats.SetStat(LeaderBoard_Size, entries.Count);
        PlayerStats.SetStat(LeaderBoard_Rank, (int)(entries.Find(entry => entry.IsMainPlayerEntry)?.Rank ?? 0));
        PopulateHighScoreEntries([.. entries.Where(entry => entry.Score > 0)]);
    }

    void PopulateHighScoreEntries(List<LeaderboardTable.LeaderboardEntry> entries)
    {
        foreach ((int index, LeaderboardUiEntry row) in m_panelEntries.Index())
        {
            row.Object.Active = index < entries.Count;
            if (index < entries.Count)
                row.Show(entries[index], entries[index].Rank);
        }
        m_emptyBoardContent.Active = entries.Count < m_maximumEntriesForEmptyContent;
        if (m_panelEntries.Find(row => row.Object.Active && row.IsOwn) is { } own)
            StartRoutine(CentreSnapToEntry((RectTransform)own.Transform));
    }

    IEnumerator CentreSnapToEntry(RectTransform row)
    {
        // The rows have their places after the next layout.
        yield return null;
        float window = viewport.Rect.Area.Height;
        float range = viewport.Content!.Area.Height - window;
        if (range > 0)
            viewport.Place = new Vector2(0, 1 - Math.Clamp((-row.AnchoredPosition.Y - window / 2) / range, 0, 1));
    }
}
