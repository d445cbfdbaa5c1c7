namespace Farlane.Game;

/// <summary>Draws the track near the camera: the road as its segments say, and the land on both sides.</summary>
public sealed class TrackScenery : Component, IPreloader
{
    /// <summary>Behind a gap or a flight, runner and camera may be as high as what spans the road.</summary>
    const float SecondsToComeDown = .6f;

    readonly Dictionary<int, ZoneScenery> m_zones = [];

    /// <summary>Templates of a zone that may span the road at the start of a segment.</summary>
    [Authored] List<string> m_optionalScenicNames = [];
    [Authored] float m_percentSpawnScenic = 10;

    /// <summary>The least; the next segment that can carry one may begin two seconds later.</summary>
    [Authored] float m_secondsBetweenScenics = 3;

    bool m_readsAllZones;
    int m_zonesRead;
    Track? m_track;
    ObjectPool m_scenics = null!;
    Banks m_banks = null!;

    /// <summary>For a track that is complete: puts up what spans it.</summary>
    public void Dress()
    {
        if (FindTrack() is not { } track)
            return;
        m_banks.Forget();
        float freeFrom = 0;
        foreach (TrackSegment segment in track.Segments)
        {
            if (segment.MissingLanes == LaneSet.All || segment.Template.PieceType == TrackDatabase.PieceType.EmptyAir)
                freeFrom = MathF.Max(freeFrom, segment.EndPosition + SecondsToComeDown * track.BuiltForSpeed);
            if (segment.TrackPosition >= freeFrom && CanBeSpanned(segment) && TrySpan(segment))
                freeFrom = segment.TrackPosition + m_secondsBetweenScenics * track.BuiltForSpeed;
        }
    }

    public IEnumerator Preload()
    {
        m_readsAllZones = true;
        while (FindTrack() is { } track && SceneryOf(track.CalculateCurrentZoneIndex()).ReadAhead())
            yield return null;
    }

    protected override void Wake()
    {
        m_scenics = Need<ObjectPool>();
        m_banks = new Banks();
        EventDispatch.RegisterInterest("OnTrackGenerationComplete", this);
    }

    protected override void LateStep()
    {
        if (FindTrack() is not { Segments.Count: > 0 } track || Camera.Main is not { } camera)
            return;
        ZoneScenery zone = SceneryOf(track.CalculateCurrentZoneIndex());
        if (!zone.ReadAhead() && m_readsAllZones)
            ReadOtherZones();
        // Nothing of it shows through the clouds, and a new track is being laid down there.
        if (Heights.IsCameraAboveClouds)
            return;
        Vector3 eye = camera.Transform.Position;
        (float nearest, float position) = (float.MaxValue, 0);
        foreach (TrackSegment segment in track.Segments)
        {
            (float away, float along) = Closest(segment, eye);
            if (away < nearest)
                (nearest, position) = (away, segment.TrackPosition + along);
            if (away < Heights.Sight && segment.ZoneIndex != TrackDatabase.NoZone)
                new SegmentLook(segment, SceneryOf(segment.ZoneIndex), track.Transform.Position.Y).Draw(eye);
        }
        m_banks.Draw(track, zone, position, eye);
    }

    protected override void OnDestroyed()
    {
        EventDispatch.UnregisterAllInterest(this);
        m_track?.SegmentLaid -= OnSegmentLaid;
        m_track?.SegmentRecycling -= OnSegmentRecycling;
    }

    /// <summary>A little a frame: the menu gives the time, and has not to wait for it.</summary>
    void ReadOtherZones()
    {
        if (m_zonesRead < TrackDatabaseAccessor.Instance.Database.Zones.Count && !SceneryOf(m_zonesRead).ReadAhead())
            m_zonesRead++;
    }

    /// <summary>Seen from above, and with the segment as a straight line between its ends.</summary>
    static (float Away, float Along) Closest(TrackSegment segment, Vector3 eye)
    {
        Vector3 start = segment.Transform.Position with { Y = 0 }, way = segment.MiddleSpline.GetTransform(segment.Length).Location with { Y = 0 } - start;
        float share = Math.Clamp(Vector3.Dot(eye - start, way) / way.LengthSquared(), 0, 1);
        return (Vector3.Distance(start + way * share, eye with { Y = 0 }), share * segment.Length);
    }

    internal static bool CanBeSpanned(TrackSegment segment)
        => segment is { ShowsScenery: true, ZoneIndex: not TrackDatabase.NoZone, MissingLanes: not LaneSet.All }
            && segment.Template.PieceType is not (TrackDatabase.PieceType.Start or TrackDatabase.PieceType.Springs or TrackDatabase.PieceType.Boss)
            && !TrackDatabase.IsSetPiece(segment.Template.PieceType);

    bool TrySpan(TrackSegment segment)
    {
        TrackSegmentScenicLayer layer = segment.Get<TrackSegmentScenicLayer>() ?? segment.Object.Add<TrackSegmentScenicLayer>();
        layer.OptionalScenicNames = m_optionalScenicNames;
        layer.PercentSpawnScenic = m_percentSpawnScenic;
        if (layer.GetLayer() is not { } name)
            return false;

        layer.InstanceScenicLayer(m_scenics, SceneryOf(segment.ZoneIndex).Template(name));
        return true;
    }

    static void OnSegmentRecycling(TrackSegment segment) => segment.Get<TrackSegmentScenicLayer>()?.ReturnScenicLayer();

    void OnSegmentLaid(TrackSegment segment) => m_banks.Forget();

    Track? FindTrack()
    {
        if (!m_track.Exists && TrackGenerator.Instance is { Exists: true } track)
        {
            m_track = track;
            track.SegmentLaid += OnSegmentLaid;
            track.SegmentRecycling += OnSegmentRecycling;
        }
        return m_track.Exists ? m_track : null;
    }

    ZoneScenery SceneryOf(int zone)
        => m_zones.TryGetValue(zone, out ZoneScenery? known)
            ? known
            : m_zones[zone] = new ZoneScenery(TrackDatabaseAccessor.Instance.Database.Zones[zone].Name);

    void Event_OnTrackGenerationComplete() => Dress();
}
