namespace Farlane.Game;

// Which ways back into the run there are, and what they cost.
public sealed partial class MenuReviveScreen
{
    public const string StoreEntryName = "VKRRevive";

    /// <summary>No more revives are sold in a run that has had <see cref="m_maxRevivesPerRun"/> of any kind.</summary>
    [Authored] public bool m_maxRevivesLimit;
    [Authored] public int m_maxRevivesPerRun = 10;

    int m_maxRevivesCount;

    /// <summary>How many times the store's price the next revive costs.</summary>
    public static int RevivesRequired { get; set; }

    public static int PreviousReviveCost { get; set; }

    /// <summary>In star rings.</summary>
    public static int ReviveCost => RevivesRequired * StoreEntry.m_cost.m_baseCost[0];

    public static bool VideoReviveUsed => Valid && ReviveMenuReviveAd.Used;

    internal static StoreContent.StoreEntry StoreEntry => StoreContent.GetStoreEntry(StoreEntryName, StoreContent.Identifiers.Name)!;

    static bool IsAtLimit => s_instance is { m_maxRevivesLimit: true } page && page.m_maxRevivesCount >= page.m_maxRevivesPerRun;

    /// <summary>Owning the free revive gives one in every run; the stock stays as it is.</summary>
    public static bool ShouldFreeReviveShow()
        => PowerUpsInventory.GetPowerUpCount(PowerUps.Type.FreeRevive, Carousel.FrontCharacter) > 0
            && !(Valid && s_instance!.m_state.HasFlag(State.FreeReviveUsed));

    /// <summary>Also to whoever is short of star rings: the store offers or tells him the rest.</summary>
    public static bool ShouldVKRReviveShow(bool showFreeRevive)
        => !showFreeRevive && !IsAtLimit && !(EventDialogController.isWockleEvent && FestiveEventManager.IsTicketRun);

    public static bool ShouldAdReviveShow(bool freeReviveToShow)
    {
        if (freeReviveToShow || TutorialSystem.instance()?.isTutorialFinished() != true || !MayWatchVideo())
            return false;
        GameAnalytics.SetAdPosition(GameAnalytics.AdPosition.Revive);
        if (JXRewardedVideosManager.IsVideoAvailable())
            return !StoreUtils.IsStoreActive();
        JXRewardedVideosManager.LoadVideo();
        return false;
    }

    static bool MayWatchVideo()
    {
        int limit = ABTesting.GetTestValueAsInt(ABTesting.Tests.REVIVE_VideosPerRun);
        bool isUsedUp = limit >= 0 && PlayerStats.GetStat(PlayerStats.StatNames.VideoRevives_Run) >= limit;
        return !isUsedUp && !FeatureSupport.IsLowEndDevice() && ABTesting.GetTestValueAsInt(ABTesting.Tests.ADS_Revive) != 0;
    }
}
