namespace Farlane.Tests;

public class EnemyTest
{
    readonly HazardRun m_run = new();

    [Fact]
    public void A_patrol_looks_where_it_goes_crosses_all_lanes_and_sets_off_only_on_the_beat()
    {
        var enemy = (Enemy)m_run.Put("enemies/trundler", 30, Track.Lane.Right, Enemy.Direction.ToPlayersRight);
        MultiLanePatrolEnemy patrol = enemy.Need<MultiLanePatrolEnemy>();
        List<Track.Lane> lanes = [enemy.GetLane()];
        while (lanes.Count < 5)
        {
            m_run.Game.StepUntil(() => patrol.Stepping is not null, seconds: 5);
            Assert.True(BeatGenerator.instance()!.beatThisFrame());
            Assert.Equal(patrol.Stepping == Direction_2D.Right ? 1 : -1, enemy.Transform.Forward.X, .001f);
            m_run.Game.StepUntil(() => patrol.Stepping is null);
            Assert.Equal(Track.OffsetOf(enemy.GetLane()), enemy.Transform.Position.X, .001f);
            lanes.Add(enemy.GetLane());
        }
        Assert.Equal("Right Middle Left Middle Right", string.Join(' ', lanes));
    }

    [Fact]
    public void A_patrol_that_cannot_turn_shuttles_on_its_side_and_warns_before_each_step()
    {
        var enemy = (Enemy)m_run.Put("enemies/snapbox", 30, Track.Lane.Right, Enemy.Direction.ToPlayersRight);
        MultiLanePatrolEnemy patrol = enemy.Need<MultiLanePatrolEnemy>();
        Animator model = enemy.Need<Animator>(Reach.Children);
        foreach (Track.Lane expected in (Track.Lane[])[Track.Lane.Middle, Track.Lane.Right, Track.Lane.Middle])
        {
            string shownBefore = "";
            m_run.Game.StepUntil(() => patrol.Stepping is not null || (shownBefore = model.Current) == "");
            m_run.Game.StepUntil(() => patrol.Stepping is null);
            Assert.Equal(("walk", expected), (shownBefore, enemy.GetLane()));
        }
    }

    [Fact]
    public void Neighbours_look_alike_and_stop_together_when_the_runner_nears_the_first()
    {
        m_run.Runner.Invulnerable = true;
        var first = (Enemy)m_run.Put("enemies/thornbell", 1, Track.Lane.Left, Enemy.Direction.ToPlayersRight);
        var alone = (Enemy)m_run.Put("enemies/trundler", 4, Track.Lane.Left, Enemy.Direction.ToPlayersRight);
        Enemy[] followers = [.. Enumerable.Range(1, 6).Select(i => Generate(first.TrackDistance + i * 4))];
        Assert.All(followers, follower => Assert.Equal("Thornbell", follower.Object.Name));

        m_run.Game.StepUntil(() => !first.IsMovementPermitted);
        Assert.InRange(first.TrackDistance - m_run.Runner.TrackPosition, 16, 18);
        Assert.All(followers, follower => Assert.False(follower.IsMovementPermitted));
        Assert.True(alone.IsMovementPermitted);
    }

    [Fact]
    public void A_jump_over_a_patrol_counts_in_the_lane_that_it_has_stepped_to()
    {
        m_run.Runner.Invulnerable = true;

        // Between two steps of the runner.
        var enemy = (Enemy)m_run.Put("enemies/trundler", 10.03f, Track.Lane.Left, Enemy.Direction.ToPlayersRight);
        m_run.Game.StepUntil(() => enemy.GetLane() == Track.Lane.Middle, seconds: 8);
        enemy.SetMovementPermission(allow: false, affectGroupEnemies: false);
        m_run.Game.StepUntil(() => m_run.Range.Ahead < 5);
        m_run.Runner.RequestJumpMotion();
        m_run.RunPastIt();
        Assert.Equal(1, PlayerStats.GetStat(PlayerStats.StatNames.MorvikJumpedOver_Run));
    }

    [Fact]
    public void A_dead_enemy_stays_a_moment_and_is_thrown_unless_it_was_cleared()
    {
        foreach (bool isCleared in new[] { false, true })
        {
            Hazard enemy = m_run.Put("enemies/trundler", 2);
            Transform body = enemy.Object.Find("Model/Plain")!.Transform;
            enemy.Object.Send("OnDeath", new object[] { m_run.Runner, isCleared });
            m_run.Pass(.3f);
            Assert.Equal((true, false), (enemy.Object.Active, enemy.Need<Collider>().Enabled));
            Assert.Equal(isCleared, body.Position.Z - enemy.Transform.Position.Z < 10);
            m_run.Pass(.25f);
            Assert.False(enemy.Object.Active);
        }
    }

    [Fact]
    public void A_gap_enemy_can_be_attacked_only_at_the_top_of_its_leap_and_leaves_no_trace_when_its_road_goes()
    {
        m_run.Range.LayGap();
        m_run.Runner.Invulnerable = true;
        var enemy = (Enemy)m_run.Range.Last!;
        m_run.Game.StepUntil(() => enemy.EnemyModel!.Active);
        double leapt = Time.Now;
        Assert.Equal(5, enemy.Transform.Position.X, .01f);

        m_run.Game.StepUntil(() => enemy.IsAttackable);
        Assert.Equal(.75, Time.Now - leapt, .06);
        m_run.Game.StepUntil(() => Time.Now - leapt >= .99);
        Assert.Equal(3, enemy.Transform.Position.Y, .1f);
        m_run.Game.StepUntil(() => !enemy.IsAttackable);
        Assert.Equal(1.28, Time.Now - leapt, .06);

        Assert.Equal(1, TargetManager.instance()!.GetNumberOfActiveSkorrins());
        m_run.Runner.Track.Clear();
        Assert.Equal(0, TargetManager.instance()!.GetNumberOfActiveSkorrins());
    }

    [Fact]
    public void A_gap_enemy_leaps_in_time_to_be_struck_also_on_a_slow_machine()
    {
        m_run.SetPace(30, framesPerSecond: 10);
        m_run.Range.LayGap();
        var enemy = (Enemy)m_run.Range.Last!;
        m_run.Game.StepUntil(() => enemy.IsAttackable);
        Assert.InRange(m_run.Range.Ahead, 12, 17);
    }

    [Fact]
    public void Enemies_that_the_beach_has_borrowed_go_back_to_their_pool_with_it()
    {
        EnemyGenerator enemies = Scenes.Find<EnemyGenerator>()!;
        Transform figure = enemies.GenerateEnemyObject("Trundler")!;
        var beach = new SceneObject("Beach");
        HazardRun.Set(beach.Add<BeachScenisFogwumble>(), "fogwumbleTransform", new List<Transform> { figure });
        m_run.Game.Step();
        Assert.True(figure.Object.Active);
        beach.Destroy();
        Assert.Equal((false, true), (figure.Object.Active, figure.Exists));
    }

    Enemy Generate(float distance)
    {
        Track road = m_run.Runner.Track;
        TrackSegment segment = road.GetSegmentAt(distance)!;
        LightweightTransform point = segment.MiddleSpline.GetTransform(distance - segment.TrackPosition);
        return Scenes.Find<EnemyGenerator>()!
            .GenerateEnemy(TrackEntity.Kind.MultiLanePatrolEnemy, point, road, segment.MiddleSpline, Enemy.Direction.ToPlayersLeft, distance)!.Need<Enemy>();
    }
}
