namespace Farlane.Game;

/// <summary>The calendar: one reward a day for seven days. A missed day starts the week again.</summary>
public sealed class DailyRewards : MonoSingleton<DailyRewards>
{
    public const int Days = 7;
    public const int TotalNumberOfRewards = 8;

    /// <summary>Takes the place of a courier whom the player has already.</summary>
    public const int AlternatePrizeIndex = 7;

    internal const string LastReceivedProperty = "DailyRewardLastReceived";
    internal const string NextIndexProperty = "DailyRewardNextIndex";
    internal const string CompletedProperty = "DailyRewardCompleted";
    const string Source = "Daily Reward";

    static readonly DateTime s_longAgo = new(2000, 1, 1);

    DailyReward[] m_dailyRewardsList = [];
    DateTime m_lastDateChecked = s_longAgo;
    int m_nextRewardIndex;
    int m_completedCycle;
    bool m_canBeDoubled;
    string m_doubleRewardId = "";

    /// <summary>The date of the last claim.</summary>
    public static DateTime LastDateChecked => Instance.m_lastDateChecked;
    public static int HasCompletedOneCycle => Instance.m_completedCycle;

    public static int NextRewardIndex
    {
        get => Instance.m_nextRewardIndex;
        set => Instance.m_nextRewardIndex = value;
    }

    static DateTime Today => DCTime.GetCurrentTime().Date;

    double DaysSinceDue => (DCTime.GetCurrentTime() - m_lastDateChecked).TotalDays - 1;

    public static bool IsFirstTime() => NextRewardIndex == 0 && HasCompletedOneCycle == 0;

    public static bool IsTakenToday() => !IsFirstTime() && LastDateChecked >= Today;

    public static bool IsRewardDue() => Instance.Exists && (IsFirstTime() || Instance.IsNextDay() || IsSkippedDay());

    /// <summary>Who has never claimed one has missed none: his first reward stays due.</summary>
    public static bool IsSkippedDay() => DCTimeValidation.TrustedTime && Instance is { DaysSinceDue: >= 1 } && !IsFirstTime();

    public bool IsNextDay() => DCTimeValidation.TrustedTime && DaysSinceDue is > 0 and < 1;

    public static DailyReward GetDailyRewardForIndex(int index) => Instance.m_dailyRewardsList[index];

    /// <summary>What that day of the week would give this player.</summary>
    public static Prize PrizeOf(int index)
    {
        Prize prize = Prize.Named(GetDailyRewardForIndex(index).m_rewardPrizeIds);
        bool isOwned = prize.IsCourier && CharacterState.CharacterUnlocked(prize.Entry.m_character);
        return isOwned ? PrizeOf(AlternatePrizeIndex) : prize;
    }

    /// <summary>Whoever does not know it would pay for the courier that the week ends with.</summary>
    public static bool Promises(Characters.Type character)
        => Instance.Exists && PrizeOf(Days - 1) is { IsCourier: true } prize && prize.Entry.m_character == character;

    /// <summary>Once a day. It may have been due until midnight, while the player looked at it.</summary>
    public static void GiveReward()
    {
        if (!IsTakenToday())
            PropertyStore.SaveAfter(Instance.Claim);
    }

    /// <summary>The entry that a video pays once more. It can be taken once.</summary>
    public static string GetDoubleRewardIdentifier()
    {
        string identifier = Instance.m_doubleRewardId;
        Instance.m_doubleRewardId = "";
        return identifier;
    }

    public bool ShouldShowWatchAdButton()
        => m_canBeDoubled && !FeatureSupport.IsLowEndDevice() && !StoreUtils.IsStoreActive() && JXRewardedVideosManager.IsVideoAvailable();

    /// <summary>After a missed day. The first reward is due at once, or who plays every other day would never get one.</summary>
    public static void ResetDay() => Instance.StartWeek(Today.AddDays(-1));

    public static void ResetToFirstDay() => Instance.StartWeek(s_longAgo);

    protected override void Wake()
    {
        base.Wake();
        TableSection table = Table.Read("daily_rewards")["daily rewards"];
        m_dailyRewardsList = [.. table.Rows.Select(row => new DailyReward(row.Get<string>("name"), row.Get<string>("rewardPrizeIds")))];
        if (m_dailyRewardsList.Length != TotalNumberOfRewards)
            throw table.Error("seven days and the alternate prize are needed");
        LoadEvent.RegisterInterest(this);
        EventDispatch.RegisterInterests(this, "OnGameDataSaveRequest");
    }

    protected override void Step()
    {
        if (DCTimeValidation.TrustedTime && DCTime.IsDatedAhead(m_lastDateChecked))
            m_lastDateChecked = Today;
    }

    void Claim()
    {
        if (m_nextRewardIndex == Days - 1)
            m_completedCycle++;
        Prize prize = PrizeOf(m_nextRewardIndex);
        m_canBeDoubled = !prize.IsCourier && prize.Entry.m_state != StoreContent.StoreEntry.State.OneShot;
        m_doubleRewardId = m_canBeDoubled ? prize.Entry.m_identifier : "";

        // The dialog has the video's button only for a currency, and not on the very first day.
        if (ShouldShowWatchAdButton() && prize.Entry.m_type == StoreContent.EntryType.Currency && !IsFirstTime())
            GrantWithOffer(prize);
        else
            prize.GrantAndShow(DialogContent_PlayerReward.Reason.DailyReward, Source);
        GameAnalytics.Instance.AchievementUnlocked("dailyreward", prize.Entry.m_identifier);
        UpdateStats();
    }

    void GrantWithOffer(Prize prize)
    {
        GameAnalytics.Instance.NewPromoDialogActionDaily("DialogShown", $"DailyLoginVideoPromo - {m_nextRewardIndex}");
        prize.GrantAndShow(DialogContent_PlayerReward.Reason.DoubleDailyReward, Source, DialogContent_PlayerReward.DialogType.DoubleReward);
    }

    void UpdateStats()
    {
        m_lastDateChecked = Today;
        m_nextRewardIndex = (m_nextRewardIndex + 1) % Days;
        Log.Info($"UpdateStats : m_nextRewardIndex = {m_nextRewardIndex}");
    }

    void StartWeek(DateTime lastClaim)
    {
        m_lastDateChecked = lastClaim;
        m_nextRewardIndex = 0;
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    void Event_OnGameDataSaveRequest()
    {
        PropertyStore.characterSave.dailyRewards = new DailyRewardsSave
        {
            lastDateChecked = SavedDate.Write(m_lastDateChecked),
            nextRewardIndex = m_nextRewardIndex,
            completedCycle = m_completedCycle,
        };
        PropertyStore.Store(LastReceivedProperty, Utilities.ToUnixTime(m_lastDateChecked));
        PropertyStore.Store(NextIndexProperty, m_nextRewardIndex);
        PropertyStore.Store(CompletedProperty, m_completedCycle);
    }

    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        m_lastDateChecked = Today.AddDays(-1);
        m_nextRewardIndex = 0;
        m_completedCycle = 0;
        if (PropertyStore.characterSave.dailyRewards is not { lastDateChecked: not null } save)
            return;
        m_nextRewardIndex = save.nextRewardIndex is >= 0 and < Days ? save.nextRewardIndex : 0;
        m_completedCycle = save.completedCycle;
        long received = properties.GetLong(LastReceivedProperty);
        if (received > 0 && received < Utilities.ToUnixTime(DateTime.MaxValue.AddYears(-1)))
            m_lastDateChecked = Utilities.FromUnixTime(received);
    }

    public sealed record DailyReward(string m_name, string m_rewardPrizeIds);
}
