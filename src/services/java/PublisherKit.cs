/*
 * Registers the SDK's Java classes on the bridge and keeps two values the game hands over: the
 * receiver of menu messages and the player's guid. Events and purchases are turned into named
 * fields for the event log, the menu opens a web page, advert queries get false, and the remaining
 * calls are accepted without effect.
 */
namespace Farlane.Services;

/// <summary>Plays the publisher's SDK. Its menu is the help page, its events go to the <see cref="EventLog"/>, and it has no adverts.</summary>
public sealed class PublisherKit
{
    const string Package = "net.nuvari.nuvarikit.";
    const string Kit = Package + "sdk.NuvariKit";
    const string VipStatus = Package + "sdk.VipStatus";
    const string Source = "kit";
    const int BlockOfGuid = 8;

    static readonly string[] s_queries = ["hasBannerAds", "hasOffers", "hasInterstitialAds", "hasRewardedAds"];

    static readonly string[] s_withoutEffect =
        ["setVipStatus", "setCustomUrlSchemes", "showBannerAd", "hideBannerAd", "showOffers", "showInterstitialAd", "showRewardedAd"];

    static readonly string[] s_bannerSizes = ["AUTO", "320x50", "640x100", "480x32", "960x64", "224x336", "448x672", "336x224", "672x448"];

    readonly LocalServices m_services;
    /// <summary>
    /// Set by "initialize", and empty until then. The menu's messages go to this name, so
    /// initialize has to come before showMenu.
    /// </summary>
    string m_receiver = "";
    string m_guid = "";

    internal PublisherKit(LocalServices services)
    {
        m_services = services;
        LocalBridge bridge = services.Bridge;
        // Makes the Java maps and boxes known; TrackEvent relies on maps arriving as JavaHolder.
        JavaHolder.DefineClasses(bridge);
        bridge.Class(Package + "Bootstrap").Accepts("motraInit");
        bridge.Class(Package + "motra.NuvariKitMotraPlugin").Does("initialize", arguments => m_receiver = $"{arguments[0]}");
        bridge.Class(VipStatus).Answers(JavaClass.Constructor, _ => NewVipStatus());
        // Each size is answered with a holder of its own field name, so BANNER_SIZE_AUTO reads
        // back as that text.
        foreach (string field in s_bannerSizes.Select(size => $"BANNER_SIZE_{size}"))
            bridge.Class($"{Kit}$BannerAdSize").Answers(field, _ => new JavaHolder(field));

        JavaClass kit = bridge.Class(Kit)
            .Does("setGuid", arguments => m_guid = $"{arguments[0]}")
            .Does("showMenu", _ => ShowMenu())
            .Does("trackEvent", TrackEvent)
            .Does("trackPurchase", TrackPurchase, isSecret: true);
        foreach (string query in s_queries)
            kit.Answers(query, _ => false);
        foreach (string method in s_withoutEffect)
            kit.Accepts(method);
    }

    /// <summary>
    /// A new object for each construction, whose three setters are accepted without effect.
    /// </summary>
    JavaClass NewVipStatus()
        => new JavaClass(VipStatus, m_services.Home.Calls).Accepts("setVip").Accepts("setSuspended").Accepts("setSuspensionMessage");

    void ShowMenu()
    {
        var pages = m_services.Get<WebPages>();
        string page = $"{PlatformWindow.Translate("SUPPORT_TECHNICAL")}\n{pages.Find("help")}";
        // In one piece its 64 digits would have to fit one line.
        string guid = string.Join(' ', m_guid.Chunk(BlockOfGuid).Select(block => new string(block)));
        // The receiver is read when the page closes, not when it opens.
        pages.Show(page, guid, onClosed: () => m_services.Bridge.Send(m_receiver, "handleMenuClosed"));
        m_services.Bridge.Send(m_receiver, "handleMenuOpened");
    }

    void TrackEvent(object?[] arguments)
    {
        // The third argument may be missing, a map or a long. ("shop", "open", 5L) is logged as
        // "open" with category=shop and value=5; a map adds its entries behind the category, and
        // anything else adds nothing.
        IEnumerable<KeyValuePair<string, string>> values = arguments.ElementAtOrDefault(2) switch
        {
            JavaHolder map => map.Entries,
            long number => [new("value", $"{number}")],
            _ => [],
        };
        m_services.Get<EventLog>().Add(Source, $"{arguments[1]}", [new("category", $"{arguments[0]}"), .. values]);
    }

    /// <summary>The purchase data and its signature, which may follow the price, are not kept.</summary>
    void TrackPurchase(object?[] arguments) => m_services.Get<EventLog>()
        .Add(Source, "purchase", [new("product", $"{arguments[0]}"), new("currency", $"{arguments[1]}"), new("price", $"{arguments[2]}")]);
}
