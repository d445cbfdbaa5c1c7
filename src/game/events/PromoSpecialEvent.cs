namespace Farlane.Game;

/// <summary>The one promotion that the server's flags describe. It comes up on the main menu, so often and so many runs apart.</summary>
public sealed class PromoSpecialEvent : MonoSingleton<PromoSpecialEvent>
{
    public const string LastEventId = "PromoLastEventId";
    public const string LastEventIds = "PromoLastEventIds";

    const string FlagsRoot = "events";

    // Saves have the counters under these names, though they have nothing to do with adverts.
    const string TimesShownProperty = "PurchaseRemovesAdsTimesShown";
    const string LastRunShownProperty = "PurchaseRemovesAdsLastRunShown";

    [Authored] int m_minRunsNeeded = 2;
    [Authored] int m_runsBetweenShows = 2;
    [Authored] int m_timesToShow = 1;

    PromoEvent? m_event;
    int newEvent = (int)PromoEventID.NOTLOADED;
    int m_lastEventId = (int)PromoEventID.NOTLOADED;

    /// <summary>"|1|12": every promotion that was set up.</summary>
    string m_lastEventIds = "";
    int m_timesShown;
    int m_lastRunShown;
    bool m_saveGameLoaded;

    /// <summary>The counters were reset: a load must not bring the old ones back before they are saved.</summary>
    bool m_waitingForSave;

    public enum PromoEventID
    {
        NOTLOADED = -1,
        NOTSPECIFIED = 0,
    }

    static int Runs => PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total);

    bool IsDue => m_timesShown == 0 && m_lastRunShown == 0
        ? Runs > m_minRunsNeeded
        : Runs - m_lastRunShown >= m_runsBetweenShows && m_timesShown < m_timesToShow;

    public static PromoSpecialEvent GetInstance() => Instance;

    public static bool IsEventActive() => Instance?.m_event is not null;

    /// <summary>The lists are separated by ";".</summary>
    public void Set(string platforms, string? itemId, string titles, string bodies, bool storeLink, string? meshName, string? pageName,
        string? acceptButtonText = null, int freeGoldRings = 0, int freeStarRings = 0)
    {
        m_event = new PromoEvent
        {
            itemId = itemId,
            titles = titles.Split(';'),
            bodies = bodies.Split(';'),
            acceptButtonText = string.IsNullOrEmpty(acceptButtonText) ? null : acceptButtonText.Split(';'),
            storeLink = storeLink,
            mesh = string.IsNullOrEmpty(meshName) ? null : Assets.FindLoaded<Mesh>(meshName),
            page = pageName,
            freeGoldRings = freeGoldRings,
            freeStarRings = freeStarRings,
            show = platforms.Split(';').Contains(FestiveEventFileDownloader.GetPlatformCompatabilityString(), StringComparer.OrdinalIgnoreCase),
        };
        bool isNew = !m_lastEventIds.Split('|').Contains($"{newEvent}");
        if (isNew && m_saveGameLoaded)
        {
            m_timesShown = 0;
            m_lastRunShown = 0;
            m_waitingForSave = true;
        }
        if (!m_event.show)
            return;
        m_lastEventId = newEvent;
        if (isNew)
            m_lastEventIds += $"|{newEvent}";
    }

    public void UnSet() => m_event = null;

    protected override void Start()
    {
        EventDispatch.RegisterInterest("MainMenuActive", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterests(this, "FeatureStateReady", "OnGameDataSaveRequest");
        LoadEvent.RegisterInterest(this);
    }

    static string? Text(string key) => FeatureState.GetStringWithDefault(null, FlagsRoot, key);

    static int Number(string key, int usual = 0) => FeatureState.GetIntWithDefault(usual, FlagsRoot, key);

    static bool IsOn(string key) => FeatureState.GetBoolWithDefault(false, FlagsRoot, key);

    static bool CanBePromoted(string? itemId)
        => string.IsNullOrEmpty(itemId)
            || StoreContent.GetStoreEntry(itemId) is { } item && !StoreContent.IsPurchased(item) && !StoreContent.IsOffTheShelf(item);

    void ReadPromo()
    {
        if (Text("promoeventplatforms") is not { } platforms || Text("promoeventtitles") is not { } titles || Text("promoeventbodies") is not { } bodies)
            return;
        newEvent = Number("promoeventid");
        string? itemId = Text("promoeventitemid");
        if (newEvent == (int)PromoEventID.NOTSPECIFIED || !CanBePromoted(itemId))
            return;
        Set(platforms, itemId, titles, bodies, IsOn("promoeventstorelink"), Text("promoeventmesh"), Text("promoeventpage"),
            Text("promoeventacceptbuttontext"), Number("promoeventfreegoldrings"), Number("promoeventfreestarrings"));
    }

    void ShowIfDue()
    {
        // It may have been sold, or replaced, since the promotion was read.
        if (m_event is not { show: true } || !CanBePromoted(m_event.itemId) || !IsDue || !Dialog_PromoSpecialEvent.Display(m_event))
            return;
        m_timesShown++;
        m_lastRunShown = Runs;
        if (m_lastEventId == (int)PromoEventID.NOTLOADED)
            return;
        PropertyStore.Store(LastEventId, m_lastEventId);
        PropertyStore.Store(LastEventIds, m_lastEventIds);
    }

    void Event_FeatureStateReady()
    {
        if (!FeatureState.Valid)
            return;
        m_minRunsNeeded = Number("runsbeforeshow", m_minRunsNeeded);
        m_runsBetweenShows = Number("runsbetweenshows", m_runsBetweenShows);
        m_timesToShow = Number("timestoshow", m_timesToShow);
        if (IsOn("promoevent"))
            ReadPromo();
        else
            UnSet();
    }

    void Event_MainMenuActive()
    {
        if (IsEventActive() && IsDue)
            DialogQueue.Add(ShowIfDue);
    }

    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        m_lastEventId = properties.GetInt(LastEventId);
        m_lastEventIds = properties.GetStringWithDefault(LastEventIds, "");
        m_saveGameLoaded = true;
        if (m_waitingForSave)
            return;
        m_timesShown = properties.GetInt(TimesShownProperty);
        m_lastRunShown = properties.GetInt(LastRunShownProperty);
    }

    void Event_OnGameDataSaveRequest()
    {
        PropertyStore.Store(TimesShownProperty, m_timesShown);
        PropertyStore.Store(LastRunShownProperty, m_lastRunShown);
        m_waitingForSave = false;
    }

    public sealed class PromoEvent
    {
        public string? itemId;

        /// <summary>Each item is a language, "=" and a text.</summary>
        public string[] titles = [];
        public string[] bodies = [];
        public string[]? acceptButtonText;
        public bool storeLink;
        public Mesh? mesh;
        public string? page;
        public int freeGoldRings;
        public int freeStarRings;

        /// <summary>It is meant for this platform.</summary>
        public bool show;
    }
}
