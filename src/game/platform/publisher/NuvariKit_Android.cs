namespace Farlane.Game;

/// <summary>Calls the Java classes of the publisher's SDK. What shows or hides an advert runs later, on the platform's UI thread.</summary>
public sealed class NuvariKit_Android : INuvariKit
{
    const string Package = "net.nuvari.nuvarikit.";
    const string Kit = Package + "sdk.NuvariKit";

    INuvariKitDelegate? nuvariKitDelegate;

    static IPlatformBridge Bridge => Loop.Doors.Platform;

    public void initNuvariKit(string objName)
    {
        Bridge.RunOnUiThread(Bootstrap);
        Bridge.Call(Package + "motra.NuvariKitMotraPlugin", "initialize", objName);
    }

    public INuvariKitDelegate? getDelegate() => nuvariKitDelegate;

    public void setDelegate(INuvariKitDelegate? nuvariKitDelegate) => this.nuvariKitDelegate = nuvariKitDelegate;

    public void setGuid(string guid) => Call("setGuid", guid);

    public void setVipStatus(VipStatus? vipStatus) => Call("setVipStatus", vipStatus is null ? null : ToJava(vipStatus));

    public bool hasBannerAds() => Call("hasBannerAds") is true;

    public bool hasBannerAds(BannerAdSize size) => Call("hasBannerAds", ToJava(size)) is true;

    public void showBannerAd() => CallLater("showBannerAd");

    public void showBannerAd(BannerAdSize size) => CallLater("showBannerAd", ToJava(size));

    public void hideBannerAd() => CallLater("hideBannerAd");

    public bool hasOffers() => Call("hasOffers") is true;

    public void showOffers() => CallLater("showOffers");

    public bool hasInterstitialAds() => Call("hasInterstitialAds") is true;

    public void showInterstitialAd() => CallLater("showInterstitialAd");

    public bool hasRewardedAds() => Call("hasRewardedAds") is true;

    public void showRewardedAd() => CallLater("showRewardedAd");

    public void showMenu() => Call("showMenu");

    // The SDK wants the category first.
    public void trackEvent(string name, string category) => Call("trackEvent", category, name);

    public void trackEvent(string name, string category, long value) => Call("trackEvent", category, name, value);

    public void trackEvent(string name, string category, Dictionary<string, object?>? values) => Call("trackEvent", category, name, toJavaMap(values));

    public void trackPurchase(string productId, string currencyCode, double price, string purchaseData, string signature)
        => Call("trackPurchase", productId, currencyCode, price, purchaseData, signature);

    public void trackPurchase(string productId, string currencyCode, double price) => Call("trackPurchase", productId, currencyCode, price);

    public void setCustomUrlSchemes(List<string>? schemes)
    {
        JavaObject list = Bridge.New("java.util.ArrayList");
        foreach (string scheme in schemes ?? [])
            list.Call("add", scheme);
        Call("setCustomUrlSchemes", list);
    }

    public void setIOSDeviceToken(byte[] deviceToken)
    {
    }

    static object? Call(string method, params object?[] arguments) => Bridge.Call(Kit, method, arguments);

    static void CallLater(string method, params object?[] arguments) => Bridge.RunOnUiThread(() => Call(method, arguments));

    static void Bootstrap()
    {
        try
        {
            Bridge.Call(Package + "Bootstrap", "motraInit");
        }
        catch (JavaException)
        {
            Log.Warning("Could not locate class net.nuvari.nuvarikit.Bootstrap, probably running before wrap");
        }
    }

    static object? ToJava(BannerAdSize size) => Bridge.Field($"{Kit}$BannerAdSize", size.ToString());

    static JavaObject ToJava(VipStatus vipStatus)
    {
        JavaObject status = Bridge.New(Package + "sdk.VipStatus");
        status.Call("setVip", vipStatus.vip);
        status.Call("setSuspended", vipStatus.suspended);
        status.Call("setSuspensionMessage", vipStatus.suspensionMessage);
        return status;
    }

    static JavaObject toJavaMap(Dictionary<string, object?>? values)
    {
        JavaObject map = Bridge.New("java.util.HashMap");
        foreach ((string key, object? value) in values ?? [])
            if (value is not null)
                map.Call("put", Box("String", key), toAndroidJavaObject(value));
        return map;
    }

    /// <summary>Java has no unsigned numbers: they take the next wider type, and the widest keeps its bits.</summary>
    static JavaObject toAndroidJavaObject(object value) => value switch
    {
        bool => Box("Boolean", value),
        double or decimal => Box("Double", Convert.ToDouble(value)),
        float => Box("Float", value),
        int or ushort => Box("Integer", Convert.ToInt32(value)),
        long or uint => Box("Long", Convert.ToInt64(value)),
        ulong bits => Box("Long", unchecked((long)bits)),
        short or byte or sbyte => Box("Short", Convert.ToInt16(value)),
        _ => Box("String", $"{value}"),
    };

    static JavaObject Box(string type, object value) => Bridge.New($"java.lang.{type}", value);
}
