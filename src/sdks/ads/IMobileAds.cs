namespace Farlane.Sdks;

/// <summary>The advert network whose adverts are objects that the game loads and shows one by one.</summary>
public interface IMobileAds
{
    /// <summary>There is one for the whole game.</summary>
    IMobileRewardedAd Rewarded { get; }

    /// <summary>In density-independent units.</summary>
    int MediumRectangleWidth { get; }

    void Start(string appId);

    IMobileAd CreateInterstitial(string unitId);

    IMobileBanner CreateBanner(string unitId, BannerPlace place);
}
