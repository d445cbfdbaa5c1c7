namespace Farlane.Tests;

public class CameraTest
{
    readonly BootedGame m_game = BootedGame.InRun();

    static CameraTypeMain Main => CameraTypeMain.Instance;

    /// <summary>In shares of the window, from the lower left.</summary>
    static Vector2 Feet => Main.GetCamera().ToScreen(Kestro.Transform!.Position).AsVector2() / new Vector2(Screen.Width, Screen.Height);

    [Theory]
    [InlineData(540, 960)]
    [InlineData(1280, 720)]
    [InlineData(900, 900)]
    public void The_runner_stays_low_in_the_picture_of_every_window_and_through_a_lane_change(int width, int height)
    {
        (m_game.Window.Width, m_game.Window.Height) = (width, height);
        Follow();
        m_game.Press(Key.Left);
        for (int frame = 0; frame < 45; frame++)
        {
            m_game.Step();
            Assert.InRange(Feet.X, .15f, .6f);
            Assert.InRange(Feet.Y, .12f, .35f);
        }
        Assert.InRange(Feet.X, .4f, .55f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_camera_keeps_its_direction_at_a_death_and_the_runner_in_a_wide_picture(bool falls)
    {
        (m_game.Window.Width, m_game.Window.Height) = (1280, 720);
        RingStorage.TotalStarRings = 100;
        Follow();
        m_game.Pass(5);
        MotionStateMachine motion = Kestro.Tracker!.InternalMotionState;
        motion.ForceState(falls ? new MotionFallState() : motion.CurrentState!.OnSplat(KestroAnimationControl.SplatType.Backwards, null));
        m_game.StepUntil(() => m_game.Events.Contains("OnKestroDeath"));
        m_game.Step();
        Quaternion direction = Main.Transform.Rotation;
        AssertInPictureFor(frames: 40);
        Assert.Equal(direction, Main.Transform.Rotation);

        m_game.Press("Revive");
        m_game.StepUntil(() => m_game.Events.Contains("OnKestroResurrection"));

        // The flash covers these.
        m_game.Step(4);
        AssertInPictureFor(frames: 60);
    }

    [Fact]
    public void A_blend_moves_evenly_stands_still_in_a_pause_and_then_lets_the_old_camera_rest()
    {
        Follow();
        CameraType follow = Main.GetCurrentCameraType()!;
        CameraScheduler scheduler = Scenes.Find<CameraScheduler>()!;
        scheduler.SwitchToCamera(CameraScheduler.GameCameraType.Side);
        m_game.Pass(.5);
        Assert.InRange(Main.Transform.Position.X, 3, 7);

        GameState.RequestMode(GameState.Mode.PauseMenu);
        m_game.Step(2);
        Vector3 paused = Main.Transform.Position;
        m_game.Pass(1);
        Assert.Equal((paused, true), (Main.Transform.Position, follow.IsRunning));

        GameState.RequestMode(GameState.Mode.Game);
        m_game.Pass(.6);
        Assert.Equal((true, false), (Main.Transform.Position.X > 9, follow.IsRunning));
    }

    [Fact]
    public void A_pause_on_an_outer_lane_does_not_jolt_the_picture()
    {
        Follow();
        m_game.Press(Key.Left);
        m_game.Pass(1);
        Vector2 before = Feet;
        GameState.RequestMode(GameState.Mode.PauseMenu);
        m_game.Step(2);
        GameState.RequestMode(GameState.Mode.Game);
        m_game.Step(2);
        Assert.Equal(before.X, Feet.X, .01f);
    }

    [Fact]
    public void In_a_jump_the_camera_rises_and_sinks_without_a_jolt()
    {
        Follow();
        m_game.Press(Key.Up);
        float height = Main.Transform.Position.Y, speed = 0, highest = height;
        for (int frame = 0; frame < 60; frame++)
        {
            m_game.Step();
            float now = Main.Transform.Position.Y, speedNow = (now - height) / Time.Delta;
            Assert.InRange(speedNow - speed, -5, 5);
            (height, speed, highest) = (now, speedNow, Math.Max(highest, now));
        }
        Assert.True(highest > height + 1);
    }

    [Fact]
    public void A_spring_on_a_raised_road_does_not_throw_the_camera_up()
    {
        Follow();
        TrackGenerator.Instance.Transform.Position += Vector3.UnitY * 8;
        m_game.Step(5);
        float before = Main.Transform.Position.Y;
        Kestro.Tracker!.InternalMotionState.ForceState(new MotionSpringAscentState(SpringTV.Type.ChangeZone, destination: 0, SpringTV.CreateFlags.None));
        m_game.Step(2);
        Assert.InRange(Main.Transform.Position.Y - before, -1, 3);
    }

    [Fact]
    public void A_shake_dies_away_and_leaves_the_lens_where_it_was()
    {
        CameraWobble.WobbleCamera(.01f);
        m_game.Step(2);
        Assert.NotEqual(Vector3.Zero, Main.GetCamera().Transform.LocalPosition);
        m_game.StepUntil(() => !CameraWobble.Instance!.Enabled, 6);
        Assert.Equal(Vector3.Zero, Main.GetCamera().Transform.LocalPosition);
    }

    [Theory]
    [InlineData(96, 1080, 1920)]
    [InlineData(480, 734, 1304)]
    public void A_dense_screen_gets_a_smaller_picture_of_the_world(float dotsPerInch, int width, int height)
    {
        m_game.Window.PixelsPerMillimetre = dotsPerInch / 25.4f;
        RenderCameraTexture.Instance.ApplyRecommendScaleFactor();
        RenderCameraTexture.Instance.ApplyTextureResolution();
        m_game.Step(2);
        Assert.Equal((width, height), (Main.GetCamera().Width, Main.GetCamera().Height));
        Assert.Same(Main.GetCamera().Target, RenderGameToHud.Instance.OutputRenderTexture.Texture);
    }

    [Fact]
    public void A_card_that_stays_slow_draws_a_smaller_world_from_the_next_landing_until_the_window_shrinks()
    {
        RenderCameraTexture.Instance.CurrentScaleFactor = 1;
        RenderCameraTexture.Instance.ApplyTextureResolution();
        Kestro.Tracker!.Invulnerable = true;
        m_game.Window.DrawingSeconds = .04f;
        List<int> widths = [1080];
        for (int frame = 0; frame < 900; frame++)
        {
            if (frame % 90 == 0)
                m_game.Press(Key.Up);
            m_game.Step();
            if (Main.GetCamera().Width == widths[^1])
                continue;
            Assert.False(Kestro.Tracker.isJumping());
            widths.Add(Main.GetCamera().Width);
        }
        Assert.Equal([1080, 810, 608, 540], widths);

        m_game.Window.DrawingSeconds = .004f;
        m_game.Pass(10);
        Assert.Equal(540, Main.GetCamera().Width);
        m_game.Window.Height = 1600;
        m_game.Step();
        Assert.Equal(1080, Main.GetCamera().Width);
    }

    [Fact]
    public void A_card_is_not_judged_while_the_player_is_elsewhere_and_gets_another_chance_on_the_menu()
    {
        RenderCameraTexture.Instance.CurrentScaleFactor = 1;
        RenderCameraTexture.Instance.ApplyTextureResolution();
        m_game.Happen(new WindowEvent.Focused(false));
        m_game.Window.DrawingSeconds = .04f;
        m_game.Pass(15);
        Assert.Equal(1080, Main.GetCamera().Width);

        m_game.Happen(new WindowEvent.Focused(true));
        m_game.Pass(5);
        m_game.Window.DrawingSeconds = .004f;
        m_game.DieForGood();
        m_game.Press("Again");
        m_game.WaitForRun();
        Assert.Equal(810, Main.GetCamera().Width);

        GameState.RequestReset(GameState.Mode.Menu);
        m_game.StepUntil(() => Main.GetCamera().Width == 1080);
    }

    void AssertInPictureFor(int frames)
    {
        for (int frame = 0; frame < frames; frame++)
        {
            m_game.Step();
            Assert.True(Feet is { X: > 0 and < 1, Y: > 0 and < 1 }, $"{Feet} in frame {frame}");
        }
    }

    /// <summary>Skips the pre-run, so that the road ahead is still empty.</summary>
    void Follow()
    {
        m_game.Pass(.1);
        BehindCamera.Instance.ActivateDefaultCamera(0);
        m_game.Pass(1);
    }
}
