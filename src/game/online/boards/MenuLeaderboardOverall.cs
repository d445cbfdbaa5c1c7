using static Farlane.Game.LeaderboardManager;

namespace Farlane.Game;

/// <summary>The weekly and the all-time board, the player's own place on each, and the time until the week's prizes are given.</summary>
public sealed partial class MenuLeaderboardOverall : MenuRoot
{
    const double SecondsBetweenTries = 5;

    [Authored] Text headerText = null!;
    [Authored] Text m_countdown = null!;

    // By the index of their board.
    [Authored] BoardList[] infiniteScrolls = [];
    [Authored] Image[] m_tabs = [];

    [Authored] Sprite m_chosenTab = null!;
    [Authored] LeaderboardEntryItem m_ownRow = null!;
    [Authored] Text m_ownPrize = null!;
    [Authored] SceneObject m_loading = null!;
    [Authored] SceneObject m_unreachable = null!;
    [Authored] SceneObject m_empty = null!;

    int m_board = Weekly;
    long m_secondsShown;
    DateTime m_weekReloaded;
    double m_nextTry;

    /// <summary>Null until the game's scenes are loaded.</summary>
    public static MenuLeaderboardOverall Instance { get; private set; } = null!;

    static LeaderboardManager Manager => LeaderboardManager.Instance;

    protected override void Start()
    {
        base.Start();
        Instance = this;
        Manager.onPlayerRankInfoesLoaded += _ => ShowOwnRow();
        Manager.onPrizeTableLoaded += ShowDescription;
    }

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        PlayFabManager.LogInIfNeeded();
        Manager.GetLeaderboardsInfo();
        m_secondsShown = -1;
        ShowDescription();
        ShowBoard(Weekly);
        if (Manager.LastWeekPrize is { } prize)
            Dialog_LastWeekPrize.ShowRewardPopup(prize);
        TallScreenBanner.Show(this);
    }

    protected override void Step()
    {
        if (!IsShowing)
            return;
        ShowState();
        CountDown();
        TryAgain();
    }

    public override void Hide()
    {
        base.Hide();
        TallScreenBanner.Hide();
    }

    public void ShowBoard(int board)
    {
        m_board = board;
        for (int i = 0; i < m_tabs.Length; i++)
            m_tabs[i].Override = i == board ? m_chosenTab : null;
        headerText.Object.Parent!.Active = board == Weekly;
        ShowOwnRow();
        ShowState();
    }

    void ShowDescription()
    {
        LeaderboardPrizeEntry? lastBand = Manager.PrizeTable.LastOrDefault();
        headerText.Content = lastBand is null
            ? QVLanguage.Strings.GetString("LEADERBOARD_PRIZES_BY_MAIL")
            : QVLanguage.Strings.Format("LEADERBOARD_DESC", LanguageUtils.FormatNumber(lastBand.rankTo));
    }

    void ShowOwnRow()
    {
        if (!IsShowing)
            return;
        LeaderboardEntry? own = Manager.PlayerRankInfoes[m_board];
        m_ownRow.Object.Active = own is not null;
        if (own is null)
            return;
        m_ownRow.SetData(own);
        int stars = m_board == Weekly && own.score > 0 ? Manager.PrizeFor(own.rank + 1)?.QuantityOf(StoreContent.CashStoreId) ?? 0 : 0;
        m_ownPrize.Write(stars);
        m_ownPrize.Object.Parent!.Active = stars > 0;
    }

    /// <summary>Rows that could not be loaded again give way to the notice, since they may be days old.</summary>
    void ShowState()
    {
        bool isUnreachable = Manager.IsUnreachable(m_board);
        int? rows = Manager.LeaderboardEntries[m_board]?.Count;
        m_unreachable.Active = isUnreachable;
        m_loading.Active = !isUnreachable && rows != 0 && infiniteScrolls[m_board].IsEmpty;
        m_empty.Active = !isUnreachable && rows == 0;
        for (int i = 0; i < infiniteScrolls.Length; i++)
            infiniteScrolls[i].Object.Active = i == m_board && !isUnreachable;
    }

    /// <summary>The boards come by themselves as soon as they can be reached.</summary>
    void TryAgain()
    {
        if (!Manager.IsUnreachable(m_board) || !Internet.ConnectionAvailable() || Time.RealNow < m_nextTry)
            return;
        m_nextTry = Time.RealNow + SecondsBetweenTries;
        Manager.TryAgain();
    }

    /// <summary>At zero the new week is loaded.</summary>
    void CountDown()
    {
        if (Manager.NextWeekReset is not { } reset)
            return;
        long seconds = Math.Max(0, (long)(reset - API.DateTime).TotalSeconds - 1);
        if (seconds != m_secondsShown)
            WriteCountdown(seconds);
        if (API.DateTime < reset || m_weekReloaded == reset)
            return;
        m_weekReloaded = reset;
        Manager.GetLeaderboardsInfo();
    }

    /// <summary>The hours go beyond 24.</summary>
    void WriteCountdown(long seconds)
    {
        m_secondsShown = seconds;
        TimeSpan left = TimeSpan.FromSeconds(seconds);
        Span<char> text = stackalloc char[LanguageUtils.LongestNumber];
        ((long)left.TotalHours).TryFormat(text, out int hours, "00");
        left.TryFormat(text[hours..], out int rest, @"\:mm\:ss");
        m_countdown.Write(text[..(hours + rest)]);
    }
}
