namespace Farlane.Game;

/// <summary>Pays a star ring for the first videos of a day and rings after that, and counts down a wait between two videos.</summary>
public sealed class FreeRingsButtonContent : RewardedVideoAd
{
    const string actualRewardID = "Reward Video Rings";
    const string actualStarRewardID = "Reward Video Stars";
    const string m_textRemainingLocId = "TIME_LEFT_MINUTES_SECONDS";
    const string CooldownProperty = "TimeBetweenRewardedAds";
    const string StarCounterProperty = "NumWatchAdsFreeWumCash";
    const string StarRestartProperty = "TimeRestartFreeWumCash";
    const int LeastCounterToRestart = 3;
    const int SecondsAnHour = 3600;

    [Authored] int m_timeBetweenWatchAdsMinutes;

    /// <summary>From the first video that paid a star ring until the count may begin again.</summary>
    [Authored] int m_timeRestartAdsWumCashHours = 20;

    /// <summary>So many videos pay a star ring.</summary>
    [Authored] int m_timeCanGetFreeWumCash = 200;
    [Authored] Text textFreeRing = null!;
    [Authored] string localizeIdFreeRing = "FREE_REWARD";

    /// <summary>The end of the wait.</summary>
    DateTime m_timeBetweenRewardedAds;
    DateTime m_timeRestartFreeWumCash;

    /// <summary>The number of the next video that may pay a star ring.</summary>
    int m_numWatchAdsFreeWumCash = 1;
    int? m_secondsShown;

    public bool DoneCountDownWatchAds
        => Now >= m_timeBetweenRewardedAds || DCTime.IsDatedAhead(m_timeBetweenRewardedAds, TimeSpan.FromMinutes(m_timeBetweenWatchAdsMinutes));

    protected override string VidForRewardStoreID
        => m_numWatchAdsFreeWumCash > m_timeCanGetFreeWumCash ? "Free Rings With Rewarded Video" : "Free Stars With Rewarded Video";

    protected override string PropertySuffix => "VideoForFree";

    bool MayRestartStars
        => Now >= m_timeRestartFreeWumCash || DCTime.IsDatedAhead(m_timeRestartFreeWumCash, TimeSpan.FromHours(m_timeRestartAdsWumCashHours));

    public override void Trigger_RewardedVideo()
    {
        if (MayRestartStars && m_numWatchAdsFreeWumCash >= LeastCounterToRestart)
            m_numWatchAdsFreeWumCash = 1;
        base.Trigger_RewardedVideo();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        JXAdsCallbacks.onRewardedVideoReceivedRewardEvent += OnRewardedVideoReceivedReward;
        ShowCountDown();
    }

    protected override void Step()
    {
        base.Step();
        ShowCountDown();
    }

    protected override void OnDisabled() => JXAdsCallbacks.onRewardedVideoReceivedRewardEvent -= OnRewardedVideoReceivedReward;

    protected override void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        base.Event_OnGameDataLoaded(properties);
        m_timeBetweenRewardedAds = ReadDate(properties, CooldownProperty);
        m_timeRestartFreeWumCash = ReadDate(properties, StarRestartProperty);
        m_numWatchAdsFreeWumCash = properties.GetIntWithDefault(StarCounterProperty, 1);
    }

    protected override void Event_OnGameDataSaveRequest()
    {
        base.Event_OnGameDataSaveRequest();
        StoreDate(CooldownProperty, m_timeBetweenRewardedAds);
        StoreDate(StarRestartProperty, m_timeRestartFreeWumCash);
        PropertyStore.Store(StarCounterProperty, m_numWatchAdsFreeWumCash);
    }

    void ShowCountDown()
    {
        DateTime endOfPause = DoneCountDownWatchAds ? DateTime.MinValue : m_timeBetweenRewardedAds;
        DateTime next = endOfPause > NextUse ? endOfPause : NextUse;
        int seconds = (int)Math.Ceiling(Math.Max(0, (next - Now).TotalSeconds));
        if (seconds == m_secondsShown)
            return;
        m_secondsShown = seconds;
        textFreeRing.Id = seconds == 0 ? localizeIdFreeRing : "";
        if (seconds >= SecondsAnHour)
            textFreeRing.Content = Countdown.Format(seconds);
        else if (seconds > 0)
            textFreeRing.Content = string.Format(QVLanguage.Strings.GetString(m_textRemainingLocId), seconds / 60, seconds % 60);
    }

    /// <summary>Any video that pays while the button is shown starts the wait; only its own count as uses.</summary>
    void OnRewardedVideoReceivedReward(JXAds.SDKNetwork network, JXAds.AdType advertType, bool success, string? rewardID)
    {
        if (!success || string.IsNullOrEmpty(rewardID))
            return;
        m_timeBetweenRewardedAds = Now.AddMinutes(m_timeBetweenWatchAdsMinutes);
        if (rewardID == StoreContent.FormatIdentifier(actualStarRewardID))
        {
            if (m_numWatchAdsFreeWumCash == 1)
                m_timeRestartFreeWumCash = Now.AddHours(m_timeRestartAdsWumCashHours);
            m_numWatchAdsFreeWumCash++;
            DoReward();
        }
        else if (rewardID == StoreContent.FormatIdentifier(actualRewardID))
            DoReward();
    }
}
