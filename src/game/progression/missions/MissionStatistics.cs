using static Farlane.Game.MissionTracker;
using static Farlane.Game.MissionTracker.MissionMetaData;
using static Farlane.Game.MissionTracker.MissionMetaData.BehaviourFlags;
using static Farlane.Game.PlayerStats.DateNames;
using static Farlane.Game.PlayerStats.DistanceNames;
using static Farlane.Game.PlayerStats.LongStatNames;
using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

/// <summary>Which statistic each type of mission follows, and how far that has moved.</summary>
static class MissionStatistics
{
    const float UnitsPerMetre = 10000;
    const int TenthsOfASecond = 10;

    internal static void FillMetaDataForMissionType(ActiveMission mission)
    {
        mission.m_metaData = MetaDataOf(mission.m_spec);
        if (mission.m_spec.m_resetEachRun)
            mission.m_metaData.m_behaviourFlags |= ResetEachRun;
    }

    /// <summary>The target's distance from the start, in the unit of the statistic.</summary>
    internal static long UnitsNeeded(ActiveMission mission)
    {
        long needed = mission.m_runTimeData.m_amountNeeded;
        return mission.m_metaData.m_trackedType switch
        {
            PlayerStats.StatTypes.Date => needed * TimeSpan.TicksPerDay,
            PlayerStats.StatTypes.Float => needed * (long)UnitsPerMetre,
            _ => mission.m_metaData.IsFlagSet(ConvertToTime) ? needed * TenthsOfASecond : needed,
        };
    }

    /// <summary>Nothing that was done until now counts.</summary>
    internal static void Restart(ActiveMission mission)
    {
        MissionRunTimeData data = mission.m_runTimeData;
        data.m_amountStart = mission.m_metaData.IsFlagSet(StartFromZero) ? 0 : Current(mission);
        data.m_amountCurrent = data.m_amountStart;
        data.SetAnimatedProgress(0);
    }

    /// <summary>Keeps the progress, but nothing counts that was done since: in the lessons, or on another device with its own statistics.</summary>
    internal static void Rebase(ActiveMission mission)
    {
        if (mission.m_metaData.IsFlagSet(StartFromZero))
            return;
        MissionRunTimeData data = mission.m_runTimeData;
        long shift = Current(mission) - data.m_amountCurrent;
        data.m_amountStart += shift;
        data.m_amountCurrent += shift;
    }

    internal static void Measure(ActiveMission mission)
    {
        MissionRunTimeData data = mission.m_runTimeData;
        long current = Current(mission);
        switch (mission.m_spec.m_missionType)
        {
            case MissionType.PlayForConsecutive_Days:
                data.m_amountStart = Followed(mission);
                break;

            // The followed statistic marks the last slip. One from before the mission began must not count as its start.
            case MissionType.AvoidRings_Distance:
            case MissionType.RemainInSameLineInOneRun_Distance:
            case MissionType.ScoreWithoutDroppingRings_Points:
            case MissionType.ScoreWithoutJumping_Points:
                data.m_amountStart = Math.Max(data.m_amountStart, Followed(mission));
                break;

            // The start moves along, so that the points of other couriers never count.
            case MissionType.Score_Points when mission.NeedsOtherCharacter:
                data.m_amountStart += current - data.m_amountCurrent;
                break;

            case MissionType.UpgradeToMax_PowerUps:
                if (PowerUpsInventory.TotalNumberOfPowerUpsLeftToUpgrade() < GetTargetAmount(mission) - current)
                    current = GetTargetAmount(mission);
                break;

            // The last upgrades were bought while it waited for its turn.
            case MissionType.UpgradeCharacter_Times when !InGame() && PowerUpsInventory.TotalNumberOfPowerUpsLeftToUpgrade() == 0:
                current = GetTargetAmount(mission);
                break;

            case MissionType.PlayWithXBoosters_Boosters or MissionType.PlayWith3Boosters_Times when !InGame():
                return;
        }
        data.m_amountCurrent = current;
    }

    static long Current(ActiveMission mission) => mission.m_spec.m_missionType switch
    {
        MissionType.PlayForConsecutive_Days => PlayerStats.GetCurrentStats()[LastDayPlayed].Ticks,
        MissionType.AvoidRings_Distance or MissionType.RemainInSameLineInOneRun_Distance
            => InUnits(PlayerStats.GetDistance(DistanceRun_Total)),
        MissionType.ScoreWithoutDroppingRings_Points or MissionType.ScoreWithoutJumping_Points
            => PlayerStats.GetLongStat(ScoreTotal),
        _ => Followed(mission),
    };

    static long Followed(ActiveMission mission)
    {
        PlayerStats.Stats stats = PlayerStats.GetCurrentStats();
        int index = mission.m_metaData.m_trackedValue;
        return mission.m_metaData.m_trackedType switch
        {
            PlayerStats.StatTypes.Int => stats.m_trackedStats[index],
            PlayerStats.StatTypes.Long => stats.m_trackedLongStats[index],
            PlayerStats.StatTypes.Float => InUnits(stats.m_trackedDistances[index]),
            _ => stats.m_trackedDates[index].Ticks,
        };
    }

    static long InUnits(float metres) => (long)((double)metres * UnitsPerMetre);

    static MissionMetaData MetaDataOf(MissionSpec spec) => spec.m_missionType switch
    {
        MissionType.Run_Distance => Follow(PlayerStats.GetStatForZone(spec.m_requiredZone)),
        MissionType.Collect_Rings => Follow(RingsCollected_Total),
        MissionType.AvoidRings_Distance => Follow(DistanceLastPickedRing, SpecialCheck | ResetEachRun),
        MissionType.PickUp_Shields => Follow(PowerShieldPicked_Total),
        MissionType.VisitsTemple_Times => Follow(TempleVisits_Total),
        MissionType.SpendInStore_Rings => Follow(RingsSpent_Total, CheckInMenus),
        MissionType.TripOnMines_Times => Follow(MinesTriped_Total),
        MissionType.UseRevive_Times => Follow(RevivesUsed_Total),
        MissionType.UseHeadstarts_Times => Follow(PowerupsUsed_Total),
        MissionType.CompleteDC_Times => Follow(DCsCompleted_Total),
        MissionType.UseSuperHeadstarts_Times => Follow(SuperHeadstartsUsed_Total),
        MissionType.RollUnderBridge_Times => Follow(BridgesRolled_Total),
        MissionType.GetEnemyStreaks_Times => Follow(EnemyStreaks_Total),
        MissionType.Score_Points => Follow(ScoreTotal, SpecialCheck),
        MissionType.RollMiddleLane_Times => Follow(RollsMiddle_Total),
        MissionType.GetRingStreaks_Times => Follow(RingStreaks_Total),
        MissionType.DropWithoutDying_Times => Follow(TimesDropRings_Total),
        MissionType.PickUpPowerUps_Times => Follow(PowerupsPicked_Total),
        MissionType.JumpOverMorviks_Times => Follow(MorvikJumpedOver_Total),
        MissionType.UseDash_Times => Follow(DashUses_Total),
        MissionType.PlayForConsecutive_Days => Follow(LastDayNotPlayed, CheckInMenus),
        MissionType.RunCorkscrews_Times => Follow(CorkscrewsRan_Total),
        MissionType.DefeatNonBoss_Enemies => Follow(Enemies_Total),
        MissionType.RunLoops_Times => Follow(LoopsBoosted_Total),
        MissionType.DefeatUsingHoming_Enemies => Follow(EnemiesHoming_Total),
        MissionType.DashBoostThroughTotems_Times => Follow(TotemsDashedThrough_Total),
        MissionType.JumpOverPlantPots_Times => Follow(PlantPotsJumpedOver_Total),
        MissionType.JumpOverLurvos_Times => Follow(LurvosJumpedOver_Total),
        MissionType.CompleteDCConsecutiveDays_Times => Follow(DCsCompletedConsecutive_Total),
        MissionType.SpendAirbourne_Seconds => Follow(TimeAirbourne_Total, ConvertToTime),
        MissionType.UpgradeToMax_PowerUps => Follow(MaxedPowerUps_Total, SpecialCheck | CheckInMenus),
        MissionType.ScoreWithoutDroppingRings_Points => Follow(ScoreLastDroppedRings, SpecialCheck),
        MissionType.RemainInSameLineInOneRun_Distance => Follow(DistanceChangedLane, SpecialCheck | ResetEachRun),
        MissionType.RunWithFullDashMeter_Distance => Follow(DistanceDashMeterFilled),
        MissionType.Jump_Times => Follow(Jumps_Total),
        MissionType.SwitchLanes_Times => Follow(SwitchLanes_Total),
        MissionType.DefeatBoss_Times => Follow(DefeatBoss_Total),
        MissionType.RunAsKestro_Distance => Follow(DistanceAsKestro_Total),
        MissionType.RunAsBrannoc_Distance => Follow(DistanceAsBrannoc_Total),
        MissionType.RunAsGorvath_Distance => Follow(DistanceAsGorvath_Total),
        MissionType.RunAsTamsel_Distance => Follow(DistanceAsTamsel_Total),
        MissionType.RunAsDravel_Distance => Follow(DistanceAsDravel_Total),
        MissionType.RunAsMibbet_Distance => Follow(DistanceAsMibbet_Total),
        MissionType.RunAsTarquil_Distance => Follow(DistanceAsTarquil_Total),
        MissionType.RunAsCarsip_Distance => Follow(DistanceAsCarsip_Total),
        MissionType.RunAsKovrin_Distance => Follow(DistanceAsKovrin_Total),
        MissionType.RunAsPomrel_Distance => Follow(DistanceAsPomrel_Total),
        MissionType.ScoreWithoutJumping_Points => Follow(ScoreLastJump, SpecialCheck),
        MissionType.Roll_Times => Follow(Rolls_Total),
        MissionType.PlayWithXBoosters_Boosters when spec.m_resetEachRun => Follow(BoostersUsed_Run, SpecialCheck | StartFromZero),
        MissionType.PlayWithXBoosters_Boosters => Follow(BoostersUsed_Total, SpecialCheck),
        MissionType.PlayWith3Boosters_Times => Follow(MaxBoostersUsed_Total, SpecialCheck),
        MissionType.EnterSetPiece_Times => Follow(SetPiece_Total),
        MissionType.RunLoopsOrCorkscrew_Max => Follow(LoopsOrCorkscrew_Max),
        MissionType.UpgradeCharacter_Times => Follow(Upgrades_Total, CheckInMenus),
        MissionType.Bank_Rings => Follow(RingsBanked_Total),
        MissionType.DefeatEnemies_Morvik => Follow(EnemiesMorvik_Total),
        MissionType.DefeatEnemies_Lurvo => Follow(EnemiesLurvo_Total),
        MissionType.DefeatEnemies_Skorrins => Follow(EnemiesSkorrins_Total),
        MissionType.CollectPuzzlePieceX_Times => Follow(DCsPiecesCollected_Total),
        _ => throw new ArgumentException($"No statistic counts {spec.m_missionType}"),
    };

    static MissionMetaData Follow(Enum statistic, BehaviourFlags flags = 0) => new()
    {
        m_trackedType = statistic switch
        {
            PlayerStats.StatNames => PlayerStats.StatTypes.Int,
            PlayerStats.LongStatNames => PlayerStats.StatTypes.Long,
            PlayerStats.DistanceNames => PlayerStats.StatTypes.Float,
            _ => PlayerStats.StatTypes.Date,
        },
        m_trackedValue = Convert.ToInt32(statistic),
        m_behaviourFlags = flags,
    };
}
