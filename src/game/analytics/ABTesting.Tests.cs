/*
 * Names the numbers that can be tuned and holds the built-in value of each. FindProperty turns a
 * member into its key with Enum.GetName, so the spelling of a member ties it to the server's file,
 * and its position plays no part in the lookup. GetTestValueAsFloat turns to DefaultOf when the
 * key is missing or its value does not read as a number.
 */
namespace Farlane.Game;

public sealed partial class ABTesting
{
    /// <summary>Each is the key of its name under the root "ab" of the server's file.</summary>
    public enum Tests
    {
        /// <summary>
        /// DefaultOf gives -1 here and GetTestValueAsInt passes it on unchanged, so a reader has to
        /// test for it before taking the value as an amount.
        /// </summary>
        VKR_MissionSetAmount,
        VKR_Brag,
        VKR_Return,
        VKR_Leader,
        VKR_Highscore,
        VKR_Facebook,
        VKR_MaxDaily,
        VKR_Dist_MinFirst,
        VKR_Dist_MaxFirst,
        VKR_Dist_MinBetween,
        VKR_Dist_MaxBetween,
        HINT_ImportantInterval,
        HINT_SkipHints,
        MSG_MissionBenefits,
        MSG_PreRunDialog,
        ADS_Revive,
        PLAY_MagnetDash,
        PLAY_ReviveTimeNormal,
        PLAY_ReviveTimeAds,
        STORE_MaximumBundleOffers,
        REVIVE_VKRRevive,
        REVIVE_TimerEnabled,
        BOOSTERS_AutoFill,
        BOOSTERS_RunsBeforeUse,
        HINT_OnlyStore,
        /// <summary>
        /// DownloadServerFile reads this as an int and takes a value above 0 as on, so 1 is on,
        /// while 0.5 is cut to 0 and is off.
        /// </summary>
        PUSH_CustomSound,
        PUSH_RunsBeforeAskMainMenu,
        PUSH_AskOnPersonalBest,
        GRANTOO_Enable,
        GRANTOO_NumberOfRuns,
        GRANTOO_TriggerType,
        HINT_SpecialBundleHints,
        AGEGATE_TriggerType,
        AGEGATE_DialogType,
        MISSION_SkipCostMultiplier,
        MISSION_RewardMultiplier,
        PURCHASEREMOVEADS_DialogMode,
        OFFER_Enable,
        OFFER_BehindAgeGate,
        OFFER_DelayAfterPurchases,
        OFFER_DelayBetweenOffers,
        OFFER_DelayBetweenImpressions,
        REVIVESCREEN_ScreenMode,
        /// <summary>
        /// DefaultOf must name a new member if its default is not 0, because its last arm gives 0
        /// to whatever it does not list.
        /// </summary>
        REVIVE_VideosPerRun,
    }

    /// <summary>What holds without a server. Mostly -1 means that the reader keeps its own value.</summary>
    static float DefaultOf(Tests test) => test switch
    {
        Tests.VKR_MissionSetAmount or Tests.VKR_MaxDaily or Tests.VKR_Dist_MinFirst or Tests.VKR_Dist_MaxFirst or
            Tests.VKR_Dist_MinBetween or Tests.VKR_Dist_MaxBetween or Tests.HINT_ImportantInterval or Tests.PLAY_ReviveTimeNormal or
            Tests.PLAY_ReviveTimeAds => -1,
        Tests.VKR_Brag or Tests.VKR_Return or Tests.VKR_Leader or Tests.VKR_Highscore or Tests.VKR_Facebook or
            Tests.MSG_MissionBenefits or Tests.MSG_PreRunDialog or Tests.ADS_Revive or Tests.STORE_MaximumBundleOffers or
            Tests.REVIVE_VKRRevive or Tests.REVIVE_TimerEnabled or Tests.BOOSTERS_RunsBeforeUse or Tests.GRANTOO_Enable or
            Tests.MISSION_SkipCostMultiplier or Tests.MISSION_RewardMultiplier or Tests.REVIVESCREEN_ScreenMode or
            Tests.REVIVE_VideosPerRun => 1,
        Tests.GRANTOO_NumberOfRuns or Tests.AGEGATE_DialogType => 3,
        _ => 0,
    };
}
