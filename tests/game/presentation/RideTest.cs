namespace Farlane.Tests;

/// <summary>The vehicle, and what makes room for it, on a courier who stands on the spot.</summary>
public class RideTest
{
    readonly SilentSpeaker m_speaker = new();
    readonly CharacterAnimationControl m_hub;
    SceneObject m_courier = null!;

    public RideTest()
    {
        CourierOnTheSpot.Start(m_speaker);
        m_hub = CharacterAnimationControl.Instance;
        Load("Kestro");
    }

    SceneObject Vehicle => m_courier.Find("Car/Model")!;

    string Loops => string.Join(' ', m_speaker.Playing.Select(voice => voice.Clip.Name).Where(name => name is "m_jetmodeRunAudio" or "m_jetmodeFlyAudio"));

    string Colliders => string.Join(' ', m_courier.GetAll<Collider>(Reach.Children).ToArray().Where(shape => shape.Enabled).Select(shape => shape.GetType().Name));

    (bool Drone, bool Gloves) Items => (
        m_courier.Need<DroneItem>(Reach.AllChildren) is { IsRunning: true, IsPause: false },
        m_courier.GetAll<MeshRenderer>(Reach.Children).ToArray().Count(part => part.Object.Name == "Glove") == 2);

    [Theory]
    [InlineData("Kestro", .8, 1.3, false)]
    [InlineData("Zumbo_Racing", .8, 1.3, false)]
    [InlineData("Zumbo_Xmas", 1, 1.3, true)]
    [InlineData("Frolla", .3, .3, true)]
    [InlineData("Tobbin", .3, .3, true)]
    public void Each_courier_leaves_in_his_own_time_and_runs_on_with_his_own_collider(string courier, double releasedAt, double goneAt, bool bangs)
    {
        Load(courier);
        m_hub.ExcuteHeadStart();
        Pass(1);
        Assert.Equal((true, "BoxCollider", "m_jetmodeRunAudio"), (Vehicle.Active, Colliders, Loops));

        EndRide();
        double released = 0, gone = 0;
        bool hasBanged = false;
        for (int frame = 0; frame < 120; frame++)
        {
            Loop.Step();
            released += m_hub.ShowingCar ? Time.Delta : 0;
            gone += Vehicle.Active ? Time.Delta : 0;
            hasBanged |= m_courier.Find("Car/Explosion") is { Active: true };
        }
        Assert.Equal(releasedAt, released, .05);
        Assert.Equal(goneAt, gone, .05);
        Assert.Equal((bangs, "CapsuleCollider", ""), (hasBanged, Colliders, Loops));
        ClipPlayer clips = m_courier.Find("Mesh")!.Need<ClipPlayer>();
        Assert.Equal((true, false), (clips["run"]!.IsPlaying, clips["cardrive"]!.IsPlaying));
    }

    [Fact]
    public void A_vehicle_that_is_dropping_back_is_taken_back_for_the_next_ride()
    {
        m_hub.ExcuteHeadStart();
        EndRide();
        Pass(.6);
        Assert.True(Vehicle.Transform.LocalPosition.Z < -2);

        m_hub.ExcuteDashMeter();
        Pass(2);
        Assert.Equal((true, true, Vector3.Zero, "BoxCollider"), (m_hub.ShowingCar, Vehicle.Active, Vehicle.Transform.LocalPosition, Colliders));
    }

    [Theory]
    [InlineData("Kestro")]
    [InlineData("Zumbo")]
    [InlineData("Frolla")]
    public void A_ride_that_a_set_piece_has_cut_short_releases_the_runner_at_its_end_without_a_second_farewell(string courier)
    {
        Load(courier);
        m_hub.ExcuteHeadStart();
        Pass(1);
        KestroAnimationControl animation = m_courier.Need<KestroAnimationControl>();
        animation.StartActionSetPiece(TrackAction.Action.windsurfing);
        Pass(1);
        animation.StopSetPieceAnim();
        Pass(.5);
        EndRide();

        ClipPlayer clips = m_courier.Find("Mesh")!.Need<ClipPlayer>();
        bool hasLeftAgain = false;
        for (int frame = 0; frame < 90; frame++)
        {
            Loop.Step();
            hasLeftAgain |= clips["caractionout"]!.IsPlaying
                || m_speaker.Playing.Any(voice => voice.Clip.Name == "m_jetmodeDespawnAudio")
                || m_courier.Find("Car/Explosion") is { Active: true }
                || m_courier.Find("MoveEffects/ExitCar") is { Active: true };
        }
        Assert.False(hasLeftAgain);
        Assert.Equal((false, false, "CapsuleCollider"), (m_hub.ShowingCar, Vehicle.Active, Colliders));
    }

    [Theory]
    [InlineData("Kestro")]
    [InlineData("Zumbo")]
    [InlineData("Frolla")]
    [InlineData("Tobbin")]
    [InlineData("Blix_Halloween")]
    public void The_late_end_of_a_ride_leaves_him_surfing(string courier)
    {
        Load(courier);
        m_hub.ExcuteHeadStart();
        Pass(1);
        m_courier.Need<KestroAnimationControl>().StartActionSetPiece(TrackAction.Action.windsurfing);
        Pass(.1);
        EndRide();
        Pass(2);
        ClipPlayer clips = m_courier.Find("Mesh")!.Need<ClipPlayer>();
        Assert.Equal((true, false), (clips["windsurf"]!.IsPlaying, clips["run"]!.IsPlaying));
        Assert.Equal((false, false, true), (m_hub.ShowingCar, Vehicle.Active, m_courier.Find("Mesh/Body")!.Need<MeshRenderer>().Enabled));
    }

    [Fact]
    public void Whoever_waits_to_be_thrown_out_surfs_on_when_a_set_piece_begins()
    {
        Load("Zumbo");
        m_hub.ExcuteHeadStart();
        Pass(1);
        EndRide();
        Pass(.1);
        m_courier.Need<KestroAnimationControl>().StartActionSetPiece(TrackAction.Action.windsurfing);
        Pass(2);
        ClipPlayer clips = m_courier.Find("Mesh")!.Need<ClipPlayer>();
        Assert.Equal((true, false), (clips["windsurf"]!.IsPlaying, clips["run"]!.IsPlaying));
    }

    [Fact]
    public void A_roll_that_begins_with_the_ride_does_not_show_in_the_vehicle()
    {
        m_hub.ExcuteHeadStart();
        m_courier.Need<KestroAnimationControl>().StartRollAnim();
        Pass(1);
        Assert.Equal(("BoxCollider", false), (Colliders, m_courier.Need<KestroAnimationControl>().IsBallShown));
    }

    [Fact]
    public void After_a_revive_from_the_water_only_the_vehicle_has_a_collider()
    {
        m_courier.Need<KestroAnimationControl>().PlayEffectSplosh();
        EventDispatch.GenerateEvent("OnKestroResurrection");
        m_hub.ExcuteHeadStart();
        Pass(1);
        Assert.Equal("BoxCollider", Colliders);
    }

    [Fact]
    public void Quitting_in_a_head_start_takes_the_vehicle_and_its_sound_away()
    {
        m_hub.ExcuteHeadStart();
        Pass(1);
        EventDispatch.GenerateEvent("ResetGameState", GameState.Mode.Menu);
        Pass(.05);
        Assert.Equal((false, false, ""), (m_hub.ShowingCar, Vehicle.Active, Loops));
    }

    [Fact]
    public void A_flight_has_its_jets_and_one_loop_and_a_gap_that_is_steered_round_has_neither()
    {
        SceneObject jet = Vehicle.Find("Body/JetL/FlameL/Jet")!;
        Animator states = m_courier.Find("Car")!.Need<Animator>();
        m_hub.ExcuteHeadStart();
        m_hub.NotifyOnDetectCarFlyEnter(STATE_CHARACTER.CAR);
        Pass(1.5);
        Assert.Equal(("Drive", false, "m_jetmodeRunAudio"), (states.Current, jet.Active, Loops));

        for (int jump = 0; jump < 2; jump++)
        {
            m_hub.ExcuteMotionJumpEnter(default);
            Pass(.6);
            Assert.Equal(("Fly", true, "m_jetmodeFlyAudio"), (states.Current, jet.Active, Loops));
        }
        m_hub.MotionJumpExit();
        Pass(2);
        Assert.Equal(("Drive", false, "m_jetmodeRunAudio"), (states.Current, jet.Active, Loops));
    }

    [Fact]
    public void Drone_and_gloves_make_room_for_rides_and_springs_however_short_and_come_back()
    {
        CharacterSkillControl skills = CharacterSkillControl.Api;
        skills.NotifyOnEnterMagnet();
        skills.NotifyOnEnterShield();
        Assert.Equal((true, true), Items);

        m_hub.ExcuteHeadStart();
        Assert.Equal((false, false), Items);
        EndRide();
        Pass(3);
        Assert.Equal((true, true), Items);

        skills.NotifyOnPauseStateMagnet(true);
        skills.NotifyOnPauseStateShield(true);
        EventDispatch.GenerateEvent("OnSpringStart", SpringTV.Type.Bank);
        Assert.Equal((false, false), Items);
        skills.NotifyOnExitShield();
        skills.NotifyOnPauseStateMagnet(false);
        skills.NotifyOnPauseStateShield(false);
        Assert.Equal((true, false), Items);

        EventDispatch.GenerateEvent("ResetGameState", GameState.Mode.Menu);
        Assert.Equal((false, false), Items);
    }

    [Fact]
    public void Rides_and_power_ups_allocate_nothing()
    {
        Load("Zumbo");
        RideWithEverything();
        Assert.Equal(0, Heap.BytesOf(RideWithEverything));
    }

    static void Pass(double seconds)
    {
        for (int frame = 0; frame < Math.Round(seconds * 60); frame++)
            Loop.Step();
    }

    void RideWithEverything()
    {
        CharacterSkillControl.Api.NotifyOnEnterMagnet();
        CharacterSkillControl.Api.NotifyOnEnterShield();
        EventDispatch.GenerateEvent("OnShieldPickupActivated");
        Pass(.5);
        m_hub.ExcuteHeadStart();
        m_hub.ActionHopCharacter(SideDirection.Left);
        Pass(1);
        m_hub.ExcuteMotionJumpEnter(default);
        Pass(.7);
        m_hub.MotionJumpExit();
        Pass(.7);
        EndRide();
        Pass(1.5);
        CharacterSkillControl.Api.NotifyOnExitMagnet();
        CharacterSkillControl.Api.NotifyOnExitShield();
        EventDispatch.GenerateEvent("OnShieldPickupDeactivated");
        Pass(2.5);
    }

    /// <summary>Without the tracker, which would clear a road that is not there.</summary>
    void EndRide()
    {
        KestroSplineTracker? tracker = Kestro.Tracker;
        Kestro.Tracker = null;
        m_hub.ExitHeadStart();
        Kestro.Tracker = tracker;
    }

    void Load(string courier)
    {
        Kestro.Transform?.Object.Destroy();
        m_courier = Assets.Load<SceneObject>($"couriers/{courier}").Copy(Kestro.TopLevelKestro);
        Kestro.FixupKestro();
        Kestro.AnimationControl!.Enabled = true;
        Pass(.1);
    }
}
