using Category = Farlane.Game.Dialog_CloudConflict.saveGameBenifitTypes;

namespace Farlane.Game;

// What of a save travels to the cloud, and how a conflict shows it.
public static partial class SaveGameTools
{
    static NameCategoryPair[] Benefits =>
    [
        .. Of(Category.GSR_Inventory, "counter_ring", "CLOUD_CONFLICT_GSRINVENTORY", "Banked Rings Total"),
        .. Of(Category.VKR_Inventory, "counter_starring", "CLOUD_CONFLICT_VKRINVENTORY", "Star Rings Total"),
        .. Of(Category.CharactersPurchased, "Extra_characters", "STORE_CHARACTERS_TITLE", "CharacterState"),
        .. Of(Category.High_Score, "icon_new_score", "CLOUD_CONFLICT_HIGH_SCORE", "ScoreTotal"),
        .. Of(Category.CharacterUpgrades, "character_upgrades", "STORE_UPGRADES_TITLE",
            "Magnet", "Shield", "HeadStart", "DashLength", "X2Multiplier"),
        .. Of(Category.ComboLevel, "multiplier_icon", "MISSION_MULTIPLIER", "Multiplier"),
        .. Of(Category.PowerUps, "character_powerups", "STORE_POWERUPS_TITLE", "SuperHeadStart"),
        .. Of(Category.Wallpapers, "wallpaper", "STORE_WALLPAPERS_TITLE", "One Shot Purchases"),
        .. Of(Category.Boosters, "mission_icon", null, "FreeRevive", "DoubleRing"),
        .. Of(Category.Boosters, "character_boosters", "BOOSTERS_HELP_TITLE",
            "Booster_SpringBonus", "Booster_EnemyComboBonus", "Booster_RingStreakBonus", "Booster_ScoreMultiplier", "Booster_GoldenEnemy"),
        .. Of(Category.High_Score, "mission_icon", "REWARD_MISSIONS_COMPLETE", "MissionsCompleted_Total"),
        .. Of(Category.ActiveMission, "mission_icon", null,
            "Mission Completed Count", "Mission Tracker Version", "Mission Assigned Count", "ActiveMission", "xpAmount", "NumberOfRuns_Total"),
        .. Of(Category.Tutorial, "character_boosters", null, "BoostersHandHoldingDone", "TrackTutorialShown"),
        .. Of(Category.Age, "character_boosters", null, "AGE_GATE_USER_AGE", "AGE_GATE_USER_GENDER", "AGE_GATE_DECLARED_OLD_ENOUGH"),
        .. Of(Category.Wallpapers, "wallpaper", null, "WheelOfFortuneLastSpinDate"),
        .. Of(Category.RemoveAds, "icon_remove_ads", null, "AdsRemoved"),
        .. Of(Category.UpgradeSaveVersionVar, "icon_remove_ads", null,
            "AddPowerupsFromAllCharactersFlag", "AverageDashPowerupsFlag", "PowerupsXPAwardedFlag"),
        .. Of(Category.CalendarRewards, "wallpaper", null, "DailyRewardLastReceived", "DailyRewardNextIndex", "DailyRewardCompleted"),
    ];

    static IEnumerable<NameCategoryPair> Of(Category category, string icon, string? localisationId, params string[] names)
        => names.Select(name => new NameCategoryPair(name, category, icon, localisationId));

    /// <summary>Values that are no properties, since their owners keep them in the character save or work them out.</summary>
    static string? ValueFromOwner(string name) => name switch
    {
        "Banked Rings Total" => $"{PropertyStore.characterSave.ringStorage.totalBankedRings}",
        "Star Rings Total" => $"{PropertyStore.characterSave.ringStorage.totalStarRings}",
        "CharacterState" => PropertyStore.characterSave.characterState.characterStateProperty,
        "ScoreTotal" => $"{PropertyStore.characterSave.scoreTracker.highestScore}",
        "Multiplier" => $"{XpSystem.GetCurrentLevel()}",
        "MissionsCompleted_Total" or "NumberOfRuns_Total" => $"{PlayerStats.GetStat(Enum.Parse<PlayerStats.StatNames>(name))}",
        "ActiveMission" => MissionTracker.ActiveMissionsJson(),
        "AdsRemoved" => $"{PaidUser.RemovedAds}",
        _ => null,
    };

    public sealed record NameCategoryPair(string m_name, Category m_category, string m_textureName, string? m_localisationID);
}
