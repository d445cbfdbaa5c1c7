/*
 * Declares the events that carry a provider's news to its subscribers, and the protected methods
 * by which derived providers raise them, since C# lets only the declaring class invoke an event. A
 * raise runs the handlers at once, inside the provider's own call, and does nothing when nobody
 * has subscribed. Where a method takes a flag, the flag picks the event by banner size or by kind
 * of advert.
 */
namespace Farlane.Game;

// What a provider tells its managers, on the main thread.
public abstract partial class JXAdProvider
{
    /// <summary>
    /// Names its kind, as the offer wall and the native adverts need; banners, interstitials and
    /// videos report through the three events below, which carry no argument.
    /// </summary>
    public event Action<JXAds.AdType>? onInitSuccessEvent;
    public event Action? onInitBannerSuccessEvent;
    public event Action? onInitInterstitialSuccessEvent;
    public event Action? onInitRewardVideoSuccessEvent;

    public event Action? onBannerAdSmallDisplayedEvent;
    public event Action? onBannerAdLargeDisplayedEvent;
    public event Action? onBannerAdSmallClosedEvent;
    public event Action? onBannerAdLargeClosedEvent;
    public event Action? onBannerAdSmallLoadedEvent;
    public event Action? onBannerAdLargeLoadedEvent;

    public event Action? onInterstitialDisplayedEvent;
    public event Action? onInterstitialClosedEvent;
    public event Action? onInterstitialFailedEvent;

    /// <summary>
    /// Carries true for a loaded video and false after a failure, in which case it comes before the
    /// failed event.
    /// </summary>
    public event Action<bool>? onRewardedVideoAvalableChangeEvent;
    public event Action? onRewardedVideoDisplayedEvent;
    public event Action? onRewardedVideoClosedEvent;
    public event Action? onRewardedVideoFailedEvent;
    /// <summary>
    /// Closing alone does not prove a reward: a video that was broken off can raise the closed
    /// event without this one.
    /// </summary>
    public event Action? onRewardedVideoReceivedRewardEvent;

    public event Action? onOfferwallDisplayedEvent;
    public event Action? onOfferwallClosedEvent;
    public event Action<int>? onOfferwallReceivedRewardEvent;

    public event Action<string>? onNativeAdDisplayedEvent;
    public event Action<string>? onNativeAdClosedEvent;

    protected void OnInitSuccess(JXAds.AdType advertType) => onInitSuccessEvent?.Invoke(advertType);
    protected void OnInitBannerSuccess() => onInitBannerSuccessEvent?.Invoke();
    protected void OnInitInterstitialSuccess() => onInitInterstitialSuccessEvent?.Invoke();
    protected void OnInitRewardVideoSuccess() => onInitRewardVideoSuccessEvent?.Invoke();

    /// <summary>
    /// The event is chosen before the null test, so a large banner without subscribers raises
    /// nothing and does not fall back to the small one's event.
    /// </summary>
    protected void OnBannerAdDisplayed(bool large) => (large ? onBannerAdLargeDisplayedEvent : onBannerAdSmallDisplayedEvent)?.Invoke();
    protected void OnBannerAdClosed(bool large) => (large ? onBannerAdLargeClosedEvent : onBannerAdSmallClosedEvent)?.Invoke();
    protected void OnBannerAdLoad(bool large) => (large ? onBannerAdLargeLoadedEvent : onBannerAdSmallLoadedEvent)?.Invoke();

    protected void OnInterstitialDisplayed() => onInterstitialDisplayedEvent?.Invoke();
    protected void OnInterstitialClosed() => onInterstitialClosedEvent?.Invoke();
    protected void OnInterstitialFailed() => onInterstitialFailedEvent?.Invoke();

    protected void OnRewardedVideoAvalableChanged(bool avalable) => onRewardedVideoAvalableChangeEvent?.Invoke(avalable);
    protected void OnRewardedVideoDisplayed() => onRewardedVideoDisplayedEvent?.Invoke();
    protected void OnRewardedVideoClosed() => onRewardedVideoClosedEvent?.Invoke();
    protected void OnRewardedVideoFailed() => onRewardedVideoFailedEvent?.Invoke();
    protected void OnRewardedVideoReceivedReward() => onRewardedVideoReceivedRewardEvent?.Invoke();

    protected void OnOfferwallDisplayed() => onOfferwallDisplayedEvent?.Invoke();
    protected void OnOfferwallClosed() => onOfferwallClosedEvent?.Invoke();
    protected void OnOfferwallReceivedReward(int reward) => onOfferwallReceivedRewardEvent?.Invoke(reward);

    protected void OnNativeAdDisplayed(string nativeAd) => onNativeAdDisplayedEvent?.Invoke(nativeAd);
    protected void OnNativeAdClosed(string nativeAd) => onNativeAdClosedEvent?.Invoke(nativeAd);

    /// <summary>
    /// Lets code that handles both kinds pass its flag on: true raises the same event as
    /// OnRewardedVideoFailed, false the same as OnInterstitialFailed.
    /// </summary>
    protected void OnFailed(bool isVideo) => (isVideo ? onRewardedVideoFailedEvent : onInterstitialFailedEvent)?.Invoke();
}
