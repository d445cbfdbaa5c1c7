using static Farlane.Game.PlayerStats.StatNames;
using static Farlane.Game.PowerUps.Type;
using static Farlane.Tests.CountedRun;

namespace Farlane.Tests;

public class PowerUpTest
{
    readonly CountedRun m_run = new();

    static MagnetMonitor MagnetOfRun => MagnetMonitor.Instance;
    static DashMeter Meter => DashMeter.Instance;

    [Fact]
    public void A_pickup_lasts_as_long_as_its_level_allows_and_rests_while_it_is_of_no_use()
    {
        PowerUpsInventory.ModifyPowerUpLevel(Magnet, Carousel.FrontCharacter, 1);
        ActivateAll();
        Assert.Equal((20, 2u), (MagnetOfRun.SpawnChance, ScoreTracker.CurrentMultiplier));
        Raise("OnSpringStart", SpringTV.Type.ChangeZone);
        m_run.Pass(2);
        Raise("OnSpringEnd");
        Assert.Equal(6, m_run.TimeUntil(() => ScoreTracker.CurrentMultiplier == 1), 0.15);
        Assert.Equal(1, m_run.TimeUntil(() => !MagnetOfRun.IsMagnetised), 0.25);
        Assert.Equal(1, m_run.TimeUntil(() => !ShieldMonitor.Instance.IsShielded), 0.15);

        ActivateAll();
        Raise("OnKestroStumble");
        Assert.Equal((true, false), (MagnetOfRun.IsMagnetised, ShieldMonitor.Instance.IsShielded));
        Raise("OnKestroStumble");
        Assert.Equal((false, 2u), (MagnetOfRun.IsMagnetised, ScoreTracker.CurrentMultiplier));
    }

    [Fact]
    public void The_hum_of_a_pickup_sounds_once_also_after_a_pause_and_ends_with_it()
    {
        static int Hums() => Scenes.FindAll<AudioSource>().Count(source => source is { IsPlaying: true, Clip.Name: "MagnetMonitor/m_pickupLoopClip" });

        MagnetOfRun.Activate();
        m_run.Pass(0.3);
        GameState.RequestMode(GameState.Mode.PauseMenu);
        m_run.Pass(0.3);
        GameState.RequestMode(GameState.Mode.Game);
        MagnetOfRun.Activate();
        m_run.Pass(0.3);
        Assert.Equal(1, Hums());
        MagnetOfRun.EndMagnet();
        Assert.Equal(0, Hums());
    }

    [Fact]
    public void Every_pickup_lights_the_runner_until_it_ends_and_chance_puts_it_into_a_capsule()
    {
        static ParticleSystem[] Playing()
            => [.. Kestro.ParticleController!.Object.GetAll<ParticleSystem>(Reach.AllChildren).ToArray().Where(effect => effect.IsPlaying)];

        string[] pickups = [.. Enum.GetNames<TrackEntity.Kind>().Where(name => name.EndsWith("Powerup") && name != "RandomPowerup").Select(name => name[..^7])];
        foreach (string name in pickups)
        {
            ParticleSystem[] before = Playing();
            Raise($"On{name}PickupActivated");
            ParticleSystem effect = Assert.Single(Playing().Except(before));
            Raise($"On{name}PickupDeactivated");
            Assert.False(effect.IsPlaying);
        }

        m_run.Game.Events.Clear();
        for (int metres = 10; metres < 300; metres += 5)
            m_run.Range.PutCapsule(TrackEntity.Kind.RandomPowerup, metres);
        m_run.TimeUntil(() => pickups.All(name => m_run.Told($"On{name}PickupActivated") > 0));
    }

    [Fact]
    public void A_head_start_costs_one_of_the_stock_and_does_not_end_before_it_may()
    {
        Give(HeadStart, 2);
        Raise("HeadStartActivated", false);
        m_run.TimeUntil(() => SpeedBoost.IsHeadstart);
        Raise("HeadStartActivated", false);
        Assert.Equal(4, m_run.TimeUntil(() => !SpeedBoost.IsHeadstart), 0.15);

        Raise("ReviveHeadStartActivated");
        HeadstartMonitor.Instance.preventExit();
        m_run.Pass(2);
        Assert.True(HeadstartMonitor.Instance.isHeadstartNearlyFinished());
        Raise("OnSpringStart", SpringTV.Type.ChangeZone);
        Assert.Equal((false, 1, 1, 1), (SpeedBoost.IsOn, m_run.Told("HeadStartFinished"), Stock(HeadStart), PlayerStats.GetStat(HeadstartsUsed_Run)));
    }

    [Fact]
    public void A_revive_at_the_springs_begins_no_ride_in_the_sky()
    {
        Raise("ReviveHeadStartActivated");
        Raise("OnSpringStart", SpringTV.Type.ChangeZone);
        m_run.Pass(0.2);
        Assert.False(SpeedBoost.IsOn);
    }

    [Fact]
    public void The_hundredth_ring_fills_the_meter_and_the_dash_lasts_while_it_burns()
    {
        m_run.Game.Clock.Step = 0.02;
        for (int ring = 1; ring < 100; ring++)
        {
            RingStorage.HeldRings++;
            m_run.Game.Step();
        }
        m_run.Game.Clock.Step = 0.1;
        Raise("OnDashAutoTrigger");
        Assert.Equal((1, false), (m_run.Told("OnDashMeterTriggered(False)"), Meter.IsDashing));
        RingStorage.HeldRings++;
        m_run.Pass(0.5);
        Assert.Equal(1, m_run.Told("OnDashMeterFilled"));

        Meter.Trigger_DashMeterSelected();
        m_run.TimeUntil(() => SpeedBoost.IsDash);
        RingStorage.HeldRings += 30;
        Assert.Equal(3.15, m_run.TimeUntil(DashMonitor.Instance.isDashNearlyFinished), 0.25);
        Assert.Equal(1.35, m_run.TimeUntil(() => !SpeedBoost.IsDash), 0.25);
        m_run.Pass(0.5);
        Assert.Equal((0, 1), (Meter.Value, PlayerStats.GetStat(DashUses_Run)));

        // Its meter has burnt down before the runner was ready: nothing would ever end that dash.
        Raise("OnDashStarted", 1f);
        Raise("OnDashFinished");
        m_run.Pass(0.3);
        Assert.False(SpeedBoost.IsDash);
    }

    [Fact]
    public void Three_boosters_from_the_stock_go_into_a_run_and_every_fifth_enemy_is_golden()
    {
        Give(Magnet, 1);
        Give(Booster_GoldenEnemy, 5);
        Give(Booster_SpringBonus, 0);
        Assert.False(Boosters.IsNextEnemyGolden);
        PowerUps.Type[] wanted = [Magnet, Booster_SpringBonus, Booster_GoldenEnemy, Booster_GoldenEnemy, Booster_GoldenEnemy, Booster_GoldenEnemy];
        Assert.Equal([-1, -1, 0, 1, 2, -1], wanted.Select(Boosters.TryActivateBooster).ToArray());
        Assert.Equal((1, 2), (Stock(Magnet), Stock(Booster_GoldenEnemy)));
        Assert.Equal(
            [3, 6, 9, 19, 22, 25, 32, 35, 38, 48, 51, 54, 61, 64, 67, 77, 80, 90, 93, 96],
            Enumerable.Range(1, 100).Where(_ => Boosters.IsNextEnemyGolden).ToArray());
    }

    static void ActivateAll()
    {
        MagnetOfRun.Activate();
        ShieldMonitor.Instance.Activate();
        X2PickupMonitor.Instance.Activate();
    }
}
