using System.Globalization;

namespace Farlane.Game;

/// <summary>
/// The tickets that event runs cost. One comes free at every interval, also while the game is closed. A ticket is pledged at the
/// press and taken only when the run starts.
/// </summary>
public sealed partial class EventTicketController : Component
{
    const string FlagsRoot = "ticketController";
    const string CountProperty = "eventTicketCount";
    const string NextTicketProperty = "timeTillNextFreeTicket";
    const string m_dateTimeFormat = "G";

    /// <summary>Real seconds. Without the server's clock by then, there is none.</summary>
    const float LongestWaitForClock = 10;

    [Authored] int m_startingTicketCount = 2;
    [Authored] int m_ticketsMax = 3;

    /// <summary>Only shown: a run always takes one.</summary>
    [Authored] int m_ticketEntryCost = 1;
    [Authored] int m_ticketVKRCost = 3;
    [Authored] int m_ticketsPerFreeReward = 1;
    [Authored] int m_minDeltaBetweenFreeTickets = 30;

    int m_ticketCount;
    bool m_ticketPayedForRun;
    DateTime m_nextTicketRewardDate;
    bool m_updateTimeUntilFreeTicket;

    public bool m_ticketPledged { get; private set; }

    public int TicketsCount => m_ticketCount;
    public int MaxTicketsAllowed => m_ticketsMax;
    public int EventTicketEntryCost => m_ticketEntryCost;
    public int TicketVKRCost => m_ticketVKRCost;
    public bool HasEnoughTicketsToAccessEvent => m_ticketCount > 0;
    public bool IsTicketedEventActive => FestiveEventManager.GetFestiveEvent() is { IsTicketEvent: true, IsOver: false };

    /// <summary>The last run was paid with a ticket, and there are tokens left to find.</summary>
    public bool OffersAnotherRun => m_ticketPayedForRun && IsTicketedEventActive && !EventProgress.IsProgressComplete;

    /// <summary>In seconds.</summary>
    public int DeltaTimeBetweenFreeTickets => (int)Interval.TotalSeconds;
    public int TimeUntilNextFreeTicketInt => (int)(m_nextTicketRewardDate - Now).TotalSeconds;

    public string TimeUntilNextFreeTicketString
        => m_updateTimeUntilFreeTicket ? $@"{TimeSpan.FromSeconds(Math.Max(TimeUntilNextFreeTicketInt, 0)):mm\:ss}" : "--:--:--:--";

    static DateTime Now => DCTime.GetCurrentTimeUtc();

    TimeSpan Interval => TimeSpan.FromMinutes(m_minDeltaBetweenFreeTickets);

    public bool HasPledgedTicketForRun() => m_ticketPledged;

    public bool HasPaidForEventRun() => m_ticketPayedForRun;

    public void TicketPledgedForRun() => m_ticketPledged = true;

    public void TicketPledgeCancelled()
    {
        m_ticketPledged = false;
        PayedRunEnded();
    }

    public void PayedRunEnded() => m_ticketPayedForRun = false;

    public void GiveTickets(int amount)
    {
        m_ticketCount = (int)Math.Clamp((long)m_ticketCount + amount, 0, m_ticketsMax);
        PropertyStore.Store(CountProperty, m_ticketCount);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    /// <summary>An open event takes none.</summary>
    public void RemoveTickets(int amount)
    {
        if (FestiveEventManager.GetFestiveEvent() is { IsTicketEvent: false })
            return;
        GiveTickets(-amount);
        ScheduleTicketsReady();
    }

    public void SetTicketRewardDate(DateTime date)
    {
        m_nextTicketRewardDate = date;
        StoreDate(NextTicketProperty, date);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    public void UpdateTimeUntilFreeTicket()
    {
        if (!m_updateTimeUntilFreeTicket)
            return;
        MendDate();
        if (TimeUntilNextFreeTicketInt < 1)
            GiveFreeTickets(1, Now + Interval);
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterests(this,
            "FeatureStateReady", "FestiveEventIntroduced", "FestiveEventActivated", "OnNewGameStarted", "GameOverFlowEnd", "OnEventAwarded");
        EventDispatch.RegisterInterest("MainMenuActive", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterest("OnStorePurchaseCompleted", this, EventDispatch.Priority.Lowest);
        LoadEvent.RegisterInterest(this);

        // A laptop's sleep earns tickets as a closed game does, and a changed clock earns none. The server knows which it was.
        API.OnClockJumped += AwaitClock;

        // The notice that waits speaks the old language.
        QVLanguageState.Changed += ScheduleTicketsReady;
    }

    protected override void Step() => UpdateTimeUntilFreeTicket();

    protected override void OnAppPaused(bool isPaused)
    {
        if (isPaused)
            OnAppQuit();
    }

    protected override void OnAppQuit()
    {
        if (FestiveEventManager.EventIsActiveAndLoaded())
            ScheduleTicketsReady();
    }

    static void StoreDate(string property, DateTime date)
        => PropertyStore.Store(property, date.ToString(m_dateTimeFormat, CultureInfo.InvariantCulture));

    static void ReportTicket(string paidWith) => GameAnalytics.Instance.eventnewBenefitGrantedFromSpecialEvent("Event_Ticket", "event_menu", paidWith);

    static int Flag(int present, string key, int smallest) => Math.Max(FeatureState.GetIntWithDefault(present, FlagsRoot, key), smallest);

    void GiveFreeTickets(int amount, DateTime nextDate) => PropertyStore.SaveAfter(() =>
    {
        GiveTickets(amount);
        SetTicketRewardDate(nextDate);
        ReportTicket("time");
    });

    void AwaitClock()
    {
        m_updateTimeUntilFreeTicket = false;
        StopRoutines();
        StartRoutine(CatchUpSoon());
    }

    IEnumerator CatchUpSoon()
    {
        double end = Time.RealNow + LongestWaitForClock;
        do
            yield return null;
        while (!(DCTimeValidation.TrustedTime && FeatureState.Ready) && Time.RealNow < end);
        CatchUp();
    }

    /// <summary>Gives what fell due while the game was closed or the laptop slept, and goes on from the last due date.</summary>
    void CatchUp()
    {
        if (m_updateTimeUntilFreeTicket)
            return;
        m_updateTimeUntilFreeTicket = true;
        MendDate();
        TimeSpan overdue = Now - m_nextTicketRewardDate;
        if (overdue < TimeSpan.Zero)
            return;
        long intervals = overdue.Ticks / Interval.Ticks + 1;
        int earned = (int)Math.Min(intervals * m_ticketsPerFreeReward, m_ticketsMax);
        GiveFreeTickets(earned, m_nextTicketRewardDate.AddTicks(intervals * Interval.Ticks));
    }

    /// <summary>The server may correct a clock that ran ahead while the game is open, too.</summary>
    void MendDate()
    {
        if (DCTime.IsDatedAhead(m_nextTicketRewardDate, Interval))
            SetTicketRewardDate(Now + Interval);
    }

    /// <summary>Nobody is told of tickets that he has no use for: the event takes none, or is over by then.</summary>
    void ScheduleTicketsReady()
    {
        int secondsUntilFull = TimeUntilNextFreeTicketInt + (m_ticketsMax - m_ticketCount - 1) * DeltaTimeBetweenFreeTickets;
        bool areOfUse = FestiveEventManager.GetFestiveEvent() is { IsTicketEvent: true, IsOver: false } fe
            && fe.GetTimeRemaining().TotalSeconds > secondsUntilFull;
        if (areOfUse && m_ticketCount < m_ticketsMax && secondsUntilFull > 0)
            LocalNotifications.ScheduleLocalNotification(secondsUntilFull, LocalNotifications.TYPE.TICKETS_READY);
    }

    void PayForRun()
    {
        // What was earned while away comes first, or it would refill the ticket that is taken now.
        CatchUp();
        if (m_ticketCount == m_ticketsMax)
            SetTicketRewardDate(Now + Interval);
        RemoveTickets(1);
        m_ticketPledged = false;
        m_ticketPayedForRun = true;
        PlayerStats.IncreaseStat(PlayerStats.StatNames.EventRuns_Total, 1);
        PlayerStats.IncreaseStat(PlayerStats.StatNames.EventRuns_Session, 1);
        FestiveEventManager.SaveFirstAttemptDate();
    }

    DateTime ReadNextTicketDate(string? saved)
    {
        const DateTimeStyles AsUtc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;

        if (saved is null)
            return Now + Interval;
        if (saved == "")
            return DateTime.MinValue;
        if (DateTime.TryParse(saved, CultureInfo.InvariantCulture, AsUtc, out DateTime date))
            return date;
        Log.Error("Couldn't parse string into time & date: timeTillNextTicketString");
        return Now;
    }

    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        m_ticketCount = Math.Max(properties.GetIntWithDefault(CountProperty, m_startingTicketCount), 0);
        m_nextTicketRewardDate = ReadNextTicketDate(properties.GetString(NextTicketProperty));
        StoreDate(NextTicketProperty, m_nextTicketRewardDate);
        AwaitClock();
    }

    void Event_FeatureStateReady()
    {
        if (!FeatureState.Valid)
            return;
        m_ticketsMax = Flag(m_ticketsMax, "maxTickets", smallest: 1);
        m_ticketEntryCost = Flag(m_ticketEntryCost, "eventEntryCost", smallest: 0);
        m_ticketVKRCost = Flag(m_ticketVKRCost, "ticketVkrCost", smallest: 0);
        m_ticketsPerFreeReward = Flag(m_ticketsPerFreeReward, "ticketsPerFreeReward", smallest: 0);
        m_minDeltaBetweenFreeTickets = Flag(m_minDeltaBetweenFreeTickets, "minDeltaForFreeTicket", smallest: 1);
        RefreshStoreEntries();
    }

    void Event_FestiveEventIntroduced() => RefreshStoreEntries();

    void Event_FestiveEventActivated() => RefreshStoreEntries();

    void Event_OnNewGameStarted()
    {
        if (m_ticketPledged)
            PropertyStore.SaveAfter(PayForRun);
        else
            PayedRunEnded();
    }

    void Event_GameOverFlowEnd() => PayedRunEnded();

    void Event_MainMenuActive() => TicketPledgeCancelled();
}
