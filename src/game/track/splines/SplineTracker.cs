namespace Farlane.Game;

/// <summary>Follows one spline. At an end it stops and says so; whoever listens may put it onto the next one.</summary>
public sealed partial class SplineTracker
{
    const int MostEndsInOneMove = 8;

    Direction_1D m_direction;
    float m_lastMove;
    int m_frameOfLastMove;

    public SplineTracker()
    {
    }

    public SplineTracker(SplineTracker rhs) => BecomeCloneOf(rhs);

    public delegate void OnEvent(SplineTracker tracker);

    public event OnEvent? OnStop;

    public enum Type
    {
        OneShot,
        Loop,
        PingPong,
    }

    /// <summary>Setting it does not move the tracker.</summary>
    public Spline? Target { get; set; }

    public Type TrackerType { get; set; }
    public float TrackSpeed { get; set; }
    public bool Tracking { get; private set; }
    public float CurrentDistance { get; private set; }

    /// <summary>The point as it was at the last move. It looks along the spline, also while the tracker is reversed.</summary>
    public LightweightTransform CurrentSplineTransform { get; private set; } = LightweightTransform.Identity;

    /// <summary>The runner's own tracker: splines hear when it enters and leaves them.</summary>
    public bool IsVIP { get; set; }

    /// <summary>A mark for the tutorial's rewind. The direction alone decides the movement.</summary>
    public bool RunBackwards { get; set; }

    public bool CanUpdate => Tracking && Target.Exists;
    public bool IsReversed => m_direction == Direction_1D.Backwards;

    /// <summary>The move of this frame or the last, positive towards the spline's end. What keeps pace with it rests when it rests.</summary>
    public float PreviousDelta => Time.FrameNumber - m_frameOfLastMove <= 1 ? m_lastMove : 0;

    public SplineTracker Clone() => new(this);

    /// <summary>A clone is never the runner's own tracker, but it passes the ends of splines like its original.</summary>
    public void BecomeCloneOf(SplineTracker original)
    {
        CopyFrom(original);
        TrackerType = original.TrackerType;
        RunBackwards = original.RunBackwards;
        OnStop = original.OnStop;
        m_lastMove = original.m_lastMove;
        m_frameOfLastMove = original.m_frameOfLastMove;
    }

    /// <summary>Goes where the other one is and moves like it. Keeps its own listeners.</summary>
    public void CopyFrom(SplineTracker other)
    {
        Target = other.Target;
        CurrentDistance = other.CurrentDistance;
        CurrentSplineTransform = other.CurrentSplineTransform;
        TrackSpeed = other.TrackSpeed;
        Tracking = other.Tracking;
        m_direction = other.m_direction;
    }

    public void Start(float initialSpeed) => Start(initialSpeed, 0, Direction_1D.Forwards);

    public void Start(float initialSpeed, float initialPosition, Direction_1D dir)
    {
        TrackSpeed = initialSpeed;
        CurrentDistance = Math.Clamp(initialPosition, 0, Target?.Length ?? float.MaxValue);
        Tracking = true;
        m_direction = dir;
        m_lastMove = 0;
        ForceUpdateTransform();
    }

    public void Start(Vector3 initialPos, Spline target, float initialSpeed, Direction_1D dir = Direction_1D.Forwards)
    {
        Target = target;
        Start(initialSpeed, target.EstimateDistanceAlongSpline(initialPos).LineDistance, dir);
    }

    public void Restart() => Tracking = true;

    public void Reverse() => m_direction = IsReversed ? Direction_1D.Forwards : Direction_1D.Backwards;

    /// <summary>No piece of the road ends in a wall.</summary>
    public SplineKnot.EndBehaviour GetEndBehaviourInCurrentDirection() => SplineKnot.EndBehaviour.Fall;

    public void ForceUpdateTransform()
    {
        if (Target.Exists)
            CurrentSplineTransform = Target.GetTransform(CurrentDistance);
    }

    /// <summary>Moves by a frame's way and answers how far that was.</summary>
    public float UpdatePosition() => UpdatePositionByDelta(TrackSpeed * Time.Delta) ? MathF.Abs(m_lastMove) : 0;

    public bool UpdatePositionByDelta(float delta)
    {
        if (!CanUpdate)
            return false;

        m_lastMove = Move(IsReversed ? -delta : delta);
        m_frameOfLastMove = Time.FrameNumber;
        ForceUpdateTransform();
        return true;
    }

    float Move(float way)
    {
        float moved = 0;
        for (int ends = 0; ends < MostEndsInOneMove && CanUpdate; ends++)
        {
            float wanted = CurrentDistance + way;
            float reached = Math.Clamp(wanted, 0, Target!.Length);
            CurrentDistance = reached;
            if (reached == wanted)
                return moved + way;

            float beyond = wanted - reached;
            moved += way - beyond;
            way = TrackerType == Type.PingPong ? -beyond : beyond;
            PassEnd();
        }
        return moved;
    }

    void PassEnd()
    {
        switch (TrackerType)
        {
            case Type.Loop:
                CurrentDistance = Target!.Length - CurrentDistance;
                break;
            case Type.PingPong:
                Reverse();
                break;
            default:
                Tracking = false;
                ForceUpdateTransform();
                OnStop?.Invoke(this);
                break;
        }
    }
}
