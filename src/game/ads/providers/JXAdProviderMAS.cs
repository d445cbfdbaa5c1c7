/*
 * Drives a mediation SDK whose results come back as JSON text. Initialise passes on consent, hooks
 * SdkCallBackResult up and starts the SDK; its success message then sets m_initialised. Later
 * messages are read into a type and a code, which OnAdEvent turns into the provider's events.
 * Full-screen shows go through Show, which waits for the advert and then either runs it or raises
 * the failed event.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Farlane.Game;

/// <summary>A network that loads by itself and reports in JSON. A show waits a few seconds for its advert.</summary>
public sealed class JXAdProviderMAS : JXAdProvider
{
    const int SwitchIndex = 1;
    const int FLAG_INITIALIZE = 0, FLAG_AD_EVENT = 1;
    const int EVENT_INITIALIZE_SUCCESS = 1;
    const int AtBottomCentre = 2 | 32;

    bool m_initialised;

    /// <summary>The SDK has reported a banner as opened, which is all that it says about them.</summary>
    bool m_IsBannerSmallLoaded;

    /// <summary>
    /// The numbers are those in a message's "type": Interstitial counts on to 2 and Banner to 3, so
    /// a member put between them would shift the rest.
    /// </summary>
    public enum AdType
    {
        Rewarded = 1,
        Interstitial,
        Banner,
    }

    enum AdEvent
    {
        Error = -1,
        Opened = 1001,
        Closed = 1002,
        RewardEarned = 2001,
    }

    static IMediationAds? Sdk => Loop.Doors.Platform.Sdk<IMediationAds>();

    public override void Initialise(string? userID, Dictionary<string, string> config)
    {
        if (Sdk is not { } sdk)
            return;
        // Sent before the early return, so that a change in the player's age status reaches an SDK
        // that is already running.
        sdk.SetConsent(userConsent: true, underAgeOfConsent: IsChild, doNotSell: false);
        if (m_initialised)
            return;
        // Must be set before Start, or the message that reports the initialisation could be lost.
        sdk.Result = SdkCallBackResult;
        sdk.Start();
    }

    public override bool IsInitialised() => m_initialised;

    /// <summary>
    /// The size is ignored, as there is one banner for both.
    /// </summary>
    public override bool IsBannerAdAvailable(bool large) => m_IsUsedForBanner && m_IsBannerSmallLoaded;

    public override bool ShowBannerAd(bool large)
    {
        if (!m_IsUsedForBanner)
            return false;
        if (Sdk is not { IsBannerReady: true } sdk)
        {
            Log.Info("Mas has no banner ready");
            return false;
        }
        sdk.SetBannerAlignment(AtBottomCentre);
        sdk.ShowBanner();
        return true;
    }

    public override void CloseBannerAd(bool large) => Sdk?.HideBanner();

    public override bool IsInterstitialAvailable() => true;

    public override bool IsRewardedVideoAvailable() => Sdk?.IsRewardedReady == true;

    /// <summary>
    /// The displayed event is raised here because OnAdEvent has no case for an opened interstitial;
    /// for videos it comes from the SDK's message.
    /// </summary>
    public override void ShowInterstitial() => Show(isVideo: false, () => Sdk!.IsInterstitialReady, () =>
    {
        OnInterstitialDisplayed();
        Sdk!.ShowInterstitial();
    });

    public override void ShowRewardedVideo() => Show(isVideo: true, IsRewardedVideoAvailable, Sdk!.ShowRewarded);

    /// <summary>A message that cannot be understood is dropped.</summary>
    public void SdkCallBackResult(string result)
    {
        Log.Info($"Mas callback result: {result}");
        // The data may be an object or a string that holds JSON, since ToString gives parsable
        // text for both. With flag 1, type 2 and code 1002 the message ends in
        // OnInterstitialClosed.
        if (ReadObject(result) is not { } message || ReadObject(message["data"]?.ToString()) is not { } data)
            return;
        int? flag = ReadNumber(message["flag"]);
        if (flag == FLAG_INITIALIZE)
        {
            m_initialised = ReadNumber(data["success"]) == EVENT_INITIALIZE_SUCCESS;
            Log.Info($"Mas initialised: {m_initialised} {data["error"]}");
        }
        else if (flag == FLAG_AD_EVENT)
        {
            var type = (AdType?)ReadNumber(data["type"]);
            // A missing code counts as an error. One that is present but not a whole number
            // becomes null and matches no case in OnAdEvent.
            AdEvent? code = data.ContainsKey("code") ? (AdEvent?)ReadNumber(data["code"]) : AdEvent.Error;
            Log.Info($"Mas {type} {code} {data["error"]}");
            OnAdEvent(type, code);
        }
    }

    static JsonObject? ReadObject(string? text)
    {
        try
        {
            // Null text becomes empty, which is not JSON and ends in the catch, as does an object
            // with a repeated name. Valid JSON of another shape, such as an array, gives null
            // through the cast.
            return JsonNode.Parse(text ?? "", documentOptions: new() { AllowDuplicateProperties = false }) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>
    /// Takes 1001 both as a number and as a string; a missing value or a fraction gives null.
    /// </summary>
    static int? ReadNumber(JsonNode? value) => int.TryParse(value?.ToString(), out int number) ? number : null;

    /// <summary>Offline nothing will become ready, however long the player waits.</summary>
    void Show(bool isVideo, Func<bool> isReady, Action show)
    {
        // Readiness is asked again after the wait, which may have ended without an advert. With
        // looks every half second while less than 3.1 seconds are counted, there are at most seven
        // pauses, about 3.5 seconds.
        if (JXAds.AdEnabled[SwitchIndex] && Internet.ConnectionAvailable())
            AfterWaitingFor(isReady, () => ShowOrFail(isVideo, isReady(), "Mas", "ad_watched_mas", show, "-Timeout"));
        else
            OnFailed(isVideo);
    }

    void OnAdEvent(AdType? type, AdEvent? code)
    {
        // Pairs without a case, such as a banner error, and unknown numbers are ignored.
        switch (type, code)
        {
            case (AdType.Banner, AdEvent.Opened):
                m_IsBannerSmallLoaded = true;
                break;
            case (AdType.Banner, AdEvent.Closed):
                OnBannerClose();
                break;
            case (AdType.Interstitial, AdEvent.Closed):
                OnInterstitialClosed();
                break;
            case (AdType.Interstitial, AdEvent.Error):
                OnInterstitialLoadFail();
                break;
            case (AdType.Rewarded, AdEvent.Opened):
                OnRewardedVideoDisplayed();
                break;
            case (AdType.Rewarded, AdEvent.RewardEarned):
                OnRewardedVideoReceivedReward();
                break;
            case (AdType.Rewarded, AdEvent.Closed):
                OnRewardedVideoClosed();
                break;
            case (AdType.Rewarded, AdEvent.Error):
                OnRewardVideoLoadFail();
                break;
        }
    }

    /// <summary>The network does not say which of them.</summary>
    void OnBannerClose()
    {
        OnBannerAdClosed(large: true);
        OnBannerAdClosed(large: false);
    }

    void OnInterstitialLoadFail()
    {
        JXAds.LogInfo("Mas-Failed-Interstitial");
        OnInterstitialFailed();
    }

    void OnRewardVideoLoadFail()
    {
        JXAds.LogInfo("Mas-Failed-RewardedVideo");
        OnRewardedVideoAvalableChanged(false);
        OnRewardedVideoFailed();
    }
}
