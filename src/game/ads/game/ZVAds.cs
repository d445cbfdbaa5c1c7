namespace Farlane.Game;

/// <summary>The game's way to the offer wall and the native adverts.</summary>
public static class ZVAds
{
    // The layouts of native adverts that were asked for while a dialog was open.
    static string? s_cachedForDelay4AssetMeta;
    static string? s_cachedForDelay5AssetMeta;

    public static bool IsGameOffersAvailable() => JXOfferwallManager.IsOfferwallAvailable();

    public static void ShowGameOffers() => JXOfferwallManager.ShowOfferwall();

    public static bool IsNativeAdWith4AssetsAvailable() => JXNativeAdsManager.IsAdWith4AssetsAvailable();

    public static bool IsNativeAdWith5AssetsAvailable() => JXNativeAdsManager.IsAdWith5AssetsAvailable();

    public static void LoadNativeAdWith4Assets() => JXNativeAdsManager.LoadNativeAdWith4Assets();

    public static void LoadNativeAdWith5Assets() => JXNativeAdsManager.LoadNativeAdWith5Assets();

    public static void ShowNativeAdWith4Assets(string nativeAdMetaData)
    {
        s_cachedForDelay4AssetMeta = DialogStack.IsDialogShown ? nativeAdMetaData : null;
        if (!DialogStack.IsDialogShown)
            JXNativeAdsManager.ShowAdWith4Assets(nativeAdMetaData);
    }

    public static void ShowNativeAdWith5Assets(string nativeAdMetaData)
    {
        s_cachedForDelay5AssetMeta = DialogStack.IsDialogShown ? nativeAdMetaData : null;
        if (!DialogStack.IsDialogShown)
            JXNativeAdsManager.ShowAdWith5Assets(nativeAdMetaData);
    }

    public static void CloseNativeAdWith4Assets()
    {
        s_cachedForDelay4AssetMeta = null;
        JXNativeAdsManager.CloseAdWith4Assets();
    }

    public static void CloseNativeAdWith5Assets()
    {
        s_cachedForDelay5AssetMeta = null;
        JXNativeAdsManager.CloseAdWith5Assets();
    }

    public static void HideNativeAd() => JXNativeAdsManager.HideNativeAd();

    /// <summary>Brings back a hidden advert, or else shows one that a dialog has held back.</summary>
    public static void UnhideNativeAd()
    {
        if (!JXNativeAdsManager.IsNativeAdClosed())
            JXNativeAdsManager.UnhideNativeAd();
        else if (s_cachedForDelay4AssetMeta is { } fourAssets)
        {
            s_cachedForDelay4AssetMeta = null;
            JXNativeAdsManager.ShowAdWith4Assets(fourAssets);
        }
        else if (s_cachedForDelay5AssetMeta is { } fiveAssets)
        {
            s_cachedForDelay5AssetMeta = null;
            JXNativeAdsManager.ShowAdWith5Assets(fiveAssets);
        }
    }

    // Hooks for a network that wants a step of its own or sends push messages. None of ours does.
    public static void Update() { }
    public static void EnableRemotePushNotifications(bool enable) { }
    public static void AddPushNotificationTag(string Tag) { }
    public static void UpdatePushNotificationRegistration() { }
}
