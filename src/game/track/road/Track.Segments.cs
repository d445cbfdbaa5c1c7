namespace Farlane.Game;

// Laying segments at the far end and taking them away at the near one.
public partial class Track
{
    /// <summary>The speed that a track is laid for until somebody says otherwise.</summary>
    const float DefaultSpeed = 30;

    readonly List<TrackSegment> m_segments = new(64);
    readonly Stack<TrackSegment> m_idleSegments = new(64);

    /// <summary>A segment has been appended. It knows its predecessor; its successor comes later.</summary>
    public event Action<TrackSegment>? SegmentLaid;

    /// <summary>A segment is about to go back into the pool; all of it is still there.</summary>
    public event Action<TrackSegment>? SegmentRecycling;

    /// <summary>From the oldest to the furthest.</summary>
    public Listing<TrackSegment> Segments => new(m_segments);

    /// <summary>The track distance at which the next segment will start.</summary>
    public float EndPosition { get; private set; }

    /// <summary>Where the next segment will stand, as seen from the track's object.</summary>
    public LightweightTransform EndPose { get; private set; } = LightweightTransform.Identity;

    /// <summary>The runner's speed that this track was laid for.</summary>
    public float BuiltForSpeed { get; private set; } = DefaultSpeed;

    /// <summary>Whether the segments laid from now on have scenery beside them; a boss may want none.</summary>
    public bool ShowsScenery { get; set; } = true;

    /// <summary>Takes everything away. The next segment stands at the track's origin and starts at the given track distance.</summary>
    public void Clear(float startPosition = 0, float speed = DefaultSpeed)
    {
        while (m_segments.Count > 0)
            RecycleOldest();
        Info.Clear();
        EndPosition = startPosition;
        EndPose = LightweightTransform.Identity;
        BuiltForSpeed = speed;
        ShowsScenery = true;
    }

    /// <summary>Lays a piece at the far end. The length counts for straights only.</summary>
    public TrackSegment Append(TrackDatabase.TrackPiece piece, float length = 0)
    {
        TrackSegment segment = m_idleSegments.TryPop(out TrackSegment? idle) ? idle : new SceneObject("", Object).Add<TrackSegment>();
        segment.Transform.LocalPosition = EndPose.Location;
        segment.Transform.LocalRotation = EndPose.Orientation;
        segment.Lay(piece, length, EndPosition, m_segments.Count > 0 ? m_segments[^1] : null, BuiltForSpeed, ShowsScenery);
        m_segments.Add(segment);

        LightweightTransform end = EndPose.Then(segment.MiddleSpline.GetLocalTransform(segment.Length));
        EndPose = end with { Orientation = Quaternion.Normalize(end.Orientation) };
        EndPosition = segment.EndPosition;
        SegmentLaid?.Invoke(segment);
        return segment;
    }

    public void RecycleOldest()
    {
        TrackSegment oldest = m_segments[0];
        SegmentRecycling?.Invoke(oldest);
        m_segments.RemoveAt(0);
        Info.RemoveBefore(oldest.EndPosition);
        oldest.Recycle();
        m_idleSegments.Push(oldest);
    }

    /// <summary>The segment at a track distance; the first or the last one beyond the ends, null without a track.</summary>
    public TrackSegment? GetSegmentAt(float trackPosition)
    {
        for (int i = m_segments.Count - 1; i > 0; i--)
            if (m_segments[i].TrackPosition <= trackPosition)
                return m_segments[i];
        return m_segments.Count > 0 ? m_segments[0] : null;
    }
}
