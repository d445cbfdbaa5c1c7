namespace Farlane.Tests;

/// <summary>A courier on the spot, without a track: the tests tell him what his motion states would.</summary>
public class RunnerPresentationTest
{
    readonly SilentSpeaker m_speaker = new();
    readonly CharacterAnimationControl m_hub;
    readonly KestroAnimationControl m_control;
    readonly ClipPlayer m_clips;

    public RunnerPresentationTest()
    {
        CourierOnTheSpot.Start(m_speaker);
        m_hub = CharacterAnimationControl.Instance;
        m_control = Kestro.AnimationControl!;
        m_clips = m_control.Need<ClipPlayer>(Reach.Children);
        m_control.Enabled = true;
        Pass(.1);
    }

    /// <summary>At a standstill only the jog counts.</summary>
    string Showing => string.Join(' ', m_clips.States.Where(state => state is { IsPlaying: true, Weight: > 0 }).Select(state => state.Name));

    string Colliders => string.Join(' ', m_control.Object.GetAll<Collider>().ToArray().Where(shape => shape.Enabled).Select(shape => shape.GetType().Name));

    /// <summary>His figure or the ball, and the whirl round it.</summary>
    string Look => string.Join(' ', new[] { "Mesh/Body", "Mesh/Ball", "MoveEffects/Spin" }
        .Select(path => m_control.Object.Find(path)!).Where(part => part.Active).Select(part => part.Name));

    [Theory]
    [InlineData("jump")]
    [InlineData("roll")]
    public void A_ball_opens_loops_and_ends_in_the_run_with_the_collider_that_fits_and_one_cry(string move)
    {
        if (move == "jump")
            m_hub.ExcuteMotionJumpEnter(default);
        else
            m_control.Object.Send("StartRollAnim");
        Assert.Equal(($"{move}start", "SphereCollider"), (Showing, Colliders));
        Pass(.1);
        Assert.StartsWith("kestro/m_voiceJump", Assert.Single(m_speaker.Playing).Clip.Name);
        Pass(.7);
        Assert.Equal(($"{move}loop", "Ball Spin"), (Showing, Look));

        m_control.Object.Send(move == "jump" ? "StopJumpAnim" : "StopRollAnim");
        Assert.Equal("CapsuleCollider", Colliders);
        Pass(.05);
        Assert.Equal("Body", Look);
        Assert.Equal($"{move}end", Showing);
        Pass(.2);
        Assert.Equal("run", Showing);
    }

    [Fact]
    public void A_hop_that_turns_back_begins_late_and_one_in_a_jump_leaves_the_ball_turning()
    {
        m_hub.ActionHopCharacter(SideDirection.Left);
        Pass(.15);
        Assert.Equal("hopleft", Showing);
        float left = m_clips["hopleft"]!.Share;
        m_hub.ActionHopCharacter(SideDirection.Right);
        Assert.Equal(.675f - left, m_clips["hopright"]!.Share, .001f);

        m_hub.ExcuteMotionJumpEnter(default);
        Pass(.2);
        m_hub.ActionHopCharacter(SideDirection.Left);
        Pass(.15);
        Assert.Equal((.3f, .7f), (m_clips["jumploop"]!.Weight, m_clips["hopleft"]!.Weight));
    }

    [Theory]
    [InlineData(SpringTV.Type.Bank, false, "springlaunchbank, springhover, springtoglide, springglidebank")]
    [InlineData(SpringTV.Type.BossEnd, false, "springlaunch, springhover, springtoglide, springglidewin")]
    [InlineData(SpringTV.Type.BossEnd, true, "springlaunch, springhover, springtoglidelose, springglidelose")]
    public void A_spring_flight_shows_the_clips_of_its_kind_and_never_the_run(SpringTV.Type spring, bool isLost, string clips)
    {
        var seen = new List<string>();
        EventDispatch.GenerateEvent("OnSpringStart", spring);
        Pass(2, seen);
        if (isLost)
            EventDispatch.GenerateEvent("OnBossAttackGestureEndFailure", 2f);
        EventDispatch.GenerateEvent("OnSpringDescent", 2f);
        Pass(2, seen);
        EventDispatch.GenerateEvent("OnSpringEnd");
        Pass(1, seen);
        Assert.Equal($"{clips}, springprepare, Kst_SpringLand, run", string.Join(", ", seen));
    }

    [Theory]
    [InlineData("run", 10)]
    [InlineData("fastrun", 15)]
    [InlineData("runback", 15)]
    public void In_every_gait_a_foot_that_has_landed_goes_as_fast_as_the_road(string name, float road)
    {
        const float Seconds = .02f;
        string[] gaits = [.. Loop.Doors.Files.List("clips/").Where(file => file.EndsWith($"/{name}.clip", StringComparison.Ordinal))];
        Assert.Contains($"clips/heavy/{name}.clip", gaits);
        foreach (string gait in gaits)
        {
            SceneObject figure = Assets.Load<SceneObject>("characters/Kestro").Copy();
            Transform foot = figure.Find("BoneRoot/kst_Bip/kst_Bip_Pelvis/kst_Bip_L_Thigh/kst_Bip_L_Calf/kst_Bip_L_Foot")!.Transform;
            ClipPlayer player = figure.Need<ClipPlayer>();
            player.Clips = [Assets.Load<Clip>(gait["clips/".Length..^".clip".Length])];
            player.Play(name);
            player.Sample();
            float landed = foot.Position.Z;
            player[name]!.Position = Seconds;
            player.Sample();
            Assert.Equal(road, (landed - foot.Position.Z) / Seconds, road * .06f);
        }
    }

    [Fact]
    public void A_gesture_in_the_sky_is_danced_over_the_flight()
    {
        EventDispatch.GenerateEvent("OnSpringStart", SpringTV.Type.Bank);
        EventDispatch.GenerateEvent("OnSingleSpringGestureSuccess", CartesianDir.None);
        EventDispatch.GenerateEvent("OnSingleSpringGestureSuccess", CartesianDir.Down);
        Pass(.3);
        Assert.Matches("^springlaunchbank DanceDown.$", Showing);
    }

    [Fact]
    public void A_crash_is_held_until_he_is_revived()
    {
        m_hub.ExcuteMotionJumpEnter(default);
        Assert.Equal(1.2f, m_control.StartSplatAnim(KestroAnimationControl.SplatType.Backwards));
        EventDispatch.GenerateEvent("ResetGameState", GameState.Mode.PauseMenu);
        Pass(3);
        Assert.Equal("splatbackrest", Showing);
        EventDispatch.GenerateEvent("OnKestroResurrection");
        Pass(.1);
        Assert.Equal(("run", "CapsuleCollider"), (Showing, Colliders));
    }

    [Fact]
    public void Steps_are_heard_when_he_lands_and_whenever_a_foot_comes_down()
    {
        KestroAudioControl audio = Kestro.AudioControl!;
        audio.HasFootsteps = true;
        audio.StartSprintAudio(KestroAudioControl.MaterialType.Grass);
        Assert.Equal([1, 0, 1, 0, 1], new[] { .2f, .4f, .6f, .9f, 1.1f }.Select(StepsAt));

        audio.HasFootsteps = false;
        Assert.Equal(0, StepsAt(1.6f));

        int StepsAt(float share)
        {
            m_clips["run"]!.Share = share;
            Pass(.04);
            int steps = m_speaker.Playing.Count(voice => voice.Clip.Name.StartsWith("m_RunningOnGrass"));
            Pass(.2);
            return steps;
        }
    }

    [Fact]
    public void A_death_is_heard_without_the_cry_of_a_jump()
    {
        Kestro.Tracker!.InternalMotionState.ForceState(new MotionSplatState(KestroAnimationControl.SplatType.Backwards));
        EventDispatch.GenerateEvent("OnKestroDeath");
        DeathControl.Api.NotifyOnCharacterDeath(false);
        Pass(.02);
        Assert.StartsWith("kestro/m_voiceDeathBounced", Assert.Single(m_speaker.Playing).Clip.Name);
    }

    [Fact]
    public void A_dash_that_a_spring_cuts_short_is_ended_once_and_gives_the_collider_back()
    {
        var told = new List<string>();
        m_hub.OnStopDashCurrent += _ => told.Add("cut");
        m_hub.OnDashMeterNearFinish += () => told.Add("finished");
        Kestro.Tracker = null;
        Assert.True(DashControl.Api.EnterDashMeter());
        Assert.False(DashControl.Api.EnterDashMeter());
        Assert.Equal((true, ""), (m_hub.ShowingCar, Colliders));

        m_hub.StopCurrentDash();
        DashControl.Api.ExitDashMeter();
        Assert.Equal(["cut"], told);
        Assert.Equal("CapsuleCollider", Colliders);

        DashControl.Api.EnterDashMeter();
        DashControl.Api.ExitDashMeter();
        Assert.Equal(["cut", "finished"], told);
        Assert.True(m_hub.ShowingCar);
        m_hub.FinishShowCar(null);
        Assert.Equal((false, "CapsuleCollider"), (m_hub.ShowingCar, Colliders));
    }

    [Fact]
    public void Quitting_on_a_set_piece_takes_its_gear_and_its_sound_away()
    {
        SceneObject board = m_control.Object.Find("Mesh/Sailboard")!;
        m_control.StartActionSetPiece(TrackAction.Action.windsurfing);
        Utils.InstantlyInvoke(Kestro.AudioControl!, "OnEnterSetPiece", null);
        Pass(2);
        Assert.Equal(("windsurf", true), (Showing, board.Active));
        Assert.Equal("m_setPieceDashLoop", Assert.Single(m_speaker.Playing).Clip.Name);

        EventDispatch.GenerateEvent("ResetGameState", GameState.Mode.Menu);
        Pass(.1);
        Assert.False(board.Active);
        Assert.Empty(m_speaker.Playing);
        Assert.Equal(10000, Kestro.Transform!.Position.Y);
    }

    [Theory]
    [InlineData(GameState.Mode.Menu)]
    [InlineData(GameState.Mode.Game)]
    public void Whoever_leaves_a_run_in_a_roll_begins_the_next_one_upright(GameState.Mode next)
    {
        Quaternion upright = HipsInNextRun();
        m_control.Object.Send("StartRollAnim");
        Pass(.8);
        Assert.Equal("Ball Spin", Look);
        Assert.Equal(upright, HipsInNextRun());
        Assert.Equal(("Body", "CapsuleCollider"), (Look, Colliders));

        Quaternion HipsInNextRun()
        {
            EventDispatch.GenerateEvent("ResetGameState", next);
            m_control.RestartRun();
            return m_control.Object.Find("Mesh/BoneRoot/kst_Bip/kst_Bip_Pelvis")!.Transform.LocalRotation;
        }
    }

    [Theory]
    [InlineData(60)]
    [InlineData(360)]
    public void A_trail_is_as_long_when_more_frames_are_drawn(int framesPerSecond)
    {
        ((SteppedClock)Loop.Doors.Clock).Step = 1d / framesPerSecond;
        Trail.m_instance!.activate();
        for (int i = 0; i < framesPerSecond; i++)
        {
            Kestro.Tracker!.Transform.Position += Vector3.UnitZ * 12 / framesPerSecond;
            Loop.Step();
        }
        DrawList drawn = ((NoWindow)Loop.Doors.Window).Drawn!;
        Assert.Equal(8, drawn.Items.ToArray().Max(item => item.Mesh.Bounds.Size.Z), 1f);
    }

    [Fact]
    public void Moves_allocate_nothing()
    {
        JumpHopAndRoll();
        Assert.Equal(0, Heap.BytesOf(JumpHopAndRoll));
    }

    void JumpHopAndRoll()
    {
        m_hub.ExcuteMotionJumpEnter(default);
        Pass(.3);
        m_hub.ActionHopCharacter(SideDirection.Left);
        Pass(.3);
        m_hub.MotionJumpExit();
        m_control.Object.Send("StartRollAnim");
        Pass(.5);
        m_control.Object.Send("StopRollAnim");
        Pass(.5);
    }

    /// <summary>Notes each clip that comes to be shown alone.</summary>
    void Pass(double seconds, List<string>? seen = null)
    {
        for (int frame = 0; frame < Math.Round(seconds * 60); frame++)
        {
            Loop.Step();
            if (seen is not null && Showing is not "" and var now && !now.Contains(' ') && seen.LastOrDefault() != now)
                seen.Add(now);
        }
    }
}
