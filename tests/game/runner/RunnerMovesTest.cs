using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Tests;

public class RunnerMovesTest
{
    [Fact]
    public void A_key_shorter_than_a_frame_is_answered_in_that_frame()
    {
        var road = new HandLaidRoad(1000);
        (Key Key, Func<bool> HasAnswered)[] answers =
        [
            (Key.Left, () => road.Position.X < 0),
            (Key.D, () => road.Position.X > -3),
            (Key.W, () => road.Position.Y > 0),
            (Key.Down, () => road.Runner.IsRolling),
        ];
        foreach ((Key key, Func<bool> hasAnswered) in answers)
        {
            road.Strike(key);
            Assert.True(hasAnswered(), key.ToString());
            road.Game.Pass(1);
        }
    }

    [Fact]
    public void Of_two_keys_struck_together_neither_is_lost()
    {
        var road = new HandLaidRoad(1000);
        road.Strike(Key.Up, Key.Right);
        road.Game.Step();
        Assert.True(road.Runner.IsJumping);
        Assert.Equal(Track.Lane.Right, road.Runner.getLane());
    }

    [Fact]
    public void Rolls_and_lane_changes_count_whatever_he_was_doing()
    {
        var road = new HandLaidRoad(1000);
        Key[] moves = [Key.Left, Key.Down, Key.Right, Key.Up, Key.Right, Key.Down];
        foreach (Key move in moves)
        {
            road.Strike(move);
            road.Game.Pass(0.2);
        }
        road.RunOut();
        Assert.Equal((2, 3), (PlayerStats.GetStat(Rolls_Total), PlayerStats.GetStat(SwitchLanes_Total)));
    }

    [Fact]
    public void A_lane_change_is_heard_from_the_side_he_leaps_to()
    {
        var road = new HandLaidRoad(1000);
        road.Game.Pass(2); // until the camera is behind him
        Assert.Equal([-1, 1, 1], new[] { Key.Left, Key.Right, Key.Right }.Select(SideOf));

        float SideOf(Key move)
        {
            road.Strike(move);
            Voice hop = ((SilentSpeaker)Loop.Doors.Speaker).Playing.Single(voice => voice.Clip.Name == "m_hopAudioClip");
            road.Game.Pass(1);
            return MathF.Round(hop.Side);
        }
    }

    [Fact]
    public void A_jump_asked_for_in_the_air_is_not_made()
    {
        var road = new HandLaidRoad(1000);
        road.Strike(Key.Up);
        road.Game.Pass(0.7);
        road.Strike(Key.Up);
        road.Game.Pass(2);
        Assert.Single(road.Game.Events, "OnJump");
    }

    [Theory]
    [InlineData(Key.Up, 6, 12)]
    [InlineData(Key.Up, 12, 12)]
    [InlineData(Key.Down, 6, 30)]
    [InlineData(Key.Down, 15, 15)]
    public void A_second_lane_change_lasts_as_long_as_the_first_still_had_or_later_as_it_has_run(Key move, int framesBetween, int framesLeft)
    {
        var road = new HandLaidRoad(1000);
        road.Strike(Key.Left);
        road.RunOut();
        road.Strike(move);
        road.Game.Step(3);
        road.Strike(Key.Right);
        road.Game.Step(framesBetween - 1);
        road.Strike(Key.Right);
        road.Game.Step(framesLeft - 2);
        Assert.NotNull(road.Runner.StrafeHelper);
        road.Game.Step(2);
        Assert.Equal((null, Track.OffsetOf(Track.Lane.Right)), (road.Runner.StrafeHelper, MathF.Round(road.Position.X, 3)));
    }

    [Fact]
    public void A_dive_ends_a_lane_change_with_the_landing()
    {
        var road = new HandLaidRoad(1000);
        road.Strike(Key.Up);
        road.Game.Pass(0.3);
        road.Strike(Key.Left);
        road.Game.Step(3);
        road.Strike(Key.Down);
        road.Game.StepUntil(() => road.Runner.IsRolling, seconds: 0.2);
        Assert.Equal(Track.OffsetOf(Track.Lane.Left), road.Position.X, 0.01f);
    }

    [Fact]
    public void No_two_moves_in_a_row_jerk_him_or_leave_him_between_lanes()
    {
        // A dive near the ground hurries a lane change most.
        const float mostSideways = 2;
        var road = new HandLaidRoad(20_000);
        Key[] keys = [Key.Left, Key.Right, Key.Up, Key.Down];
        var chance = new Random(7);
        Vector3 last = road.Position;
        for (int frame = 0; frame < 3000; frame++)
        {
            road.Strike(chance.Next(9) == 0 ? [keys[chance.Next(keys.Length)]] : []);
            Vector3 step = road.Position - last;
            Assert.InRange(step.X, -mostSideways, mostSideways);
            Assert.InRange(step.Y, -0.45f, 0.3f);
            Assert.InRange(step.Z, 0.45f, 0.8f);
            last = road.Position;
        }
        road.Game.Pass(3);
        Assert.IsType<MotionSprintState>(road.State);
        Assert.Equal(Track.OffsetOf(road.Runner.getLane()), road.Position.X, 0.001f);
    }

    [Fact]
    public void A_late_swipe_off_the_edge_of_the_road_does_not_keep_him_from_landing()
    {
        var road = new HandLaidRoad(1000);
        road.Strike(Key.Left);
        road.RunOut();
        road.Strike(Key.Up);
        road.Game.Pass(0.68);
        road.Strike(Key.Left);
        road.Game.Pass(0.1);
        Assert.IsType<MotionSprintState>(road.State);
    }

    [Fact]
    public void A_dive_ends_in_a_roll_that_lasts_until_there_is_room_to_stand()
    {
        var road = new HandLaidRoad(1000);
        road.Strike(Key.Up);
        road.Game.Pass(0.3);
        road.Strike(Key.Down);
        road.Game.StepUntil(() => road.Runner.IsRolling, seconds: 0.2);

        float bridge = road.Runner.TrackPosition + 47;
        road.Runner.Track.Info.Register(new TrackEntity(TrackEntity.Kind.TallWall, Track.Lane.Middle), bridge);
        road.RunOut();
        Assert.InRange(road.Runner.TrackPosition, bridge + 2, bridge + 4);
    }

    [Fact]
    public void A_glide_lasts_as_long_as_the_gap()
    {
        var road = new HandLaidRoad(100, 30, 300);
        road.Game.StepUntil(() => road.Runner.TrackerOverGap);
        road.Runner.InternalMotionState.ForceState(new MotionGlideState());
        road.Game.Step();
        road.RunOut();
        Assert.IsType<MotionSprintState>(road.State);
        Assert.InRange(road.Runner.TrackPosition, 125, 132);
    }

    [Fact]
    public void Changing_lanes_to_and_fro_carries_nobody_over_a_gap()
    {
        var road = new HandLaidRoad(100, 30, 300);
        road.Game.StepUntil(() => road.Runner.TrackerOverGap);
        for (int i = 0; i < 60 && road.State is not MotionFallState; i++)
        {
            if (i % 6 == 0)
                road.Runner.InternalMotionState.RequestState(MotionGroundStrafeState.Create(i % 12 == 0 ? SideDirection.Left : SideDirection.Right));
            road.Game.Step();
        }
        Assert.IsType<MotionFallState>(road.State);
        Assert.InRange(road.Runner.TrackPosition, 99, 105);
    }

    [Theory]
    [InlineData(Key.Right)]
    [InlineData(Key.Left)]
    public void He_who_steps_into_a_missing_lane_is_saved_by_a_second_step_at_once(Key secondStep)
    {
        for (int framesBetween = 0; framesBetween < 4; framesBetween++)
        {
            var road = new HandLaidRoad(LaneSet.Middle, 100, 30, 300);
            road.Strike(Key.Right);
            road.RunTo(105);
            road.Strike(Key.Left);
            road.Game.Step(framesBetween);
            road.Strike(secondStep);
            road.RunOut();
            Assert.IsType<MotionSprintState>(road.State);
        }
    }

    [Fact]
    public void A_wall_run_keeps_him_on_top_of_the_wall_and_ends_in_a_stumble()
    {
        var road = new HandLaidRoad(1000);
        float end = road.Runner.TrackPosition + 20;
        var wall = new SceneObject("Wall") { Layer = GameLayers.WallRun };
        wall.Transform.Position = road.Position + Vector3.UnitY;
        wall.Add<BoxCollider>().Size = new Vector3(3, 2, 40);

        road.Runner.InternalMotionState.ForceState(new MotionWallRunState());
        road.RunTo(end - 1);
        Assert.Equal(2.1f, road.Position.Y, 0.001f);
        road.RunTo(end + 3);
        Assert.IsType<MotionStumbleState>(road.State);
    }

    [Fact]
    public void A_move_knows_nothing_of_the_last_one_of_its_kind()
    {
        var road = new HandLaidRoad(3000);
        Key[][] plainMoves = [[Key.Up], [Key.Down], [Key.Up, Key.Down], [Key.Left], [Key.Right]];
        string[] first = [.. plainMoves.Select(keys => StatesOf(road, keys))];

        // Each leaves something behind: a move queued for its end, or a boost.
        Key[][] untidyMoves = [[Key.Up, Key.None, Key.None, Key.Left], [Key.Down, Key.Down], [Key.Right, Key.Down]];
        foreach (Key[] keys in untidyMoves)
            StatesOf(road, keys);
        road.Strike(Key.Up);
        road.Game.Step(20);
        road.Strike(Key.Down);
        road.State!.OnStumble();
        road.Game.Pass(3);

        Assert.Equal(first, plainMoves.Select(keys => StatesOf(road, keys)));
    }

    [Fact]
    public void The_statistics_know_the_walls_that_are_jumped_over_and_dashed_through()
    {
        var road = new HandLaidRoad(1000);
        road.Strike(Key.Up);
        var wall = new SceneObject(Assets.Load<SceneObject>("hazards/medium_wall").Name);
        road.Runner.Track.Info.Register(new TrackGameObject(wall, TrackEntity.Kind.MedWall, Track.Lane.Middle), road.Runner.TrackPosition + 5);
        road.RunTo(road.Runner.TrackPosition + 6);
        road.RunOut();
        Assert.Equal(1, PlayerStats.GetStat(PlayerStats.StatNames.PlantPotsJumpedOver_Total));

        PlayerStats.DashThroughObstacle(Assets.Load<SceneObject>("hazards/tall_wall"));
        Assert.Equal(1, PlayerStats.GetStat(PlayerStats.StatNames.TotemsDashedThrough_Total));
    }

    [Fact]
    public void Running_allocates_nothing_in_any_state()
    {
        var road = new HandLaidRoad(2000);
        Action step = typeof(KestroSplineTracker).GetMethod("Step", System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic)!.CreateDelegate<Action>(road.Runner);
        foreach (Key key in new[] { Key.None, Key.Left, Key.Up, Key.Down })
        {
            road.Strike(key);
            Assert.Equal(0, Heap.BytesOf(() =>
            {
                for (int i = 0; i < 10; i++)
                    step();
            }));
            road.RunOut();
        }
    }

    /// <summary>Strikes the keys 13 frames apart, and tells for how many frames he is in which state.</summary>
    static string StatesOf(HandLaidRoad road, Key[] keys)
    {
        const int framesApart = 13;
        List<string> states = [];
        for (int frame = 0; frame < 150; frame++)
        {
            road.Strike(frame % framesApart == 0 ? [keys.ElementAtOrDefault(frame / framesApart)] : []);
            states.Add(road.State!.GetType().Name);
        }
        return string.Join(", ", states.CountBy(name => name));
    }
}
