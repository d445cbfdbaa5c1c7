namespace Farlane.Game;

/// <summary>
/// One board as an endless list, which opens at the player's own place. The next page is fetched ten rows ahead, and joins when he
/// reaches the end.
/// </summary>
public sealed class BoardList : Component
{
    const int PageSize = LeaderboardManager.MaxEntryCountPerRequest, StartMarkIndex = 40;

    /// <summary>Each page on the way to the player's place is a request, so for a place beyond this one the list opens at the top.</summary>
    const int FarthestOwnPlace = 300;

    const double LongestWaitForOwnPlace = .8;

    [Authored] int m_board;

    EndlessList m_list = null!;
    List<LeaderboardManager.LeaderboardEntry> m_entries = [];

    /// <summary>They are shown when they reach down to the player's place, or when he has waited long enough.</summary>
    List<LeaderboardManager.LeaderboardEntry> m_newest = [];
    double m_waitsUntil;

    /// <summary>The row whose showing asks for the next page.</summary>
    int m_markIndex = StartMarkIndex;
    bool m_hasShownLastRow;

    public bool IsEmpty => m_entries.Count == 0;

    static LeaderboardManager Boards => LeaderboardManager.Instance;

    protected override void Wake()
    {
        m_list = Need<EndlessList>();
        m_list.WhenFilled = OnInfiniteScrollFilled;
        m_list.WhenPulled = OnInfiniteScrollsPulled;
    }

    protected override void OnEnabled() => ShowOwnPlace();

    protected override void Step()
    {
        if (Boards.LeaderboardEntries[m_board] is { } loaded && loaded != m_newest)
        {
            m_newest = loaded;
            m_waitsUntil = Time.RealNow + LongestWaitForOwnPlace;
            m_markIndex = StartMarkIndex;
        }
        if (m_newest != m_entries)
            ShowNewest();
        else if (m_hasShownLastRow && m_entries.Count > m_list.Count)
            ShowAll();
    }

    void ShowNewest()
    {
        if (HoldsOwnPlace(m_newest) || Time.RealNow > m_waitsUntil)
        {
            m_entries = m_newest;
            ShowAll();
            ShowOwnPlace();
        }
        else if (m_newest.Count > m_markIndex)
            LoadNextPage();
    }

    /// <summary>Also when he has no place, or none within reach.</summary>
    bool HoldsOwnPlace(List<LeaderboardManager.LeaderboardEntry> rows)
    {
        bool isWholeBoard = rows.Count == 0 || rows.Count % PageSize > 0;
        return isWholeBoard
            || Boards.PlayerRankInfoes[m_board] is { } own && (own.score == 0 || own.rank > FarthestOwnPlace || rows.Exists(row => row.IsPlayer));
    }

    void ShowOwnPlace()
    {
        if (m_entries.FindIndex(row => row.IsPlayer) is >= 0 and var place)
            m_list.Centre(place);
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
        m_markIndex += PageSize;
        Boards.LoadNextLeaderboardEntries(m_board, _ => { }, onFailed: () =>
        {
            m_markIndex = Math.Min(m_markIndex, mark);
            m_waitsUntil = 0;
        });
    }
}
