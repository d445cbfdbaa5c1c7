namespace Farlane.Game;

/// <summary>
/// Chooses the next tip from tables/hints.txt. Now and then it is an important one; else it most likely fits the player's
/// situation. One that was just shown rests for some turns.
/// </summary>
public sealed partial class DialogContent_Hints : MonoSingleton<DialogContent_Hints>
{
    public const string HintTitleID = "RESULTS_HINT_TITLE";

    const string BankingHint = "HINT_02";
    const string RewardedVideoHint = "HINT_55";
    const int LongestRest = 5;
    const float LowRingsPerMinute = 30;
    const float LowShareOfBestScore = .75f;

    readonly List<Hint> m_currentHintList;
    readonly List<Hint> m_enabledHintList;
    readonly List<SpecialPriorityHint> m_specialPriorityHintList;
    readonly int m_percentGeneral;
    readonly int m_percentSpecific;
    readonly int m_showImportantEvery;

    /// <summary>For how many more ordinary picks each hint rests.</summary>
    readonly Dictionary<Hint, int> m_useOfHints;

    // Not the game's chance: how long a loading screen stands must not change the road.
    Random m_rand = null!;

    /// <summary>One cycle of picks, used from its end.</summary>
    Reason[] m_hintType = [];
    int m_hintTypeIndex;
    bool m_disableSpecialBundleHints;

    public DialogContent_Hints()
    {
        Table table = Table.Read("hints");
        m_showImportantEvery = table["choice"].Get<int>("showImportantEvery");
        m_percentGeneral = table["choice"].Get<int>("percentGeneral");
        m_percentSpecific = table["choice"].Get<int>("percentSpecific");
        m_currentHintList = [.. table["hints"].Rows.Select(row => new Hint(row, isSpecial: false))];
        m_enabledHintList = m_currentHintList.FindAll(hint => hint.m_enabled);
        m_specialPriorityHintList = [.. table["special"].Rows.Select(row => new SpecialPriorityHint(row))];
        m_useOfHints = m_currentHintList.ToDictionary(hint => hint, _ => 0);
    }

    public static IReadOnlyList<Hint> HintList => Instance.m_currentHintList;
    public static IReadOnlyList<SpecialPriorityHint> SpecialPriorityHintList => Instance.m_specialPriorityHintList;

    /// <summary>For the results of a run. A special hint that is due comes before all others.</summary>
    public static Hint GetHint() => Instance.TakeDueSpecialHint() ?? Instance.ExplainLostRings() ?? Instance.GetSuggestedHint(isForLoading: false);

    public static Hint GetLoadingHint() => Instance.GetSuggestedHint(isForLoading: true);

    /// <summary>One of the hint's slots that name something in the store, at random; -1 when there is none.</summary>
    public static int GetStoreEntry(Hint hintToUse)
    {
        int[] slots = [.. hintToUse.StoreSlots];
        return slots.Length > 0 ? Instance.Draw(slots) : -1;
    }

    public static bool IsHintValidForCurrentPlatform(Hint hint)
        => hint.EntryAt(GetStoreEntry(hint)) is not { } entry || StoreContent.IsAvailableOnPlatform(entry);

    public Hint GetRandomHint() => Draw(m_enabledHintList);

    protected override void Wake()
    {
        base.Wake();
        m_rand = new Random(Time.UtcNow.GetHashCode());
        EventDispatch.RegisterInterests(this, "ABTestingReady", "FeatureStateReady");
        InitialiseHintList(ABTesting.Ready);
    }

    void Event_ABTestingReady()
    {
        InitialiseHintList(abReady: true);
        m_disableSpecialBundleHints = ABTesting.GetTestValueAsInt(ABTesting.Tests.HINT_SpecialBundleHints) == 0;
        Event_FeatureStateReady();
    }

    void Event_FeatureStateReady() => m_specialPriorityHintList.ForEach(special => special.PullDisplayParamsFromServer());

    void InitialiseHintList(bool abReady)
    {
        const int LongestCycle = 1000;
        int interval = abReady ? ABTesting.GetTestValueAsInt(ABTesting.Tests.HINT_ImportantInterval) : -1;
        int ordinarySlots = interval is >= 1 and < LongestCycle ? interval : m_showImportantEvery;
        m_hintType = [Reason.Important, .. Enumerable.Repeat(Reason.General, ordinarySlots)];
        m_hintTypeIndex = -1;
    }

    Hint? TakeDueSpecialHint()
    {
        if (m_disableSpecialBundleHints)
            return null;
        int runs = PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total);
        SpecialPriorityHint? due = m_specialPriorityHintList.Find(special => special.MyHint.m_enabled && special.ConsiderShowingNow(runs));
        if (due is null || !IsHintValidForCurrentPlatform(due.MyHint))
            return null;
        due.HintWasShown();
        return due.MyHint;
    }

    /// <summary>The results say "+0 Rings" to somebody who has gathered some.</summary>
    Hint? ExplainLostRings()
    {
        bool hasLostAll = RingStorage.RunBankedRings == 0 && PlayerStats.GetStat(PlayerStats.StatNames.RingsCollected_Run) > 0;
        Hint? hint = hasLostAll ? m_enabledHintList.Find(hint => hint.m_description == BankingHint && !IsResting(hint)) : null;
        if (hint is not null)
            Rest(hint);
        return hint;
    }

    Hint GetSuggestedHint(bool isForLoading)
    {
        List<Hint> general = m_enabledHintList.FindAll(hint => !IsResting(hint) && !HintContext.Hides(hint));
        if (general.Count == 0)
            general.Add(m_currentHintList[0]);

        List<Hint> source = TakeSlot() == Reason.Important ? ImportantOf(general) : ChooseOrdinarySource(general, isForLoading);
        Hint drawn = Draw(source.Count > 0 ? source : general);
        if (!IsHintValidForCurrentPlatform(drawn))
            drawn = general.Shuffle(m_rand).FirstOrDefault(IsHintValidForCurrentPlatform, drawn);

        Rest(drawn);
        return drawn;
    }

    void Rest(Hint hint) => m_useOfHints[hint] += Math.Min(LongestRest, m_enabledHintList.Count - 1);

    bool IsResting(Hint hint) => hint.m_reason != Reason.Important && m_useOfHints[hint] > 0;

    Reason TakeSlot()
    {
        if (m_hintTypeIndex < 0)
            BeginCycle();
        return m_hintType[m_hintTypeIndex--];
    }

    void BeginCycle()
    {
        Reason lastSlot = m_hintType[^1];
        m_hintType = [.. m_hintType.Shuffle(m_rand)];
        if (lastSlot == Reason.Important && m_hintType[0] == Reason.Important)
            (m_hintType[0], m_hintType[1]) = (m_hintType[1], m_hintType[0]);
        m_hintTypeIndex = m_hintType.Length - 1;
    }

    List<Hint> ChooseOrdinarySource(List<Hint> general, bool isForLoading)
    {
        foreach (Hint hint in m_enabledHintList)
            m_useOfHints[hint] = Math.Max(0, m_useOfHints[hint] - 1);

        int percent = m_rand.Next(100);
        if (percent > 100 - m_percentSpecific)
            return [.. general.SelectMany(hint => Enumerable.Repeat(hint, HintContext.CountReasonsToShow(hint)))];
        return percent > m_percentGeneral ? general.FindAll(hint => IsFeatured(hint, isForLoading)) : general;
    }

    static bool IsFeatured(Hint hint, bool isForLoading) => hint.m_reason switch
    {
        Reason.Featured => true,
        Reason.FeaturedIfLowRings => !isForLoading && RingPerMinute.Current < LowRingsPerMinute,
        Reason.FeaturedIfLowScore => !isForLoading && (float)ScoreTracker.CurrentScore / ScoreTracker.HighScore < LowShareOfBestScore,
        _ => false,
    };

    static List<Hint> ImportantOf(List<Hint> general)
        => general.FindAll(hint => hint.m_reason == Reason.Important && (hint.m_description != RewardedVideoHint || CanShowVideo()));

    static bool CanShowVideo()
    {
        if (!HintContext.IsKnown)
            return false;
        JXRewardedVideosManager.LoadVideo();
        return !FeatureSupport.IsLowEndDevice() && JXRewardedVideosManager.IsVideoAvailable();
    }

    T Draw<T>(IReadOnlyList<T> items) => items[m_rand.Next(items.Count)];
}
