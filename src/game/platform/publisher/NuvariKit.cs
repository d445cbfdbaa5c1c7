namespace Farlane.Game;

/// <summary>The way to the publisher's SDK, whichever implementation stands behind it.</summary>
public sealed class NuvariKit : INuvariKit
{
    INuvariKitDelegate? nuvariKitDelegate;

    public static NuvariKit INSTANCE => field ??= new NuvariKit();

    /// <summary>Without one, every operation does nothing.</summary>
    public INuvariKit? nuvariKit { get; set; } = new NuvariKit_Android();

    public void initNuvariKit(string objName) => nuvariKit?.initNuvariKit(objName);

    public INuvariKitDelegate? getDelegate() => nuvariKitDelegate;

    public void setDelegate(INuvariKitDelegate? receiver)
    {
        nuvariKitDelegate = receiver;
        nuvariKit?.setDelegate(receiver);
    }

    public void setGuid(string guid) => nuvariKit?.setGuid(guid);

    public void setVipStatus(VipStatus? vipStatus) => nuvariKit?.setVipStatus(vipStatus);

    public bool hasBannerAds() => nuvariKit?.hasBannerAds() == true;

    public bool hasBannerAds(BannerAdSize size) => nuvariKit?.hasBannerAds(size) == true;

    public void showBannerAd() => nuvariKit?.showBannerAd();

    public void showBannerAd(BannerAdSize size) => nuvariKit?.showBannerAd(size);

    public void hideBannerAd() => nuvariKit?.hideBannerAd();

    public bool hasOffers() => nuvariKit?.hasOffers() == true;

    public void showOffers() => nuvariKit?.showOffers();

    public bool hasInterstitialAds() => nuvariKit?.hasInterstitialAds() == true;

    public void showInterstitialAd() => nuvariKit?.showInterstitialAd();

    public bool hasRewardedAds() => nuvariKit?.hasRewardedAds() == true;

    public void showRewardedAd() => nuvariKit?.showRewardedAd();

    public void showMenu() => nuvariKit?.showMenu();

    public void trackEvent(string name, string category) => nuvariKit?.trackEvent(name, category);

    public void trackEvent(string name, string category, long value) => nuvariKit?.trackEvent(name, category, value);

    public void trackEvent(string name, string category, Dictionary<string, object?>? values) => nuvariKit?.trackEvent(name, category, values);

    public void trackPurchase(string productId, string currencyCode, double price, string purchaseData, string signature)
        => nuvariKit?.trackPurchase(productId, currencyCode, price, purchaseData, signature);

    public void setCustomUrlSchemes(List<string>? schemes) => nuvariKit?.setCustomUrlSchemes(schemes);

    public void setIOSDeviceToken(byte[] deviceToken) => nuvariKit?.setIOSDeviceToken(deviceToken);

    /// <summary>Plays a callback, which only the implementation for developers can.</summary>
    public void SendMessage(string methodName, string value) => (nuvariKit as NuvariKit_MotraEditor)?.SendMessage(methodName, value);
}
