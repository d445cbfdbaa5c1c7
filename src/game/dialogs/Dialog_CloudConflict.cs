namespace Farlane.Game;

/// <summary>Stands in: the choice between the save on this machine and the one in the cloud.</summary>
public sealed class Dialog_CloudConflict
{
    public enum RecommendedSaveGame
    {
        Local,
        Cloud,
        None,
    }

    public enum saveGameBenifitTypes
    {
        None,
        VKR_Inventory,
        GSR_Inventory,
        CharactersPurchased,
        High_Score,
        CharacterUpgrades,
        ComboLevel,
        PowerUps,
        Wallpapers,
        Boosters,
        ActiveMission,
        Tutorial,
        Age,
        RemoveAds,
        UpgradeSaveVersionVar,
        CalendarRewards,
    }
}
