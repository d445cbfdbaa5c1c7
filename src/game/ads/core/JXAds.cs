namespace Farlane.Game;

/// <summary>
/// The layer over the advert networks. A manager serves one kind of advert, a provider talks to one network, and the settings say
/// which network fills which slot. Results reach the game through <see cref="JXAdsCallbacks"/>.
/// </summary>
public sealed class JXAds : Component
{
    static readonly OrderedDictionary<SDKNetwork, JXAdProvider> m_adProviders = [];
    static IAdManager[] s_managers = [];

    /// <summary>The slots. Restricted ones serve children; Fb1 and Fb2 are tried in turn when a show fails.</summary>
    public enum AdType
    {
        Interstitial, InterstitialRestricted, Interstitial_Fb1, InterstitialRestricted_Fb1, Interstitial_Fb2, InterstitialRestricted_Fb2,
        RewardedVideo, RewardedVideoRestricted, RewardedVideo_Fb1, RewardedVideoRestricted_Fb1, RewardedVideo_Fb2, RewardedVideoRestricted_Fb2,
        CrossPromotion, MoreGames, Offerwall, NativeAd, BannerAd, BannerAdRestricted,
    }

    public enum SDKNetwork { None, Chartboost, Ironsource, Tapdaq, Tapjoy, Mopub, MotraAds, Admob, MAS }

    /// <summary>Switches the full-screen adverts of MotraAds, MAS and Admob, in that order.</summary>
    public static bool[] AdEnabled { get; } = [true, true, true];

    public static JXAdsSettings Settings { get; private set; } = null!;
    public static JXAdsCallbacks Callbacks { get; } = new();

    /// <summary>May be called again at any time. Keys that are missing are added to the dictionary.</summary>
    public static void Initialise(Dictionary<string, string>? config)
    {
        config ??= [];
        AddDefaultConfiguration(config);
        string? userID = config.GetValueOrDefault(JXAdsConfig.KEY_USER_ID);
        foreach (IAdManager manager in s_managers)
            manager.Initialise(config, IsUserIDValid(userID) ? userID : null);
    }

    public static JXAdProvider? GetAdProvider(AdType advertType)
        => m_adProviders.Values.FirstOrDefault(provider => provider.IsAdTypeSupported(advertType));

    /// <summary>A full-screen advert is on the screen, or on its way there.</summary>
    public static bool IsShowingAdvert()
        => JXRewardedVideosManager.IsShowingAdvert() || JXInterstitialsManager.IsShowingAdvert() || JXOfferwallManager.IsShowingAdvert();

    public static void LogInfo(string message) => Log.Info($"AdsLogTracking: {message}");

    protected override void Wake()
    {
        s_managers =
        [
            new JXBannerAdManager(),
            new JXInterstitialsManager(),
            new JXRewardedVideosManager(),
            new JXOfferwallManager(),
            new JXNativeAdsManager(this),
        ];
        Settings = Need<JXAdsSettings>();
        InitialiseAdProvidersList();
    }

    protected override void OnEnabled()
    {
        foreach (IAdManager manager in s_managers)
            manager.AddCallbacks();
    }

    protected override void OnDisabled()
    {
        foreach (IAdManager manager in s_managers)
            manager.RemoveCallbacks();
    }

    static bool IsUserIDValid(string? userID) => !string.IsNullOrEmpty(userID) && !userID.Contains("id_not_received");

    static void AddDefaultConfiguration(Dictionary<string, string> config)
    {
        AddState(JXAdsConfig.KEY_BANNER_AD, AdType.BannerAd);
        AddState(JXAdsConfig.KEY_INTERSTITIAL, AdType.Interstitial);
        AddState(JXAdsConfig.KEY_REWARDED_VIDEO, AdType.RewardedVideo);
        AddState(JXAdsConfig.KEY_CROSS_PROMOTION, AdType.CrossPromotion);
        AddState(JXAdsConfig.KEY_OFFERWALL, AdType.Offerwall);
        AddState(JXAdsConfig.KEY_NATIVE_ADS, AdType.NativeAd);
        config.TryAdd(JXAdsConfig.KEY_IRONSOURCE_USE_COPPA, JXAdsConfig.VALUE_NO);
        config.TryAdd(JXAdsConfig.KEY_MOPUB_USE_COPPA, JXAdsConfig.VALUE_NO);

        void AddState(string key, AdType slot)
            => config.TryAdd(key, Settings.GetNetworkSDK(slot) == SDKNetwork.None ? JXAdsConfig.VALUE_OFF : JXAdsConfig.VALUE_NOT_RESTRICTED);
    }

    void InitialiseAdProvidersList()
    {
        m_adProviders.Clear();
        JXAdProvider[] providers = Object.GetAll<JXAdProvider>(Reach.Children).ToArray();
        foreach (AdType slot in Enum.GetValues<AdType>())
        {
            SDKNetwork network = Settings.GetNetworkSDK(slot);
            foreach (JXAdProvider provider in providers.Where(provider => network != SDKNetwork.None && provider.GetNetworkSDK() == network))
            {
                provider.AddSupportedAdType(slot);
                m_adProviders.TryAdd(network, provider);
            }
        }
    }
}
