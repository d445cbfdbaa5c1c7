/*
 * Gives the analytics hub its vocabulary: where a purchase, an advert or a login starts, why rings
 * were granted, and which stage of loading has been reached. LoadingStage and BootLoadingState are
 * put into reports by their member names, so a new spelling there changes the reported text, while
 * a new order does not. BootLoadingState is also the state that the loading measurements move
 * through. VKRAnalyticsParam joins an amount to its reason, so that a grant and its cause travel
 * as one object.
 */
namespace Farlane.Game;

public sealed partial class GameAnalytics
{
    public enum AnalyticHandleType
    {
        Nuvari,
        AppsFlyer,
        NuvariKit,
        Strelvo,
        Adjust,
        Firebase,
    }

    /// <summary>The screen on which a purchase begins; with Plus_, at the ring button of its top bar.</summary>
    public enum PurchaseLocations
    {
        MainMenu, ShopMainMenu, MissionsMainMenu, PauseScreen, ShopPauseScreen, MissionsPauseScreen, ContinueScreen, HintScreen,
        ResultScreen, ShopResultScreen, MissionsResultScreen, DoubleRingsScreen, MissionsMenuResultScreen, LeaderboardMainMenu,
        StatsMenuResultScreen, LeaderboardMenuResultScreen, FreeRingsButton, DCScreen, DCScreenResultScreen, WOFScreen,
        WOFScreenResultScreen, BoosterScreen, Plus_MainMenu, Plus_ShopMainMenu, Plus_MissionsMainMenu, Plus_PauseScreen,
        Plus_ShopPauseScreen, Plus_MissionsPauseScreen, Plus_ContinueScreen, Plus_HintScreen, Plus_ResultScreen,
        Plus_ShopResultScreen, Plus_MissionsResultScreen, Plus_DoubleRingsScreen, Plus_MissionsMenuResultScreen,
        Plus_LeaderboardMainMenu, Plus_StatsMenuResultScreen, Plus_LeaderboardMenuResultScreen, Plus_FreeRingsButton, Plus_DCScreen,
        Plus_DCScreenResultScreen, Plus_WOFScreen, Plus_WOFScreenResultScreen, Plus_BoosterScreen,
    }

    public enum AdPosition
    {
        MainMenu,
        WheelOfFortune,
        DailyReward,
        Revive,
        GameOver,
        MapPreRun,
        MapPostRun,
        Tickets,
        FreeRings,
        Store,
        CharacterUpgrades,
        DoubleRing,
        QuitMenu,
    }

    public enum FacebookLoginLocations
    {
        Boot,
        Popup,
        LeaderboardMenu,
        LeaderboardResult,
        ReminderPopup,
    }

    public enum RingsRecievedReason
    {
        Puchased,
        Rewarded,
        MissionSet,
        Highscore,
        Return,
        Leaderboard,
        Brag,
        Tutorial,
        CollectedInRun,
        Restored,
        ReviveConversion,
        Redeem,
    }

    public enum Zone
    {
        Grass,
        Temple,
        Beach,
        Vorlask,
        Ombrik,
        Pendry_Zone,
    }

    /// <summary>
    /// Ignore is the fallback of both mapping methods, and NotifyLoadScreen sends nothing for it.
    /// The LoadingScreen members come from screen types, the Download members from the files of the
    /// downloader.
    /// </summary>
    public enum LoadingStage
    {
        Ignore,
        LoadingScreenHalcyra,
        LoadingScreenQV,
        LoadingScreenZQ,
        DownloadFeatureStateAB,
        DownloadFeatureStateDefault,
        DownloadOfferState,
        DownloadABConfig,
        DownloadABTestingAB,
        DownloadABTestingDefault,
        DownloadStoreModifierAB,
        DownloadStoreModifierDefault,
    }

    /// <summary>The reports of a loading time carry "boot" or "restore" as their type.</summary>
    public enum BootLoadingState
    {
        /// <summary>
        /// The zero value, so a field of this type starts here. In this state neither a pause nor
        /// the start of a game leads to a report.
        /// </summary>
        none,
        boot,
        /// <summary>
        /// Idle after a report; the next pause moves on to waitingForResume.
        /// </summary>
        waitingForPause,
        /// <summary>
        /// Lasts from the resume to the next frame. A pause in between goes back to
        /// waitingForResume.
        /// </summary>
        restore,
        waitingForResume,
        /// <summary>
        /// Pauses and resumes are not acted on until the third party is done.
        /// </summary>
        ThirdPartyActive,
    }

    /// <summary>Travels with every grant of rings or star rings. The amount is negative when the player spends.</summary>
    public sealed class VKRAnalyticsParam(int amount, RingsRecievedReason reason, string? subReason)
    {
        /// <summary>
        /// The constructor only seeds these properties. They can be set later, and each holder of
        /// the same instance then sees the new value.
        /// </summary>
        public int Amount { get; set; } = amount;
        public RingsRecievedReason Reason { get; set; } = reason;
        public string? SubReason { get; set; } = subReason;
    }
}
