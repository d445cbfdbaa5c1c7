namespace Farlane.Tests;

public class HazardContactsTest
{
    const string Short = "hazards/grass/short_wall", Medium = "hazards/grass/medium_wall_wide", Tall = "hazards/grass/tall_wall";
    const string Solid = "hazards/grass/solid_wall", Mine = "hazards/grass/mine", Thorns = "hazards/spike_pit";
    const string Trundler = "enemies/trundler", Thornbell = "enemies/thornbell";

    /// <summary>He meets the hazard so many seconds after his move.</summary>
    static readonly (string Hazard, Move Move, float Seconds, int Rings, Outcome Expected)[] s_contacts =
    [
        (Short, Move.Run, .2f, 5, Outcome.Crashes),
        (Short, Move.Roll, .2f, 0, Outcome.Crashes),
        (Short, Move.Jump, .4f, 0, Outcome.Passes),
        (Medium, Move.Run, .2f, 0, Outcome.Crashes),
        (Medium, Move.Roll, .2f, 0, Outcome.Passes),
        (Medium, Move.Jump, .4f, 0, Outcome.Passes),
        (Medium, Move.Jump, .1f, 0, Outcome.FallsForwards),
        (Tall, Move.Roll, .2f, 0, Outcome.Passes),
        (Tall, Move.Jump, .4f, 0, Outcome.Crashes),
        (Solid, Move.Jump, .4f, 0, Outcome.Crashes),
        (Solid, Move.Ghost, .2f, 0, Outcome.Crashes),
        (Solid, Move.Sidestep, .4f, 0, Outcome.Passes),
        (Mine, Move.Run, .2f, 0, Outcome.Crashes),
        (Mine, Move.Roll, .2f, 5, Outcome.Stumbles),
        (Mine, Move.Ghost, .2f, 0, Outcome.Passes),
        (Mine, Move.Jump, .4f, 0, Outcome.Passes),
        (Thorns, Move.Run, .2f, 0, Outcome.FallsForwards),
        (Thorns, Move.Run, .2f, 5, Outcome.Stumbles),
        (Trundler, Move.Run, .2f, 0, Outcome.Crashes),
        (Trundler, Move.Run, .2f, 5, Outcome.Stumbles),
        (Trundler, Move.Ghost, .2f, 0, Outcome.Passes),
        (Trundler, Move.Jump, .1f, 0, Outcome.Destroys),
        (Thornbell, Move.Jump, .1f, 5, Outcome.Stumbles),
        (Thornbell, Move.Jump, .4f, 0, Outcome.Passes),
        (Thornbell, Move.Roll, .2f, 0, Outcome.Destroys),
        (Solid, Move.Dash, .2f, 0, Outcome.Destroys),
        (Mine, Move.Dash, .2f, 0, Outcome.Destroys),
        (Thorns, Move.Dash, .2f, 0, Outcome.Destroys),
        (Thornbell, Move.Dash, .2f, 0, Outcome.Destroys),
    ];

    enum Move { Run, Jump, Roll, Sidestep, Ghost, Dash }

    enum Outcome { Passes, Destroys, Stumbles, Crashes, FallsForwards }

    [Fact]
    public void Every_contact_ends_the_same_at_any_speed_and_frame_rate()
    {
        var run = new HazardRun();
        List<string> wrong = [];
        var cases = from speed in new[] { 30, 120 } from rate in new[] { 20, 60, 144 } from contact in s_contacts select (speed, rate, contact);
        foreach ((int speed, int rate, var contact) in cases)
        {
            run.SetPace(speed, rate);
            run.BeginAgain(degrees: 60);
            RingStorage.HeldRings = contact.Rings;
            Hazard hazard = run.Put(contact.Hazard, contact.Seconds);
            Make(contact.Move, run.Runner);
            run.RunPastIt();
            if (OutcomeOf(run, hazard) is var outcome && outcome != contact.Expected)
                wrong.Add($"{contact} at {speed} m/s and {rate} frames a second: {outcome}");
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    [Fact]
    public void A_dive_out_of_a_jump_strikes_what_the_jump_would()
    {
        var run = new HazardRun();
        run.SetPace(30, framesPerSecond: 60);
        foreach ((string name, Outcome expected) in new[] { (Trundler, Outcome.Destroys), (Thornbell, Outcome.Crashes) })
        {
            run.BeginAgain();
            Make(Move.Jump, run.Runner);
            run.Pass(.3f);
            Hazard enemy = run.Put(name, .15f);
            run.Runner.Object.Send("Dive");
            run.RunPastIt();
            Assert.Equal(expected, OutcomeOf(run, enemy));
        }
    }

    [Fact]
    public void He_does_not_stand_up_under_the_gate_of_a_lane_that_he_leaves()
    {
        var run = new HazardRun();
        run.SetPace(30, framesPerSecond: 60);
        foreach (int lanes in new[] { 1, 2 })
        {
            run.BeginAgain();
            run.Runner.Object.Send("Strafe", SideDirection.Right);
            run.Pass(.7f);
            Hazard gate = run.Put(Tall, 1.5f, Track.Lane.Right);
            Make(Move.Roll, run.Runner);
            run.Game.StepUntil(() => run.Range.Ahead < 3);
            for (int lane = 0; lane < lanes; lane++)
            {
                Make(Move.Sidestep, run.Runner);
                run.Pass(.05f);
            }
            run.RunPastIt();
            Assert.Equal(Outcome.Passes, OutcomeOf(run, gate));
            run.Game.StepUntil(() => !run.Runner.IsRolling, seconds: 1);
        }
    }

    [Fact]
    public void A_lane_change_that_only_clips_a_wall_throws_him_forwards_wherever_the_road_points()
    {
        var run = new HazardRun();
        foreach ((float degrees, float aside, bool fallsForwards) in new[] { (0, 1.75f, true), (60, -1.75f, true), (60, 1.6f, false) })
        {
            run.BeginAgain(degrees);
            Hazard wall = run.Put(Solid, 1);
            wall.Transform.Position += wall.Transform.Right * aside;
            run.Runner.Object.Send("Strafe", SideDirection.Left);
            run.Runner.InternalMotionState.ActivatePendingState();
            Assert.Equal(
                fallsForwards ? CollisionResolver.ResolutionType.KestroDieForwards : CollisionResolver.ResolutionType.KestroDeath,
                wall.CollisionResolver!.Resolve(Assert.IsType<MotionGroundStrafeState>(run.Runner.InternalMotionState.CurrentState), true, true));
        }
    }

    [Fact]
    public void What_was_smashed_comes_back_from_its_pool_as_new()
    {
        var run = new HazardRun();
        foreach (string name in new[] { Solid, Mine, Thorns, Trundler })
        {
            run.BeginAgain();
            HazardRun.SetDashing(true);
            Hazard first = run.Put(name, .2f);
            string asNew = Describe(first);
            run.RunPastIt();
            run.Pass(.1f);
            Assert.Equal(Outcome.Destroys, OutcomeOf(run, first));

            run.BeginAgain();
            Assert.DoesNotContain(Scenes.FindAll<ParticleSystem>(), system => system.Effect?.Name == "MinePulse");
            Assert.Same(first, run.Put(name, .2f));
            Assert.Equal(asNew, Describe(first));
        }
    }

    [Fact]
    public void A_gate_leaves_the_picture_once_he_is_through_and_is_whole_where_it_stands_next()
    {
        var run = new HazardRun();
        Hazard gate = run.Put(Tall, .3f);
        MeshRenderer bars = gate.Need<MeshRenderer>(Reach.Children);
        Material? solid = bars.SharedMaterial;
        Make(Move.Roll, run.Runner);
        run.RunPastIt();
        Assert.Equal(0, bars.Tint.A);

        gate.Transform.Position += run.Runner.Transform.Forward * 100;
        run.Pass(.2f);
        Assert.Equal((1, solid), (bars.Tint.A, bars.SharedMaterial));
    }

    [Fact]
    public void What_he_runs_into_is_there_to_be_seen()
    {
        var run = new HazardRun();
        foreach ((string name, Move move, float aside) in new[] { (Solid, Move.Roll, 0f), ("hazards/grass/tall_wall_wide", Move.Run, 3f) })
        {
            run.BeginAgain();
            Hazard wall = run.Put(name, .3f);
            wall.Transform.Position += wall.Transform.Right * aside;
            Make(move, run.Runner);
            run.RunPastIt();
            Assert.Equal((true, 1), (run.Runner.IsDown, wall.Need<MeshRenderer>(Reach.Children).Tint.A));
        }
    }

    static string Describe(Hazard hazard) => string.Join('\n', hazard.Object.GetAll<Component>(Reach.AllChildren).ToArray()
        .Select(part => $"{part.GetType().Name} {part.IsRunning} {(part is Body body ? (body.IsKinematic, body.Transform.LocalPosition) : null)}"));

    static void Make(Move move, KestroSplineTracker runner)
    {
        HazardRun.SetDashing(move == Move.Dash);
        if (move is Move.Jump or Move.Roll)
            runner.Object.Send(move.ToString());
        else if (move == Move.Sidestep)
            runner.Object.Send("Strafe", SideDirection.Left);
        else if (move == Move.Ghost)
            runner.SetGhosted();
    }

    static Outcome OutcomeOf(HazardRun run, Hazard hazard)
    {
        run.Game.Step();
        if (run.Runner.IsDown)
            return run.Runner.InternalTracker!.IsReversed ? Outcome.Crashes : Outcome.FallsForwards;
        if (run.Game.Events.Contains("OnRingExplosion"))
            return Outcome.Stumbles;
        return run.Game.Events.Contains(hazard is Enemy ? "OnEnemyKilled" : "OnObjectKilled") ? Outcome.Destroys : Outcome.Passes;
    }
}
