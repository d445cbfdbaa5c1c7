/*
 * Turns kills, boss hits, springs and ring streaks into points for the run. The event bus calls
 * the handlers, which ScoreTracker.Start registers by name, so the two must change together. The
 * usual path is Multiplied, which applies the current multiplier and saturates, and then
 * AddToScore. A booster's share is added in a call of its own with its own ScoreNotify, because
 * AddToScore keeps its tallies by that value. The spring handlers also set m_isAutoScoring, by
 * which Step chooses between scoring metres and scoring time.
 */
using static Farlane.Game.PlayerStats.LongStatNames;
using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

// Points for kills and bosses, and what the boosters add.
public sealed partial class ScoreTracker
{
    /// <summary>
    /// Compared with the capped Combo, so the enemy combo booster can pay only while m_maxKillCombo
    /// is 3 or more.
    /// </summary>
    const int ShortestBoostedCombo = 3;

    [Authored] int m_pointsPerRollingKill = 100;
    [Authored] int m_pointsPerHomingKill = 100;
    [Authored] int m_pointsPerDivingKill = 250;
    [Authored] int m_pointsPerObjectKill = 100;
    /// <summary>
    /// Kills beyond it still score, but at this factor: at 100 points and a multiplier of 1, the
    /// fifth and the seventh kill of one roll bring 500 each.
    /// </summary>
    [Authored] int m_maxKillCombo = 5;

    /// <summary>
    /// Keeps its value from one battle until the next one starts; the start of a new run does not
    /// clear it.
    /// </summary>
    bool lastBossDefeated;

    /// <summary>What the run's end makes of each point.</summary>
    static double WorthOfPoint => Boosters.IsBoosterActive(PowerUps.Type.Booster_ScoreMultiplier) ? 1 + Boosters.ScoreMultiplier : 1;

    /// <summary>It counts the kill that is being scored: the combo tracker hears of it first.</summary>
    int Combo => (int)Math.Min(ComboTracker.Current, m_maxKillCombo);

    bool IsComboBoosted => Combo >= ShortestBoostedCombo && Boosters.IsBoosterActive(PowerUps.Type.Booster_EnemyComboBonus);

    public static bool LastBossBattleWon() => Instance.lastBossDefeated;

    static bool RunsAs(Characters.Type courier) => CharacterState.Instance.ActiveCharacter == courier;

    void Event_OnEnemyKilled(Enemy enemy, Enemy.Kill kill)
    {
        if (kill == Enemy.Kill.Other)
            return;
        bool isInCombo = kill != Enemy.Kill.Diving;
        // The combo already holds this kill; read before the tracker had counted, it would make a
        // first kill worth 0. The third kill of a roll at a multiplier of 2 gives 100 * 3 * 2 =
        // 600. The tracker does not count dives, so they take a factor of 1.
        int points = Multiplied(PointsFor(kill) * (isInCombo ? Combo : 1), ScoreCategory.Enemy);
        AddToScore(points, ScoreNotify.Normal, fromBoss: false);
        if (isInCombo && IsComboBoosted)
            PayComboBooster(points, fromBoss: false);
        if (enemy.Golden)
            PayGoldenBooster(PointsFor(kill));
    }

    void Event_OnObjectKilled() => AddToScore(Multiplied(m_pointsPerObjectKill, ScoreCategory.Enemy), ScoreNotify.Normal, fromBoss: false);

    void Event_OnBossBattleStart() => lastBossDefeated = false;

    void Event_OnBossHit(int initialScore, float successRate)
    {
        int points = Multiplied(Math.Truncate(successRate) * initialScore * Combo, ScoreCategory.Enemy);
        AddToScore(points, ScoreNotify.Normal, fromBoss: true);
        EventDispatch.GenerateEvent("OnBossHitScoreAwarded", points);
        // A boosted hit raises the event twice, first with its own points and then with the bonus
        // alone, so a listener that wants the whole must add them up.
        if (IsComboBoosted)
            EventDispatch.GenerateEvent("OnBossHitScoreAwarded", PayComboBooster(points, fromBoss: true));
    }

    // The bonus of a battle is paid also when the boss got away.
    void Event_OnBossBeat(int score)
    {
        // Added as it comes, without the multiplier, and ScoreNotify.None keeps OnScoreIncreased
        // from being raised.
        PlayerStats.IncreaseStat(BossScore_Run, score);
        AddToScore(score, ScoreNotify.None, fromBoss: true);
    }

    void Event_OnBossDefeated() => lastBossDefeated = true;

    void Event_OnSpringStart(SpringTV.Type springType)
    {
        m_isAutoScoring = true;
        // Counted before the bonus is worked out, since the count is its factor: the third spring
        // of a run pays three times SpringBonusScore, times the multiplier.
        PlayerStats.Count(SpringsPassed_Run);
        if (!Boosters.IsBoosterActive(PowerUps.Type.Booster_SpringBonus))
            return;
        PlayerStats.Count(BoosterSpringSprings_Total);
        if (RunsAs(Characters.Type.Carsip))
            PlayerStats.Count(SpringsBoosterBonusesAsCarsip_Total);
        int bonus = Multiplied(PlayerStats.GetStat(SpringsPassed_Run) * Boosters.SpringBonusScore, ScoreCategory.Distance);
        AddToScore(bonus, ScoreNotify.SpringBonus, fromBoss: false);
        EventDispatch.GenerateEvent("OnBoosterActivated", PowerUps.Type.Booster_SpringBonus);
    }

    void Event_OnSpringEnd() => m_isAutoScoring = false;

    void Event_OnRingStreakCompleted(int length, float first, float last)
    {
        if (!Boosters.IsBoosterActive(PowerUps.Type.Booster_RingStreakBonus))
            return;
        int bonus = Multiplied(Boosters.RingStreakBonusScore, ScoreCategory.Streak);
        AddToScore(bonus, ScoreNotify.RingStreakBonus, fromBoss: false);
        EventDispatch.GenerateEvent("OnBoosterActivated", PowerUps.Type.Booster_RingStreakBonus);
        PlayerStats.IncreaseLongStat(Score_BoosterRingStreaks_Total, bonus);
    }

    int PointsFor(Enemy.Kill kill) => kill switch
    {
        Enemy.Kill.Rolling => m_pointsPerRollingKill,
        Enemy.Kill.Homing => m_pointsPerHomingKill,
        Enemy.Kill.Diving => m_pointsPerDivingKill,
        _ => m_pointsPerObjectKill,
    };

    /// <summary>
    /// The points arrive already multiplied, so only the booster's factor is applied here. Working
    /// in double and saturating holds a huge bonus at int.MaxValue instead of letting it wrap.
    /// </summary>
    int PayComboBooster(int points, bool fromBoss)
    {
        EventDispatch.GenerateEvent("OnBoosterActivated", PowerUps.Type.Booster_EnemyComboBonus);
        int bonus = int.CreateSaturating((double)points * Boosters.EnemyComboScoreMultiplier);
        AddToScore(bonus, ScoreNotify.EnemyComboBonus, fromBoss);
        PlayerStats.IncreaseLongStat(Score_BoosterEnemyCombos_Total, bonus);
        if (RunsAs(Characters.Type.Tarquil))
            PlayerStats.IncreaseLongStat(Score_BoosterEnemyCombosAsTarquil_Total, bonus);
        return bonus;
    }

    /// <summary>
    /// Takes points without combo or multiplier and applies the multiplier itself; an already
    /// multiplied sum would be multiplied twice.
    /// </summary>
    void PayGoldenBooster(int plainPoints)
    {
        EventDispatch.GenerateEvent("OnBoosterActivated", PowerUps.Type.Booster_GoldenEnemy);
        AddToScore(Multiplied(plainPoints * Boosters.GoldenEnemyScoreMultipler, ScoreCategory.Enemy), ScoreNotify.GoldenEnemyBonus, fromBoss: false);
        ParticlePlayer.Play(Kestro.ParticleController?.m_goldenEnemiKillParticles);
    }

    /// <summary>
    /// Runs once at the run's end, before the best score is compared. ScoreAtEnd follows the
    /// current score, so the difference is taken before the addition: 1000 points with a
    /// ScoreMultiplier of 0.5 make 1500, a bonus of 500. A second call would boost the bonus as
    /// well.
    /// </summary>
    void PayScoreBooster()
    {
        m_boosterBonusScore = ScoreAtEnd - m_currentScore;
        m_currentScore += m_boosterBonusScore;
        PlayerStats.IncreaseLongStat(Score_BoosterEndRunBonus_Total, m_boosterBonusScore);
    }
}
