using static Farlane.Game.JXAds;

namespace Farlane.Game;

/// <summary>A network's wall of offers, which pays rings. Children get none.</summary>
public sealed class JXOfferwallManager : OneProviderAdManager
{
    static JXOfferwallManager? s_instance;

    bool m_autoCacheOfferwall;
    bool m_restrictedAds;
    bool m_firstTimeInit = true;
    bool m_showingAd;

    internal JXOfferwallManager() => s_instance = this;

    static JXAdProvider? Provider => s_instance?.m_adProvider;

    public static bool IsInitialised() => Provider?.IsAdTypeInitialised(AdType.Offerwall) == true;

    public static bool IsOfferwallAvailable() => IsInitialised() && Provider!.IsOfferwallAvailable();

    public static bool IsShowingAdvert() => s_instance?.m_showingAd == true;

    public static void LoadOfferwall()
    {
        if (!JXAds.IsShowingAdvert() && IsInitialised())
            Provider!.LoadOfferwall();
    }

    public static void ShowOfferwall()
    {
        if (JXAds.IsShowingAdvert())
            return;
        if (IsOfferwallAvailable())
            Provider!.ShowOfferwall();
        else
            s_instance?.CacheNext();
    }

    public override void Initialise(Dictionary<string, string> config, string? userID)
    {
        if (JXAdsConfig.IsOff(config, JXAdsConfig.KEY_OFFERWALL))
        {
            DropProvider();
            return;
        }
        bool isRestricted = JXAdsConfig.IsRestricted(config, JXAdsConfig.KEY_OFFERWALL);
        if (isRestricted == m_restrictedAds && !m_firstTimeInit)
            return;
        m_restrictedAds = isRestricted;
        m_firstTimeInit = false;
        DropProvider();
        if (isRestricted)
            return;
        m_autoCacheOfferwall = Settings.IsAutoCached(AdType.Offerwall);
        m_adProvider = GetAdProvider(AdType.Offerwall);
        AddCallbacks();
        m_adProvider?.Initialise(userID, config);
    }

    private protected override void Subscribe(JXAdProvider provider)
    {
        provider.onInitSuccessEvent += OnInitSuccess;
        provider.onOfferwallDisplayedEvent += OnOfferwallDisplayed;
        provider.onOfferwallClosedEvent += OnOfferwallClosed;
        provider.onOfferwallReceivedRewardEvent += OnOfferwallReceivedReward;
    }

    private protected override void Unsubscribe(JXAdProvider provider)
    {
        provider.onInitSuccessEvent -= OnInitSuccess;
        provider.onOfferwallDisplayedEvent -= OnOfferwallDisplayed;
        provider.onOfferwallClosedEvent -= OnOfferwallClosed;
        provider.onOfferwallReceivedRewardEvent -= OnOfferwallReceivedReward;
    }

    void DropProvider()
    {
        RemoveCallbacks();
        m_adProvider = null;
    }

    void CacheNext()
    {
        if (m_autoCacheOfferwall)
            LoadOfferwall();
    }

    void OnInitSuccess(AdType advertType)
    {
        if (advertType == AdType.Offerwall)
            CacheNext();
    }

    void OnOfferwallDisplayed()
    {
        m_showingAd = true;
        JXAds.Callbacks.OnAdDisplayed(m_adProvider!.GetNetworkSDK(), AdType.Offerwall);
    }

    void OnOfferwallClosed()
    {
        m_showingAd = false;
        CacheNext();
        JXAds.Callbacks.OnAdClosed(m_adProvider!.GetNetworkSDK(), AdType.Offerwall);
    }

    void OnOfferwallReceivedReward(int rewardAmount) => JXAds.Callbacks.OnOfferwallReceivedReward(m_adProvider!.GetNetworkSDK(), rewardAmount);
}
