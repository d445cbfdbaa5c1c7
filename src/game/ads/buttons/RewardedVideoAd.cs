namespace Farlane.Game;

/// <summary>A button that pays for a video, only so often in a window of time. A press buys an entry that the store has a video pay for.</summary>
public abstract class RewardedVideoAd : Component
{
    const int SecondsOfBlockedInput = 5;

    [Authored] float m_timeWindowLengthHours = 6;
    [Authored] int m_allowedUsesInTimePeriod = 6;

    DateTime m_timeWindowStart;
    int m_numUsesInTimeWindow;

    public enum AdState
    {
        AdReady,
        AdNotReady,
        Used,
    }

    /// <summary>It may be pressed now.</summary>
    public bool ButtonActive { get; private set; }

    public bool Used { get; protected set; }

    protected static DateTime Now => DCTime.GetCurrentTime();

    /// <summary>The store entry that a press buys.</summary>
    protected abstract string VidForRewardStoreID { get; }

    /// <summary>Ends the names of its saved properties.</summary>
    protected abstract string PropertySuffix { get; }

    /// <summary>When the uses are used up, the end of the window; else long ago.</summary>
    protected DateTime NextUse => RewardAvailable() ? DateTime.MinValue : m_timeWindowStart.AddHours(m_timeWindowLengthHours);

    /// <summary>Also when it lies far ahead, since a device's clock has dated it that ran ahead of the server's.</summary>
    bool IsWindowOver => Math.Abs((Now - m_timeWindowStart).TotalHours) >= m_timeWindowLengthHours;

    public virtual void Trigger_RewardedVideo() => ParentalGateController.Instance.CheckRequestSetAge(RequestRewardVideo, true, false);

    public AdState EvaluateAdState()
    {
        if (Used)
            return AdState.Used;
        return RewardAvailable() && GetAdAvailable() ? AdState.AdReady : AdState.AdNotReady;
    }

    protected override void Wake()
    {
        EventDispatch.RegisterInterests(this, "OnGameDataSaveRequest", "OnEventAwarded");
        LoadEvent.RegisterInterest(this, LoadEvent.Dependency.StoreContent);
        if (PropertyStore.IsSaveGameLoaded())
            Event_OnGameDataLoaded(PropertyStore.ActiveProperties);
    }

    protected override void OnEnabled() => RefreshAdState();

    protected override void Step() => RefreshAdState();

    /// <summary>A date that is missing or unreadable lies long ago.</summary>
    protected static DateTime ReadDate(ActiveProperties properties, string name)
        => SavedDate.Read(properties.GetString(name)) ?? Now.Date.AddYears(-10);

    protected static void StoreDate(string name, DateTime date) => PropertyStore.Store(name, SavedDate.Write(date));

    protected virtual bool RewardAvailable() => IsWindowOver || m_numUsesInTimeWindow < m_allowedUsesInTimePeriod;

    protected virtual void DoReward()
    {
        if (IsWindowOver)
        {
            m_timeWindowStart = Now;
            m_numUsesInTimeWindow = 0;
        }
        m_numUsesInTimeWindow++;
        RefreshAdState();
    }

    protected virtual void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        m_timeWindowStart = ReadDate(properties, $"TimeWindowStart{PropertySuffix}");
        m_numUsesInTimeWindow = properties.GetInt($"NumUsesSinceTimeWindowStart{PropertySuffix}");
    }

    protected virtual void Event_OnGameDataSaveRequest()
    {
        StoreDate($"TimeWindowStart{PropertySuffix}", m_timeWindowStart);
        PropertyStore.Store($"NumUsesSinceTimeWindowStart{PropertySuffix}", m_numUsesInTimeWindow);
    }

    protected void Event_OnEventAwarded(StoreContent.StoreEntry awardedEntry)
    {
        if (awardedEntry.m_identifier == StoreContent.FormatIdentifier(VidForRewardStoreID))
            DoReward();
    }

    static bool GetAdAvailable()
    {
        if (!Internet.ConnectionAvailable() || !DCTimeValidation.TrustedTime || JXRewardedVideosManager.IsLoadingAdvert())
            return false;
        if (JXRewardedVideosManager.IsVideoAvailable())
            return !StoreUtils.IsStoreActive();
        JXRewardedVideosManager.LoadVideo();
        return false;
    }

    void RefreshAdState() => ButtonActive = EvaluateAdState() == AdState.AdReady;

    void RequestRewardVideo(bool isGatePassed)
    {
        // The run would start under the video.
        if (MenuTriggers.Instance.IsPreparing)
            return;
        ScreenBlockController.Instance.BlockForXSeconds(SecondsOfBlockedInput);
        if (StorePurchases.RequestPurchase(VidForRewardStoreID, StorePurchases.LowCurrencyResponse.PurchaseCurrencyAndItem) is null)
            ScreenBlockController.Instance.DisableBlocking();
    }
}
