namespace Farlane.Game;

/// <summary>Pays the rings of the finished run a second time for a video, once a run.</summary>
public sealed class RingsDoublerButtonContent : RewardedVideoAd
{
    const string m_EventNameOnAward = "UpdateAdDoubleRings";

    protected override string VidForRewardStoreID => "Double Rings With Rewarded Video";

    protected override string PropertySuffix => "VideoForDoubler";

    public override void Trigger_RewardedVideo()
    {
        JXBannerAdManager.CloseBannerAd(isLarge: false);
        base.Trigger_RewardedVideo();
        GameAnalytics.Instance.WatchAdsDoubleCoin();
    }

    protected override void Wake()
    {
        base.Wake();
        EventDispatch.RegisterInterest("OnNewGameStarted", this);
    }

    protected override bool RewardAvailable() => base.RewardAvailable() && RingStorage.RunBankedRings > 0;

    protected override void DoReward()
    {
        Used = true;
        base.DoReward();
        RingStorage.UpdateRingDoubler();
        GameAnalytics.SetAdPosition(GameAnalytics.AdPosition.DoubleRing);
        EventDispatch.GenerateEvent(m_EventNameOnAward);
        Community.ReSyncData();

        // The reward comes before the video has closed, and no banner is shown until then.
        GameUnloader.DoWhileSafe(ShowBannerAgain, GameUnloader.ReloadTrigger.SDKInactive);
    }

    void ShowBannerAgain()
    {
        if (IsRunning)
            JXBannerAdManager.ShowBannerAd(large: false);
    }

    /// <summary>Not when the page is shown: that happens again after each visit to the boosters or the missions.</summary>
    void Event_OnNewGameStarted() => Used = false;
}
