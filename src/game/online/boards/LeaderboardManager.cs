namespace Farlane.Game;

/// <summary>
/// The all-time and the weekly board. Rows are read from the game backend; scores go to the game's own backend, which also decides
/// on last week's prize. A load that fails leaves the rows as they were.
/// </summary>
public sealed partial class LeaderboardManager : MonoSingleton<LeaderboardManager>
{
    public const int AllTime = 0, Weekly = 1, Boards = 2;
    public const int MaxEntryCountPerRequest = 50;

    const int RowsAround = 11;

    [Authored] Sprite[] avatarSprites = [];

    readonly int[] currentLeaderboardVersions = new int[Boards];
    readonly bool[] m_hasFailed = new bool[Boards];
    bool m_isReporting;

    /// <summary>The menu may have looked for waiting scores before there was a connection.</summary>
    bool m_isNewLogin;

    public event Action? onPrizeTableLoaded;

    /// <summary>With the index of the board, like the next.</summary>
    public event Action<int>? onLeaderboardsLoaded;
    public event Action<int>? onPlayerRankInfoesLoaded;

    public static List<string> ListLeaderboardName { get; private set; } = [];

    /// <summary>Each board's rows from the top, as far as they are loaded. Null before its first load, like the player's own row.</summary>
    public List<LeaderboardEntry>?[] LeaderboardEntries { get; } = new List<LeaderboardEntry>?[Boards];
    public LeaderboardEntry?[] PlayerRankInfoes { get; } = new LeaderboardEntry?[Boards];
    public List<LeaderboardEntry> EntriesWeekAround { get; } = [];
    public List<LeaderboardPrizeEntry> PrizeTable { get; private set; } = [];
    public DateTime? NextWeekReset { get; private set; }
    public IReadOnlyList<Sprite> AvatarSprites => avatarSprites;

    /// <summary>The loaded rows are last week's.</summary>
    bool IsWeekOver => API.DateTime >= NextWeekReset;

    protected override void Start()
    {
        // When the score is final.
        EventDispatch.RegisterInterest("OnGameFinished", this, EventDispatch.Priority.Low);
        PlayFabManager.OnInitialized += InitData;
        PlayFabManager.OnPlayerProfileChanged += GetLeaderboardsInfo;
        if (PlayFabManager.IsLoggedIn)
            InitData();
    }

    /// <summary>The last load has failed, or none can be made, so waiting is of no use.</summary>
    public bool IsUnreachable(int index)
        => PlayFabManager.IsLoggedIn ? m_hasFailed[index] || index >= ListLeaderboardName.Count : !PlayFabManager.IsLoginExpected;

    public int GetHighScoreWeek() => IsWeekOver ? 0 : PlayerRankInfoes[Weekly]?.score ?? 0;

    public Sprite? GetAvatarSprite(int index) => (uint)index < avatarSprites.Length ? avatarSprites[index] : null;

    public Texture? GetAvatarTexture(int index) => GetAvatarSprite(index)?.Texture;

    public void GetLeaderboardsInfo()
    {
        // Whether a score is of this week is known once the weekly board is. Before that, the save may not even be loaded.
        if (NextWeekReset is null || m_isReporting || !Unsent.Exists(score => score.IsOwn))
            LoadBoards();
        else
            ReportScore(BestOfThisWeek());
    }

    /// <summary>Asks once more for what could not be had. Until it comes, it counts as out of reach.</summary>
    public void TryAgain()
    {
        PlayFabManager.LogInIfNeeded();
        for (int index = 0; index < Boards; index++)
            if (m_hasFailed[index])
                Load(index);
    }

    public void GetLeaderboards(int index)
    {
        m_hasFailed[index] = false;
        Load(index);
    }

    /// <summary>Appends the next page and passes it on; an empty one at the end of the board.</summary>
    public void LoadNextLeaderboardEntries(int leaderboardIndex, Action<List<LeaderboardEntry>> onLoaded, Action onFailed)
    {
        if (LeaderboardEntries[leaderboardIndex] is not { } loaded)
            return;
        PlayFabManager.GetLeaderboard(ListLeaderboardName[leaderboardIndex], loaded.Count, MaxEntryCountPerRequest, Append, onFailed);

        void Append(BoardPage page)
        {
            // The board was loaded anew meanwhile, and this page would not join on.
            if (loaded != LeaderboardEntries[leaderboardIndex])
                return;
            List<LeaderboardEntry> added = EntriesOf(page.Rows);
            loaded.AddRange(added);
            onLoaded(added);
        }
    }

    /// <summary>
    /// Sent only when the score, or the best ever, beats the player's on a board, and then for every board, the higher of the two. The
    /// boards are loaded again either way.
    /// </summary>
    public void ReportScore(int score)
    {
        // Also while the request is under way: the game may be closed before the answer comes.
        UnsentScore unsent = KeepUnsent(score);
        int[] boards = [.. Enumerable.Range(0, Math.Min(Boards, ListLeaderboardName.Count))];

        // A newcomer has an id before his name is taken, which completes the login and brings the boards.
        if (PlayFabManager.ID is not { } player || boards.Length == 0)
            return;
        List<int> scores = [.. boards.Select(board => Math.Max(score, board == AllTime ? BestScore() : KnownScore(board)))];
        if (!Array.Exists(boards, board => scores[board] > KnownScore(board)))
        {
            Forget(unsent, scores[AllTime]);
            LoadBoards();
            return;
        }
        SortTempWeekAroundEntries(Math.Max(score, GetHighScoreWeek()));
        MenuMainMenu.Instance.m_isUpdateScoreText = true;
        MenuMainMenu.Instance.updateHighLeaderboardWeekScore(score);
        m_isReporting = true;
        API.Instance.ReportLeaderboardScore(
            player,
            [.. boards.Select(board => ListLeaderboardName[board])],
            scores,
            [.. boards.Select(board => currentLeaderboardVersions[board])],
            isTaken =>
            {
                m_isReporting = false;
                if (isTaken)
                    Forget(unsent, scores[AllTime]);
                LoadBoards();
            });
    }

    /// <summary>Moves the player up among the rows around, so that the results need not wait for the server. An equal score does not pass.</summary>
    public void SortTempWeekAroundEntries(int newScore)
    {
        List<LeaderboardEntry> rows = EntriesWeekAround;
        int place = rows.FindIndex(row => row.IsPlayer);
        if (place < 0)
            return;
        LeaderboardEntry own = rows[place];
        for (; place > 0 && rows[place - 1].score < newScore; place--)
            rows[place] = rows[place - 1].At(rows[place].rank, rows[place - 1].score);
        rows[place] = own.At(rows[place].rank, newScore);
    }

    public void SortTemporaryWeekAroundEntries(int newScoreAdded)
        => SortTempWeekAroundEntries((EntriesWeekAround.Find(row => row.IsPlayer)?.score ?? 0) + newScoreAdded);

    static List<LeaderboardEntry> EntriesOf(BoardRow[] rows) => [.. rows.Select(row => new LeaderboardEntry(row))];

    void LoadBoards()
    {
        GetLeaderboards(AllTime);
        GetLeaderboards(Weekly);
    }

    int KnownScore(int board) => board == Weekly ? GetHighScoreWeek() : PlayerRankInfoes[board]?.score ?? 0;

    /// <summary>The best of the save may never have been reported.</summary>
    int BestScore()
    {
        long best = SavePast.IsBestScoreAnothers ? 0 : ScoreTracker.HighScore;
        return (int)Math.Clamp(Math.Max(best, BestOwn(Unsent)), KnownScore(AllTime), int.MaxValue);
    }

    void InitData()
    {
        // The last connect may have brought no configuration; then the names from before still hold.
        if (API.Instance.AppConfig?.leaderboards.OfType<LeaderboardConfig>().ToList() is { } boards)
        {
            ListLeaderboardName = [.. boards.Select(board => board.name)];
            PrizeTable = boards.FindLast(board => board.rewards.Count > 0)?.PrizeTable ?? [];
        }
        onPrizeTableLoaded?.Invoke();
        m_isNewLogin = true;
        LoadBoards();
    }

    void Load(int index)
    {
        if (!PlayFabManager.IsLoggedIn || index >= ListLeaderboardName.Count)
            return;
        PlayFabManager.GetLeaderboard(
            ListLeaderboardName[index], 0, MaxEntryCountPerRequest, page => TakeFirstPage(index, page), () => m_hasFailed[index] = true);
        GetPlayerRankInfo(index);
    }

    void TakeFirstPage(int index, BoardPage page)
    {
        m_hasFailed[index] = false;
        LeaderboardEntries[index] = EntriesOf(page.Rows);
        currentLeaderboardVersions[index] = page.Version;
        if (index == Weekly)
        {
            // Else last week's score would pass for this week's until the own row has come.
            if (page.NextReset > NextWeekReset)
                PlayerRankInfoes[Weekly] = null;
            NextWeekReset = page.NextReset;
            GetLastWeekRank(page.Version);
        }
        onLeaderboardsLoaded?.Invoke(index);
    }

    void GetPlayerRankInfo(int index)
        => PlayFabManager.GetPlayerLeaderboardInfo(ListLeaderboardName[index], version: null, index == Weekly ? RowsAround : 1, rows =>
        {
            if (index == Weekly)
            {
                EntriesWeekAround.Clear();
                EntriesWeekAround.AddRange(EntriesOf(rows));
            }
            if (Array.Find(rows, row => row.PlayerId == PlayFabManager.ID) is not { } own)
                return;
            PlayerRankInfoes[index] = new LeaderboardEntry(own);
            onPlayerRankInfoesLoaded?.Invoke(index);
            if (MenuMainMenu.Instance is { } menu)
                menu.updateHighLeaderboardWeekScore(0);
            else
                Log.Info("MenuMainMenu.Instance is null when getleaderboard");
            if (index == Weekly && m_isNewLogin)
                ReportWaitingScores();
        });

    void ReportWaitingScores()
    {
        m_isNewLogin = false;
        if (PropertyStore.IsSaveGameLoaded() && Unsent.Exists(score => score.IsOwn))
            GetLeaderboardsInfo();
    }

    /// <summary>A row of a board, with what other players wrote made fit to show.</summary>
    public sealed class LeaderboardEntry(BoardRow row)
    {
        const int LongestName = 25;

        public string playerId = row.PlayerId;
        public string playerName = ForeignText.Line(row.DisplayName, LongestName);
        public string playerAvatarUrl = row.AvatarUrl ?? "";
        public int score = row.Value;

        /// <summary>0 is the first place.</summary>
        public int rank = row.Position;

        public bool IsPlayer => playerId == PlayFabManager.ID;

        /// <summary>The same player in another place. The old row stays as it is, since a page may still show it.</summary>
        public LeaderboardEntry At(int newRank, int newScore)
        {
            var moved = (LeaderboardEntry)MemberwiseClone();
            moved.rank = newRank;
            moved.score = newScore;
            return moved;
        }
    }
}
