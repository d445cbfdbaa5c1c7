namespace Farlane.Game;

/// <summary>
/// One placed piece of the road. Its object stands at the start of the middle lane; its first three children are the lanes, left
/// to right. A gap has lanes like any other segment, and only lacks the floor.
/// </summary>
public sealed partial class TrackSegment : Component
{
    /// <summary>The distance to a gap that never comes.</summary>
    public const float NoGapAhead = 1_000_000;

    const float LongestSmallIslandSeconds = 8f / 6;
    const float Rounding = 0.01f;

    static readonly string[] s_laneNames = ["Left", "Middle", "Right"];

    readonly Spline[] m_splines = new Spline[Track.LaneCount];
    readonly List<SceneObject> m_fittings = [];
    readonly SegmentColliders m_colliders;

    float m_builtForSpeed;

    public TrackSegment() => m_colliders = new(this);

    public TrackDatabase.TrackPiece Template { get; private set; } = null!;
    public TrackSegment? NextSegment { get; private set; }
    public TrackSegment? PreviousSegment { get; private set; }

    /// <summary>The track distance at which it starts.</summary>
    public float TrackPosition { get; private set; }

    /// <summary>Counts the segments of a track in the order of their laying.</summary>
    public int Number { get; private set; }

    /// <summary>Nothing but the road itself shall be drawn along it when this is off.</summary>
    public bool ShowsScenery { get; private set; }

    public float Length => MiddleSpline.Length;
    public float EndPosition => TrackPosition + Length;
    public int ZoneIndex => Template.ZoneIndex;
    public LaneSet MissingLanes => Template.MissingLanes;
    public Spline MiddleSpline => GetSpline(Track.Lane.Middle);
    public IEnumerable<SceneObject> TemplateContainers => m_fittings.Where(fitting => !fitting.Name.StartsWith("Camera "));
    public ReadOnlySpan<Spline> Splines => m_splines;

    /// <summary>Null also for a spline that has been recycled.</summary>
    public static TrackSegment? GetSegmentOfSpline(Spline? s) => s.Exists ? s.getTrackSegment() : null;

    public Spline GetSpline(int lane) => m_splines[lane];

    public Spline GetSpline(Track.Lane lane) => m_splines[(int)lane];

    public Track.Lane GetLaneOf(Spline spline)
    {
        if (spline == GetSpline(Track.Lane.Left))
            return Track.Lane.Left;
        return spline == GetSpline(Track.Lane.Right) ? Track.Lane.Right : Track.Lane.Middle;
    }

    /// <summary>The point of a lane that lies level with a distance along the middle one.</summary>
    public LightweightTransform GetLaneTransform(Track.Lane lane, float middleDistance)
    {
        LightweightTransform middle = MiddleSpline.GetTransform(middleDistance);
        Spline spline = GetSpline(lane);
        return lane == Track.Lane.Middle ? middle : spline.GetTransform(spline.EstimateDistanceAlongSpline(middle.Location).LineDistance);
    }

    public bool IsMissingLane(Track.Lane lane) => MissingLanes.Has(lane);

    public bool IsSmallIsland(Track.Lane lane)
        => !IsMissingLane(lane)
            && PreviousSegment?.IsMissingLane(lane) == true
            && NextSegment?.IsMissingLane(lane) == true
            && Length <= LongestSmallIslandSeconds * m_builtForSpeed + Rounding;

    /// <summary>From a track distance on this segment to the next one without floor in the lane.</summary>
    public float GetDistanceToNextGap(Track.Lane lane, float currentPosition)
    {
        if (IsMissingLane(lane))
            return 0;

        for (TrackSegment? ahead = NextSegment; ahead is not null; ahead = ahead.NextSegment)
            if (ahead.IsMissingLane(lane))
                return ahead.TrackPosition - currentPosition;
        return NoGapAhead;
    }

    /// <summary>The road goes on for so far from this segment's start.</summary>
    public bool IsTrackReady(float forTrackDelta)
    {
        for (TrackSegment? ahead = this; ahead is not null && ahead.MiddleSpline.Exists; ahead = ahead.NextSegment)
            if (ahead.EndPosition >= TrackPosition + forTrackDelta)
                return true;
        return false;
    }

    /// <summary>Switches renderers and colliders, never the object: the routines of an enemy would end with it.</summary>
    public void SetGameplayEnabledOn(Transform t)
    {
        foreach (Component part in t.Object.GetAll<Component>(Reach.Children))
            if (part is Renderer or Collider)
                part.Enabled = true;
    }

    /// <summary>The child that holds what a gameplay template has put on this segment.</summary>
    public SceneObject GetContainer(string templateName)
        => m_fittings.Count > 0 && m_fittings[^1].Name == templateName ? m_fittings[^1] : AddFitting(templateName);

    internal void Lay(TrackDatabase.TrackPiece piece, float length, float trackPosition, TrackSegment? previous, float speed, bool showsScenery)
    {
        Template = piece;
        TrackPosition = trackPosition;
        PreviousSegment = previous;
        previous?.NextSegment = this;
        Number = previous?.Number + 1 ?? 0;
        ShowsScenery = showsScenery;
        m_builtForSpeed = speed;
        Object.Name = piece.ObjectName;

        for (int lane = 0; lane < Track.LaneCount; lane++)
            m_splines[lane] = MakeSpline(lane, length);
        FitSetPiece();
        m_colliders.FitFloor();
        m_colliders.FitJoint(previous?.MissingLanes ?? MissingLanes, speed);
        if (previous?.Template.PieceType == TrackDatabase.PieceType.GapLead)
            previous.m_colliders.FitWarning(MissingLanes);
        Object.Active = true;
    }

    internal void Recycle()
    {
        ReturnSpawnables(Object);
        foreach (SceneObject fitting in m_fittings)
            fitting.Destroy();
        m_fittings.Clear();
        foreach (Spline spline in m_splines)
            spline.Object.Destroy();
        StripSetPiece();
        m_colliders.Clear();

        NextSegment?.PreviousSegment = null;
        NextSegment = null;
        Object.Active = false;
    }

    // From the leaves up: a spring carries its sign, which would otherwise leave with it unasked.
    static void ReturnSpawnables(SceneObject holder)
    {
        for (int i = holder.Children.Count - 1; i >= 0; i--)
            if (i < holder.Children.Count)
                ReturnSpawnables(holder.Children[i]);

        if (holder.Get<SpawnableObject>() is not { } spawnable)
            return;

        holder.MoveTo(null);
        spawnable.RequestDestruction();
    }

    Spline MakeSpline(int lane, float length)
    {
        var holder = new SceneObject(s_laneNames[lane], Object) { Place = lane };
        holder.Transform.LocalPosition = Vector3.UnitX * Track.OffsetOf((Track.Lane)lane);
        Spline spline = holder.Add<Spline>();
        spline.Initialise(this, Template.LaneShapes?[lane], length);
        return spline;
    }

    SceneObject AddFitting(string name)
    {
        m_fittings.Add(new SceneObject(name, Object));
        return m_fittings[^1];
    }
}
