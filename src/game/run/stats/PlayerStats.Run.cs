/*
 * Follows one run and turns it into counters. Event_OnNewGameAboutToStart clears the run's
 * counters and sets the starting points, Event_OnNewGameStarted sets m_isRunOn, and from then on
 * Step calls FollowRun, which adds what has changed since the last call. Distance, banked rings
 * and score come in as running sums, so what has been counted already is remembered and
 * subtracted. Event_OnGameFinished catches up a last time, clears m_isRunOn and then raises the
 * best results.
 */
using static Farlane.Game.PlayerStats.DistanceNames;
using static Farlane.Game.PlayerStats.LongStatNames;
using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

// A run from its start to its end: time, distance, rings and score.
public sealed partial class PlayerStats
{
    bool m_isRunOn;
    double m_runTime;
    /// <summary>
    /// m_partialTime is time in the air that does not yet make a full tenth; m_previousDistance is
    /// the runner's distance at the last CatchUp.
    /// </summary>
    float m_partialTime, m_previousDistance;
    int m_previousRingsBanked;
    Track.Lane m_previousLane;

    /// <summary>Whole seconds.</summary>
    public static int GetCurrentRunTime() => Instance.Exists ? (int)Instance.m_runTime : 0;

    public static DistanceNames GetStatForZone(int zoneIndex) => zoneIndex switch
    {
        0 => DistanceInZone_Grass,
        1 => DistanceInZone_Temple,
        2 => DistanceInZone_Beach,
        3 => DistanceInZone_Vorlask,
        4 => DistanceInZone_Ombrik,
        5 => DistanceInZone_Pendry_Zone,
        _ => DistanceRun_Total,
    };

    /// <summary>The band under which analytics files a score.</summary>
    public static string ScoreToTrackEvent(long score) => score switch
    {
        >= 1_000_000 => "Score_1m",
        >= 500_000 => "Score_500K",
        >= 200_000 => "Score_200K",
        >= 100_000 => "Score_100K",
        >= 50_000 => "Score_50K",
        >= 20_000 => "Score_20K",
        > 10_000 => "Score_10K",
        _ => "",
    };

    /// <summary>
    /// Analytics hears of the score when the best enters a new band. At the end of a run the best
    /// has already been raised without the booster's bonus, so this call then reports a band
    /// reached through the bonus: 120,000 lifted to 210,000 gives Score_200K.
    /// </summary>
    public static void UpdateFinalScore(long score)
    {
        SetScore(score);
        if (RaiseBestScore(score) is { } band)
            GameAnalytics.Instance.ScoreChange(band, $"{score}");
    }

    void Event_OnNewGameAboutToStart()
    {
        CountRun();
        CountDay();
        // Boosters used and star rings at the start end in _Run as well, so they are set further
        // down; set earlier, they would be wiped here.
        ZeroAllEndingIn("_Run");
        // Takes over the total before SetScore(0), which computes the total anew from this value.
        // With the two lines swapped, the last run's score would drop out of the total.
        s_currentStats[ScoreStartOfRun] = s_currentStats[ScoreTotal];
        SetScore(0);
        foreach (DistanceNames marker in (DistanceNames[])[DistanceLastMissedRing, DistanceLastPickedRing, DistanceChangedLane, DistanceLastBanked])
            UpdateDistanceToCurrent(marker);
        m_runTime = m_partialTime = m_previousDistance = m_previousRingsBanked = 0;
        DashMeterFilled = false;
        CountBoosters();
        GameAnalytics.Instance.RunStart(Courier);
        SetStat(StarRingsAtStart_Run, RingStorage.TotalStarRings);
    }

    // Outside a run nothing is followed: the score of 0 with which the game opens would take the last run out of the total.
    void Event_OnNewGameStarted() => m_isRunOn = true;

    void Event_ResetGameState(GameState.Mode mode) => m_isRunOn = false;

    void Event_OnContinueGameOk(bool freeRevive)
    {
        SetStat(TimePlayedLastRevive_Run, GetCurrentRunTime() * TenthsOfASecond);
        SetDistanceToValue(DistanceRunLastRevive_Run, GetDistance(DistanceRun_Run));
        IncreaseStat(RevivesPaidCurrencyTotal_Run, MenuReviveScreen.ReviveCost);
    }

    void Event_OnRingBankRequest()
    {
        UpdateDistanceToCurrent(DistanceLastBanked);
        CountBankedRings();
    }

    void Event_RunCancelled()
    {
        // Read before the loop, since DistanceRunMap_Run is itself in the list and falls to 0
        // there. The minus sign is needed, as DecreaseDistance ignores a positive amount.
        float ofThisRun = GetDistance(DistanceRunMap_Run);
        foreach (DistanceNames name in MapDistances)
            DecreaseDistance(name, -ofThisRun);
    }

    // All is settled here, the booster's bonus too: the save follows at once, and the player may never see the results.
    void Event_OnGameFinished()
    {
        // The comparisons with the best results need the last stretch and the last rings, so
        // CatchUp and CountBankedRings come before them.
        CatchUp();
        m_isRunOn = false;
        CountBankedRings();
        SetStat(TimePlayed_Run, (int)(m_runTime * TenthsOfASecond));

        SetDistanceToValue(Distance_Run_Best, Math.Max(GetDistance(Distance_Run_Best), GetDistance(DistanceRun_Run)));
        RaiseTo(RingsBanked_Run_Best, GetStat(RingsBanked_Run));
        RaiseTo(RingStreaks_Run_Best, GetStat(RingStreaks_Run));
        RaiseTo(Enemies_Run_Best, GetStat(Enemies_Run));
        RaiseTo(EnemyStreaks_Run_Best, GetStat(EnemyStreaks_Run));
        if (RaiseBestScore(ScoreTracker.CurrentScore - ScoreTracker.CurrentBoosterBonusScore) is { } band)
            GameAnalytics.Instance.GameFinishLogScore(band);
        UpdateFinalScore(ScoreTracker.CurrentScore);
    }

    // Written out as an argument, such a list is allocated at each call on Windows.
    static ReadOnlySpan<DistanceNames> RunDistances => [DistanceRun_Total, DistanceRun_Session, DistanceRun_Run];
    static ReadOnlySpan<DistanceNames> MapDistances => [DistanceRunMap_Total, DistanceRunMap_Session, DistanceRunMap_Today, DistanceRunMap_Run];

    /// <summary>
    /// While the tutorial teaches, a run is counted only if none was before. Repeated lessons so
    /// leave the total at 1, by which CountDistance keeps them off the map.
    /// </summary>
    static void CountRun()
    {
        if (!TutorialSystem.IsTeaching || GetStat(NumberOfRuns_Total) == 0)
            Count(NumberOfRuns_Total, NumberOfRuns_Session);
        GameAnalytics.Instance.FtueRunStarted();
        if (GetStat(NumberOfRuns_Session) > 1)
            GameAnalytics.Instance.RepeatPlayLog($"{GetStat(NumberOfRuns_Session)}");
    }

    /// <summary>
    /// Starts today's map distance afresh at the first run of a local day and notes a gap. If the
    /// last run was on Monday and today is Thursday, LastDayNotPlayed becomes Wednesday; after a
    /// run on Wednesday it keeps its old value.
    /// </summary>
    static void CountDay()
    {
        DateTime lastPlayed = s_currentStats[DateNames.LastDayPlayed].Date, today = Today, yesterday = today.AddDays(-1);
        if (lastPlayed == today)
            return;
        if (lastPlayed != yesterday)
            SetDate(DateNames.LastDayNotPlayed, yesterday);
        SetDate(DateNames.LastDayPlayed, today);
        ResetDistance(DistanceRunMap_Today);
    }

    static void CountBoosters()
    {
        int boosters = Boosters.GetNumberOfActiveBoosters();
        IncreaseStat(BoostersUsed_Total, boosters);
        IncreaseStat(BoostersUsed_Run, boosters);
        if (Courier == Characters.Type.Mibbet)
            IncreaseStat(BoostersUsedAsMibbet_Total, boosters);
        if (boosters == Boosters.BoostersSlots)
            Count(MaxBoostersUsed_Total);
    }

    /// <summary>
    /// Outside the game mode just the clocks stop: distance, lane, rings held and score are still
    /// brought up to date.
    /// </summary>
    void FollowRun()
    {
        // Game time goes on behind the offer of a revive, and he who fell is still in the air.
        if (GameState.GetMode() == GameState.Mode.Game)
            CountTime();
        CatchUp();
    }

    void CountTime()
    {
        m_runTime += Time.Delta;
        if (Kestro.Tracker is not { } runner || !IsAirborne(runner))
            return;
        m_partialTime += Time.Delta;
        // Whole tenths go to the counters and the rest waits for later frames. At 0.016 seconds a
        // frame, seven frames make 0.112: one tenth is counted and 0.012 kept. Without the cast to
        // float the division would be one of integers and lose the fraction.
        int tenths = (int)(m_partialTime * TenthsOfASecond);
        m_partialTime -= (float)tenths / TenthsOfASecond;
        IncreaseStat(TimeAirbourne_Total, tenths);
        IncreaseStat(TimeAirbourne_Run, tenths);
    }

    static bool IsAirborne(KestroSplineTracker runner) => runner.InternalMotionState.CurrentState switch
    {
        MotionDiveState or MotionFallState or MotionGlideState or MotionJumpState or MotionSpringState => true,
        MotionAttackState => runner.JumpHeight > 0,
        _ => false,
    };

    void CatchUp()
    {
        if (Kestro.Tracker is { } runner)
        {
            // If the runner's distance has fallen back, the difference is negative and adds
            // nothing, and counting goes on from the new value.
            CountDistance(runner.DistanceTravelled - m_previousDistance);
            m_previousDistance = runner.DistanceTravelled;
            if (runner.IsTrackerAvailable)
                WatchLane(runner.getLane());
        }
        SetStat(RingsHeld, RingStorage.HeldRings);
        CountScore();
    }

    static void CountDistance(float metres)
    {
        IncreaseDistances(RunDistances, metres);
        IncreaseDistances(DistancesOf(Courier), metres);
        if (DashMeterFilled)
            IncreaseDistance(DistanceDashMeterFilled, metres);

        // The first run is the lesson, which lies on no map.
        if (GetStat(NumberOfRuns_Total) <= 1)
            return;
        IncreaseDistances(MapDistances, metres);
        // DistanceRun_Total stands for a zone without a counter of its own. It has had these
        // metres through RunDistances, so adding them here would count them twice.
        if (GetStatForZone(Track.CurrentZone) is not DistanceRun_Total and var inZone)
            IncreaseDistance(inZone, metres);
    }

    static void IncreaseDistances(ReadOnlySpan<DistanceNames> names, float metres)
    {
        foreach (DistanceNames name in names)
            IncreaseDistance(name, metres);
    }

    static ReadOnlySpan<DistanceNames> DistancesOf(Characters.Type courier) => courier switch
    {
        Characters.Type.Kestro or Characters.Type.Blix => [DistanceAsKestro_Total],
        Characters.Type.Brannoc or Characters.Type.Frolla => [DistanceAsBrannoc_Total, DistanceAsBrannoc_Run],
        Characters.Type.Gorvath or Characters.Type.Zumbo => [DistanceAsGorvath_Total],
        Characters.Type.Tamsel or Characters.Type.Dorrit => [DistanceAsTamsel_Total],
        Characters.Type.Kovrin or Characters.Type.Pim => [DistanceAsKovrin_Total],
        Characters.Type.Dravel or Characters.Type.Tobbin => [DistanceAsDravel_Total],
        Characters.Type.Pomrel or Characters.Type.Quennet => [DistanceAsPomrel_Total, DistanceAsPomrel_Run],
        Characters.Type.Carsip => [DistanceAsCarsip_Total],
        Characters.Type.Mibbet => [DistanceAsMibbet_Total],
        Characters.Type.Tarquil => [DistanceAsTarquil_Total],
        _ => [],
    };

    void WatchLane(Track.Lane lane)
    {
        if (lane != m_previousLane)
            UpdateDistanceToCurrent(DistanceChangedLane);
        m_previousLane = lane;
    }

    void CountBankedRings()
    {
        // Adds just what was banked since the last call, so a banking and the end of the run may
        // both come here. With 30 and then 50 banked, the total gets 30 and then 20; a third call
        // adds 0.
        int banked = RingStorage.RunBankedRings;
        IncreaseStat(RingsBanked_Total, banked - m_previousRingsBanked);
        IncreaseStat(RingsBanked_Session, banked - m_previousRingsBanked);
        SetStat(RingsBanked_Run, banked);
        m_previousRingsBanked = banked;
    }

    static void CountScore()
    {
        // The gain is the difference to the score stored last, so it is taken before SetScore
        // overwrites that.
        long gained = ScoreTracker.CurrentScore - GetLongStat(Score);
        if (Courier == Characters.Type.Pim)
            IncreaseLongStat(ScoreAsKovrin_Total, gained);
        else if (Courier == Characters.Type.Tobbin)
            IncreaseLongStat(ScoreAsDravel_Run, gained);
        SetScore(ScoreTracker.CurrentScore);
    }

    static void SetScore(long score)
    {
        s_currentStats[Score] = score;
        // Computed from the start of the run and not added up, so the same score may be set again.
        // From 5,000, scores of 300 and then 450 give totals of 5,300 and 5,450.
        s_currentStats[ScoreTotal] = s_currentStats[ScoreStartOfRun] + score;
    }

    /// <summary>The band that the best score has entered, if it has left its own.</summary>
    static string? RaiseBestScore(long score)
    {
        // A reference into the stats, so the assignment to it stores the new best. A rise from
        // 45,000 to 60,000 returns Score_50K; from 60,000 to 70,000 the band stays the same and
        // null comes back.
        ref long best = ref s_currentStats[Score_Run_Best];
        string before = ScoreToTrackEvent(best);
        best = Math.Max(best, score);
        string after = ScoreToTrackEvent(best);
        return after == before ? null : after;
    }
}
