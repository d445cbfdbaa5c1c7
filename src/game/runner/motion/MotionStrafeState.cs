namespace Farlane.Game;

/// <summary>
/// A lane change. The lane tracker is on the new lane from its first moment; this only eases the runner over to it.
/// It is the runner's <see cref="KestroSplineTracker.StrafeHelper"/> until it is finished, whatever he does meanwhile.
/// </summary>
public class MotionStrafeState : MotionState
{
    const float OldLaneLeftAt = 0.6f;

    readonly SplineTracker m_originalSplineTracker = new();

    bool m_beganOverGap;
    float m_initialRight;
    float m_strafeSmoothness;

    public SideDirection StrafeDirection { get; private set; }
    public float StrafeDuration { get; private set; }
    public float StrafeTimer { get; private set; }
    public bool IsFinished => StrafeTimer >= StrafeDuration;

    /// <summary>A lane that was missing too has never been under his feet, however fast he changes to and fro.</summary>
    public bool HasLeftOldLane => m_beganOverGap || Progress >= OldLaneLeftAt;

    float TimeLeft => StrafeDuration - StrafeTimer;

    /// <summary>The share of the way sideways that lies behind him.</summary>
    protected float Progress => IsFinished ? 1 : 1 - MathF.Pow(1 - StrafeTimer / StrafeDuration, m_strafeSmoothness);

    /// <summary>
    /// Begins a lane change beside whatever else he is doing. False at the edge of the road. A second one the same way takes
    /// the time that the first still had, or has had if it is well under way.
    /// </summary>
    public static bool CreateHelper(SideDirection direction, float strafeDuration)
    {
        if (Runner.StrafeHelper is { } first and not MotionGroundStrafeState && first.StrafeDirection == direction)
            strafeDuration = first.StrafeTimer <= Handling.DoubleStrafeCutoffTime ? first.TimeLeft : first.StrafeTimer;
        return Begin(Take<MotionStrafeState>(direction, strafeDuration, Handling.AirStrafeSmoothness)) is not null;
    }

    /// <summary>The rest of this move, in that time.</summary>
    public MotionStrafeState ContinueInTime(float remainingTimeToCompletion) =>
        Take<MotionStrafeState>(StrafeDirection, remainingTimeToCompletion, m_strafeSmoothness);

    /// <summary>It starts from where he is now.</summary>
    public override void Reset()
    {
        m_originalSplineTracker.BecomeCloneOf(Runner.InternalTracker!);
        LightweightTransform oldLane = m_originalSplineTracker.CurrentSplineTransform;
        m_initialRight = Vector3.Dot(oldLane.Right, Runner.Transform.Position - oldLane.Location);
        m_beganOverGap = Runner.TrackerOverGap;
        StrafeTimer = 0;
    }

    /// <summary>The eased point on the ground, once the lane tracker has made this frame's move.</summary>
    public LightweightTransform CalculateNewTransformPostUpdate(in TransformParameters tParams)
    {
        SplineTracker newLane = tParams.Tracker!;
        m_originalSplineTracker.UpdatePositionByDelta(newLane.PreviousDelta);
        LightweightTransform start = m_originalSplineTracker.CurrentSplineTransform;
        start.Location += start.Right * m_initialRight;

        StrafeTimer += Time.Delta;
        if (IsFinished)
            Runner.StrafeHelper = null;
        return LightweightTransform.Lerp(start, newLane.CurrentSplineTransform, Progress);
    }

    protected static T Take<T>(SideDirection direction, float duration, float smoothness) where T : MotionStrafeState, new()
    {
        T strafe = Pool.Take<T>();
        strafe.StrafeDirection = direction;
        strafe.StrafeDuration = duration;
        strafe.m_strafeSmoothness = smoothness;
        return strafe;
    }

    /// <summary>Puts the lane tracker on the lane that the strafe leads to. Null when there is none.</summary>
    protected static T? Begin<T>(T strafe) where T : MotionStrafeState
    {
        SplineTracker lane = Runner.InternalTracker!;
        SplineUtils.SplineParameters newLane = Runner.Track.GetSplineToSideOf(lane.Target!, lane.CurrentSplineTransform, strafe.StrafeDirection);
        if (!newLane.IsValid)
            return null;
        newLane.ApplyTo(lane);

        // It tells of the lane that he leaves until the frame ends, and he would fall though he steps onto a floor.
        Runner.TrackerOverGap &= Runner.IsCurrentLaneAGap();
        Runner.StrafeHelper = strafe;
        Runner.Object.Send("OnStrafe", strafe.StrafeDirection);
        EventDispatch.GenerateEvent("OnStrafe");
        return strafe;
    }
}
