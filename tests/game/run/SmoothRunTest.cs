namespace Farlane.Tests;

public class SmoothRunTest
{
    const int FramesOfAStretch = 40;
    const int FramesBetweenKeys = 3;
    const int FramesOfAMove = 120;

    readonly HazardRun m_run = new();

    [Fact]
    public void Whole_frames_allocate_nothing_while_he_takes_rings_and_capsules_or_smashes_hazards()
    {
        string[] things = ["rings", "capsule", "hazards/grass/solid_wall", "hazards/grass/mine", "enemies/thornbell"];

        // A test's boot preloads nothing, so the first meetings pay for first uses.
        foreach (string thing in things.Concat(things))
            Meet(thing);
        Assert.All(things, thing => Assert.Equal(0, Meet(thing)));
    }

    [Fact]
    public void Whole_frames_allocate_nothing_while_he_makes_one_move_after_another()
    {
        Key[][] moves =
        [
            [Key.Up], [Key.Down], [Key.Left, Key.Right, Key.Right], [Key.Up, Key.Left, Key.Down, Key.Right], [Key.Down, Key.Left, Key.Up],
        ];

        // These runs are long enough to earn an achievement, and reporting one is a call.
        Scenes.Find<AchievementTracker>()!.Enabled = false;
        foreach (Key[] keys in moves.Concat(moves))
            Make(keys);
        Assert.All(moves, keys => Assert.Equal(0, Make(keys)));
    }

    [Fact]
    public void Whole_frames_allocate_nothing_while_he_stumbles()
    {
        Stumble();
        Stumble();
        Assert.Equal(0, Stumble());
    }

    long Stumble()
    {
        m_run.BeginAgain();
        RingStorage.HeldRings = 5;
        m_run.Put("hazards/grass/mine", seconds: .5f);
        long bytes = m_run.Game.BytesOf(FramesOfAMove);
        Assert.Equal(0, RingStorage.HeldRings);
        Assert.False(m_run.Runner.IsDown);
        return bytes;
    }

    long Make(Key[] keys)
    {
        m_run.BeginAgain();
        long bytes = 0;
        foreach (Key key in keys)
        {
            m_run.Game.Window.Happen(new WindowEvent.KeyDown(key));
            m_run.Game.Window.Happen(new WindowEvent.KeyUp(key));
            bytes += m_run.Game.BytesOf(FramesBetweenKeys);
            Assert.IsNotType<MotionSprintState>(m_run.Runner.InternalMotionState.CurrentState);
        }
        return bytes + m_run.Game.BytesOf(FramesOfAMove);
    }

    long Meet(string thing)
    {
        m_run.BeginAgain();
        HazardRun.SetDashing(thing.Contains('/'));
        if (thing == "rings")
            HangRings();
        else if (thing == "capsule")
            m_run.Range.PutCapsule(TrackEntity.Kind.MagnetPowerup, ahead: 15);
        else
            m_run.Put(thing, seconds: .5f);
        int rings = RingStorage.HeldRings;
        long bytes = m_run.Game.BytesOf(FramesOfAStretch);
        Assert.False(m_run.Runner.IsDown);
        Assert.True(thing != "rings" || RingStorage.HeldRings > rings, "no ring was taken");
        Assert.True(thing != "capsule" || MagnetMonitor.Instance.SecondsLeft > 0, "the capsule was not taken");
        return bytes;
    }

    void HangRings()
    {
        KestroSplineTracker runner = m_run.Runner;
        RingSequence sequence = Scenes.Find<RingGenerator>()!.GetFreeSequence()!;
        for (float ahead = 10; ahead < 20; ahead += 2)
        {
            Vector3 floor = runner.Transform.Position + Vector3.UnitZ * ahead;
            RingID ring = sequence.AddRing(floor + Vector3.UnitY * .8f, floor, Vector3.UnitY, runner.Track.StartSpline!.Object, 1, runner.TrackPosition + ahead);
            runner.Track.Info.Register(new TrackRing(ring, TrackEntity.Kind.Ring, Track.Lane.Middle), runner.TrackPosition + ahead);
        }
        sequence.OnFinishedAddingRings();
    }
}
