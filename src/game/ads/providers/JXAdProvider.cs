namespace Farlane.Game;

/// <summary>Stands between the managers and one network. What a network cannot do keeps the default here: nothing, or false.</summary>
public abstract partial class JXAdProvider : Component
{
    /// <summary>A show waits so long for its advert, and looks again at these intervals.</summary>
    const float SecondsToWait = 3.1f, SecondsBetweenLooks = .5f;

    readonly List<JXAds.AdType> m_supportedAdTypes = [];

    [Authored] protected JXAds.SDKNetwork m_networkSDK;
    [Authored] protected bool m_IsUsedForBanner;

    protected static bool IsChild => !ParentalGateController.Instance.AgeParentalGateEnough;

    protected bool ServesInterstitials => m_supportedAdTypes.Exists(IsInterstitial);
    protected bool ServesRewardedVideos => m_supportedAdTypes.Exists(IsRewardedVideo);
    protected bool ServesBanners => m_supportedAdTypes.Exists(IsBanner);

    public JXAds.SDKNetwork GetNetworkSDK() => m_networkSDK;

    public void AddSupportedAdType(JXAds.AdType adType) => m_supportedAdTypes.Add(adType);

    public bool IsAdTypeSupported(JXAds.AdType adType) => m_supportedAdTypes.Contains(adType);

    /// <summary>A show that still waits for its advert ends without an event.</summary>
    public void CancelShow() => StopRoutines();

    /// <summary>Called once for each slot that the provider fills, and again whenever the configuration changes.</summary>
    public virtual void Initialise(string? userID, Dictionary<string, string> config) { }
    public virtual bool IsInitialised() => false;
    public virtual bool IsAdTypeInitialised(JXAds.AdType advertType) => IsInitialised();

    public virtual void LoadBannerAd(bool large) { }
    public virtual bool ShowBannerAd(bool large) => false;
    public virtual void ShowBannerAdBottom() { }
    public virtual void HideBannerAdBottom() { }
    public virtual bool IsBannerAdAvailable(bool large) => false;
    public virtual void SetBannerAdAvailable(bool large, bool available) { }
    public virtual void CloseBannerAd(bool large) { }
    public virtual bool IsLoadingBanner(bool large) => false;

    // The manager has silenced the game before a show, which must end in the closed or the failed event of its kind.
    public virtual void LoadInterstitial() { }
    public virtual void ShowInterstitial() => OnInterstitialFailed();
    public virtual bool IsInterstitialAvailable() => false;
    public virtual bool IsLoadingInterstitial() => false;

    public virtual void LoadRewardedVideo() { }
    public virtual void ShowRewardedVideo() => OnRewardedVideoFailed();
    public virtual bool IsRewardedVideoAvailable() => false;
    public virtual bool IsLoadingRewardedVideo() => false;

    public virtual void LoadOfferwall() { }
    public virtual void ShowOfferwall() { }
    public virtual bool IsOfferwallAvailable() => false;

    public virtual void LoadNativeAd(bool load4AssetsAd, bool load5AssetsAd) { }
    public virtual void ShowNativeAdWith4Assets(string nativeAdMetaData) { }
    public virtual void ShowNativeAdWith5Assets(string nativeAdMetaData) { }
    public virtual void CloseNativeAdWith4Assets() { }
    public virtual void CloseNativeAdWith5Assets() { }
    public virtual void HideNativeAdWith4Assets() { }
    public virtual void HideNativeAdWith5Assets() { }
    public virtual void UnhideNativeAdWith4Assets() { }
    public virtual void UnhideNativeAdWith5Assets() { }
    public virtual void RefreshNativeAdWith4Assets() { }
    public virtual void RefreshNativeAdWith5Assets() { }
    public virtual bool IsNativeAdWith4AssetsAvailable() => false;
    public virtual bool IsNativeAdWith5AssetsAvailable() => false;

    protected static bool IsInterstitial(JXAds.AdType type) => type <= JXAds.AdType.InterstitialRestricted_Fb2;

    protected static bool IsRewardedVideo(JXAds.AdType type) => type is >= JXAds.AdType.RewardedVideo and <= JXAds.AdType.RewardedVideoRestricted_Fb2;

    protected static bool IsBanner(JXAds.AdType type) => type is JXAds.AdType.BannerAd or JXAds.AdType.BannerAdRestricted;

    /// <summary>Runs the show, or raises the failed event of its kind; either way the log and analytics hear of it.</summary>
    /// <param name="vendor">The network's word in the log.</param>
    /// <param name="label">Its name in analytics.</param>
    /// <param name="reason">Follows a failure in the log.</param>
    protected void ShowOrFail(bool isVideo, bool canShow, string vendor, string label, Action show, string reason = "")
    {
        string kind = isVideo ? "RewardedVideo" : "Interstitial";
        JXAds.LogInfo($"{vendor}-Call-{kind}");
        JXAds.LogInfo(canShow ? $"{vendor}-Success-{kind}" : $"{vendor}-Failed-{kind}{reason}");
        if (!canShow)
        {
            OnFailed(isVideo);
            return;
        }
        GameAnalytics.Instance.AdvertShown(label, isVideo ? "Rewarded Video" : "Interstitial");
        show();
    }

    /// <summary>Goes on at once when the advert is ready, else when it becomes so or the wait is over.</summary>
    protected void AfterWaitingFor(Func<bool> isReady, Action goOn)
    {
        StartRoutine(WaitAndGoOn());

        IEnumerator WaitAndGoOn()
        {
            for (float waited = 0; !isReady() && waited < SecondsToWait; waited += SecondsBetweenLooks)
                yield return Wait.RealSeconds(SecondsBetweenLooks);
            goOn();
        }
    }
}
