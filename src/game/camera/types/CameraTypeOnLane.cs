namespace Farlane.Game;

/// <summary>A camera behind the runner that looks at a point ahead on his lane, and glides over when he changes lane.</summary>
public abstract class CameraTypeOnLane : CameraType
{
    protected const float LookAtDistance = 5;

    [Authored] protected float m_lookForwardDistance = 2;
    [Authored] protected float m_targetLateralOffset = .3f;
    [Authored] float m_lateralOffsetSmoothing = .25f;
    [Authored] float m_tiltExaggeration = .1f;

    /// <summary>From twice this height on, the camera rises with the jump; until then it lags behind by up to this much.</summary>
    [Authored] float m_maximumSafeJumpHeight = 3;

    /// <summary>Runs ahead of the runner; it has no target while the camera has lost him.</summary>
    protected readonly SplineTracker m_tracker = new();
    protected Track.Lane m_currentLane;
    protected float m_lateralOffset;
    float m_lateralVelocity;
    bool m_isPaused;

    public bool IsTrackerUsable => m_tracker.Target.Exists;

    /// <summary>Late steps make sure that there is one; callbacks come from him.</summary>
    protected static KestroSplineTracker Runner => Kestro.Tracker!;

    /// <summary>Above the road below him; in a spring flight his own height counts from the lowest road.</summary>
    protected static float JumpHeight => Runner.IsSpringJumping ? Runner.Transform.Position.Y - Runner.IdealPosition.Location.Y : Runner.JumpHeight;

    /// <summary>On an outer lane the camera stays a little towards the middle.</summary>
    protected float InwardOffset => m_targetLateralOffset * (Track.Lane.Middle - m_currentLane);

    /// <summary>Where the runner would be without his lane change and his hops.</summary>
    protected LightweightTransform RunnerFrame
        => Runner.IsTrackerAvailable ? Lifted(Runner.IdealPosition) : new LightweightTransform(Runner.Transform);

    public virtual void ResetCamera()
    {
        m_tracker.Target = null;
        m_lateralVelocity = 0;
    }

    public virtual void OnKestroMovement(KestroSplineTracker.MovementInfo info)
    {
        if (IsTrackerUsable && info.Delta >= 0)
            m_tracker.UpdatePositionByDelta(info.Delta);
    }

    public void OnKestroStrafe(SplineTracker? newSpline)
    {
        if (newSpline is null || !IsTrackerUsable)
            return;
        newSpline.UpdatePositionByDelta(0);
        Follow(newSpline);
        m_tracker.UpdatePositionByDelta(m_lookForwardDistance);
        // The camera keeps its place for now: all that it is away from the new lane becomes its offset.
        LightweightTransform lane = newSpline.CurrentSplineTransform;
        m_lateralOffset = Vector3.Dot(lane.Right, Transform.Position - IdealPosition(Lifted(lane), 0));
    }

    protected override void Wake()
    {
        EventDispatch.RegisterInterest("StartGameState", this);
        EventDispatch.RegisterInterest("ResetGameState", this);
        EventDispatch.RegisterInterest("RequestNewTrackMidGame", this);
        EventDispatch.RegisterInterest("OnKestroResurrection", this);
        Kestro.OnMovementCallback += OnKestroMovement;
        Kestro.OnStrafeCallback += OnKestroStrafe;
        m_tracker.OnStop += static stopped => Runner.Track.OnSplineStop(stopped);
    }

    protected override void OnDestroyed()
    {
        Kestro.OnMovementCallback -= OnKestroMovement;
        Kestro.OnStrafeCallback -= OnKestroStrafe;
    }

    protected abstract Vector3 IdealPosition(in LightweightTransform runner, float lateralOffset);

    /// <summary>Begins anew at the runner's own point; false while he has none.</summary>
    protected bool FindRunner()
    {
        (m_lateralOffset, m_lateralVelocity) = (0, 0);
        if (!Runner.IsTrackerAvailable)
            return false;
        Follow(Runner.InternalTracker!);
        return true;
    }

    protected void GlideSideways(float idealOffset)
        => m_lateralOffset = Maths.SmoothDamp(m_lateralOffset, idealOffset, ref m_lateralVelocity, m_lateralOffsetSmoothing);

    protected Vector3 PointAhead(float height)
    {
        LightweightTransform ahead = m_tracker.CurrentSplineTransform;
        return ahead.Location + ahead.Right * m_lateralOffset + Vector3.UnitY * height;
    }

    /// <summary>Looks along the direction and leans a little further than the road does.</summary>
    protected void Face(Vector3 direction, in LightweightTransform runner)
    {
        Vector3 level = runner.Right with { Y = 0 };
        float bank = Maths.Angle(Vector3.Cross(runner.Forwards, level), runner.Up) * (Vector3.Dot(runner.Up, level) > 0 ? -1 : 1);
        Transform.Rotation = Maths.LookRotation(direction, runner.Up) * Maths.Around(Vector3.UnitZ, bank * m_tiltExaggeration);
        CachedLookAt = Transform.Position + Transform.Forward * LookAtDistance;
    }

    void Follow(SplineTracker runner)
    {
        m_tracker.CopyFrom(runner);
        if (IsTrackerUsable)
            m_currentLane = Runner.Track.GetLaneOfSpline(m_tracker.Target!);
    }

    LightweightTransform Lifted(LightweightTransform ground) => ground with { Location = ground.Location + Vector3.UnitY * Lift(Math.Max(0, JumpHeight)) };

    /// <summary>It begins and ends softly: a camera that leaves its height at full speed jerks the whole picture.</summary>
    float Lift(float jump)
        => jump < 2 * m_maximumSafeJumpHeight ? jump * jump / (4 * m_maximumSafeJumpHeight) : jump - m_maximumSafeJumpHeight;

    /// <summary>After a pause it goes on from where it is; a reset would jolt the picture just when the player needs it.</summary>
    void Event_StartGameState(GameState.Mode mode)
    {
        if (!m_isPaused)
            Event_ResetGameState(mode);
        m_isPaused = mode == GameState.Mode.PauseMenu;
    }

    void Event_ResetGameState(GameState.Mode mode)
    {
        if (mode != GameState.Mode.PauseMenu)
            ResetCamera();
    }

    void Event_RequestNewTrackMidGame(TrackGenerator.MidGameNewTrackRequest request) => ResetCamera();

    void Event_OnKestroResurrection() => ResetCamera();
}
