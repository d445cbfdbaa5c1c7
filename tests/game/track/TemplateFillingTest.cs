/*
 * Lays single templates on a TrackBench and checks what ends up on the road: distances, lanes,
 * heights, gap lengths and the grouping of rings. Four tests call LayTemplate and read the
 * entities back from the track; the last feeds a RingStreakConstructor row by row instead. xUnit
 * makes a new instance for each case, so each starts with its own bench.
 */
using static Farlane.Game.Track;
using static Farlane.Game.TrackEntity;
using static Farlane.Tests.TrackBench;

namespace Farlane.Tests;

public class TemplateFillingTest
{
    readonly TrackBench m_bench = new();

    /// <summary>
    /// A row is speed / 6 long, 5 at speed 30 and 7.5 at 45, so 16 rows make 80 and 120. The wall
    /// stands 8.5 rows in: 200 + 42.5 and 200 + 63.75.
    /// </summary>
    [Theory]
    [InlineData(30, 80, 242.5f)]
    [InlineData(45, 120, 263.75f)]
    public void Rows_grow_with_the_speed_and_rings_keep_the_arc_of_the_jump(float speed, float length, float wall)
    {
        m_bench.LayTemplate("easy_hop_01", speed: speed);

        Assert.Equal(200 + length, m_bench.Track.EndPosition, Tolerance);
        AssertNear([wall], m_bench.DistancesOf(Kind.ShortWall));
        // The window reaches three rows to either side, its ends left out, which leaves the five
        // rings around the wall. Their spacing stretches with the speed while their heights stay
        // the same.
        TrackInfo.DistanceEntity[] arc = [.. m_bench.Entities(Kind.Ring).Where(ring => MathF.Abs(ring.Distance - wall) < speed / 2)];
        AssertNear(Enumerable.Range(-2, 5).Select(row => wall + row * speed / 6), arc.Select(ring => ring.Distance));
        AssertNear([0.87f, 3.07f, 3.8f, 3.07f, 0.87f], arc.Select(entry => ((TrackRing)entry.Entity).ID.Ring!.Position.Y));
    }

    [Fact]
    public void A_wall_across_the_road_is_one_object_in_three_lanes_and_stays_gone_when_its_object_comes_back()
    {
        m_bench.LayTemplate("roll_bridge_01", start: 67.5f);
        TrackInfo info = m_bench.Track.Info;
        List<TrackEntity> bridge = [];
        info.EntitiesInRange((uint)Walls, 98, 100, ref bridge);

        Assert.Equal(Course.Lanes, bridge.Select(entity => entity.Lane));
        SceneObject wall = Assert.Single(bridge.Select(entity => ((TrackGameObject)entity).Object).Distinct());
        Assert.Equal("roll_bridge_01", wall.Parent!.Name);
        Assert.True(info.IsEntityInRange(Kind.Mine, 125, 130, Lane.Middle));
        Assert.False(info.IsEntityInRange(Kind.Mine, 125, 130, Lane.Left));

        // Destroying the wall clears its entities from the road. The next template reuses the same
        // object, yet the old entities must stay invalid although that object is active again.
        wall.Need<SpawnableObject>().DestroySelf();
        Assert.False(info.IsEntityInRange(Kind.TallWall, 0, 200, Lane.Middle));
        m_bench.LayTemplate("roll_bridge_01");
        Assert.True(wall.Active);
        Assert.DoesNotContain(bridge, entity => entity.IsValid);
    }

    /// <summary>
    /// The gap is 13.5 long plus 16.5 for each enemy: two make 46.5 and stand at 15 and 31.5 beyond
    /// its edge. A forcedCount overrides the difficulty, so 0 empties the gap even at difficulty 5.
    /// </summary>
    [Theory]
    [InlineData(3, null, 30, new[] { 15f })]
    [InlineData(5, null, 46.5f, new[] { 15, 31.5f })]
    [InlineData(0, 3, 63, new[] { 15, 31.5f, 48 })]
    [InlineData(5, 0, 13.5f, new float[0])]
    public void A_gap_grows_with_its_enemies(float difficulty, int? forcedCount, float length, float[] beyondEdge)
    {
        GameplayTemplateDebugParameters debug = Scenes.Find<GameplayTemplateDebugParameters>()!;
        (debug.m_debugSkorrins, debug.m_debugSkorrinCount) = (forcedCount is not null, forcedCount ?? 0);
        m_bench.LayTemplate("gap_skorrin_01", difficulty: difficulty);

        TrackSegment gap = m_bench.Track.Segments.Single(segment => segment.MissingLanes != LaneSet.None);
        GapEnemy[] enemies = m_bench.Placed<GapEnemy>(Kind.GapEnemy);
        Assert.Equal(length, gap.Length, Tolerance);
        AssertNear(beyondEdge, m_bench.DistancesOf(Kind.GapEnemy).Select(distance => distance - gap.TrackPosition));
        Assert.Equal(enemies.TakeLast(1), enemies.Where(enemy => enemy.IsLastInGap));
        Assert.All(enemies, enemy => Assert.Equal(39, enemy.TriggerRange, Tolerance));
    }

    [Fact]
    public void Every_template_gets_all_its_hazards_in_the_right_lanes_also_mirrored()
    {
        foreach (GameplayTemplate template in GameplayTemplateDatabase.Instance)
        {
            m_bench.LayTemplate(template.Mirrored());
            // Lanes count 0 to 2 from left to right, so this subtraction reads the opposite lane
            // of the unmirrored row.
            IEnumerable<(Kind, Lane)> wanted = template.Rows
                .SelectMany(row => Course.Lanes.Select(lane => (Kind: row[Lane.Right - (int)lane].Low, lane)))
                .Where(cell => (cell.Kind & Hazards) != 0);
            Assert.Equal(wanted.Order(), m_bench.Entities(Hazards).Select(entry => (entry.Entity.InstanceKind, entry.Entity.Lane)).Order());
        }
    }

    /// <summary>
    /// Lanes lie 3 apart, and a line that changes lane passes halfway: from M to L its first ring
    /// moves to -1.5. Each way has its own bit, so the ring before the fork in "M LR" carries 1 | 2
    /// = 3. The empty row "-" breaks a line.
    /// </summary>
    [Theory]
    [InlineData("M M L L", new[] { 0, 0, -1.5f, -3 }, new uint[] { 1, 1, 1, 1 })]
    [InlineData("M LR", new[] { 0, -1.5f, 1.5f }, new uint[] { 3, 1, 2 })]
    [InlineData("M LM", new[] { 0, -3f, 0 }, new uint[] { 1, 2, 1 })]
    [InlineData("LR M", new[] { -3, 3, -1.5f, 1.5f }, new uint[] { 1, 2, 1, 2 })]
    [InlineData("L - R", new[] { -3f, 3 }, new uint[] { 1, 1 })]
    public void Lines_of_rings_cut_corners_fork_and_join(string rows, float[] across, uint[] ways)
    {
        m_bench.LayStraight(80);
        SplineTracker tracker = m_bench.Visit(0);
        var streaks = new RingStreakConstructor(m_bench.Track);
        foreach (string row in rows.Split(' '))
        {
            tracker.UpdatePositionByDelta(5);
            streaks.BeginRow(null, tracker);
            foreach (Lane lane in Course.Lanes.Where(lane => row.Contains("LMR"[(int)lane])))
                streaks.RegisterLowRing(lane);
        }

        RingStreakConstructor.RingPlacement[] rings = [.. streaks.RingPlacements(5, new JumpDistanceCurve(Kestro.Handling.CreateJump(), 27), 0)];
        AssertNear(across, rings.Select(ring => ring.FloorTransform.Location.X));
        Assert.Equal(ways, rings.Select(ring => ring.Substreaks));
    }
}
