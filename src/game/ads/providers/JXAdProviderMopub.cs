/*
 * Forwards native advert calls to the platform's SDK, with one slot for four assets and one for
 * five. Initialise reads the configuration, hooks up the displayed and closed callbacks and
 * reports success; without an SDK it does none of this, and the other calls must then not be made,
 * as they use it unchecked.
 */
namespace Farlane.Game;

/// <summary>Serves the native adverts.</summary>
public sealed class JXAdProviderMopub : JXAdProvider
{
    const string FourAssets = JXNativeAdsManager.FourAssets, FiveAssets = JXNativeAdsManager.FiveAssets;

    bool m_useCOPPA;

    static INativeAds? Sdk => Loop.Doors.Platform.Sdk<INativeAds>();

    public override void Initialise(string? userID, Dictionary<string, string> config)
    {
        if (Sdk is not { } sdk)
            return;
        // Only the exact value counts as yes; a missing key gives false.
        m_useCOPPA = config.GetValueOrDefault(JXAdsConfig.KEY_MOPUB_USE_COPPA) == JXAdsConfig.VALUE_YES;
        // Both callbacks are set before success is reported, because a subscriber may load or show
        // at once.
        sdk.Displayed = OnNativeAdDisplayed;
        sdk.Closed = OnNativeAdClosed;
        OnInitSuccess(JXAds.AdType.NativeAd);
    }

    public override bool IsInitialised() => Sdk is not null;

    public override void LoadNativeAd(bool load4AssetsAd, bool load5AssetsAd)
    {
        // The child status is read at each load, so a changed age counts from the next request
        // without another Initialise.
        if (load4AssetsAd)
            Sdk!.Load(FourAssets, m_useCOPPA || IsChild);
        if (load5AssetsAd)
            Sdk!.Load(FiveAssets, m_useCOPPA || IsChild);
    }

    public override bool IsNativeAdWith4AssetsAvailable() => Sdk!.IsReady(FourAssets);

    public override bool IsNativeAdWith5AssetsAvailable() => Sdk!.IsReady(FiveAssets);

    public override void ShowNativeAdWith4Assets(string nativeAdMetaData) => Sdk!.Show(FourAssets, nativeAdMetaData);

    public override void ShowNativeAdWith5Assets(string nativeAdMetaData) => Sdk!.Show(FiveAssets, nativeAdMetaData);

    public override void CloseNativeAdWith4Assets() => Sdk!.Close(FourAssets);

    public override void CloseNativeAdWith5Assets() => Sdk!.Close(FiveAssets);

    public override void HideNativeAdWith4Assets() => Sdk!.Hide(FourAssets);

    public override void HideNativeAdWith5Assets() => Sdk!.Hide(FiveAssets);

    public override void UnhideNativeAdWith4Assets() => Sdk!.Unhide(FourAssets);

    public override void UnhideNativeAdWith5Assets() => Sdk!.Unhide(FiveAssets);

    public override void RefreshNativeAdWith4Assets() => Sdk!.Refresh(FourAssets);

    public override void RefreshNativeAdWith5Assets() => Sdk!.Refresh(FiveAssets);
}
