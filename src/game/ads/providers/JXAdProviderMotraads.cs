/*
 * Runs interstitials and videos through the engine's ads service and is itself the listener for
 * the results. Initialise starts the service, and its completion callback asks for the first
 * advert of each kind. A show raises the displayed event and hands over to the service, whose
 * complete or failure callback then ends it with the event of the kind that the ad unit belongs
 * to. Reports about other units are only logged.
 */
namespace Farlane.Game;

/// <summary>Interstitials and videos, each from one ad unit. The service does not say whether an advert is ready: a show finds out.</summary>
public sealed class JXAdProviderMotraads : JXAdProvider, IEngineAdsListener
{
    const int SwitchIndex = 0;

    [Authored] string m_gameID_COPPA_Android = "";
    [Authored] string m_gameID_NON_COPPA_Android = "";
    [Authored] string m_interstitialZoneID_Android = "";
    [Authored] string m_rewardedVideoZoneID_Android = "";

    static IEngineAds? Sdk => Loop.Doors.Platform.Sdk<IEngineAds>();

    public override void Initialise(string? userID, Dictionary<string, string> config)
    {
        // Does nothing without an SDK, on an unsupported platform or once initialised, so the game
        // ID chosen by the player's age status stays for the session of the service.
        if (Sdk is { IsInitialised: false, IsSupported: true } sdk)
            sdk.Initialise(IsChild ? m_gameID_COPPA_Android : m_gameID_NON_COPPA_Android, testMode: false, this);
    }

    public override bool IsInitialised() => Sdk?.IsInitialised == true;

    public override bool IsInterstitialAvailable() => true;

    public override bool IsRewardedVideoAvailable() => true;

    public override void LoadInterstitial() => Load(m_interstitialZoneID_Android, id => Log.Info($"Loading Ad: {id}"));

    public override void LoadRewardedVideo() => Load(m_rewardedVideoZoneID_Android, id => JXAds.LogInfo($"Loading Ad RewardedVideo: {id}"));

    public override void ShowInterstitial() => Show(isVideo: false, m_interstitialZoneID_Android, OnInterstitialDisplayed);

    public override void ShowRewardedVideo() => Show(isVideo: true, m_rewardedVideoZoneID_Android, OnRewardedVideoDisplayed);

    public void OnInitializationComplete()
    {
        JXAds.LogInfo("Motra Ads initialization complete.");
        // Load turns requests away until the service counts as initialised, so it must already do
        // so when it makes this callback.
        LoadInterstitial();
        LoadRewardedVideo();
    }

    public void OnInitializationFailed(string error, string message) => JXAds.LogInfo($"Motra Ads Initialization Failed: {error} - {message}");

    public void OnMotraAdsAdLoaded(string adUnitId)
    {
        // A load raises no provider event, whether it succeeds or fails; both callbacks only write
        // to the log.
        if (!IsOwn(adUnitId))
            JXAds.LogInfo($"Error loading wrong ID Ad Unit: {adUnitId}");
    }

    public void OnMotraAdsFailedToLoad(string adUnitId, string error, string message)
    {
        Log.Info($"Error loading Ad Unit: {adUnitId} - {error} - {message}");
        if (!IsOwn(adUnitId))
            JXAds.LogInfo($"Error loading wrong ID Ad Unit: {adUnitId} - {error} - {message}");
    }

    public void OnMotraAdsShowStart(string adUnitId) => Log.Info($"OnMotraAdsShowStart: {adUnitId}");

    public void OnMotraAdsShowClick(string adUnitId) => Log.Info($"OnMotraAdsShowClick: {adUnitId}");

    public void OnMotraAdsShowComplete(string adUnitId, IEngineAdsListener.Completion completionState)
    {
        if (adUnitId == m_rewardedVideoZoneID_Android)
        {
            // The reward comes before the closing, so a subscriber to the closed event can already
            // know of it. A video that ended in another state is closed without a reward.
            if (completionState == IEngineAdsListener.Completion.Completed)
                OnRewardedVideoReceivedReward();
            OnRewardedVideoClosed();
        }
        else if (adUnitId == m_interstitialZoneID_Android)
            OnInterstitialClosed();
        else
            LogWrongUnit(adUnitId);
    }

    /// <summary>No close is raised: the page would move on, and the fall-back would play over what comes next.</summary>
    public void OnMotraAdsShowFailure(string adUnitId, string error, string message)
    {
        // A failure for the video unit gives true and so the video's failed event; one for the
        // interstitial unit gives false.
        if (IsOwn(adUnitId))
            OnFailed(isVideo: adUnitId == m_rewardedVideoZoneID_Android);
        else
            LogWrongUnit(adUnitId);
    }

    static void LogWrongUnit(string adUnitId) => JXAds.LogInfo($"Error Completed wrong ID Ad Unit: {adUnitId}");

    bool IsOwn(string adUnitId) => adUnitId == m_interstitialZoneID_Android || adUnitId == m_rewardedVideoZoneID_Android;

    void Load(string adUnitId, Action<string> log)
    {
        // A load asked for too early is dropped, not queued; OnInitializationComplete makes up for
        // it.
        if (!IsInitialised())
            return;
        log(adUnitId);
        Sdk!.Load(adUnitId, this);
    }

    /// <summary>
    /// With the switch off or no connection the service is not called and the failed event is
    /// raised at once.
    /// </summary>
    void Show(bool isVideo, string adUnitId, Action onDisplayed)
        => ShowOrFail(isVideo, JXAds.AdEnabled[SwitchIndex] && Internet.ConnectionAvailable(), "Motra", "ad_watched_motraad", () =>
        {
            // The displayed event comes from here and not from OnMotraAdsShowStart, which only
            // logs; raising it there too would report one show twice.
            onDisplayed();
            Log.Info($"Showing Ad: {adUnitId}");
            Sdk!.Show(adUnitId, this);
        });
}
