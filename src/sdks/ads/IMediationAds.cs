namespace Farlane.Sdks;

/// <summary>The advert network that loads by itself and reports in JSON texts.</summary>
public interface IMediationAds
{
    /// <summary>Receives <c>{"flag":1,"data":"{\"type\":1,\"code\":1001}"}</c> and the like.</summary>
    Action<string>? Result { get; set; }

    bool IsBannerReady { get; }
    bool IsInterstitialReady { get; }
    bool IsRewardedReady { get; }

    void SetConsent(bool userConsent, bool underAgeOfConsent, bool doNotSell);

    void Start();

    /// <param name="flags">2 is the horizontal centre, 32 the bottom.</param>
    void SetBannerAlignment(int flags);

    void ShowBanner();

    void HideBanner();

    void ShowInterstitial();

    void ShowRewarded();
}
