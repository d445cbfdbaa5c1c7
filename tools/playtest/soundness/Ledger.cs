namespace Farlane.Playtest;

/// <summary>
/// Keeps the books of what the player owns. The script fails when something changes that no event accounts for, and when a start
/// does not find what the session before has saved.
/// </summary>
/// <param name="file">For a game that is killed from outside: see <see cref="SavedStates"/>.</param>
sealed class Ledger(string? file) : IPassenger
{
    const int FramesBetweenLooks = 30;
    const int EventsTold = 12;

    static readonly string[] s_grants = ["OnFinaliseStoreEntryPurchaseFinished", "OnStoreInitialised", "OnRemovedAds"];

    readonly List<string> m_events = [];

    readonly SavedStates m_saved = new(file);

    /// <summary>Null until the save is loaded.</summary>
    Holdings? m_last;
    long m_rings, m_starRings;
    int m_payments;
    int m_framesToLook;
    bool m_isUnsaved;

    /// <summary>What he uses in a run is saved at its end, so a pause says nothing about the disk.</summary>
    bool m_isRunOn;

    /// <summary>A ticket comes free with time, and the wait for the next one begins.</summary>
    bool m_hasEarnedTicket;
    DateTime m_nextTicket;

    public void Hear(string name, object?[] arguments)
    {
        switch (name)
        {
            case "OnRingsAwarded":
                m_rings += ((GameAnalytics.VKRAnalyticsParam)arguments[0]!).Amount;
                break;
            case "OnStarRingsAwarded":
                m_starRings += ((GameAnalytics.VKRAnalyticsParam)arguments[0]!).Amount;
                break;
            case "OnRingsBanking":
                m_rings += RingStorage.SectionBankedRings * RingStorage.TimesPaid;
                break;
            case "OnGameFinished":
                m_isRunOn = false;
                m_rings -= RingStorage.OwedRings;
                m_payments++;
                break;
            case "UpdateAdDoubleRings":
                m_payments++;
                break;
            case "OnNewGameStarted" or "RunCancelled" or "ResetGameState":
                m_isRunOn = name == "OnNewGameStarted";
                CountPayments();
                m_rings -= RingStorage.OwedRings;
                break;
            case "OnGameDataSaveRequest" when m_last is not null:
                m_isUnsaved = false;
                m_saved.AddFromRun(Holdings.Now());
                break;
            case "OnGameDataLoaded":
                // The second of a start comes with the save of another account.
                if (m_last is null && m_events.Contains(name))
                    m_saved.AcceptAnything();
                Forget();
                break;
        }
        m_events.Add(name);
    }

    /// <summary>Before a start on the profile that was played last.</summary>
    public void Close()
    {
        m_last = null;
        m_isUnsaved = m_isRunOn = false;
        Forget();
    }

    /// <summary>Before a start on another profile.</summary>
    public void ChangeProfile()
    {
        m_last = null;
        m_saved.AcceptAnything();
    }

    /// <summary>Whatever a script changes by hand is right, and may be gone after a kill until the game happens to save it.</summary>
    public void TakeStock()
    {
        Forget();
        if (m_last is null)
            return;
        m_last = Holdings.Now();
        m_isUnsaved = m_saved.All.Count == 0 || m_last.Since(m_saved.All[^1]).Any();
        if (m_isUnsaved)
            m_saved.AcceptAnything();
    }

    public void BeforeFrame(Session session)
    {
        if (m_framesToLook-- > 0 || !PropertyStore.IsSaveGameLoaded() || !StoreContent.StoreInitialised)
            return;
        m_framesToLook = FramesBetweenLooks;
        CountPayments();
        DateTime nextTicket = DCTime.GetCurrentTimeUtc().AddSeconds(FestiveEventManager.Instance.TicketController.TimeUntilNextFreeTicketInt);
        m_hasEarnedTicket = nextTicket > m_nextTicket.AddMinutes(1);
        m_nextTicket = nextTicket;
        var now = Holdings.Now();
        if (m_last is { } last)
            Check(session, Unexplained(last, now), "changed without an event");
        else if (m_saved.All.Count > 0)
            Check(session, m_saved.All.Select(saved => Unexplained(saved, now)).MinBy(changes => changes.Count)!, "are not as they were saved");
        if (!m_isUnsaved && !m_isRunOn)
            m_saved.AddFromHome(now);
        m_last = now;
        Forget();
    }

    void Check(Session session, List<Holdings.Change> changes, string fault)
    {
        if (changes.Count > 0)
            session.Report.Flaw($"{string.Join(", ", changes)} {fault}. The last events: {string.Join(", ", m_events.TakeLast(EventsTold))}");
    }

    /// <summary>The rings of a run are only forgotten when the next one starts.</summary>
    void CountPayments()
    {
        m_rings += (long)m_payments * RingStorage.RunBankedRings;
        m_payments = 0;
    }

    List<Holdings.Change> Unexplained(Holdings before, Holdings now)
        => m_events.Contains("OnGameDataLoaded") && m_last is not null || m_events.Contains("CloudConflictResolved")
            ? []
            : [.. now.Since(before).Where(change => !IsExplained(change))];

    bool IsExplained(Holdings.Change change) => change.Name switch
    {
        Holdings.Change.Rings => change.Amount == m_rings,
        Holdings.Change.StarRings => change.Amount == m_starRings,
        Holdings.Change.Tickets => m_hasEarnedTicket || Happened("OnNewGameStarted", "OnEventAwarded", "OnStorePurchaseCompleted"),
        _ when change.Name.StartsWith(Holdings.Change.Stock) => Happened("PowerUpCountChanged"),
        _ when change.Name.StartsWith(Holdings.Change.Level) => Happened("PowerUpLeveledUp"),
        _ => Happened(s_grants),
    };

    bool Happened(params string[] names) => names.Any(m_events.Contains);

    void Forget()
    {
        m_events.Clear();
        m_rings = m_starRings = m_payments = 0;
    }
}
