/*
 * Keeps the player's statistics up to date from game events: each handler adds to totals, session
 * or run counts, or notes the score at which something last happened. A kill is counted by its
 * manner, by the kind of enemy and, for golden ones, by the lists that the enemy carries. The
 * Google+ reward goes through two flags: a login sets the first, CheckPendingGooglePlusReward
 * trades it for the second, and PayGooglePlusReward uses that up.
 */
using static Farlane.Game.PlayerStats.LongStatNames;
using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

// What the player does, counted as the bus tells of it.
public sealed partial class PlayerStats
{
    bool m_pendingGooglePlusReward, m_displayGPlusReward;

    public static void OnGooglePlusLogin() => Instance.m_pendingGooglePlusReward = true;

    public static void CheckPendingGooglePlusReward()
    {
        if (!Instance.m_pendingGooglePlusReward)
            return;
        // Cleared before the check, so a login by a player who is already registered is used up
        // without a reward.
        Instance.m_pendingGooglePlusReward = false;
        if (GetStat(RegisteredGPlus) != 0)
            return;
        // Asks for the joint achievement only if the Facebook login was recorded earlier.
        if (GetStat(RegisteredFacebook) == 1)
            EventDispatch.GenerateEvent("OnHalcyraMemberAchievementRewardRequest");
        SetStat(RegisteredGPlus, 1);
        Instance.m_displayGPlusReward = true;
    }

    public int NumberOfMaxedPowerUpsFor(Characters.Type character) => PowerUps.Upgradable.Count(kind => IsMaxed(kind, character));

    /// <summary>
    /// A kind without upgrade slots for this character does not count as maxed, whatever its level.
    /// </summary>
    static bool IsMaxed(PowerUps.Type kind, Characters.Type character)
        => PowerUps.UpgradeSlots(kind, character) > 0 && PowerUpsInventory.IsAtTopLevel(kind, character);

    void PayGooglePlusReward()
    {
        if (!m_displayGPlusReward)
            return;
        // Cleared before the request, so calling again does not ask for the reward twice.
        m_displayGPlusReward = false;
        StorePurchases.RequestReward("single_star_reward", 1, (int)DialogContent_PlayerReward.Reason.GPlusLogin, StorePurchases.ShowDialog.Yes,
            "Google+ Reward", DialogContent_PlayerReward.DialogType.SimpleReward);
    }

    void Event_OnFacebookLogin() => SetStat(RegisteredFacebook, 1);

    void Event_OnKestroStumble()
    {
        Count(TimesDropRings_Total);
        // Relies on the rings still being held when this runs; if the storage were emptied first,
        // the stumble would add 0.
        IncreaseStat(RingsDropped_Total, RingStorage.HeldRings);
        // A snapshot of the running total, not a sum: subtracting it from a later ScoreTotal gives
        // the points made since the last stumble.
        s_currentStats[ScoreLastDroppedRings] = s_currentStats[ScoreTotal];
    }

    void Event_OnJump()
    {
        Count(Jumps_Run, Jumps_Total);
        s_currentStats[ScoreLastJump] = s_currentStats[ScoreTotal];
    }

    void Event_OnStrafe() => Count(SwitchLanes_Run, SwitchLanes_Total);

    /// <summary>Also out of a dive or a lane change.</summary>
    void Event_EnterMotionRollState()
    {
        Count(Rolls_Total);
        // Without a tracker the comparison with null is false, so the roll enters the total but
        // not the middle lane's count.
        if (Kestro.Tracker?.getLane() == Track.Lane.Middle)
            Count(RollsMiddle_Total);
    }

    void Event_OnBossDefeated() => Count(DefeatBoss_Run, DefeatBoss_Total);

    void Event_OnDashMeterFilled() => DashMeterFilled = true;

    void Event_OnRingStreakCompleted(int length, float first, float last)
    {
        Count(RingStreaks_Total, RingStreaks_Run);
        // The same booster condition under which ScoreTracker pays its streak bonus, narrowed to
        // one courier.
        if (Courier == Characters.Type.Carsip && Boosters.IsBoosterActive(PowerUps.Type.Booster_RingStreakBonus))
            Count(RingStreaksBoosterBonusesAsCarsip_Total);
    }

    /// <summary>
    /// The sign picks the statistic and the size is added: an amount of -50 adds 50 to
    /// RingsSpent_Total. Zero falls on the spent side and changes nothing.
    /// </summary>
    void Event_OnRingsAwarded(GameAnalytics.VKRAnalyticsParam grant)
        => IncreaseStat(grant.Amount > 0 ? RingsPurchased_Total : RingsSpent_Total, Math.Abs(grant.Amount));

    void Event_OnEnemyKilled(Enemy enemy, Enemy.Kill kill)
    {
        // A kill of another manner leaves only CountManner early; the counts by kind and the
        // golden lists below still apply to it.
        CountManner(enemy, kill);
        if (enemy.Kind is TrackEntity.Kind.InPlacePatrolEnemy or TrackEntity.Kind.MultiLanePatrolEnemy)
            Count(enemy.IsAttackableFromAir ? EnemiesMorvik_Total : EnemiesLurvo_Total);
        else if (enemy.Kind == TrackEntity.Kind.GapEnemy)
            Count(EnemiesAir_Total, EnemiesSkorrins_Total);
        if (!enemy.Golden)
            return;
        ApplyStatsList(enemy.GoldenKillStats);
        ApplyStatsList(enemy.GoldenKillStats_Character(Courier));
    }

    static void CountManner(Enemy enemy, Enemy.Kill kill)
    {
        switch (kill)
        {
            case Enemy.Kill.Rolling:
                Count(EnemiesRolling_Total);
                ApplyStatsList(enemy.RollKillStats);
                break;
            case Enemy.Kill.Diving:
                Count(EnemiesDiving_Total, EnemiesAir_Total);
                ApplyStatsList(enemy.DiveKillStats);
                break;
            case Enemy.Kill.Homing:
                Count(EnemiesHoming_Total);
                ApplyStatsList(enemy.HomingKillStats);
                break;
            default:
                return;
        }
        // Reached only by rolling, diving and homing kills, since the default case returns before
        // it.
        Count(Enemies_Total, Enemies_Session, Enemies_Run);
    }

    void Event_PowerUpLeveledUp(PowerUps.Type kind)
    {
        Count(Upgrades_Total);
        // Needs the new level to be in the inventory before the event is raised, or the step to
        // the top goes unseen. The character is the one at the front of the carousel, not the
        // courier of a run.
        if (!IsMaxed(kind, Carousel.FrontCharacter))
            return;
        Count(MaxedPowerUps_Total);
        RaiseTo(MaxedPowerUpsOnAnyCharacter_Max, NumberOfMaxedPowerUpsFor(Carousel.FrontCharacter));
    }
}
