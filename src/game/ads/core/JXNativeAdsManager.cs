using static Farlane.Game.JXAds;

namespace Farlane.Game;

/// <summary>Adverts that a network draws into areas laid out by the game. One kind has four assets; the other has a main image too.</summary>
public sealed class JXNativeAdsManager : OneProviderAdManager
{
    public const string FourAssets = "4assets", FiveAssets = "5assets";

    static JXNativeAdsManager? s_instance;

    readonly JXAds m_jxads;
    bool m_initialised;
    bool m_autoCacheNativeAds;
    float m_refreshRate;
    NativeAdStatus m_nativeAd4AssetsStatus;
    NativeAdStatus m_nativeAd5AssetsStatus;
    Routine? m_coroutineRefreshNativeAd;
    string? m_lastDisplayed;

    internal JXNativeAdsManager(JXAds ads)
    {
        m_jxads = ads;
        s_instance = this;
    }

    public enum NativeAdStatus
    {
        Closed,
        Showing,
        Hidden,
    }

    /// <summary>Null until it is initialised.</summary>
    static JXAdProvider? Provider => IsInitialised() ? s_instance!.m_adProvider : null;

    public static bool IsInitialised() => s_instance?.m_adProvider?.IsAdTypeInitialised(AdType.NativeAd) == true;

    public static bool IsAdWith4AssetsAvailable() => Provider?.IsNativeAdWith4AssetsAvailable() == true;

    public static bool IsAdWith5AssetsAvailable() => Provider?.IsNativeAdWith5AssetsAvailable() == true;

    public static bool IsNativeAdClosed()
        => s_instance is null or { m_nativeAd4AssetsStatus: NativeAdStatus.Closed, m_nativeAd5AssetsStatus: NativeAdStatus.Closed };

    public static void LoadNativeAd(bool load4AssetsAd, bool load5AssetsAd)
    {
        if (!JXAds.IsShowingAdvert())
            Provider?.LoadNativeAd(load4AssetsAd, load5AssetsAd);
    }

    public static void LoadNativeAds() => LoadNativeAd(true, true);

    public static void LoadNativeAdWith4Assets() => LoadNativeAd(true, false);

    public static void LoadNativeAdWith5Assets() => LoadNativeAd(false, true);

    /// <summary>Nothing happens while one of its kind is showing.</summary>
    public static void ShowAdWith4Assets(string nativeAdMetaData)
    {
        if (Provider is not { } provider || s_instance!.m_nativeAd4AssetsStatus == NativeAdStatus.Showing)
            return;
        provider.ShowNativeAdWith4Assets(nativeAdMetaData);
        s_instance.m_nativeAd4AssetsStatus = NativeAdStatus.Showing;
    }

    public static void ShowAdWith5Assets(string nativeAdMetaData)
    {
        if (Provider is not { } provider || s_instance!.m_nativeAd5AssetsStatus == NativeAdStatus.Showing)
            return;
        provider.ShowNativeAdWith5Assets(nativeAdMetaData);
        s_instance.m_nativeAd5AssetsStatus = NativeAdStatus.Showing;
    }

    public static void CloseAdWith4Assets() => Provider?.CloseNativeAdWith4Assets();

    public static void CloseAdWith5Assets() => Provider?.CloseNativeAdWith5Assets();

    /// <summary>One kind a call, that with four assets first.</summary>
    public static void HideNativeAd()
    {
        if (Provider is not { } provider)
            return;
        if (TryChange(ref s_instance!.m_nativeAd4AssetsStatus, NativeAdStatus.Showing, NativeAdStatus.Hidden))
            provider.HideNativeAdWith4Assets();
        else if (TryChange(ref s_instance.m_nativeAd5AssetsStatus, NativeAdStatus.Showing, NativeAdStatus.Hidden))
            provider.HideNativeAdWith5Assets();
    }

    public static void UnhideNativeAd()
    {
        if (Provider is not { } provider)
            return;
        if (TryChange(ref s_instance!.m_nativeAd4AssetsStatus, NativeAdStatus.Hidden, NativeAdStatus.Showing))
            provider.UnhideNativeAdWith4Assets();
        else if (TryChange(ref s_instance.m_nativeAd5AssetsStatus, NativeAdStatus.Hidden, NativeAdStatus.Showing))
            provider.UnhideNativeAdWith5Assets();
    }

    public override void Initialise(Dictionary<string, string> config, string? userID)
    {
        if (JXAdsConfig.IsOff(config, JXAdsConfig.KEY_NATIVE_ADS))
        {
            DropProvider();
            return;
        }
        if (m_initialised)
            return;
        m_adProvider = GetAdProvider(AdType.NativeAd);
        m_autoCacheNativeAds = Settings.IsAutoCached(AdType.NativeAd);
        m_refreshRate = Settings.GetNativeAdRefreshRate();
        AddCallbacks();
        m_adProvider?.Initialise(userID, config);
    }

    private protected override void Subscribe(JXAdProvider provider)
    {
        provider.onInitSuccessEvent += OnInitSuccess;
        provider.onNativeAdDisplayedEvent += OnNativeAdDisplayed;
        provider.onNativeAdClosedEvent += OnNativeAdClosed;
    }

    private protected override void Unsubscribe(JXAdProvider provider)
    {
        provider.onInitSuccessEvent -= OnInitSuccess;
        provider.onNativeAdDisplayedEvent -= OnNativeAdDisplayed;
        provider.onNativeAdClosedEvent -= OnNativeAdClosed;
    }

    static bool TryChange(ref NativeAdStatus status, NativeAdStatus from, NativeAdStatus to)
    {
        if (status != from)
            return false;
        status = to;
        return true;
    }

    /// <summary>The adverts go first: without their provider nobody could take them off the page.</summary>
    void DropProvider()
    {
        CloseAdWith4Assets();
        CloseAdWith5Assets();
        m_nativeAd4AssetsStatus = NativeAdStatus.Closed;
        m_nativeAd5AssetsStatus = NativeAdStatus.Closed;
        m_coroutineRefreshNativeAd?.Stop();
        RemoveCallbacks();
        m_initialised = false;
        m_adProvider = null;
    }

    void OnInitSuccess(AdType advertType)
    {
        m_initialised = true;
        if (advertType == AdType.NativeAd && m_autoCacheNativeAds)
            LoadNativeAds();
    }

    void OnNativeAdDisplayed(string nativeAd)
    {
        m_coroutineRefreshNativeAd?.Stop();
        if (nativeAd is FourAssets or FiveAssets)
            m_lastDisplayed = nativeAd;
        if (m_lastDisplayed is not null)
            m_coroutineRefreshNativeAd = m_jxads.StartRoutine(RefreshNativeAd(hasFiveAssets: m_lastDisplayed == FiveAssets));
        JXAds.Callbacks.OnAdDisplayed(m_adProvider!.GetNetworkSDK(), AdType.NativeAd);
    }

    void OnNativeAdClosed(string nativeAd)
    {
        m_coroutineRefreshNativeAd?.Stop();
        if (m_autoCacheNativeAds && nativeAd is FourAssets or FiveAssets)
            LoadNativeAd(nativeAd == FourAssets, nativeAd == FiveAssets);
        if (nativeAd == FourAssets)
            m_nativeAd4AssetsStatus = NativeAdStatus.Closed;
        else if (nativeAd == FiveAssets)
            m_nativeAd5AssetsStatus = NativeAdStatus.Closed;
        JXAds.Callbacks.OnAdClosed(m_adProvider!.GetNetworkSDK(), AdType.NativeAd);
    }

    /// <summary>The provider reports the new advert as displayed, which starts the next wait.</summary>
    IEnumerator RefreshNativeAd(bool hasFiveAssets)
    {
        yield return Wait.Seconds(m_refreshRate);
        while (Status() == NativeAdStatus.Hidden)
            yield return null;
        if (Status() != NativeAdStatus.Showing)
            yield break;
        if (hasFiveAssets)
            m_adProvider?.RefreshNativeAdWith5Assets();
        else
            m_adProvider?.RefreshNativeAdWith4Assets();

        NativeAdStatus Status() => hasFiveAssets ? m_nativeAd5AssetsStatus : m_nativeAd4AssetsStatus;
    }
}
