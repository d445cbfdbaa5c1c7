/*
 * Holds the switches and the turn-taking that the simulated networks have in common, and registers
 * each network's face with the bridge. A network asks HasFill before it reports an advert as
 * loaded, and FailsShows before it shows one. Play then opens an AdPanel, which calls back once
 * with the way it ended. Banners count their own turns, apart from those of Play.
 */
using System.Text.Json;

namespace Farlane.Services;

/// <summary>What the simulated advert networks share: the adverts, the switches, and the screen that they are shown on.</summary>
public sealed class AdMarket
{
    public const string Motra = "motra", Mas = "mas", Admob = "admob";

    static readonly string[] s_networks = [Motra, Mas, Admob];

    readonly LocalServices m_services;
    readonly Setting<string> m_ads;
    readonly Setting<string[]> m_filled;
    readonly Setting<TimeSpan> m_ready;
    readonly Setting<string> m_view;
    readonly Setting<string> m_show;
    int m_shown;

    internal AdMarket(LocalServices services)
    {
        m_services = services;
        Switchboard switches = services.Switches;
        m_ads = switches.Choice("ads", switches.ByPlace("on", "off"), ["on", "off"], "All adverts and the cross-promotion, from the next start");
        m_filled = switches.Field("ads.fill", "all", "The networks that have adverts: all, none, or some of " + string.Join(',', s_networks), ReadNetworks);
        m_ready = switches.Span("ads.ready", "1s", "How long an advert takes to load");
        m_view = switches.Choice("ads.view", switches.ByPlace("ask", "watch"), ["ask", "watch", "skip"], "What the viewer does");
        m_show = switches.Choice("ads.show", "ok", ["ok", "fail", "neverclose"], "What becomes of an advert that is to be shown");
        // ConfigFiles has to be added before this feature, because Get throws when it finds none.
        services.Get<ConfigFiles>().Composing += SwitchCrossPromotion;

        Banners = new Banners(this);
        services.Bridge.Provide<IBannerStrips>(Banners);
        services.Bridge.Provide<IEngineAds>(new EngineAds(this));
        services.Bridge.Provide<IMediationAds>(new MediationAds(this));
        services.Bridge.Provide<IMobileAds>(new MobileAds(this));
        services.Bridge.Provide<IBillboardAds>(new BillboardAds(this));
    }

    internal bool IsOpen => m_ads.Value == "on";
    /// <summary>
    /// A lost network fails a show even while the switch says "ok".
    /// </summary>
    internal bool FailsShows => m_show.Value == "fail" || !m_services.HasNetwork;
    internal double LoadSeconds => m_ready.Value.TotalSeconds;
    internal LocalBridge Bridge => m_services.Bridge;
    internal Banners Banners { get; }

    /// <summary>
    /// Read on first use and then kept, so a file laid over later has no effect on this start. It
    /// needs at least one entry, since AdvertOfTurn takes a remainder by the count.
    /// </summary>
    internal IReadOnlyList<Advert> Adverts
        => field ??= JsonSerializer.Deserialize<Advert[]>(m_services.Files.FindText("ads/adverts.json")!, JsonSerializerOptions.Web)!;

    /// <summary>
    /// Read afresh at each call, so a switch thrown between load and show counts.
    /// </summary>
    internal bool HasFill(string network) => IsOpen && m_services.HasNetwork && m_filled.Value.Contains(network);

    /// <summary>They take turns, so that none comes twice in a row.</summary>
    internal Advert AdvertOfTurn(int turn) => Adverts[turn % Adverts.Count];

    internal void Note(string call, params (string Name, object? Value)[] fields)
    {
        // With adverts off, no call is noted.
        if (IsOpen)
            m_services.Home.Calls.Note(call, fields.Select(field => KeyValuePair.Create(field.Name, $"{field.Value}")));
    }

    /// <summary>Covers the screen with the next advert, and tells once how it ended.</summary>
    internal void Play(string network, bool isVideo, Action<IEngineAdsListener.Completion> ended)
    {
        Note($"{network}.show", ("kind", isVideo ? "video" : "interstitial"));
        var panel = new AdPanel(m_services, AdvertOfTurn(m_shown++), isVideo, ended);
        // Goes before the viewer's switch: even with "skip" the panel hangs, and ended gets
        // Undetermined after its long wait.
        if (m_show.Value == "neverclose")
            panel.Hang();
        else
            panel.Run(skipsItself: m_view.Value == "skip");
    }

    /// <summary>
    /// Blanks around names are trimmed, so "motra, mas" gives two networks. One unknown name
    /// refuses the whole text, as does an empty text.
    /// </summary>
    static string[] ReadNetworks(string text) => text switch
    {
        "all" => s_networks,
        "none" => [],
        _ when text.Split(',', StringSplitOptions.TrimEntries) is var named && named.All(s_networks.Contains) => named,
        _ => throw new FormatException($"all, none, or some of {string.Join(',', s_networks)} are wanted"),
    };

    /// <summary>
    /// Runs whenever the flags are composed, and leaves the flag as it was while adverts are on.
    /// </summary>
    void SwitchCrossPromotion(FlagText flags)
    {
        if (!IsOpen)
            flags.Set("zimbads", "enable", "false");
    }
}
