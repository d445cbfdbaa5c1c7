/*
 * Answers the SDK's interface by writing to the log. Settings and tracking calls pass through Tell
 * as information, while offers, advertisements and the device token pass through Refuse, which
 * warns and answers false. The menu is the exception: it opens a real window, whose opening and
 * closing come back through SendMessage to the object named in initNuvariKit. The delegate is only
 * stored and handed out; no method here calls it.
 */
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;

namespace Farlane.Game;

/// <summary>The publisher's SDK for a developer without it: every call becomes a line of the log.</summary>
public sealed class NuvariKit_MotraEditor : INuvariKit
{
    /// <summary>
    /// SendMessage finds its receiver by this name, so initNuvariKit has to run before callbacks
    /// can arrive. Only the name is kept: the object is looked up at each callback, and the
    /// callback is dropped if none is found.
    /// </summary>
    string objName = "";
    INuvariKitDelegate? nuvariKitDelegate;

    public void initNuvariKit(string objName) => this.objName = objName;

    public INuvariKitDelegate? getDelegate() => nuvariKitDelegate;

    public void setDelegate(INuvariKitDelegate? nuvariKitDelegate) => this.nuvariKitDelegate = nuvariKitDelegate;

    public void setGuid(string guid) => Tell($"guid={guid}");

    public void setVipStatus(VipStatus? vipStatus) => Tell(vipStatus is null
        ? "vipStatus=null"
        : $"vipStatus vip={vipStatus.vip}, suspended={vipStatus.suspended}, suspensionMessage={vipStatus.suspensionMessage}");

    public void setCustomUrlSchemes(List<string>? schemes)
        => Tell(schemes is null ? "Custom URL schemes cleared" : $"Custom URL schemes: {string.Join(", ", schemes)}");

    public void showMenu() => MotraEditorNuvariKitMenu.ShowNuvariKitMenu();

    public void trackEvent(string name, string category) => Tell($"trackEvent(name={name}, category={category})");

    public void trackEvent(string name, string category, long value) => Tell($"trackEvent(name={name}, category={category}, value={value})");

    /// <summary>
    /// A null dictionary leaves nothing after "values=", while an empty one is written as {}, so
    /// the log tells the two apart.
    /// </summary>
    public void trackEvent(string name, string category, Dictionary<string, object?>? values)
        => Tell($"trackEvent(name={name}, category={category}, values={(values is null ? "" : ToJson(values))})");

    public void trackPurchase(string productId, string currencyCode, double price)
        => Tell($"trackPurchase(productId={productId}, currencyCode={currencyCode}, price={price})");

    // Receipt and signature prove a payment, so they stay out of the log.
    public void trackPurchase(string productId, string currencyCode, double price, string purchaseData, string signature)
        => Tell($"trackPurchase(productId={productId}, currencyCode={currencyCode}, price={price}, purchaseData=***, signature=***)");

    /// <summary>
    /// The void members share Refuse and discard its answer. Those that return bool pass on false,
    /// so a caller that asks first learns that there is nothing to show.
    /// </summary>
    public void setIOSDeviceToken(byte[] deviceToken) => Refuse();
    public bool hasOffers() => Refuse();
    public bool hasBannerAds() => Refuse();
    public bool hasBannerAds(BannerAdSize size) => Refuse();
    public bool hasInterstitialAds() => Refuse();
    public bool hasRewardedAds() => Refuse();
    public void showOffers() => Refuse();
    public void showBannerAd() => Refuse();
    public void showBannerAd(BannerAdSize size) => Refuse();
    public void hideBannerAd() => Refuse();
    public void showInterstitialAd() => Refuse();
    public void showRewardedAd() => Refuse();

    /// <summary>Plays a callback of the SDK.</summary>
    public void SendMessage(string methodName, string value) => Scenes.Find(objName)?.Send(methodName, value);

    static void Tell(string text) => Log.Info($"[nuvariKit] {text}");

    /// <summary>
    /// The compiler fills in the name of the calling member, so hasOffers logs "hasOffers() not
    /// supported". Callers must therefore pass no argument. Overloads log the same name.
    /// </summary>
    static bool Refuse([CallerMemberName] string operation = "")
    {
        Log.Warning($"[nuvariKit] {operation}() not supported in the Motra editor");
        return false;
    }

    /// <summary>
    /// Entries with a null value are left out: an "int" of 3 beside a "null" of null gives
    /// {"int":3}.
    /// </summary>
    static string ToJson(Dictionary<string, object?> values)
    {
        JsonObject json = [];
        foreach ((string key, object? value) in values)
            if (value is not null)
                json[key] = ToJson(value);
        return json.ToJsonString();
    }

    /// <summary>
    /// Fractions are narrowed to float, so digits beyond its precision are lost. A ulong has its
    /// own arm because Convert.ToInt64 throws above the range of long; the cast wraps instead, and
    /// the largest ulong becomes -1. What no arm names turns into a text with its type, so a char
    /// gives "[object Char]".
    /// </summary>
    static JsonNode ToJson(object value) => value switch
    {
        bool flag => flag,
        string text => text,
        float or double or decimal => Convert.ToSingle(value),
        ulong whole => unchecked((long)whole),
        sbyte or byte or short or ushort or int or uint or long => Convert.ToInt64(value),
        _ => $"[object {value.GetType().Name}]",
    };
}
