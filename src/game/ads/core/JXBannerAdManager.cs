/*
 * Loads, shows and hides banners through the one provider that the configuration and the settings
 * select. The game calls the static methods, which reach the manager built last through s_instance
 * and do nothing or answer false while it has no provider. Initialise picks the provider,
 * subscribes and starts it; its success event loads both sizes. From then on provider events drive
 * the state: a load marks the size available, a display sets IsShowing, and a close clears it and
 * may load the next. Nothing here shows a banner when its load ends, so the game has to ask.
 */
using static Farlane.Game.JXAds;

namespace Farlane.Game;

/// <summary>Adverts that stand beside a page: a small one at the top, a large one, and one at the bottom that is only switched.</summary>
public sealed class JXBannerAdManager : OneProviderAdManager
{
    static JXBannerAdManager? s_instance;

    readonly Banner m_small;
    readonly Banner m_large;
    bool m_autoCacheBannerAd;
    bool m_restrictedAds;
    /// <summary>
    /// Needed because m_restrictedAds starts false: a first configuration that is not restricted
    /// would look unchanged, and no provider would be chosen.
    /// </summary>
    bool m_firstTimeInit = true;

    internal JXBannerAdManager()
    {
        s_instance = this;
        m_small = new Banner(this, large: false);
        m_large = new Banner(this, large: true);
    }

    static JXAdProvider? Provider => s_instance?.m_adProvider;

    AdType Slot => m_restrictedAds ? AdType.BannerAdRestricted : AdType.BannerAd;

    public static bool IsInitialised() => Provider?.IsAdTypeInitialised(AdType.BannerAd) == true;

    /// <summary>The small or the large banner is on the screen.</summary>
    public static bool IsShowingAdvert() => s_instance is { m_small.IsShowing: true } or { m_large.IsShowing: true };

    public static bool IsBannerAdAvailable(bool large) => IsInitialised() && Provider!.IsBannerAdAvailable(large);

    public static void LoadBannerAd(bool large)
    {
        // IsShowingAdvert of JXAds covers full-screen adverts only, so a banner on the screen does
        // not stop the next one from loading.
        if (JXAds.IsShowingAdvert() || Provider is not { } provider || provider.IsLoadingBanner(large))
            return;
        Log.Info("ADs LoadBannerAd IsInitialised=" + IsInitialised());
        if (IsInitialised())
            provider.LoadBannerAd(large);
    }

    /// <param name="isUnhide">Only if it was closed with the hide mark.</param>
    public static bool ShowBannerAd(bool large, bool isUnhide = false)
    {
        if (s_instance is null || JXAds.IsShowingAdvert() || isUnhide && !BannerOf(large).IsHidden)
            return false;
        if (!IsBannerAdAvailable(large))
        {
            if (s_instance.m_autoCacheBannerAd)
                LoadBannerAd(large);
            return false;
        }
        // Cleared only once a banner is available, so that an unhide that came too early can be
        // tried again.
        if (isUnhide)
            BannerOf(large).IsHidden = false;
        return Provider!.ShowBannerAd(large);
    }

    /// <summary>Shows a banner that is ready and answers true; else it asks for one to be loaded.</summary>
    public static bool ShowOrLoad(bool isLarge)
    {
        if (IsBannerAdAvailable(isLarge))
            return ShowBannerAd(isLarge);
        // Asks for the load even when automatic loading is off, unlike ShowBannerAd.
        LoadBannerAd(isLarge);
        return false;
    }

    /// <param name="isHide">Remembers a banner that is on the screen, for a show that unhides.</param>
    public static void CloseBannerAd(bool isLarge, bool isHide = false)
    {
        if (!IsInitialised())
            return;
        Banner banner = BannerOf(isLarge);
        // Read before IsShowing is cleared. A second hiding close keeps the mark: the first leaves
        // IsHidden true and IsShowing false, and one of the two is enough. A banner that was not
        // up gets no mark, and a close without isHide removes it.
        banner.IsHidden = isHide && (banner.IsHidden || banner.IsShowing);
        banner.IsShowing = false;
        Provider!.CloseBannerAd(isLarge);
    }

    /// <summary>
    /// The bottom banner keeps no state here, so IsShowingAdvert does not count it.
    /// </summary>
    public static void ShowBannerAdBottom() => Provider?.ShowBannerAdBottom();

    public static void HideBannerAdBottom() => Provider?.HideBannerAdBottom();

    public override void Initialise(Dictionary<string, string> config, string? userID)
    {
        // On an iPhone nothing is chosen while AgeParentalGateEnough is false, so banners need
        // another Initialise once it is true.
        if (Platform.IsIPhone && !ParentalGateController.Instance.AgeParentalGateEnough)
            return;
        Log.Info("ADS bannerAdConfig=" + config.GetValueOrDefault(JXAdsConfig.KEY_BANNER_AD, JXAdsConfig.VALUE_OFF));
        if (JXAdsConfig.IsOff(config, JXAdsConfig.KEY_BANNER_AD))
        {
            DropProvider();
            return;
        }
        bool isRestricted = JXAdsConfig.IsRestricted(config, JXAdsConfig.KEY_BANNER_AD);
        if (isRestricted != m_restrictedAds || m_firstTimeInit)
        {
            // Comes before m_restrictedAds changes, so that a close heard meanwhile still reports
            // the old slot.
            DropProvider();
            // Has to be set before Slot is read below, since Slot depends on it.
            m_restrictedAds = isRestricted;
            m_firstTimeInit = false;
            m_autoCacheBannerAd = Settings.IsAutoCached(Slot);
            m_adProvider = GetAdProvider(Slot);
            Log.Info("ADS banner m_adProvider=" + m_adProvider?.GetNetworkSDK());
            AddCallbacks();
        }
        if (m_adProvider is null)
            return;
        Log.Info("ADS banner init" + m_adProvider.GetNetworkSDK());
        // Runs also when the provider is unchanged. A newly chosen one has its callbacks by now,
        // so a success raised inside the call is heard.
        m_adProvider.Initialise(userID, config);
    }

    private protected override void Subscribe(JXAdProvider provider)
    {
        provider.onInitBannerSuccessEvent += OnInitSuccess;
        provider.onBannerAdSmallDisplayedEvent += m_small.OnDisplayed;
        provider.onBannerAdLargeDisplayedEvent += m_large.OnDisplayed;
        provider.onBannerAdSmallClosedEvent += m_small.OnClosed;
        provider.onBannerAdLargeClosedEvent += m_large.OnClosed;
        provider.onBannerAdSmallLoadedEvent += m_small.OnLoaded;
        provider.onBannerAdLargeLoadedEvent += m_large.OnLoaded;
    }

    private protected override void Unsubscribe(JXAdProvider provider)
    {
        provider.onInitBannerSuccessEvent -= OnInitSuccess;
        provider.onBannerAdSmallDisplayedEvent -= m_small.OnDisplayed;
        provider.onBannerAdLargeDisplayedEvent -= m_large.OnDisplayed;
        provider.onBannerAdSmallClosedEvent -= m_small.OnClosed;
        provider.onBannerAdLargeClosedEvent -= m_large.OnClosed;
        provider.onBannerAdSmallLoadedEvent -= m_small.OnLoaded;
        provider.onBannerAdLargeLoadedEvent -= m_large.OnLoaded;
    }

    static Banner BannerOf(bool large) => large ? s_instance!.m_large : s_instance!.m_small;

    static void OnInitSuccess()
    {
        LoadBannerAd(large: false);
        LoadBannerAd(large: true);
    }

    /// <summary>The banners go first: without their provider nobody could take them off the screen.</summary>
    void DropProvider()
    {
        CloseBannerAd(isLarge: false);
        CloseBannerAd(isLarge: true);
        HideBannerAdBottom();
        // Follows the closes, whose events should still be heard, and precedes the null below,
        // since the handlers in Banner use Provider without a null check.
        RemoveCallbacks();
        m_adProvider = null;
    }

    sealed class Banner(JXBannerAdManager manager, bool large)
    {
        public bool IsShowing { get; set; }
        public bool IsHidden { get; set; }

        public void OnLoaded() => Provider!.SetBannerAdAvailable(large, true);

        public void OnDisplayed()
        {
            IsShowing = true;
            JXAds.Callbacks.OnAdDisplayed(Provider!.GetNetworkSDK(), manager.Slot);
        }

        public void OnClosed()
        {
            IsShowing = false;
            if (manager.m_autoCacheBannerAd)
                LoadBannerAd(large);
            JXAds.Callbacks.OnAdClosed(Provider!.GetNetworkSDK(), manager.Slot);
        }
    }
}
