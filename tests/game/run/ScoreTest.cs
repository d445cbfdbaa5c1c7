using static Farlane.Game.PlayerStats.DistanceNames;
using static Farlane.Game.PlayerStats.LongStatNames;
using static Farlane.Game.PlayerStats.StatNames;
using static Farlane.Game.PowerUps.Type;
using static Farlane.Tests.CountedRun;

namespace Farlane.Tests;

public class ScoreTest
{
    [Fact]
    public void Kills_pay_by_their_combo_and_boosters_add_to_them()
    {
        var run = new CountedRun(Booster_EnemyComboBonus, Booster_SpringBonus, Booster_RingStreakBonus);
        var enemy = (Enemy)PutAhead(run);
        long Kill(Enemy.Kill kill) => PointsFor("OnEnemyKilled", enemy, kill);

        Assert.Equal([0, 0], [Kill(Enemy.Kill.Other), Kill(Enemy.Kill.Dashing)]);
        Assert.Equal([100, 200, 900, 1200, 1500, 1500], Enumerable.Range(0, 6).Select(_ => Kill(Enemy.Kill.Rolling)).ToArray());
        Assert.Equal(250, Kill(Enemy.Kill.Diving));
        Raise("ExitMotionRollState");
        X2PickupMonitor.Instance.Activate();
        Assert.Equal(200, Kill(Enemy.Kill.Homing));
        Raise("OnKestroAttackEnd");
        Assert.Equal((8, 1), (PlayerStats.GetStat(Enemies_Run), PlayerStats.GetStat(EnemyStreaks_Run)));
        Assert.Equal(new ScoreTracker.BoosterTally(4, 3400), ScoreTracker.TallyOf(ScoreTracker.ScoreNotify.EnemyComboBonus));

        Assert.Equal(1000, PointsFor("OnRingStreakCompleted", 10, 0f, 1f));
        X2PickupMonitor.Instance.Deactivate();
        Assert.Equal([500, 1000], [PointsFor("OnSpringStart", SpringTV.Type.ChangeZone), PointsFor("OnSpringStart", SpringTV.Type.ChangeZone)]);
        Assert.Equal([500, 1000, 4500], Enumerable.Range(0, 3).Select(_ => PointsFor("OnBossHit", 500, 1.9f)).ToArray());
        Assert.Equal((700, false), (PointsFor("OnBossBeat", 700), ScoreTracker.LastBossBattleWon()));
    }

    [Fact]
    public void A_pause_a_new_window_size_lost_focus_and_a_hitch_neither_give_nor_take()
    {
        var run = new CountedRun();
        run.Pass(2);
        run.Game.Happen(new WindowEvent.Focused(false));
        run.Game.Press(Key.Escape);
        string before = Counters();
        (run.Game.Window.Width, run.Game.Window.Height) = (1280, 720);
        run.Game.Happen(new WindowEvent.Focused(true));
        run.Pass(3);
        Assert.Equal(before, Counters());

        GameState.RequestMode(GameState.Mode.Game);
        run.Pass(2);
        float metres = Kestro.Tracker!.DistanceTravelled;
        Assert.Equal(metres, PlayerStats.GetDistance(DistanceRun_Run), 0.01);
        Assert.InRange(ScoreTracker.CurrentScore, (long)metres - 1, (long)metres);

        run.Game.Clock.Step = 2;
        run.Game.Step();
        Assert.InRange(Kestro.Tracker.DistanceTravelled, metres, metres + 5);
    }

    [Fact]
    public void A_runner_with_days_on_the_road_behind_him_still_gains_every_metre()
    {
        const float Before = 8_000_000;
        var run = new CountedRun();
        run.Game.Clock.Step = 1 / 120d;
        run.Pass(1);
        float metres = PlayerStats.GetDistance(DistanceRun_Run);
        PlayerStats.SetDistanceToValue(DistanceRun_Total, Before);
        run.Game.Step(240);
        metres = PlayerStats.GetDistance(DistanceRun_Run) - metres;
        Assert.InRange(metres, 10, 100);
        Assert.Equal(metres, PlayerStats.GetDistance(DistanceRun_Total) - Before, 1f);
    }

    [Fact]
    public void What_a_run_has_earned_is_in_the_save_the_moment_it_ends()
    {
        var run = new CountedRun(Booster_ScoreMultiplier);
        run.Pass(1);
        RingStorage.HeldRings = 7;
        Raise("OnRingBankRequest");
        ScoreTracker.Instance.AddToScore(int.MaxValue, ScoreTracker.ScoreNotify.None, fromBoss: false);
        long best = ScoreTracker.CurrentScore * 3;
        float metres = PlayerStats.GetDistance(DistanceRun_Run);
        run.Finish();
        Assert.Equal(1, run.Told("NewHighScore"));

        run.Game.Kill();
        Assert.Equal([best, best, best], [ScoreTracker.HighScore, PlayerStats.GetLongStat(Score_Run_Best), PlayerStats.GetLongStat(ScoreTotal)]);
        Assert.Equal((7, 7, 0), (RingStorage.TotalBankedRings, PlayerStats.GetStat(RingsBanked_Total), PlayerStats.GetStat(RingsBanked_Session)));
        Assert.Equal((metres, 0), (PlayerStats.GetDistance(Distance_Run_Best), PlayerStats.GetDistance(DistanceRun_Run)));
        Assert.Equal(0, Stock(Booster_ScoreMultiplier));

        // The longest run is no record, and neither is an equal score.
        run.Start();
        run.Pass(3);
        ScoreTracker.Instance.AddToScore(int.MaxValue, ScoreTracker.ScoreNotify.None, fromBoss: false);
        ScoreTracker.Instance.AddToScore(int.MaxValue, ScoreTracker.ScoreNotify.None, fromBoss: false);
        ScoreTracker.Instance.AddToScore(int.MaxValue - 1000, ScoreTracker.ScoreNotify.None, fromBoss: false);
        ScoreTracker.Instance.AddToScore((int)(best - ScoreTracker.CurrentScore), ScoreTracker.ScoreNotify.None, fromBoss: false);
        run.Finish();
        Assert.True(PlayerStats.GetDistance(Distance_Run_Best) > metres);
        Assert.Equal((0, best, 2 * best), (run.Told("NewHighScore"), ScoreTracker.PreviousHighScore, PlayerStats.GetLongStat(ScoreTotal)));
    }

    [Fact]
    public void A_run_that_is_given_up_leaves_the_map_and_the_best_score_and_days_without_play_are_noted()
    {
        var run = new CountedRun();
        PlayerStats.SetStat(NumberOfRuns_Total, 2);
        run.Pass(2);
        Assert.True(PlayerStats.GetDistance(DistanceRunMap_Today) > 0);
        GameState.RequestMode(GameState.Mode.PauseMenu);
        MenuTriggers.Instance.Trigger_QuitMidGame();
        run.Game.StepUntil(() => GameState.IsSettled);
        Assert.Equal((0, 0, 0), (PlayerStats.GetDistance(DistanceRunMap_Total), PlayerStats.GetDistance(DistanceRunMap_Run), ScoreTracker.HighScore));

        DateTime firstDay = PlayerStats.GetCurrentStats()[PlayerStats.DateNames.LastDayPlayed];
        run.Game.Clock.UtcNow += TimeSpan.FromDays(3);
        run.Game.Restart();
        Assert.Equal(firstDay, PlayerStats.GetCurrentStats()[PlayerStats.DateNames.LastDayPlayed]);
        run.Start();
        Assert.Equal(firstDay.AddDays(2), PlayerStats.GetCurrentStats()[PlayerStats.DateNames.LastDayNotPlayed]);
    }

    [Fact]
    public void Ten_runs_in_a_row_begin_alike_however_the_one_before_ended()
    {
        var run = new CountedRun();
        run.Finish();
        HashSet<string> beginnings = [];
        for (int i = 0; i < 10; i++)
        {
            run.GoHome();
            run.Start();
            MagnetMonitor.Instance.Activate();
            run.Pass(1);
            beginnings.Add(Counters());
            LeaveAMess(run, isOnSpring: i % 3 == 0);
            if (i % 2 == 0)
                run.Finish();
            else
                GameState.RequestMode(GameState.Mode.PauseMenu);
        }
        Assert.Single(beginnings);
    }

    static void LeaveAMess(CountedRun run, bool isOnSpring)
    {
        Give(Booster_GoldenEnemy, 1);
        Boosters.TryActivateBooster(Booster_GoldenEnemy);
        ShieldMonitor.Instance.Activate();
        X2PickupMonitor.Instance.Activate();
        PowerUps.DoRingPowerupAction(50);
        Raise("InstantDash");
        run.Pass(0.5);
        Raise("OnRingBankRequest");
        Raise("OnEnemyKilled", PutAhead(run), Enemy.Kill.Rolling);
        Raise("HeadStartActivated", true);
        if (isOnSpring)
            Raise("OnSpringStart", SpringTV.Type.ChangeZone);
    }

    static Hazard PutAhead(CountedRun run)
    {
        run.Range.Put("enemies/trundler", 200);
        return run.Range.Last!;
    }

    static long PointsFor(string name, params object[] arguments)
    {
        long before = ScoreTracker.CurrentScore;
        Raise(name, arguments);
        return ScoreTracker.CurrentScore - before;
    }

    static string Counters() => string.Join(' ', (object[])
    [
        ScoreTracker.CurrentScore, ScoreTracker.CurrentMultiplier, ScoreTracker.CurrentBoosterBonusScore, ComboTracker.Current,
        RingStorage.HeldRings, RingStorage.RunBankedRings, PlayerStats.GetDistance(DistanceRun_Run), PlayerStats.GetCurrentRunTime(),
        MagnetMonitor.Instance.SecondsLeft, MagnetMonitor.Instance.SpawnChance, ShieldMonitor.Instance.IsShielded, X2PickupMonitor.Instance.SpawnChance,
        DashMeter.Instance.Value, DashMeter.Instance.IsDashing, SpeedBoost.IsOn, Boosters.GetNumberOfActiveBoosters(),
        .. Enum.GetValues<PlayerStats.StatNames>().Where(name => $"{name}".EndsWith("_Run")).Select(PlayerStats.GetStat),
    ]);
}
