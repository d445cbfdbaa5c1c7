namespace Farlane.Game;

/// <summary>
/// The road as it lies: a chain of segments with three lanes each, and the index of what stands on them. Its object is the root
/// of all of it.
/// </summary>
public partial class Track : Component
{
    public const int LaneCount = 3;
    public const float LaneWidth = 3;

    // Two lanes join when their ends lie no further apart than this, squared.
    const float JointSqrTolerance = 1;

    /// <summary>The next run's road is drawn from this.</summary>
    public int m_seed;

    public enum Lane
    {
        Left,
        Middle,
        Right,
    }

    /// <summary>The zone of the current track; set when its building begins.</summary>
    public static int CurrentZone { get; protected set; }

    public TrackInfo Info { get; } = new();
    public TrackDatabase Database => TrackDatabaseAccessor.Instance.Database;
    public TrackGenerationParameters GenerationParams => field ??= Get<TrackGenerationParameters>() ?? Object.Add<TrackGenerationParameters>();
    public int TrackZoneIndex => GenerationParams.TrackZoneIndex;
    public Spline? StartSpline => m_segments.Count > 0 ? m_segments[0].MiddleSpline : null;

    /// <summary>For the debug read-out: how likely it was that the last springs lead to a boss, and what was drawn.</summary>
    public float BossBattleChance { get; set; }

    public float BossBattleRand { get; set; }

    /// <summary>The debug page shows these two flags, but no road reads them.</summary>
    public bool DebugBossBattle { get; set; }
    public bool DebugForceBossBattle { get; set; }

    /// <summary>The track distance of a tracker in any lane. It is measured along the middle one.</summary>
    public static float CalculateTrackPositionOfTracker(SplineTracker tracker)
    {
        if (TrackSegment.GetSegmentOfSpline(tracker.Target) is not { } segment)
            return 0;

        Spline middle = segment.MiddleSpline;
        if (tracker.Target == middle || segment.Template.Shape is null)
            return segment.TrackPosition + tracker.CurrentDistance;
        return segment.TrackPosition + middle.EstimateDistanceAlongSpline(tracker.Target!.GetTransform(tracker.CurrentDistance).Location).LineDistance;
    }

    /// <summary>How far the lane lies to the right of the middle one.</summary>
    public static float OffsetOf(Lane lane) => (lane - Lane.Middle) * LaneWidth;

    public Lane GetLaneOfSpline(Spline? spline) => TrackSegment.GetSegmentOfSpline(spline)?.GetLaneOf(spline!) ?? Lane.Middle;

    public SplineUtils.SplineParameters GetSplineToSideOf(Spline? fromSpline, LightweightTransform fromTransform, SideDirection toDirection)
    {
        Lane lane = GetLaneOfSpline(fromSpline) + (toDirection == SideDirection.Left ? -1 : 1);
        if (TrackSegment.GetSegmentOfSpline(fromSpline) is not { } segment || lane is < Lane.Left or > Lane.Right)
            return default;

        Spline beside = segment.GetSpline(lane);
        return new(beside, beside.EstimateDistanceAlongSpline(fromTransform.Location).LineDistance);
    }

    /// <summary>The nearest point of any lane.</summary>
    public SplineUtils.SplineParameters GetSplineStartNearest(Vector3 position, float maxSqrError)
    {
        SplineUtils.SplineParameters best = default;
        float bestError = float.PositiveInfinity;
        foreach (TrackSegment segment in m_segments)
        {
            foreach (Spline spline in segment.Splines)
            {
                Utils.ClosestPoint near = spline.EstimateDistanceAlongSpline(position);
                if (near.SqrError < bestError && near.SqrError <= maxSqrError)
                    (best, bestError) = (new(spline, near.LineDistance), near.SqrError);
            }
        }
        return best;
    }

    /// <summary>Give this to a tracker's OnStop, and it runs from segment to segment.</summary>
    public void OnSplineStop(SplineTracker stoppedTracker)
    {
        if (stoppedTracker.Target is not { } left)
            return;

        bool isAtEnd = stoppedTracker.CurrentDistance > 0;
        if (FindJoining(left, isAtEnd) is not { } entered)
            return;

        stoppedTracker.Target = entered;
        stoppedTracker.Start(stoppedTracker.TrackSpeed, isAtEnd ? 0 : entered.Length, stoppedTracker.IsReversed ? Direction_1D.Backwards : Direction_1D.Forwards);
        if (!stoppedTracker.IsVIP)
            return;

        left.OnTrackEnd?.Invoke(left);
        entered.OnTrackStart?.Invoke(entered);
    }

    /// <summary>The zone of the first segment that lies in one.</summary>
    public int CalculateCurrentZoneIndex()
    {
        foreach (TrackSegment segment in m_segments)
            if (segment.ZoneIndex != TrackDatabase.NoZone)
                return segment.ZoneIndex;
        return TrackZoneIndex;
    }

    protected override void Wake()
    {
        WorldCollector.MarkAsMovable(Object);

        // The runner follows splines; the floor is there for what bounces.
        Physics.IgnoreLayers(GameLayers.Runner, GameLayers.RingBounce);
    }

    static float SqrGapBetween(Vector3 joint, Spline other, bool isAtEnd)
        => Vector3.DistanceSquared(joint, other.GetTransform(isAtEnd ? 0 : other.Length).Location);

    Spline? FindJoining(Spline spline, bool isAtEnd)
    {
        Vector3 joint = spline.GetTransform(isAtEnd ? spline.Length : 0).Location;
        TrackSegment? own = TrackSegment.GetSegmentOfSpline(spline);
        Spline? sameLane = (isAtEnd ? own?.NextSegment : own?.PreviousSegment)?.GetSpline(GetLaneOfSpline(spline));
        if (sameLane is not null && SqrGapBetween(joint, sameLane, isAtEnd) <= JointSqrTolerance)
            return sameLane;

        Spline? nearest = null;
        float nearestGap = JointSqrTolerance;
        foreach (TrackSegment segment in m_segments)
        {
            foreach (Spline other in segment.Splines)
            {
                float gap = SqrGapBetween(joint, other, isAtEnd);
                if (other != spline && gap <= nearestGap)
                    (nearest, nearestGap) = (other, gap);
            }
        }
        return nearest;
    }
}
