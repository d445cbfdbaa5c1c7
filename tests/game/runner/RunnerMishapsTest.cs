using Outcome = Farlane.Game.CollisionResolver.ResolutionType;

namespace Farlane.Tests;

public class RunnerMishapsTest
{
    [Fact]
    public void He_clears_a_gap_that_he_jumps_and_falls_into_the_next()
    {
        var road = new HandLaidRoad(100, 15, 100, 15, 200, 0.1f, 10, 0.1f, 10);
        road.RunTo(97);
        road.Strike(Key.Up);
        road.RunTo(300);
        Assert.IsType<MotionFallState>(road.State);
        Assert.InRange(road.Runner.TrackPosition, 215, 219);

        road.Game.StepUntil(() => GameState.GetMode() == GameState.Mode.PauseMenu, seconds: 3);
        Assert.Single(road.Game.Events, "OnSplosh");
        Assert.Single(road.Game.Events, "OnKestroDeath");
    }

    [Fact]
    public void A_revive_puts_him_on_floor_and_touches_nothing_on_the_way()
    {
        var road = new HandLaidRoad(LaneSet.Middle | LaneSet.Left, 100, 40, 300);
        HandLaidRoad.Bar bar = road.Put(130, Outcome.KestroDeath);
        road.RunTo(200);
        road.Runner.Resurrect(freeRevive: true);
        road.Game.Pass(1);
        Assert.IsType<MotionSprintState>(road.State);
        Assert.InRange(road.Runner.TrackPosition, 140, 200);
        Assert.Equal(0, road.Position.Y, 0.001f);
        Assert.Empty(bar.Heard);
    }

    [Fact]
    public void He_falls_off_the_end_of_the_track()
    {
        var road = new HandLaidRoad(60);
        road.RunTo(100);
        Assert.IsType<MotionFallState>(road.State);
    }

    [Fact]
    public void A_crash_stops_him_before_the_wall_and_happens_once()
    {
        var road = new HandLaidRoad(300);
        HandLaidRoad.Bar behind = road.Put(48, Outcome.Nothing);
        HandLaidRoad.Bar wall = road.Put(50, Outcome.KestroDeath);
        road.RunTo(60);
        behind.CollisionResolver = wall.CollisionResolver;
        Assert.True(road.Position.Z < 49.3f);

        road.Game.StepUntil(() => GameState.GetMode() == GameState.Mode.PauseMenu, seconds: 4);
        Assert.True(road.Position.Z < 48);
        Assert.Equal(["killed him"], wall.Heard);
        Assert.Empty(behind.Heard);
    }

    [Fact]
    public void A_stumble_protects_him_for_a_moment_and_no_longer()
    {
        var road = new HandLaidRoad(300);
        HandLaidRoad.Bar[] mines = [road.Put(50, Outcome.KestroStumble), road.Put(80, Outcome.KestroStumble), road.Put(110, Outcome.KestroStumble)];
        road.RunTo(120);
        Assert.Equal([1, 0, 1], mines.Select(mine => mine.Heard.Count));
        Assert.Equal(2, road.Game.Events.Count(name => name == "OnRingExplosion"));
    }

    [Fact]
    public void A_shield_takes_the_hit_and_clears_each_hazard_ahead_once()
    {
        var road = new HandLaidRoad(400);
        HandLaidRoad.Bar[] walls = [road.Put(50, Outcome.KestroDeath), road.Put(140, Outcome.KestroDeath), road.Put(160, Outcome.KestroDeath)];
        ShieldMonitor.Instance.Activate();
        road.RunTo(60);
        Assert.IsType<MotionSprintState>(road.State);
        Assert.False(ShieldMonitor.Instance.IsShielded);
        Assert.Equal(["cleared", "cleared", ""], walls.Select(wall => string.Concat(wall.Heard)));
    }
}
