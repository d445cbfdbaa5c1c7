/*
 * Sends the hub's records to the log host through Analytics.Track. Most overrides only pair a
 * record with a fixed event name; the private Track turns the record into a dictionary, can drop
 * one field and passes the rest on. Some events take their name from the record or from a count,
 * and a few are filtered or trimmed first. The constructor sets no AnalyticHandleType, so the
 * handle registers under the enum's zero value when the base class wakes it.
 */
using static Farlane.Game.AnalyticMetaData;

namespace Farlane.Game;

/// <summary>Passes records to the log host, each under its event name.</summary>
public sealed class NuvariAnalyticHandle : AnalyticHandlle
{
    public override void EventnewLoadingTime(NewLoadingTimeData data) => Track("newLoadingTime", data);
    public override void NotifyLoadScreen(NewLoadingScreenCompleteData data) => Track("newLoadingScreenComplete", data);
    public override void PlayerState(PlayerStateData data) => Track("PlayerState", data);
    public override void StartSession(StartSessionData data) => Track("Login", data);
    public override void GameUpdated(GameUpdatedData data) => Track("newUpdate", data);
    /// <summary>
    /// This event has no record, so it goes straight to Analytics with an empty set of parameters.
    /// </summary>
    public override void InitialBoot() => Analytics.Track("InitialBoot", []);
    public override void AgeGateDialogShown(AgeGateDialogShownData data) => Track("newAgeGateDialogShown", data);
    public override void AgeGateDataSubmitted(AgeGateDataSubmitData data) => Track("newAgeGateDataSubmitted", data);
    public override void EventNewCohortRewardGranted(EventNewCohortRewardGrantedData data) => Track("newCohortRewardGranted", data);
    public override void ShopPurchaseFailed(ShopPurchaseFailData data) => Track("newShopPurchaseFailed", data);
    public override void ShopPurchaseSuccess(ShopPurchaseSuccessData data) => Track("newInAppPurchaseCompleted", data);
    /// <summary>
    /// Shares its event name with BenefitEventAnalytics, so only the parameters tell a special
    /// event's prize from another grant.
    /// </summary>
    public override void BenefitGrantedFromSpecialEvent(BenefitGrantedFromSpecialEventData data) => Track("newBenefitGranted", data);
    public override void BenefitEventAnalytics(BenefitEventAnalyticsData data) => Track("newBenefitGranted", data);
    public override void NewBenefitUsed(NewBenefitUsedData data) => Track("newBenefitGranted", data);
    public override void InAppPurchaseFail(InAppPurchaseFailData data) => Track("newInAppPurchaseFailed", data);
    public override void OnLevelUp(LevelUpData data) => Track("LevelAchieved", data);
    /// <summary>
    /// The count is part of the name, which makes a separate event of each count: 5 gives
    /// "kld_LevelReached_5".
    /// </summary>
    public override void LevelReached(LevelReached data, int Count) => Track($"kld_LevelReached_{Count}", data);
    public override void WatchAdsFreeCoin(WatchAds data) => Track("kld_WatchAds_FreeCoin", data);
    public override void WatchAdsFreeSpin(WatchAds data) => Track("kld_WatchAds_FreeSpin", data);
    public override void WatchAdsFreeRevive(WatchAds data) => Track("kld_WatchAds_FreeRevive", data);
    public override void WatchAdsDoubleCoin(WatchAds data) => Track("kld_WatchAds_DoubleCoin", data);
    public override void PlayerDeath(PlayerDeathData data) => Track("newPlayerDeath", data);
    public override void RunStart(RunStartData data) => Track("newRunStart", data);
    /// <summary>
    /// Not to be confused with SessionEnded, which takes another record and goes out as
    /// "newSessionEnded".
    /// </summary>
    public override void EndSession(EndSessionData data) => Track("SessionEnd", data);
    public override void EndRun(EndRunData data) => Track("newEndRun", data);
    public override void DailyChallengeReward(DailyChallengeRewardData data) => Track("newDailyChallengeReward", data);
    public override void SocialReward(SocialRewardData data) => Track("newSocialReward", data);
    public override void WatchVideoReward(WatchVideoData data) => Track("newVideoAdRewarded", data);
    public override void AchivementUnlock(AchievementUnlockData data) => Track("AchievementUnlocked", data);
    /// <summary>
    /// The start and the end of an advert share this name. They are told apart by their fields:
    /// AdInitialize comes with a start, Success with an end.
    /// </summary>
    public override void AdStarted(AdStartedData data) => Track("ContentView", data);
    public override void AdEnd(AdEndData data) => Track("ContentView", data);
    /// <summary>
    /// The name is fixed here and the provider stays a parameter, while the AppsFlyer handle uses
    /// the provider as the name.
    /// </summary>
    public override void AdvertShow(AdvertShowData data) => Track("newAdShown", data);
    public override void TutorialProgressSkorrinJump(TutorialProgressData data) => Track("newFTUEAction", data);
    /// <summary>
    /// The three revive events carry the same record type, so their names are all that separates
    /// them by kind.
    /// </summary>
    public override void FreeReviveUsed(FreeReviveUsedData data) => Track("FreeReviveUsed", data);
    public override void VideoReviveUsed(FreeReviveUsedData data) => Track("VideoReviveUsed", data);
    public override void PaidReviveUsed(FreeReviveUsedData data) => Track("PaidReviveUsed", data);
    public override void ReviveScreenShown(ReviveScreenShownData data) => Track("newReviveScreenShown", data);
    public override void WheelSpin(WheelSpinData data) => Track("newWheelSpin", data);
    public override void DailyChallengeResetEvent(DailyChallengeResetEventData data) => Track("newDailyChallengeReset", data);
    public override void GameEventEnd(GameEventEndData data) => Track("newGameEventEnd", data);
    public override void PromoDialogAction(PromoDialogActionData data) => Track("newPromoDialogAction", data);
    public override void TrackZimbad(TrackZimbadData data) => Track("ZimbadShow", data);
    /// <summary>
    /// Gives one event per count, such as "kld_CharacterUnlock_3". CharacterUnlock below is a
    /// different event with a fixed name.
    /// </summary>
    public override void CharacterUnlockCount(CharacterUnlockCount data, int Count) => Track($"kld_CharacterUnlock_{Count}", data);
    public override void MissionComplete(MissionCompleteData data) => Track("newMissionComplete", data);
    public override void MissionRewarded(MissionRewardedData data) => Track("newMissionRewarded", data);
    public override void TargetedOfferAction(TargetedOfferActionData data) => Track("newTargetedOfferAction", data);
    public override void CharacterUpgraded(CharacterUpgradedData data) => Track("newCharacterUpgraded", data);
    public override void SessionEnded(SessionEndedData data) => Track("newSessionEnded", data);
    public override void AbTestingCohortChange(ABTestingCohortChangeData data) => Track("newABTestingCohortChange", data);
    public override void CharacterUnlock(CharacterUnlock data) => Track("character_unlock", data);
    public override void GetWumCoin(GetWumCoin data) => Track("wumcoin_received", data);
    public override void SpentWumCoin(SpentWumCoin data) => Track("wumcoin_spent", data);
    public override void GetWumCash(GetWumCash data) => Track("wumcash_received", data);
    public override void SpentWumCash(SpentWumCash data) => Track("wumcash_spent", data);

    /// <summary>
    /// An age of "-1" is left out of the parameters, so the host does not receive it as a real age;
    /// other values are sent unchanged.
    /// </summary>
    public override void SessionInfo(NewSessionInfoData data)
        => Track("newSessionInfo", data, without: data.player_age == "-1" ? nameof(data.player_age) : "");

    /// <summary>
    /// The record names its own event. EventType is then removed from the parameters, as it would
    /// only repeat the name: AdStatus "shown" with EventType "adNative" gives the event "adNative"
    /// with AdStatus "shown".
    /// </summary>
    public override void NativeAds(NativeAdsData data)
        => Track(data.EventType, data, without: nameof(data.EventType));

    public override void TutorialProgress(TutorialProgressData data)
    {
        // The end step is not logged by this method. TutorialProgressSkorrinJump and FtueEvent use
        // the same event name without this check.
        if (data.FTUEstep != GameAnalytics.TutorialEndStep)
            Track("newFTUEAction", data);
    }

    /// <summary>
    /// SlowdownPercent is dropped, so this variant of "newFTUEAction" arrives with one parameter
    /// fewer than the others.
    /// </summary>
    public override void FtueEvent(TutorialProgressData data)
        => Track("newFTUEAction", data, without: nameof(data.SlowdownPercent));

    /// <summary>
    /// Title becomes the event's name, which leaves the record's remaining content as the
    /// parameters.
    /// </summary>
    public override void OnlyOneParameter(OnlyOneParameterData data) => Track(data.Title, data, without: nameof(data.Title));

    /// <summary>
    /// The field to leave out is given by its name in the record. Callers use nameof, so that
    /// renaming a field keeps the two in step.
    /// </summary>
    static void Track(string? eventName, object record, string without = "")
    {
        Dictionary<string, string> parameters = ToDictionary(record);
        // Removing a key that is not there does nothing, so callers that leave nothing out need no
        // separate path. Only the dictionary is changed; the record keeps its field.
        parameters.Remove(without);
        // A null name is passed on as it is, unlike in the AppsFlyer handle, which replaces it
        // with an empty one.
        Analytics.Track(eventName, parameters);
    }
}
