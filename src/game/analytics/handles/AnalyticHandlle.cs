/*
 * Gives the analytics handles a shared base: one method with an empty body for each kind of event,
 * and the step that registers a handle with the hub. A subclass settles its AnalyticHandleType
 * while it is constructed; Wake then passes the handle to GameAnalytics.Instance under that type.
 * From then on the hub can choose a method, as in "to => to.AdEnd", and hand it a filled record. A
 * handle that has no override for the event takes the call and does nothing, so the hub need not
 * know which service wants what.
 */
using static Farlane.Game.AnalyticMetaData;

namespace Farlane.Game;

/// <summary>A handle that drops every record. A subclass overrides the events that its service wants.</summary>
public abstract class AnalyticHandlle : Component, IAnalyticHandle
{
    /// <summary>
    /// The key for registration. It can be set only during construction, so it is fixed by the time
    /// Wake reads it; a subclass that sets nothing registers under the enum's zero value.
    /// </summary>
    public GameAnalytics.AnalyticHandleType AnalyticHandleType { get; protected init; }

    /// <summary>
    /// The key comes from the handle on which this is called, the registered object from the
    /// argument. Wake passes the handle itself, so the two belong together.
    /// </summary>
    public void OnConstructer(AnalyticHandlle analyticHandlle) => GameAnalytics.Instance.AddAnalyticHandle(AnalyticHandleType, analyticHandlle);

    /// <summary>
    /// An override must keep the signature, because the hub passes these methods as delegates
    /// together with the matching record.
    /// </summary>
    public virtual void EventnewLoadingTime(NewLoadingTimeData data) { }
    public virtual void NotifyLoadScreen(NewLoadingScreenCompleteData data) { }
    public virtual void SessionInfo(NewSessionInfoData data) { }
    public virtual void PlayerState(PlayerStateData data) { }
    public virtual void StartSession(StartSessionData data) { }
    public virtual void GameUpdated(GameUpdatedData data) { }
    public virtual void InitialBoot() { }
    public virtual void AgeGateDialogShown(AgeGateDialogShownData data) { }
    public virtual void AgeGateDataSubmitted(AgeGateDataSubmitData data) { }
    public virtual void EventNewCohortRewardGranted(EventNewCohortRewardGrantedData data) { }
    public virtual void ShopPurchaseFailed(ShopPurchaseFailData data) { }
    public virtual void ShopPurchaseSuccess(ShopPurchaseSuccessData data) { }
    public virtual void BenefitGrantedFromSpecialEvent(BenefitGrantedFromSpecialEventData data) { }
    public virtual void BenefitEventAnalytics(BenefitEventAnalyticsData data) { }
    public virtual void NewBenefitUsed(NewBenefitUsedData data) { }
    public virtual void InAppPurchaseFail(InAppPurchaseFailData data) { }
    public virtual void OnLevelUp(LevelUpData data) { }
    /// <summary>
    /// The count travels beside the record because it can become part of the event's name, as it
    /// does in NuvariAnalyticHandle.
    /// </summary>
    public virtual void LevelReached(LevelReached data, int Count) { }
    public virtual void WatchAdsFreeCoin(WatchAds data) { }
    public virtual void WatchAdsFreeSpin(WatchAds data) { }
    public virtual void WatchAdsFreeRevive(WatchAds data) { }
    public virtual void WatchAdsDoubleCoin(WatchAds data) { }
    public virtual void PlayerDeath(PlayerDeathData data) { }
    public virtual void RunStart(RunStartData data) { }
    public virtual void EndSession(EndSessionData data) { }
    public virtual void EndRun(EndRunData data) { }
    public virtual void DailyChallengeReward(DailyChallengeRewardData data) { }
    public virtual void SocialReward(SocialRewardData data) { }
    public virtual void WatchVideoReward(WatchVideoData data) { }
    public virtual void WatchVideoFreeWumCashReward(WatchVideoData data) { }
    public virtual void AchivementUnlock(AchievementUnlockData data) { }
    public virtual void AdStarted(AdStartedData data) { }
    public virtual void AdEnd(AdEndData data) { }
    public virtual void AdvertShow(AdvertShowData data) { }
    public virtual void NativeAds(NativeAdsData data) { }
    public virtual void TutorialProgress(TutorialProgressData data) { }
    /// <summary>
    /// The three tutorial methods take the same record type. They stay apart so that a handle can
    /// filter or trim each in its own way.
    /// </summary>
    public virtual void TutorialProgressSkorrinJump(TutorialProgressData data) { }
    public virtual void FtueEvent(TutorialProgressData data) { }
    public virtual void FreeReviveUsed(FreeReviveUsedData data) { }
    /// <summary>
    /// The free, video and paid revives share one record type, so the method called is what tells a
    /// handle which kind it was.
    /// </summary>
    public virtual void VideoReviveUsed(FreeReviveUsedData data) { }
    public virtual void PaidReviveUsed(FreeReviveUsedData data) { }
    public virtual void ReviveScreenShown(ReviveScreenShownData data) { }
    public virtual void WheelSpin(WheelSpinData data) { }
    public virtual void DailyChallengeResetEvent(DailyChallengeResetEventData data) { }
    public virtual void GameEventEnd(GameEventEndData data) { }
    public virtual void PromoDialogAction(PromoDialogActionData data) { }
    public virtual void TrackZimbad(TrackZimbadData data) { }
    public virtual void CharacterUnlockCount(CharacterUnlockCount data, int Count) { }
    public virtual void MissionComplete(MissionCompleteData data) { }
    public virtual void MissionRewarded(MissionRewardedData data) { }
    public virtual void TargetedOfferAction(TargetedOfferActionData data) { }
    public virtual void CharacterUpgraded(CharacterUpgradedData data) { }
    public virtual void SessionEnded(SessionEndedData data) { }
    public virtual void AbTestingCohortChange(ABTestingCohortChangeData data) { }
    public virtual void OnlyOneParameter(OnlyOneParameterData data) { }
    public virtual void OnGameEnd(GameEndData data) { }
    public virtual void OnGameStart(GameStartData data) { }
    public virtual void CharacterUnlock(CharacterUnlock data) { }
    public virtual void GetWumCoin(GetWumCoin data) { }
    public virtual void SpentWumCoin(SpentWumCoin data) { }
    public virtual void GetWumCash(GetWumCash data) { }
    public virtual void SpentWumCash(SpentWumCash data) { }
    public virtual void GetSocialShareReward(SocialShareRewardData data) { }

    /// <summary>
    /// A subclass that overrides Wake must call this one or register by itself, or the hub will not
    /// know the handle.
    /// </summary>
    protected override void Wake() => OnConstructer(this);
}
