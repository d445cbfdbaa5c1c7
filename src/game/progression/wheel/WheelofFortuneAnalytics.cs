namespace Farlane.Game;

/// <summary>The wheel's counters. Those of today begin again when the next free spin is granted, not at midnight.</summary>
public sealed class WheelofFortuneAnalytics : MonoSingleton<WheelofFortuneAnalytics>
{
    const string NoPrize = "NO PRIZE SET";
    const string LastPrizeProperty = "WOFLastPrizeWon";
    const string LastPrizeTypeProperty = "WOFLastPrizeWonType";
    const string DateProperty = "WOFDateOfLoggedAnalaytics";

    readonly int[] m_counts = new int[Utils.GetEnumCount<Counter>()];

    string m_lastPrizeWon = NoPrize;
    PrizeType m_lastPrizeType;
    DateTime m_analyticsLoggedDate;
    bool m_attemptedToSendLoggedData;
    bool m_WasLastSpinFree = true;

    public enum PrizeType
    {
        NONE,
        Normal,
        Jackpot,

        /// <summary>A bundle of boosters in the jackpot's place.</summary>
        FakeJackpot,
    }

    /// <summary>Each is saved as "WOFAmountOf" and its name.</summary>
    public enum Counter
    {
        NormalPrizesWonTotal,
        NormalPrizesWonToday,
        JackpotPrizesWonTotal,
        JackpotPrizesWonToday,
        PaidSpinsTotal,
        PaidSpinsToday,
        FreeSpinsTaken,
        FreeSpinsMissed,
    }

    public int TotalSpins => this[Counter.PaidSpinsTotal] + this[Counter.FreeSpinsTaken];

    public int this[Counter counter]
    {
        get => m_counts[(int)counter];
        private set => m_counts[(int)counter] = value;
    }

    public bool WasLastSpinFree() => m_WasLastSpinFree;

    public void UsedFreeSpin()
    {
        m_WasLastSpinFree = true;
        this[Counter.FreeSpinsTaken]++;
    }

    public void PaidForSpin()
    {
        m_WasLastSpinFree = false;
        this[Counter.PaidSpinsTotal]++;
        this[Counter.PaidSpinsToday]++;
    }

    public void MissedFreeSpin() => this[Counter.FreeSpinsMissed]++;

    public void PrizeWon(StoreContent.StoreEntry prize, PrizeType type)
    {
        bool isNormal = type == PrizeType.Normal;
        this[isNormal ? Counter.NormalPrizesWonTotal : Counter.JackpotPrizesWonTotal]++;
        this[isNormal ? Counter.NormalPrizesWonToday : Counter.JackpotPrizesWonToday]++;
        m_lastPrizeWon = prize.m_identifier;
        m_lastPrizeType = type;
    }

    /// <summary>Begins the counters of a new day. Nothing is sent.</summary>
    public void SendCurrentLoggedAnalytics()
    {
        GetToday();
        this[Counter.PaidSpinsToday] = 0;
        this[Counter.NormalPrizesWonToday] = 0;
        this[Counter.JackpotPrizesWonToday] = 0;
        m_lastPrizeWon = NoPrize;
        m_lastPrizeType = PrizeType.NONE;
        m_attemptedToSendLoggedData = true;
    }

    protected override void Start()
    {
        LoadEvent.RegisterInterest(this);
        EventDispatch.RegisterInterests(this, "OnGameDataSaveRequest");
    }

    static string PropertyOf(Counter counter) => $"WOFAmountOf{counter}";

    void GetToday() => m_analyticsLoggedDate = DCTime.GetTimeRegionNow().Date;

    void Event_OnGameDataSaveRequest()
    {
        foreach (Counter counter in Enum.GetValues<Counter>())
            PropertyStore.Store(PropertyOf(counter), this[counter]);
        PropertyStore.Store(LastPrizeProperty, m_lastPrizeWon);
        PropertyStore.Store(LastPrizeTypeProperty, (int)m_lastPrizeType);
        if (m_attemptedToSendLoggedData && DCTimeValidation.TrustedTime)
            GetToday();
        PropertyStore.Store(DateProperty, SavedDate.Write(m_analyticsLoggedDate));
    }

    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        foreach (Counter counter in Enum.GetValues<Counter>())
            this[counter] = properties.GetInt(PropertyOf(counter));
        m_lastPrizeWon = properties.GetStringWithDefault(LastPrizeProperty, NoPrize);
        m_lastPrizeType = m_lastPrizeWon == NoPrize ? PrizeType.NONE : (PrizeType)properties.GetInt(LastPrizeTypeProperty);
        m_analyticsLoggedDate = SavedDate.Read(properties.GetString(DateProperty)) ?? DCTime.GetTimeRegionNow().Date;
    }
}
