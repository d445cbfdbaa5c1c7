/*
 * Turns a record of analytics values into pairs of field name and text. FieldsOf lists the public
 * fields of a record by reflection, and ToDictionary reads each one from the object it is given.
 * The nested classes hold data only, so their declarations are the format itself: renaming a
 * field, even by one letter or its case, renames the key, and moving it changes its place in the
 * output. A property added to a record would not be sent, since only fields are read.
 */
using System.Reflection;

namespace Farlane.Game;

/// <summary>The records that the hub sends. The names and the order of their fields are those of the parameters that the services receive.</summary>
public static class AnalyticMetaData
{
    /// <summary>One pair for each field, in the order of declaration. A field that is not set gives an empty text.</summary>
    public static Dictionary<string, string> ToDictionary(object data)
        => FieldsOf(data).ToDictionary(field => field.Name, field => field.GetValue(data)?.ToString() ?? "");

    /// <summary>
    /// GetFields promises no order, so the fields are sorted by metadata token, which follows their
    /// declaration within a class. The sort runs when the result is enumerated, but a null record
    /// already throws at GetType.
    /// </summary>
    public static IEnumerable<FieldInfo> FieldsOf(object data) => data.GetType().GetFields().OrderBy(field => field.MetadataToken);

    public sealed class NewLoadingTimeData
    {
        public string? LoadingTime, Type, MissionsCompletedTotal, TimePlayedTotal, PlaysTotal, DistanceTravelledTotal;
    }

    public sealed class NewLoadingScreenCompleteData
    {
        public string? ScreenName, InitialLoad, Time;
    }

    public sealed class NewSessionInfoData
    {
        /// <summary>
        /// The key player_age is shared with AgeGateDataSubmitData, while PlayerStateData and
        /// StartSessionData use playerAge. They are different keys to whoever reads the pairs.
        /// </summary>
        public string? PlayerID, LeaderboardPosition, ShopPurchasesTotal, IAPTotal, MissionsCompletedTotal, TimePlayedTotal,
            PlaysTotal, DistanceTravelledTotal, DeepLinkType, Device, player_age;
    }

    public sealed class PlayerStateData
    {
        /// <summary>
        /// Apart from PlayerID the keys start in lower case, so missionsCompletedTotal here does
        /// not match the MissionsCompletedTotal of other records in a lookup that minds case.
        /// </summary>
        public string? PlayerID, createdAt, deviceOS, gameVersion, playerAge, goldRingsBalance, redRingsBalance, pveRunCount,
            leaderboardPosition, shopPurchasesTotal, totalIAPs, missionsCompletedTotal, timePlayedTotal, distanceTravelledTotal,
            loadingTime, springBonus, enemyCombo, ringStreak, finalScoreBonus, goldenGrobbit;
    }

    public sealed class StartSessionData
    {
        public string? PlayerID, sessionID, deviceOS, countryID, gameVersion, playerAge;
    }

    public sealed class GameUpdatedData
    {
        public string? PlayerID, Version, FirstBoot;
    }

    public sealed class AgeGateDialogShownData
    {
        public string? DialogOption, TimePlayedTotal, DialogDisplayedTimes;
    }

    public sealed class AgeGateDataSubmitData
    {
        /// <summary>
        /// The two player_ fields stand in the middle of the fields of AgeGateDialogShownData, so
        /// TimePlayedTotal is fourth here and second there.
        /// </summary>
        public string? DialogOption, player_age, player_gender, TimePlayedTotal, DialogDisplayedTimes;
    }

    public sealed class EventNewCohortRewardGrantedData
    {
        /// <summary>
        /// RewardBenefitIDs and RewardQuantities are single texts, so several values have to be
        /// joined before they are stored here.
        /// </summary>
        public string? PlayerID, RewardBenefitIDs, RewardQuantities, CohortID, MissionsCompletedTotal, TimePlayedTotal, PlaysTotal,
            DistanceTravelledTotal, ShopPurchasesTotal, IAPTotal;
    }

    public sealed class ShopPurchaseFailData
    {
        public string? PlayerID, ItemType, ItemID, ShopPurchasesTotal, IAPTotal, MissionsCompletedTotal, TimePlayedTotal,
            PlaysTotal, DistanceTravelledTotal, PurchaseLocation, Currency, Price;
    }

    public sealed class ShopPurchaseSuccessData
    {
        /// <summary>
        /// All of these are texts, numerical_price and quantity included, so the format of a number
        /// is settled by the code that fills the record and not by ToDictionary.
        /// </summary>
        public string? PlayerID, order_id, package_name, sku, purchase_time, purchase_state, token, receipt, signature, price,
            currency_code, numerical_price, app_version, device_model, device_os, device_id, user_id, device_time, country_id,
            iap_source, itemType, quantity, purchaseLongDate;
    }

    public sealed class BenefitGrantedFromSpecialEventData
    {
        public string? PlayerID, BenefitID, Source, Currency, EventID, EventRunsTotal, EventTokensTotal, EventTimeRemaining,
            EventFirstAttemptTime, MissionsCompletedTotal, TimePlayedTotal, PlaysTotal, DistanceTravelledTotal;
    }

    public sealed class BenefitEventAnalyticsData
    {
        public string? PlayerID, BenefitID, BenefitGivenType, QuantityGranted, QuantityTotal, Source, Currency, Price,
            MissionsCompletedTotal, TimePlayedTotal, PlaysTotal, DistanceTravelledTotal;
    }

    public sealed class NewBenefitUsedData
    {
        /// <summary>
        /// Holds two groups side by side, what was used and what was given for it, each with its
        /// own quantity and total.
        /// </summary>
        public string? PlayerID, BenefitUsed, QuantityUsed, QuantityUsedTotal, BenefitGivenType, BenefitGiven, QuantityGiven,
            QuantityGivenTotal, MissionsCompletedTotal, TimePlayedTotal, PlaysTotal, DistanceTravelledTotal;
    }

    public sealed class InAppPurchaseFailData
    {
        public string? PlayerID, IAPTotal, Currency, Price, ProductID, Reason, AutoIAP;
    }

    public sealed class LevelUpData
    {
        /// <summary>
        /// With Level set to 5 and Score left unset, ToDictionary gives Level = 5 and Score = an
        /// empty text, which Analytics.FlatData writes as Level^|5^|Score^| with nothing after the
        /// last separator.
        /// </summary>
        public string? Level, Score;
    }

    public sealed class LevelReached
    {
        public string? PlayerID;
    }

    /// <summary>
    /// Without fields, this gives an empty dictionary and not null. Analytics.TrackEvent turns away
    /// null data but queues an empty dictionary, so the event name alone carries the report.
    /// </summary>
    public sealed class WatchAds;

    public sealed class PlayerDeathData
    {
        public string? PlayerID, Character, UpgradeData, Zone, Obstacle, MissionsCompletedTotal, TimePlayedTotal, PlaysTotal,
            DistanceTravelledTotal, Boosters, RunDistance, RunDuration, RunDeaths, RevivesUsedDeath;
    }

    public sealed class RunStartData
    {
        public string? PlayerID, Character, UpgradeData, MissionsCompletedTotal, TimePlayedTotal, PlaysTotal,
            DistanceTravelledTotal, Boosters, EventID, EventItemsCollected, Mode;
    }

    public sealed class EndSessionData
    {
        public string? PlayerID, sessionID, sessionDuration, goldRingsBalance, redRingsBalance, pveRunCount;
    }

    public sealed class EndRunData
    {
        /// <summary>
        /// The first eight fields are those of RunStartData in the same order, which lets the start
        /// and the end of a run be compared. FreeRevives and FreeRevive are two separate keys, so
        /// take care which one is set.
        /// </summary>
        public string? PlayerID, Character, UpgradeData, MissionsCompletedTotal, TimePlayedTotal, PlaysTotal,
            DistanceTravelledTotal, Boosters, RunStatus, Retry, BestScore, Score, RunDistance, RunDuration, RunDeaths, RevivesUsed,
            FreeRevives, DashUsed, MaxMultiplier, GRCollectedRun, GRBankedRun, VKRCollectedRun, GRBalance, VKRBalance,
            LeaderboardPosition, ZonesTravelled, RunMissions, RunMissionState, EventID, EventItemsCollected, Mode, CollectedTotal,
            ColletctedRequired, ColletctedProgress, Obstacle, DifficultyCurve, DeviceOrientation, EnemyKillCount, ShieldPickup,
            MagnetPickup, FreeRevive, RevivesPaidCount, ReivesRedRingsSpent, ScoreBonus, RingDoublerActive, BossesEncountered,
            BossesSuccesses, BossesFailures, BossScore;
    }

    public sealed class DailyChallengeRewardData
    {
        public string? PlayerID, DayNumber, Reward, RewardQuantity;
    }

    public sealed class SocialRewardData
    {
        public string? PlayerID, Activity, MissionsCompletedTotal, TimePlayedTotal, PlaysTotal, DistanceTravelledTotal,
            RewardCurrency, RewardValue;
    }

    public sealed class WatchVideoData
    {
        public string? AdProvider, RewardCurrency, RewardValue;
    }

    public sealed class SocialShareRewardData
    {
        public string? RewardCurrency;
        /// <summary>
        /// An int is never null, so when unset it is sent as 0, where an unset text field is sent
        /// as an empty text.
        /// </summary>
        public int RewardValue;
    }

    public sealed class AchievementUnlockData
    {
        public string? PlayerID, Description, Rewards, TotalMissionsCompleted;
    }

    public sealed class AdStartedData
    {
        public string? AdProvider, AdType, AdLocation, SessionViewCount, AdInitialize;
    }

    public sealed class AdEndData
    {
        /// <summary>
        /// Matches AdStartedData in its first four fields; only the last differs, Success in place
        /// of AdInitialize.
        /// </summary>
        public string? AdProvider, AdType, AdLocation, SessionViewCount, Success;
    }

    public sealed class AdvertShowData
    {
        /// <summary>
        /// The place is called Location here but AdLocation in AdStartedData and AdEndData.
        /// </summary>
        public string? AdProvider, AdType, AdsShownPerSession, AdsShownPerBootSession, Location;
    }

    public sealed class NativeAdsData
    {
        public string? AdStatus, EventType;
    }

    public sealed class TutorialProgressData
    {
        public string? PlayerID, FTUEstep, Status, TimePlayedTotal, PlaysTotal, DistanceTravelledTotal, SlowdownPercent;
    }

    public sealed class FreeReviveUsedData
    {
        /// <summary>
        /// The five fields from EventID to EventFirstAttemptTime have the same names and order as
        /// in BenefitGrantedFromSpecialEventData.
        /// </summary>
        public string? PlayerID, EventID, EventRunsTotal, EventTokensTotal, EventTimeRemaining, EventFirstAttemptTime, Mode,
            TimePlayedTotal, PlaysTotal, DistanceTravelledTotal;
    }

    public sealed class ReviveScreenShownData
    {
        /// <summary>
        /// Distance, score and duration each come in a Current, a Step and a Total form. The order
        /// is not the same in all three: Current has duration before score, while Step and Total
        /// have score before duration.
        /// </summary>
        public string? PlayerID, Outcome, NthRevive, CurrentPrice, TotalPrice, StepPrice, DialogType, DialogMilestone,
            DialogProgress, CurrentDistance, CurrentDuration, CurrentScore, StepDistance, StepScore, StepDuration, TotalDistance,
            TotalScore, TotalDuration, HighScore, VKRBalanceStart, VKRCollected, FreeReviveAvailable, FreeReviveType,
            CurrentDifficulty;
    }

    public sealed class WheelSpinData
    {
        public string? PlayerID, Type, Price, PrizeQuantity, PrizeWon, SpinsTotal, MissionsCompletedTotal, TimePlayedTotal,
            PlaysTotal, DistanceTravelledTotal;
    }

    public sealed class DailyChallengeResetEventData
    {
        public string? PlayerID, DayNumber, MissionsCompletedTotal, TimePlayedTotal, PlaysTotal, DistanceTravelledTotal;
    }

    public sealed class GameEventEndData
    {
        public string? PlayerID, EventID, EventState, EventItemsCollected, EventDuration, RewardBenefitID, RewardQuantity,
            TokensRequired, EventProgress;
    }

    public sealed class PromoDialogActionData
    {
        public string? PlayerID, PromoDialogType, ActionType, MissionsCompletedTotal, TimePlayedTotal, PlaysTotal,
            DistanceTravelledTotal, ShopPurchasesTotal, IAPTotal;
    }

    public sealed class TrackZimbadData
    {
        public string? deviceID, userID, deviceModel, deviceTime, deviceOS, gameVersion, countryID;
    }

    public sealed class MissionCompleteData
    {
        public string? PlayerID, MissionID, Skipped, MissionsCompletedTotal, TimePlayedTotal, PlaysTotal, DistanceTravelledTotal,
            ShopPurchasesTotal, IAPTotal;
    }

    public sealed class MissionRewardedData
    {
        public string? PlayerID, MissionID, CurrentRings, RingsAwarded, CurrentXP, XPAwarded;
    }

    public sealed class TargetedOfferActionData
    {
        /// <summary>
        /// PlaysTotal comes before MissionsCompletedTotal here, while the run, shop and mission
        /// records have it after TimePlayedTotal, so a block of totals cannot be copied across by
        /// position.
        /// </summary>
        public string? PlayerID, SetID, GameVersion, PlaysTotal, MissionsCompletedTotal, TimePlayedTotal, DistanceTravelledTotal,
            CohortID, IAPTotal, ItemID, Response, OfferImpressions;
    }

    public sealed class CharacterUpgradedData
    {
        public string? PlayerID, UpgradeType, Character, CurrentLevel, XPAwarded;
    }

    public sealed class SessionEndedData
    {
        public string? SessionKey, PlayerID, SessionLength, SessionLengthTotal, SessionNumber, TimePlayedTotal;
    }

    public sealed class ABTestingCohortChangeData
    {
        public string? OldCohort, NewCohort;
    }

    public sealed class OnlyOneParameterData
    {
        /// <summary>
        /// The name of the value travels as data: Title = score and Value = 10 give the pairs
        /// Title^|score^|Value^|10, not score^|10.
        /// </summary>
        public string? Title, Value;
    }

    public sealed class GameStartData
    {
        public string? TimeStart;
    }

    public sealed class GameEndData
    {
        public string? TimeOver, TimeRetry, Score;
    }

    public sealed class CharacterUnlock
    {
        public string? PlayerID, source, name;
    }

    public sealed class CharacterUnlockCount
    {
        /// <summary>
        /// Carries no number of its own; a count can only come from counting the events received.
        /// </summary>
        public string? PlayerID;
    }

    public sealed class GetWumCoin
    {
        public string? PlayerID, source, amout;
    }

    public sealed class SpentWumCoin
    {
        public string? PlayerID, itemName, amout;
    }

    public sealed class GetWumCash
    {
        /// <summary>
        /// Has the same keys as GetWumCoin, so the pairs alone do not tell the two apart and the
        /// event name has to. SpentWumCash and SpentWumCoin are alike in the same way.
        /// </summary>
        public string? PlayerID, source, amout;
    }

    public sealed class SpentWumCash
    {
        public string? PlayerID, itemName, amout;
    }
}
