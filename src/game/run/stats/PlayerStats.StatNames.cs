/*
 * Lists the whole-number counters, whose spelling is part of the logic. The save is keyed by the
 * text of a name, so a renamed member would read 0 from an older record. ZeroAllEndingIn and
 * Lasting go by the ending: _Run is cleared when a run is about to start and is not saved, while
 * _Session is saved but cleared at the next opening.
 */
namespace Farlane.Game;

public sealed partial class PlayerStats
{
    /// <summary>
    /// The names are keys of the save and targets of missions, and older than what they count: RingsAsTamsel are the rings of Dorrit, who
    /// followed Tamsel, RingsAsDravel those of Tobbin, and red rings are star rings. Times are tenths of a second.
    /// </summary>
    public enum StatNames
    {
        NumberOfRuns_Total, NumberOfRuns_Session, Enemies_Total, Enemies_Session, Enemies_Run, EnemiesHoming_Total,
        EnemiesRolling_Total, EnemiesDiving_Total, EnemiesAir_Total, EnemyStreaks_Total, EnemyStreaks_Run,
        GoldenSkorrinsKilled_Total, RingsCollected_Total, RingsCollected_Session, RingsCollected_Run, RingsBanked_Total,
        /// <summary>
        /// RingsHeld is a copy of RingStorage.HeldRings, which CatchUp sets anew; it is not added
        /// up there.
        /// </summary>
        RingsBanked_Session, RingsBanked_Run, RingsHeld, RingStreaks_Total, RingStreaks_Run, RingsPurchased_Total, RingsSpent_Total,
        TimesDropRings_Total, RingsDropped_Total, VasesDestroyed_Total, MinesTriped_Total, MinesTriped_Run, Rolls_Total,
        /// <summary>
        /// EnterSetPiece raises SetPiece_Total for a piece of any type, and CorkscrewsRan_Total for
        /// bends as well as corkscrews.
        /// </summary>
        RollsMiddle_Total, BridgesRolled_Total, BridgesRolled_Run, CorkscrewsRan_Total, LoopsBoosted_Total, SetPiece_Total,
        DashUses_Total, DashUses_Session, DashUses_Run, TempleVisits_Total, GrassVisits_Total, BeachVisits_Total, TempleVisits_Run,
        GrassVisits_Run, BeachVisits_Run, PowerMagnetsPicked_Total, PowerMagnetsPicked_Session, PowerMagnetsPicked_Run,
        PowerShieldPicked_Total, PowerShieldPicked_Session, PowerShieldPicked_Run, PowerupsPicked_Total, PowerupsPicked_Session,
        PowerupsPicked_Run, MaxedPowerUps_Total, MaxedPowerUpsOnAnyCharacter_Max, RevivesUsed_Total, RevivesUsed_Session,
        /// <summary>
        /// RevivesPaidCurrencyTotal_Run lasts for one run in spite of the Total within it, since
        /// the ending decides.
        /// </summary>
        RevivesUsed_Run, RevivesFreeUsed_Run, RevivesPaidCurrencyTotal_Run, Deaths_Run, HeadstartsUsed_Total,
        HeadstartsUsed_Session, HeadstartsUsed_Run, SuperHeadstartsUsed_Total, SuperHeadstartsUsed_Session, SuperHeadstartsUsed_Run,
        /// <summary>
        /// The _Run_Best names end in _Best, so they outlive the run. Event_OnGameFinished raises
        /// them from the _Run counters.
        /// </summary>
        RingsBanked_Run_Best, RingStreaks_Run_Best, Enemies_Run_Best, EnemyStreaks_Run_Best, RegisteredFacebook,
        RingsAsTamsel_Total, MissionsCompleted_Total, GreaterMissionCompleted, MissionsSkipped_Total, MissionsRedRingSkip_Total,
        /// <summary>
        /// TimePlayed_Run grows in the game mode only, TimePlayed_Session in menus too.
        /// TimePlayedLastRevive_Run comes from whole seconds, so a revive at 12.7 seconds gives
        /// 120.
        /// </summary>
        TimePlayed_Total, TimePlayed_Session, TimePlayed_Run, TimePlayedLastRevive_Run, MaxMultiplier_Total, MaxMultiplier_Session,
        MaxMultiplier_Run, StarRingsEarned_Total, StarRingsEarned_Run, StarRingsAtStart_Run, ShopPurchases_Total,
        ShopPurchases_Session, ShopPurchases_Run, InAppPurchases_Total, InAppPurchases_Session, InAppPurchases_Run,
        NumberOfGamingSessions_Total, TimesBragged_Total, FirstLeaderboardRewarded, NumberOfSessions_Total, HighScoreRewarded,
        DCsCompleted_Total, DCsCompletedConsecutive_Total, MorvikJumpedOver_Run, MorvikJumpedOver_Total, LurvosJumpedOver_Total,
        PlantPotsJumpedOver_Total, TotemsDashedThrough_Total, TotemsDashedThrough_Run, TimeAirbourne_Total, TimeAirbourne_Run,
        SpringsPassed_Run, BossBattles_Total, BossBattlesEasy_Total, BossBattlesHard_Total, BoosterSpringSprings_Total,
        /// <summary>
        /// MaxBoostersUsed_Total is no maximum: it goes up by one when a run starts with all
        /// booster slots filled.
        /// </summary>
        RingsAsDravel_Total, BoostersUsed_Total, BoostersUsed_Run, MaxBoostersUsed_Total, RegisteredGPlus,
        GoldenEnemiesKilledAsPomrel_Total, RingStreaksBoosterBonusesAsCarsip_Total, SpringsBoosterBonusesAsCarsip_Total,
        GoldenSkorrinsKilledAsMibbet_Total, BoostersUsedAsMibbet_Total, LeaderBoard_Size, LeaderBoard_Rank, Jumps_Total, Jumps_Run,
        /// <summary>
        /// LoopsOrCorkscrew_Max is likewise a count, raised by one for a loop, a corkscrew or a
        /// bend.
        /// </summary>
        SwitchLanes_Total, SwitchLanes_Run, DefeatBoss_Total, DefeatBoss_Run, BossScore_Run, LoopsOrCorkscrew_Max,
        PowerupsUsed_Total, PowerupsUsed_Session, PowerupsUsed_Run, EventRuns_Total, EventRuns_Session, PendryZoneVisits_Total,
        /// <summary>
        /// StorePromoRun has no underscore before Run, so it is saved and is not zeroed with a new
        /// run.
        /// </summary>
        PendryZoneVisits_Run, VideoRevives_Run, BossBattles_Run, StarterPackSeen, StorePromoRun, PowerX2Picked_Total,
        PowerX2Picked_Session, PowerX2Picked_Run, Upgrades_Total, EnemiesLurvo_Total, EnemiesMorvik_Total, EnemiesSkorrins_Total,
        DCsPiecesCollected_Total, DCsPiecesCollected_Run,
    }
}
