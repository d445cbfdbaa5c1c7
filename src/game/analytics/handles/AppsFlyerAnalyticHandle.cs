/*
 * Translates the hub's records into events of the attribution SDK. An override either sends its
 * whole record through Track, or picks and renames fields through TrackPairs where the service
 * expects its own parameter names. Both end in TrackRichEvent, which reaches the SDK through
 * UseSdk; that method does nothing without an SDK and swallows what the SDK throws. Start sets the
 * SDK up by the same route, with keys read from the game's settings.
 */
using static Farlane.Game.AnalyticMetaData;

namespace Farlane.Game;

/// <summary>Passes records to the attribution SDK. Names that begin with "af_" are the SDK's standard ones.</summary>
public sealed class AppsFlyerAnalyticHandle : AnalyticHandlle
{
    /// <summary>
    /// When set, the name of this object is handed to the SDK at initialisation; otherwise null is
    /// passed.
    /// </summary>
    [Authored] bool getConversionData;

    /// <summary>
    /// The type must be set here, because Wake registers the handle under it.
    /// </summary>
    public AppsFlyerAnalyticHandle() => AnalyticHandleType = GameAnalytics.AnalyticHandleType.AppsFlyer;

    /// <summary>
    /// The property's own name is the key looked up in the settings, so renaming the property also
    /// changes which setting is read. The same holds for androidAppId.
    /// </summary>
    static string devKey => GameSettings.Text(nameof(devKey)) ?? "local";
    static string androidAppId => GameSettings.Text(nameof(androidAppId)) ?? ZVPlugin.ApplicationId;

    public void TrackRichEvent(string eventName, Dictionary<string, string> eventValues) => UseSdk(sdk => sdk.Send(eventName, eventValues));

    public override void PlayerState(PlayerStateData data) => Track("zq_player_state", data);
    public override void StartSession(StartSessionData data) => Track("af_login", data);
    public override void ShopPurchaseFailed(ShopPurchaseFailData data) => Track("kld_ShopPurchaseFailed", data);
    public override void BenefitGrantedFromSpecialEvent(BenefitGrantedFromSpecialEventData data) => Track("kld_BenefitGrantedFromSpecialEvent", data);
    public override void BenefitEventAnalytics(BenefitEventAnalyticsData data) => Track("kld_BenefitGranted", data);
    public override void InAppPurchaseFail(InAppPurchaseFailData data) => Track("kld_InAppPurchaseFailed", data);
    public override void EndSession(EndSessionData data) => Track("zq_session_end", data);
    public override void DailyChallengeReward(DailyChallengeRewardData data) => Track("kld_DailyChallengeReward", data);
    public override void SocialReward(SocialRewardData data) => Track("kld_SocialReward", data);
    public override void WatchVideoReward(WatchVideoData data) => Track("kld_VideoAdRewarded", data);
    /// <summary>
    /// The provider's name serves as the event's name, so adverts of two providers arrive as two
    /// different events. A missing provider gives an empty name.
    /// </summary>
    public override void AdvertShow(AdvertShowData data) => Track(data.AdProvider, data);
    public override void DailyChallengeResetEvent(DailyChallengeResetEventData data) => Track("kld_DailyChallengeReset", data);
    public override void TrackZimbad(TrackZimbadData data) => Track("kld_zimbad_show", data);
    public override void CharacterUpgraded(CharacterUpgradedData data) => Track("kld_CharacterUpgraded", data);
    public override void CharacterUnlock(CharacterUnlock data) => Track("kld_CharacterUnlock", data);
    public override void GetWumCash(GetWumCash data) => Track("kld_GetWum_Get", data);
    public override void SpentWumCash(SpentWumCash data) => Track("kld_WumCash_Spent", data);
    public override void GetSocialShareReward(SocialShareRewardData data) => Track("kld_SocialShareReward", data);

    // The service knows these two events with coin and cash swapped.
    public override void WatchVideoFreeWumCashReward(WatchVideoData data)
    {
        // Comparing with true makes a null RewardValue count as no match. The test is
        // case-sensitive and the stars are tried first: "reward_video_rings_50" goes out as
        // kld_WatchAds_FreeCash, and a value with neither text sends nothing.
        if (data.RewardValue?.Contains("reward_video_stars") == true)
            Track("kld_WatchAds_FreeCoin", data);
        else if (data.RewardValue?.Contains("reward_video_rings") == true)
            Track("kld_WatchAds_FreeCash", data);
    }

    /// <summary>
    /// The revenue is the bare number while af_price has the currency in front: "USD" and "4.99"
    /// give af_revenue "4.99" and af_price "USD4.99". The order's id goes out under two names,
    /// af_receipt_id and order_id.
    /// </summary>
    public override void ShopPurchaseSuccess(ShopPurchaseSuccessData data) => TrackPairs("af_purchase",
        ("af_revenue", data.numerical_price),
        ("af_content_type", data.itemType),
        ("af_content_id", data.sku),
        ("af_price", $"{data.currency_code}{data.numerical_price}"),
        ("af_currency", data.currency_code),
        ("af_validated", "true"),
        ("af_receipt_id", data.order_id),
        ("signature", data.signature),
        ("token", data.token),
        ("package_name", data.package_name),
        ("order_id", data.order_id),
        ("purchase_time", data.purchase_time),
        ("af_purchased_date", data.purchaseLongDate),
        ("af_quantity", data.quantity));

    /// <summary>
    /// The price paid is in QuantityUsed, and BenefitUsed names the currency, which is sent in
    /// lower case: "StarRings" becomes "starrings".
    /// </summary>
    public override void NewBenefitUsed(NewBenefitUsedData data) => TrackPairs("af_spent_credits",
        ("af_price", data.QuantityUsed),
        ("af_content_type", data.BenefitGivenType),
        ("af_content_id", data.BenefitGiven),
        ("af_currency", Lower(data.BenefitUsed)));

    public override void OnLevelUp(LevelUpData data) => TrackPairs("af_level_achieved",
        ("af_level", data.Level),
        ("af_score", data.Score));

    /// <summary>
    /// The parameter names differ from the record's fields in many places, for example endState for
    /// Obstacle and redRingsCollected for VKRCollectedRun. They are what the service receives,
    /// spelling included, so altering one starts a new parameter there instead of continuing the
    /// old one.
    /// </summary>
    public override void EndRun(EndRunData data) => TrackPairs("zq_pve_runend",
        ("eventID", data.EventID),
        ("tokensCollectedThisRun", data.EventItemsCollected),
        ("tokensCollectedTotal", data.CollectedTotal),
        ("tokensRequired", data.ColletctedRequired),
        ("eventProgress", data.ColletctedProgress),
        ("runStatsDistance", data.RunDistance),
        ("runStatsDuration", data.RunDuration),
        ("endState", data.Obstacle),
        ("characterUsed", data.Character),
        ("bestScore", data.BestScore),
        ("enemyKillCount", data.EnemyKillCount),
        ("goldRingsCollected", data.GRCollectedRun),
        ("goldRingsBanked", data.GRBankedRun),
        ("redRingsCollected", data.VKRCollectedRun),
        ("shieldPickup", data.ShieldPickup),
        ("magnetPickup", data.MagnetPickup),
        ("highestMultiplier", data.MaxMultiplier),
        ("revivesFree", data.FreeRevive),
        ("revivesPaidCount", data.RevivesPaidCount),
        ("reivesRedRingsSpent", data.ReivesRedRingsSpent),
        ("scoreBonus", data.ScoreBonus),
        ("ringDoublerActive", data.RingDoublerActive),
        ("bossesEncountered", data.BossesEncountered),
        ("bossesSuccesses", data.BossesSuccesses),
        ("bossesFailures", data.BossesFailures),
        ("bossScore", data.BossScore));

    public override void AchivementUnlock(AchievementUnlockData data) => TrackPairs("af_achievement_unlocked",
        ("af_description", Lower(data.Description)),
        ("rewards", data.Rewards),
        ("totalMissionsCompleted", data.TotalMissionsCompleted));

    /// <summary>
    /// AdStarted and AdEnd share the event name af_content_view. A start is recognised by
    /// adInitialize, an end by af_success.
    /// </summary>
    public override void AdStarted(AdStartedData data) => TrackPairs("af_content_view",
        ("adProvider", data.AdProvider),
        ("adType", data.AdType),
        ("adLocation", Lower(data.AdLocation)),
        ("sessionViewCount", data.SessionViewCount),
        ("adInitialize", data.AdInitialize));

    public override void AdEnd(AdEndData data) => TrackPairs("af_content_view",
        ("adProvider", data.AdProvider),
        ("adType", data.AdType),
        ("adLocation", Lower(data.AdLocation)),
        ("sessionViewCount", data.SessionViewCount),
        ("af_success", data.Success));

    /// <summary>
    /// No step is held back here, whereas NuvariAnalyticHandle leaves out the end step in its
    /// method of the same name.
    /// </summary>
    public override void TutorialProgress(TutorialProgressData data) => TrackPairs("af_tutorial_completion",
        ("af_content_id", Lower(data.FTUEstep)));

    public override void WheelSpin(WheelSpinData data) => TrackPairs("zq_daily_spin",
        ("redRingSpent", data.Price),
        ("af_content_type", Lower(data.PrizeWon)),
        ("af_content_id", ""));

    /// <summary>
    /// Here tokensCollectedTotal is filled from EventItemsCollected; in EndRun that field feeds
    /// tokensCollectedThisRun, and the total has a field of its own.
    /// </summary>
    public override void GameEventEnd(GameEventEndData data) => TrackPairs("zq_special_event_finished",
        ("eventID", data.EventID),
        ("eventResult", data.EventState),
        ("tokensCollectedTotal", data.EventItemsCollected),
        ("tokensRequired", data.TokensRequired),
        ("eventProgress", data.EventProgress),
        ("eventReward", data.RewardBenefitID),
        ("eventRewardQuantity", data.RewardQuantity));

    /// <summary>
    /// The key and app id must be given before the SDK is started. The three calls share one
    /// UseSdk, so if one throws, those after it are skipped.
    /// </summary>
    protected override void Start() => UseSdk(sdk =>
    {
        sdk.SetDebug(false);
        sdk.Initialise(devKey, androidAppId, getConversionData ? Object.Name : null);
        sdk.Start();
    });

    /// <summary>
    /// For records whose fields can go out under their own names. A null event name becomes an
    /// empty one.
    /// </summary>
    void Track(string? eventName, object record) => TrackRichEvent(eventName ?? "", ToDictionary(record));

    /// <summary>
    /// Null values become empty strings, so a listed parameter is present even when the record
    /// lacks it. The names in one call must differ: a repeated one makes ToDictionary throw, and
    /// that happens before UseSdk's try, so it would reach the caller.
    /// </summary>
    void TrackPairs(string eventName, params (string Name, string? Value)[] parameters)
        => TrackRichEvent(eventName, parameters.ToDictionary(pair => pair.Name, pair => pair.Value ?? ""));

    static string? Lower(string? text) => text?.ToLowerInvariant();

    static void UseSdk(Action<IAttribution> call)
    {
        try
        {
            // On a platform without this SDK the pattern does not match and the call is dropped
            // silently.
            if (Loop.Doors.Platform.Sdk<IAttribution>() is { } sdk)
                call(sdk);
        }
        catch (Exception)
        {
            // Only the event is lost. The SDK's message is not logged, because it may quote a receipt.
        }
    }
}
