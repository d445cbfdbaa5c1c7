using static Farlane.Game.Track;
using static Farlane.Game.TrackDatabase;
using static Farlane.Tests.TrackBench;

namespace Farlane.Tests;

public class RoadTest
{
    readonly TrackBench m_bench = new();

    [Fact]
    public void Lanes_lie_left_to_right_and_lead_to_their_neighbours()
    {
        TrackSegment straight = m_bench.LayStraight(40);
        for (int lane = 0; lane < LaneCount; lane++)
        {
            AssertNear(new Vector3(3 * lane - 3, 0, 10), straight.GetSpline(lane).GetTransform(10).Location);
            Assert.Same(straight.GetSpline(lane).Object, straight.Object.Children[lane]);
        }
        Assert.Equal(new Utils.ClosestPoint(10, 5), straight.MiddleSpline.EstimateDistanceAlongSpline(new(2, 1, 10)));

        LightweightTransform here = straight.MiddleSpline.GetTransform(10);
        Assert.Equal(new(straight.GetSpline(Lane.Right), 10), m_bench.Track.GetSplineToSideOf(straight.MiddleSpline, here, SideDirection.Right));
        Assert.False(m_bench.Track.GetSplineToSideOf(straight.GetSpline(Lane.Left), here, SideDirection.Left).IsValid);
        Assert.Equal(new(straight.GetSpline(Lane.Left), 25), m_bench.Track.GetSplineStartNearest(new(-2.5f, 0, 25), 1));
        Assert.False(m_bench.Track.GetSplineStartNearest(new(-9, 0, 25), 1).IsValid);
    }

    [Fact]
    public void The_inner_lane_of_a_curve_is_shorter_but_distance_is_counted_in_the_middle()
    {
        TrackSegment curve = m_bench.Lay(PieceType.CurveLeft);
        AssertNear([45.55f, 47.12f, 48.69f], curve.Splines.ToArray().Select(spline => spline.Length));
        AssertNear(new Vector3(-12.06f, 0, 45), curve.MiddleSpline.GetTransform(99).Location);
        Assert.Equal(0.63, curve.MiddleSpline.CalculateCurvatureAt(20, 2), 0.02);
        Assert.Equal(23.55, CalculateTrackPositionOfTracker(m_bench.Visit(45.55f / 2, Lane.Left)), 0.05);
    }

    [Fact]
    public void All_pieces_join_without_step_or_kink_wherever_the_world_is()
    {
        foreach (TrackPiece piece in m_bench.Track.Database.Pieces.Where(piece => piece.ZoneIndex == 0))
            m_bench.Track.Append(piece, piece.MinLength);
        m_bench.Track.Transform.Place(new(100, -7, 30), Maths.Around(Vector3.UnitY, 70));

        foreach (TrackSegment segment in m_bench.Track.Segments.Skip(1))
        {
            foreach (Lane lane in Course.Lanes)
            {
                LightweightTransform end = segment.PreviousSegment!.GetSpline(lane).GetTransform(float.MaxValue);
                LightweightTransform start = segment.GetSpline(lane).GetTransform(0);
                AssertNear(end.Location, start.Location);
                AssertNear(end.Forwards, start.Forwards);
                AssertNear(Vector3.UnitY, start.Up);
            }
        }
    }

    [Fact]
    public void A_tracker_passes_joints_both_ways_and_only_the_runners_own_is_announced()
    {
        Spline first = m_bench.LayStraight(40).GetSpline(Lane.Right);
        Spline second = m_bench.LayStraight(40).GetSpline(Lane.Right);
        List<string> heard = [];
        first.OnTrackEnd = _ => heard.Add("end");
        second.OnTrackStart = _ => heard.Add("start");
        SplineTracker own = m_bench.Visit(39.5f, Lane.Right);
        own.IsVIP = true;

        foreach (SplineTracker tracker in new[] { own.Clone(), own })
        {
            Assert.True(tracker.UpdatePositionByDelta(1));
            Assert.Equal((second, 0.5f, 1f), (tracker.Target, tracker.CurrentDistance, tracker.PreviousDelta));
        }
        Assert.Equal(["end", "start"], heard);

        own.UpdatePositionByDelta(-1);
        Assert.Equal((first, 39.5f, false), (own.Target, own.CurrentDistance, own.IsReversed));
        own.UpdatePositionByDelta(100);
        Assert.Equal((second, 40f, false), (own.Target, own.CurrentDistance, own.Tracking));
    }

    [Theory]
    [InlineData(SplineTracker.Type.Loop, 5, false)]
    [InlineData(SplineTracker.Type.PingPong, 35, true)]
    public void A_tracker_that_is_not_one_shot_stays_on_its_spline(SplineTracker.Type type, float distance, bool isReversed)
    {
        m_bench.LayStraight(40);
        SplineTracker tracker = m_bench.Visit(30);
        tracker.TrackerType = type;
        tracker.UpdatePositionByDelta(15);
        Assert.Equal((distance, isReversed), (tracker.CurrentDistance, tracker.IsReversed));
    }

    [Fact]
    public void The_last_move_is_known_for_one_more_frame()
    {
        m_bench.LayStraight(40);
        SplineTracker tracker = m_bench.Visit(0);
        tracker.UpdatePositionByDelta(2);
        Loop.Step();
        Assert.Equal(2, tracker.PreviousDelta);
        Loop.Step();
        Assert.Equal(0, tracker.PreviousDelta);
    }

    [Fact]
    public void Easing_ends_a_lane_change_in_a_tenth_of_a_second_and_does_not_drift_on_curves()
    {
        for (int i = 0; i < 4; i++)
            m_bench.Lay(PieceType.CurveRight);
        SplineTracker tracker = m_bench.Visit(0);
        tracker.TrackSpeed = 120;
        Time.Scale = 1;
        Loop.Step();
        var pose = new LightweightTransform(new Vector3(0.6f, 0, 0), Quaternion.Identity);
        for (int frame = 1; frame <= 60; frame++)
        {
            pose = tracker.Update(pose);
            Assert.Equal(Math.Max(0, 0.6 - 0.1 * frame), Vector3.Distance(pose.Location, tracker.CurrentSplineTransform.Location), Tolerance);
        }
    }

    [Fact]
    public void Segments_know_the_next_gap_and_whether_they_are_small_islands()
    {
        TrackSegment[] road = [m_bench.Lay(PieceType.Start, 80), m_bench.LayStraight(40), m_bench.LayGap(10), m_bench.LayStraight(30), m_bench.LayGap(10, LaneSet.Middle), m_bench.LayStraight(60)];
        Assert.Equal([90, 90, 0, 130, 0, TrackSegment.NoGapAhead], road.Select(segment => segment.GetDistanceToNextGap(Lane.Middle, 30)));
        Assert.Equal([road[3]], road.Where(segment => segment.IsSmallIsland(Lane.Middle)));
        Assert.False(road[3].IsSmallIsland(Lane.Left));
        Assert.True(road[0].IsTrackReady(50));
        Assert.False(road[0].IsTrackReady(500));
    }

    [Theory]
    [InlineData(LaneSet.All, 1, 9)]
    [InlineData(LaneSet.Left | LaneSet.Middle, 1, 6)]
    [InlineData(LaneSet.Left | LaneSet.Right, 2, 3)]
    public void Both_edges_of_a_hole_spare_the_runner_with_one_box_for_lanes_side_by_side(LaneSet missing, int boxesAtEdge, float width)
    {
        m_bench.Lay(PieceType.GapLead, 40);
        m_bench.LayGap(15, missing);
        m_bench.LayStraight(40);

        Collider[] colliders = m_bench.Track.Object.GetAll<Collider>(Reach.Children).ToArray();
        Box[] sparing = [.. colliders.Where(collider => collider.Object.Layer == GameLayers.GapTrigger).Select(collider => collider.Bounds)];
        Assert.Equal(2 * boxesAtEdge, sparing.Length);
        Assert.All(sparing, box => Assert.Equal(width, box.Size.X));
        AssertNear([34, 41, 51.5f, 56], [sparing[0].Low.Z, sparing[0].High.Z, sparing[^1].Low.Z, sparing[^1].High.Z]);
        Assert.Equal(40, colliders.First(collider => collider.Object.Tag == Tags.EndGap).Transform.Position.Z);

        foreach (Lane lane in Course.Lanes)
            Assert.NotEqual(missing.Has(lane), Physics.Cast(new Ray(new(OffsetOf(lane), 2, 47), -Vector3.UnitY), 5, 1u << GameLayers.RingBounce, out _));
    }
}
