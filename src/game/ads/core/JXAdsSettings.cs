/*
 * Holds the authored choice of network and of automatic loading for each kind of advert. JXAds
 * asks GetNetworkSDK for every slot when it wakes and tells the matching providers which slots
 * they serve; it asks again to fill in missing configuration keys. The full-screen and banner
 * managers ask IsAutoCached when they choose their providers and keep the answer, so a later
 * change of these fields does not reach them by itself.
 */
using static Farlane.Game.JXAds;

namespace Farlane.Game;

/// <summary>Which network serves which slot, and which kinds load their next advert by themselves.</summary>
public sealed class JXAdsSettings : Component
{
    [Authored] SDKNetwork m_bannerAdNetwork;
    [Authored] SDKNetwork m_bannerAdRestrictedNetwork;
    /// <summary>
    /// Covers the small and the large banner, restricted or not.
    /// </summary>
    [Authored] bool m_bannerAdAutoCache;

    [Authored] SDKNetwork m_interstitialNetwork;
    [Authored] SDKNetwork m_interstitialRestrictedNetwork;
    [Authored] SDKNetwork m_interstitialNetwork_Fb1;
    [Authored] SDKNetwork m_interstitialRestrictedNetwork_Fb1;
    [Authored] SDKNetwork m_interstitialNetwork_Fb2;
    [Authored] SDKNetwork m_interstitialRestrictedNetwork_Fb2;
    /// <summary>
    /// Also decides for the fall-backs: the manager asks with its primary slot and then loads all
    /// its slots after a close.
    /// </summary>
    [Authored] bool m_interstitialAutoCache;

    [Authored] SDKNetwork m_rewardedVideosNetwork;
    [Authored] SDKNetwork m_rewardedVideosRestrictedNetwork;
    [Authored] SDKNetwork m_rewardedVideosNetwork_Fb1;
    [Authored] SDKNetwork m_rewardedVideosRestrictedNetwork_Fb1;
    [Authored] SDKNetwork m_rewardedVideosNetwork_Fb2;
    [Authored] SDKNetwork m_rewardedVideosRestrictedNetwork_Fb2;
    [Authored] bool m_rewardedVideosAutoCache;

    [Authored] SDKNetwork m_crossPromotionNetwork;
    [Authored] bool m_crossPromotionAutoCache;
    [Authored] SDKNetwork m_moreGamesNetwork;
    [Authored] bool m_moreGamesAutoCache;
    [Authored] SDKNetwork m_offerwallNetwork;
    [Authored] bool m_offerwallAutoCache;
    [Authored] SDKNetwork m_nativeAdsNetwork;
    [Authored] bool m_nativeAdsAutoCache;
    [Authored] float m_nativeAdsRefreshRate = 30;

    /// <summary>
    /// None leaves a slot empty, as no provider is then registered for it. For a key missing from
    /// the configuration only the unrestricted primary slot is asked: with BannerAd on None and
    /// BannerAdRestricted set, banner_ad still becomes off. Several slots may name one network; its
    /// provider then collects all of them.
    /// </summary>
    public SDKNetwork GetNetworkSDK(AdType advertType) => advertType switch
    {
        AdType.Interstitial => m_interstitialNetwork,
        AdType.InterstitialRestricted => m_interstitialRestrictedNetwork,
        AdType.Interstitial_Fb1 => m_interstitialNetwork_Fb1,
        AdType.InterstitialRestricted_Fb1 => m_interstitialRestrictedNetwork_Fb1,
        AdType.Interstitial_Fb2 => m_interstitialNetwork_Fb2,
        AdType.InterstitialRestricted_Fb2 => m_interstitialRestrictedNetwork_Fb2,
        AdType.RewardedVideo => m_rewardedVideosNetwork,
        AdType.RewardedVideoRestricted => m_rewardedVideosRestrictedNetwork,
        AdType.RewardedVideo_Fb1 => m_rewardedVideosNetwork_Fb1,
        AdType.RewardedVideoRestricted_Fb1 => m_rewardedVideosRestrictedNetwork_Fb1,
        AdType.RewardedVideo_Fb2 => m_rewardedVideosNetwork_Fb2,
        AdType.RewardedVideoRestricted_Fb2 => m_rewardedVideosRestrictedNetwork_Fb2,
        AdType.CrossPromotion => m_crossPromotionNetwork,
        AdType.MoreGames => m_moreGamesNetwork,
        AdType.Offerwall => m_offerwallNetwork,
        AdType.NativeAd => m_nativeAdsNetwork,
        AdType.BannerAd => m_bannerAdNetwork,
        AdType.BannerAdRestricted => m_bannerAdRestrictedNetwork,
        _ => SDKNetwork.None,
    };

    /// <summary>The fall-back slots follow their primary slot, and answer false themselves.</summary>
    public bool IsAutoCached(AdType advertType) => advertType switch
    {
        AdType.Interstitial or AdType.InterstitialRestricted => m_interstitialAutoCache,
        AdType.RewardedVideo or AdType.RewardedVideoRestricted => m_rewardedVideosAutoCache,
        AdType.CrossPromotion => m_crossPromotionAutoCache,
        AdType.MoreGames => m_moreGamesAutoCache,
        AdType.Offerwall => m_offerwallAutoCache,
        AdType.NativeAd => m_nativeAdsAutoCache,
        AdType.BannerAd or AdType.BannerAdRestricted => m_bannerAdAutoCache,
        _ => false,
    };

    /// <summary>In seconds.</summary>
    public float GetNativeAdRefreshRate() => m_nativeAdsRefreshRate;
}
