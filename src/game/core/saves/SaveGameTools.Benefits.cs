/*
 * Lists the names whose values are compared between this machine and the cloud, each with the
 * category, icon and text under which a conflict shows it. The comparison in the other half of the
 * class walks this list, with the head starts appended, and looks up each name on both sides. On
 * this machine a non-empty stored property comes first, and only without one is the owner asked
 * for its current value. The same string must therefore serve as property name, cloud name and
 * case of the owner lookup.
 */
using static Farlane.Game.PlayerStats.StatNames;
using static Farlane.Game.PowerUps.Type;
using Category = Farlane.Game.Dialog_CloudConflict.saveGameBenifitTypes;

namespace Farlane.Game;

// What of a save travels to the cloud, and how a conflict shows it.
public static partial class SaveGameTools
{
    // These are no properties: their owners keep them in the character save or work them out. All others are named by their owners.
    internal const string BankedRings = "Banked Rings Total";
    /// <summary>
    /// Changing such a string cuts the link to cloud data kept under the old one: the cloud's side
    /// would then count as "0" in a comparison.
    /// </summary>
    internal const string StarRings = "Star Rings Total";
    internal const string Couriers = "CharacterState";
    internal const string HighScore = "ScoreTotal";
    /// <summary>
    /// Holds what XpSystem gives as the current level.
    /// </summary>
    internal const string Level = "Multiplier";
    internal const string ActiveMissions = "ActiveMission";
    internal const string AdsRemoved = "AdsRemoved";

    /// <summary>
    /// Built anew at each read, in the order in which the comparison lists differences. A category
    /// may have several rows, so that its names can differ in icon or text. A name entered twice
    /// would be compared and listed twice. Many names come from nameof, so renaming such a member
    /// also changes the name that is looked up in the cloud.
    /// </summary>
    static NameCategoryPair[] Benefits =>
    [
        .. Of(Category.GSR_Inventory, "counter_ring", "CLOUD_CONFLICT_GSRINVENTORY", BankedRings),
        .. Of(Category.VKR_Inventory, "counter_starring", "CLOUD_CONFLICT_VKRINVENTORY", StarRings),
        .. Of(Category.CharactersPurchased, "Extra_characters", "STORE_CHARACTERS_TITLE", Couriers),
        .. Of(Category.High_Score, "icon_new_score", "CLOUD_CONFLICT_HIGH_SCORE", HighScore),
        .. Of(Category.CharacterUpgrades, "character_upgrades", "STORE_UPGRADES_TITLE",
            nameof(Magnet), nameof(Shield), nameof(HeadStart), nameof(DashLength), nameof(X2Multiplier)),
        .. Of(Category.ComboLevel, "multiplier_icon", "MISSION_MULTIPLIER", Level),
        .. Of(Category.PowerUps, "character_powerups", "STORE_POWERUPS_TITLE", nameof(SuperHeadStart)),
        .. Of(Category.Wallpapers, "wallpaper", "STORE_WALLPAPERS_TITLE", StoreContent.SaveProperty_OneShots),
        .. Of(Category.Boosters, "mission_icon", null, nameof(FreeRevive), nameof(DoubleRing)),
        .. Of(Category.Boosters, "character_boosters", "BOOSTERS_HELP_TITLE",
            nameof(Booster_SpringBonus), nameof(Booster_EnemyComboBonus), nameof(Booster_RingStreakBonus),
            nameof(Booster_ScoreMultiplier), nameof(Booster_GoldenEnemy)),
        .. Of(Category.High_Score, "mission_icon", "REWARD_MISSIONS_COMPLETE", nameof(MissionsCompleted_Total)),
        .. Of(Category.ActiveMission, "mission_icon", null,
            MissionTracker.CompletedProperty, MissionTracker.VersionProperty, MissionTracker.AssignedProperty, ActiveMissions,
            XpSystem.XpProperty, nameof(NumberOfRuns_Total)),
        .. Of(Category.Tutorial, "character_boosters", null, MenuBoosters.HandHoldingProperty, TutorialSystem.TrackShownKey),
        .. Of(Category.Age, "character_boosters", null,
            AgeGateController.c_prop_userAge, AgeGateController.c_prop_userGender, AgeGateController.c_prop_declaredOldEnough),
        .. Of(Category.Wallpapers, "wallpaper", null, WheelWinnings.LastSpinProperty),
        .. Of(Category.RemoveAds, "icon_remove_ads", null, AdsRemoved, PaidGoods.Property),
        .. Of(Category.UpgradeSaveVersionVar, "icon_remove_ads", null,
            PowerUpsInventory.addPowerupsFromAllCharactersFlag, PowerUpsInventory.averageDashPowerupsFlag,
            PowerUpsInventory.powerupsXPAwardedFlag),
        .. Of(Category.CalendarRewards, "wallpaper", null,
            DailyRewards.LastReceivedProperty, DailyRewards.NextIndexProperty, DailyRewards.CompletedProperty),
    ];

    /// <summary>Their upgrade travels under the same name and is compared as one. These are the head starts that the player has in stock.</summary>
    static NameCategoryPair HeadStarts => new(nameof(HeadStart), Category.PowerUps, "character_powerups", "STORE_POWERUPS_TITLE");

    /// <summary>
    /// Gives one pair for each name, all with the same category, icon and text: the row with Magnet
    /// and Shield names five upgrades and becomes five pairs.
    /// </summary>
    static IEnumerable<NameCategoryPair> Of(Category category, string icon, string? localisationId, params string[] names)
        => names.Select(name => new NameCategoryPair(name, category, icon, localisationId));

    /// <summary>
    /// Reached only when the store has no text, or an empty one, under the name. A total of 0 gives
    /// "0", which is not empty and so still goes into a filtered list, whereas null leaves the name
    /// out there and counts as "0" in a comparison. Enum.Parse needs the two statistics to be named
    /// exactly like their enum members.
    /// </summary>
    static string? ValueFromOwner(string name) => name switch
    {
        BankedRings => $"{PropertyStore.characterSave.ringStorage.totalBankedRings}",
        StarRings => $"{PropertyStore.characterSave.ringStorage.totalStarRings}",
        Couriers => PropertyStore.characterSave.characterState.characterStateProperty,
        HighScore => $"{PropertyStore.characterSave.scoreTracker.highestScore}",
        Level => $"{XpSystem.GetCurrentLevel()}",
        nameof(MissionsCompleted_Total) or nameof(NumberOfRuns_Total) => $"{PlayerStats.GetStat(Enum.Parse<PlayerStats.StatNames>(name))}",
        ActiveMissions => MissionTracker.ActiveMissionsJson(),
        AdsRemoved => $"{PaidUser.RemovedAds}",
        _ => null,
    };

    public sealed record NameCategoryPair(string m_name, Category m_category, string m_textureName, string? m_localisationID);
}
