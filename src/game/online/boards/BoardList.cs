namespace Farlane.Game;

/// <summary>One board as an endless list. The next page is fetched ten rows ahead, and joins when the player reaches the end.</summary>
public sealed class BoardList : Component
{
    const int StartMarkIndex = 40;

    [Authored] int m_board;

    EndlessList m_list = null!;
    List<LeaderboardManager.LeaderboardEntry> m_entries = [];

    /// <summary>The row whose showing asks for the next page.</summary>
    int m_markIndex = StartMarkIndex;
    bool m_hasShownLastRow;

    static LeaderboardManager Boards => LeaderboardManager.Instance;

    protected override void Wake()
    {
        m_list = Need<EndlessList>();
        m_list.WhenFilled = OnInfiniteScrollFilled;
        m_list.WhenPulled = OnInfiniteScrollsPulled;
    }

    protected override void Step()
    {
        if (Boards.LeaderboardEntries[m_board] is { } loaded && loaded != m_entries)
        {
            m_entries = loaded;
            m_markIndex = StartMarkIndex;
            ShowAll();
        }
        else if (m_hasShownLastRow && m_entries.Count > m_list.Count)
            ShowAll();
    }

    void ShowAll()
    {
        m_hasShownLastRow = false;
        m_list.Show(m_entries.Count);
    }

    void OnInfiniteScrollFilled(int index, SceneObject row)
    {
        row.Need<LeaderboardEntryItem>().SetData(m_entries[index]);
        m_hasShownLastRow |= index == m_list.Count - 1;
        if (index >= m_markIndex)
            LoadNextPage();
    }

    /// <summary>At the end of the list no row is left to ask again for a page that failed.</summary>
    void OnInfiniteScrollsPulled(bool isAtEnd)
    {
        if (isAtEnd && m_list.Count > m_markIndex)
            LoadNextPage();
    }

    /// <summary>After a failure the next row that comes into view asks again.</summary>
    void LoadNextPage()
    {
        int mark = m_markIndex;
        m_markIndex += LeaderboardManager.MaxEntryCountPerRequest;
        Boards.LoadNextLeaderboardEntries(m_board, _ => { }, onFailed: () => m_markIndex = Math.Min(m_markIndex, mark));
    }
}
