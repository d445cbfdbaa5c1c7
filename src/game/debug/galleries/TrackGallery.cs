namespace Farlane.Game;

/// <summary>Flies along the road as the game would build it, from section to section. Right leads into the next zone, up over a set piece.</summary>
public sealed class TrackGallery : Component
{
    const float EmptyAir = 40;

    readonly SplineTracker m_tracker = new();

    /// <summary>What the camera follows.</summary>
    [Authored] Transform m_flyer = null!;

    /// <summary>The road is measured by the runner's jump, also where nobody runs.</summary>
    [Authored] KestroHandling m_handling = null!;

    [Authored] public float Speed { get; set; } = 30;

    public float Position => Track.CalculateTrackPositionOfTracker(m_tracker);

    static TrackGenerator Road => TrackGenerator.Instance;

    /// <summary>The first section of a run.</summary>
    public void Build(string zone, int seed)
    {
        Road.GenerationParams.FirstZoneIndex = Road.Database.FindZone(zone);
        Road.m_seed = seed;
        StartRoutine(Road.ResetAndGenerate());
    }

    /// <summary>The next section, as if a spring of that type led into the zone.</summary>
    public void Spring(SpringTV.Type type, string zone) => RequestSection(type, Road.Database.FindZone(zone));

    public void GoTo(float trackPosition)
    {
        TrackSegment segment = Road.GetSegmentAt(trackPosition)!;
        new SplineUtils.SplineParameters(segment.MiddleSpline, trackPosition - segment.TrackPosition).ApplyTo(m_tracker);
    }

    /// <summary>Stops so far before the next thing of a kind; stays when none comes.</summary>
    public void GoBefore(TrackEntity.Kind kind, float distance)
    {
        foreach (TrackInfo.DistanceEntity entry in Road.Info.Between(Position + distance + 1, float.MaxValue))
        {
            if (entry.Entity.InstanceKind != kind)
                continue;
            GoTo(entry.Distance - distance);
            return;
        }
    }

    protected override void Start()
    {
        Kestro.Handling = m_handling;
        Road.Visitor = m_tracker;
        m_tracker.OnStop += Road.OnSplineStop;
        EventDispatch.RegisterInterest("OnTrackGenerationComplete", this);
        Build(Road.Database.Zones[0].Name, seed: 1);
    }

    protected override void Step()
    {
        if (!Road.IsGenerated)
            return;

        m_tracker.UpdatePositionByDelta(Speed * Time.Delta);
        m_tracker.CurrentSplineTransform.ApplyTo(m_flyer);
        if (Input.IsPressed(Key.Up))
            RequestSection(SpringTV.Type.SetPiece, Road.TrackZoneIndex);
        else if (Input.IsPressed(Key.Right) || !m_tracker.Tracking)
            RequestSection(SpringTV.Type.ChangeZone, (Road.TrackZoneIndex + 1) % Road.Database.Zones.Count);
    }

    static void RequestSection(SpringTV.Type type, int zone)
        => EventDispatch.GenerateEvent("RequestNewTrackMidGame", new TrackGenerator.MidGameNewTrackRequest(EmptyAir, type, zone, SpringTV.CreateFlags.None));

    void Event_OnTrackGenerationComplete() => GoTo(0);
}
