namespace Farlane.Game;

/// <summary>Travels with the runner along the middle lane and watches him from a fixed angle.</summary>
public sealed class CameraTypeTrackKestro : CameraType
{
    /// <summary>Degrees: 0 is in front of him, 90 to his right.</summary>
    [Authored] float m_lateralAngle;
    [Authored] float m_distance = 10;
    [Authored] float m_upDistance = 3;
    [Authored] float m_lookForwardDistance = 2;
    [Authored] float m_lookUpDistance = 2;
    [Authored] bool m_smoothingEnabled;
    [Authored] float m_lookAtSmoothing = 1;

    SplineTracker? m_tracker;
    Vector3 m_lookAtVelocity;

    public override string Name => "TrackKestroCam";
    public override bool EnableSmoothing => m_smoothingEnabled;

    public override void onActive()
    {
        if (Kestro.Tracker is { InternalTracker: { } runner, Transform.Position: var place } && TrackSegment.GetSegmentOfSpline(runner.Target) is { } segment)
        {
            m_tracker = runner.Clone();
            m_tracker.Start(place, segment.MiddleSpline, 0);
            CachedLookAt = place;
        }
        base.onActive();
    }

    public override void onInactive()
    {
        base.onInactive();
        m_tracker = null;
    }

    public void OnKestroMovement(KestroSplineTracker.MovementInfo info)
    {
        if (info.Delta >= 0)
            m_tracker?.UpdatePositionByDelta(info.Delta);
    }

    protected override void Wake()
    {
        Kestro.OnMovementCallback += OnKestroMovement;
        Object.Active = false;
    }

    protected override void OnDestroyed() => Kestro.OnMovementCallback -= OnKestroMovement;

    protected override void LateStep()
    {
        if (m_tracker is null || Kestro.Transform is not { } runner)
            return;
        LightweightTransform road = m_tracker.CurrentSplineTransform;
        Vector3 target = runner.Position + road.Forwards * m_lookForwardDistance + Vector3.UnitY * m_lookUpDistance;
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(m_lateralAngle));
        Vector3 offset = Vector3.Transform(new Vector3(sin * m_distance, m_upDistance, cos * m_distance), runner.Rotation);
        Aim(road.Location + offset, Maths.SmoothDamp(CachedLookAt, target, ref m_lookAtVelocity, m_lookAtSmoothing));
    }
}
