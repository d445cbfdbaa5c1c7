namespace Farlane.Game;

/// <summary>Stands in: the layer over the advert networks.</summary>
public static class JXAds
{
    public enum AdType
    {
        Interstitial, InterstitialRestricted, Interstitial_Fb1, InterstitialRestricted_Fb1, Interstitial_Fb2, InterstitialRestricted_Fb2,
        RewardedVideo, RewardedVideoRestricted, RewardedVideo_Fb1, RewardedVideoRestricted_Fb1, RewardedVideo_Fb2, RewardedVideoRestricted_Fb2,
        CrossPromotion, MoreGames, Offerwall, NativeAd, BannerAd, BannerAdRestricted,
    }

    public enum SDKNetwork { None, Chartboost, Ironsource, Tapdaq, Tapjoy, Mopub, MotraAds, Admob, MAS }

    public static bool IsShowingAdvert() => false;
}
