namespace Farlane.Tests;

public class HomingAttackTest
{
    const float Edge = 100;

    readonly HandLaidRoad m_road = new(Edge, 46.5f, 300);

    public HomingAttackTest()
    {
        TargetManager.instance()!.Reset();
        PutLeaper(Edge + 15);
        PutLeaper(Edge + 31.5f);
        TargetManager.instance()!.PrepareForGameplay();
        m_road.RunTo(Edge - 5);
        m_road.Strike(Key.Up);
    }

    [Fact]
    public void A_chain_of_strikes_in_slow_motion_carries_him_over_the_gap_and_leaves_nothing_behind()
    {
        StrikeTwice();
        m_road.RunOut();
        Assert.Equal(2, m_road.Game.Events.Count(name => name == "OnEnemyKilled"));
        Assert.Equal(1, Time.Scale);

        // No enemy was marked as the last, so the targeting itself has to give the roll back.
        m_road.Game.Step();
        m_road.Strike(Key.Down);
        Assert.True(m_road.Runner.IsRolling);
    }

    [Fact]
    public void After_a_strike_in_a_ride_the_vehicle_drives_on()
    {
        CharacterAnimationControl.Instance.ExcuteHeadStart();
        StrikeTwice();
        m_road.RunOut();
        m_road.Game.Pass(1);
        Assert.Equal("Drive", Kestro.AnimationControl!.Need<Animator>(Reach.Children).Current);
    }

    [Fact]
    public void Without_a_strike_he_falls_at_normal_speed_and_is_revived_beyond_the_gap()
    {
        AwaitTarget();
        m_road.RunOut();
        m_road.Game.Pass(0.4);
        Assert.True(m_road.Runner.IsFalling());
        Assert.Equal(1, Time.Scale);

        m_road.Runner.Resurrect(freeRevive: true);
        Assert.Equal(Edge + 46.5f, m_road.Runner.TrackPosition, 0.01f);
    }

    [Fact]
    public void The_second_strike_of_a_chain_allocates_nothing()
    {
        // The first pays for first uses.
        long bytes = 0;
        for (int strike = 0; strike < 2; strike++)
        {
            AwaitTarget();
            m_road.Game.Window.Happen(new WindowEvent.KeyDown(Key.Space));
            m_road.Game.Window.Happen(new WindowEvent.KeyUp(Key.Space));
            bytes = m_road.Game.BytesOf(1);
            Assert.True(m_road.Runner.IsAttacking);
            while (m_road.Runner.IsAttacking)
                bytes += m_road.Game.BytesOf(1);
        }
        Assert.Equal(0, bytes);
    }

    [Theory]
    [InlineData(540, 960)]
    [InlineData(1280, 720)]
    public void The_camera_shows_the_enemy_that_he_is_to_strike_above_him(int width, int height)
    {
        (m_road.Game.Window.Width, m_road.Game.Window.Height) = (width, height);
        AwaitTarget();
        Vector3 runner = OnScreen(m_road.Position + Vector3.UnitY), enemy = OnScreen(TargetManager.instance()!.getClosestTarget(Vector2.Zero)!.GetTargetPosition());
        Assert.InRange((enemy.Y - runner.Y) / height, .05f, .5f);
        Assert.InRange(runner.X / width, .1f, .9f);

        static Vector3 OnScreen(Vector3 place) => CameraTypeMain.Instance.GetCamera().ToScreen(place);
    }

    [Fact]
    public void The_camera_is_back_at_its_height_when_he_lands_from_a_strike()
    {
        StrikeTwice();
        m_road.RunOut();
        float atLanding = CameraTypeMain.Instance.Transform.Position.Y;
        m_road.Game.Pass(1);
        Assert.Equal(CameraTypeMain.Instance.Transform.Position.Y, atLanding, .3f);
    }

    void StrikeTwice()
    {
        foreach (Key strike in new[] { Key.Space, Key.Down })
        {
            AwaitTarget();
            Assert.True(Time.Scale < 0.6f);
            m_road.Strike(strike);
            Assert.True(m_road.Runner.IsAttacking);
            m_road.Game.StepUntil(() => m_road.State is MotionPostAttackState, seconds: 2);
        }
    }

    void AwaitTarget()
    {
        m_road.Game.StepUntil(() => TargetManager.instance()!.getClosestTarget(Vector2.Zero) is not null, seconds: 2);
        m_road.Game.Pass(0.25);
    }

    void PutLeaper(float trackPosition)
    {
        Track track = m_road.Runner.Track;
        Spline lane = track.Segments[1].MiddleSpline;
        SceneObject leaper = Scenes.Find<EnemyGenerator>()!.GenerateEnemy(
            TrackEntity.Kind.GapEnemy, lane.GetTransform(trackPosition - Edge), track, lane, Enemy.Direction.ToPlayersLeft, trackPosition)!;
        leaper.Need<GapEnemy>().TriggerRange = 39;
    }
}
