namespace Farlane.Game;

/// <summary>Moves the runner along the track: once a frame the current motion state says where to, and all who care are told.</summary>
public sealed partial class KestroSplineTracker : Component
{
    const float SplineJoinSqrError = 3;
    const float ShortestTimedFrame = 1e-8f;

    KestroPhysics? m_physics;
    float m_distanceToNextGap = TrackSegment.NoGapAhead;
    bool m_overGap;

    public KestroSplineTracker() => StatePool = new MotionStatePool(this);

    /// <param name="Delta">How far the lane tracker has moved in this step.</param>
    public readonly record struct MovementInfo(float Delta, float PrevTrackPosition, float NewTrackPosition, Track.Lane Lane);

    /// <summary>Off from a reset of the track until the next run begins.</summary>
    public static bool AllowRunning { get; set; }

    public Track Track => TrackGenerator.Instance;
    public KestroHandling Handling => Kestro.Handling;
    public MotionStateMachine InternalMotionState { get; private set; } = new(new MotionSprintState());
    public MotionStatePool StatePool { get; }

    /// <summary>Follows the runner's lane. There is none before the track is ready, nor in the sky between two tracks.</summary>
    public SplineTracker? InternalTracker { get; private set; }

    /// <summary>The lane change under way. It belongs to no state, so that a jump, roll or stumble does not cut it short.</summary>
    public MotionStrafeState? StrafeHelper { get; set; }

    public float TrackPosition { get; private set; }
    public float MaxTrackPositionReached { get; private set; }

    /// <summary>Of this run; ground that he covers a second time does not count.</summary>
    public float DistanceTravelled { get; private set; }

    public Vector3 CurrentVelocity { get; private set; }
    public bool TrackerOverSmallIsland { get; set; }

    public bool TrackerOverGap
    {
        get => m_overGap && !Invulnerable;
        set => m_overGap = value;
    }

    public bool IsReadyToUpdate => m_physics is not null;
    public bool IsTrackerAvailable => InternalTracker is { CanUpdate: true };
    public float Speed => Enabled ? InternalTracker?.TrackSpeed ?? 0 : 0;
    public float TargetSpeed => m_physics?.TargetSpeed ?? 0;
    public float JumpHeight => m_physics?.JumpHeight ?? 0;
    public Spline? CurrentSpline => Enabled ? InternalTracker?.Target : null;
    public TrackSegment? CurrentSegment => TrackSegment.GetSegmentOfSpline(InternalTracker?.Target);
    public LightweightTransform IdealPosition => InternalTracker?.CurrentSplineTransform ?? new LightweightTransform(Transform);

    public bool IsSpringJumping => State?.IsSpringing() == true || InternalMotionState.PendingState?.IsSpringing() == true;
    public bool IsRolling => State is MotionRollState;
    public bool IsDiving => State is MotionDiveState;
    public bool IsAttacking => State is MotionAttackState;
    public bool IsJumping => State is MotionJumpState;
    public bool IsFlying => State?.IsFlying() == true;

    /// <summary>Dead, about to die, or being taken back in the tutorial.</summary>
    public bool IsDown => State is MotionDeathState or MotionRewindState || InternalMotionState.PendingState is MotionDeathState or MotionRewindState;

    MotionState? State => InternalMotionState.CurrentState;

    public KestroPhysics getPhysics() => m_physics ?? throw new InvalidOperationException("The runner has not been reset yet");

    public Track.Lane getLane() => InternalTracker?.Target is { } spline ? Track.GetLaneOfSpline(spline) : Track.Lane.Middle;

    public float GetDistanceToNextGap() => m_distanceToNextGap;

    /// <summary>On any jump curve: also in a dive, an attack or a spring's flight.</summary>
    public bool isJumping() => m_physics is { IsJumping: true };

    public bool IsFalling() => State?.IsFalling() == true;

    /// <summary>He has run off the end of the track. For a crash see <see cref="IsDown"/>.</summary>
    public bool IsDead() => InternalTracker is { Tracking: false } && !IsFlying;

    public bool isReadyForDash() => gapRespawnIsPermitted() && State?.IsReadyForDash() == true;

    public bool isReadyForMagnet() => true;

    public bool isReadyForShield() => true;

    public SplineTracker? CloneTracker() => InternalTracker?.Clone();

    protected override void Step()
    {
        if (!AllowRunning || m_physics is null)
            return;
        AdoptNewMovables();
        m_physics.PreUpdate();
        UpdateRotationSnap();
        if (InternalTracker is not null || IsSpringJumping)
            Move(m_physics);
        else
            m_physics.UpdateSpeed();

        if (InternalTracker is not { } lane)
            return;
        lane.ForceUpdateTransform();
        JoinNearestSpline(lane);
        if (IsDead() && !IsSpringJumping)
            DieAtEndOf(lane);
        ReportProgress(lane);
        LookAtGround();
        CatchMissedSpring();

        // The next frame's contacts shall meet him as what he has just become.
        InternalMotionState.ActivatePendingState();

        TutorialSystem.instance()?.UpdateSystem(TrackPosition);
        BossBattleSystem.Instance?.UpdateSystem(TrackPosition);
        GhostedTime = Math.Max(0, GhostedTime - Time.Delta);
    }

    void Move(KestroPhysics physics)
    {
        InternalMotionState.Update();
        var now = new LightweightTransform(Transform);
        var parameters = new MotionState.TransformParameters(InternalTracker, InternalMotionState, now, physics, Track, TrackerOverGap, TrackerOverSmallIsland);
        LightweightTransform next = State?.CalculateNewTransform(parameters) ?? now;

        physics.UpdateSpeed();
        if (InternalTracker is { } lane)
            lane.TrackSpeed = physics.CurrentSpeed * (lane.IsReversed && lane.RunBackwards ? Handling.RewindSpeedModifier : 1);
        if (IsFalling())
            return;

        Vector3 frameDelta = Transform.Position - next.Location;
        UpdateWorldWithDelta(frameDelta);
        Transform.Rotation = next.Orientation;
        if (Time.Delta > ShortestTimedFrame)
            CurrentVelocity = -frameDelta / Time.Delta;
        if (m_wasTeleported)
            ForgetSweep();
    }

    /// <summary>His spline has ended under him while he is in the air.</summary>
    void JoinNearestSpline(SplineTracker lane)
    {
        if (lane.Tracking || !IsFlying)
            return;
        SplineUtils.SplineParameters start = Track.GetSplineStartNearest(Transform.Position, SplineJoinSqrError);
        if (start.IsValid && start.Target != lane.Target)
            start.ApplyTo(lane);
    }

    void DieAtEndOf(SplineTracker lane)
    {
        bool falls = lane.GetEndBehaviourInCurrentDirection() == SplineKnot.EndBehaviour.Fall;
        InternalMotionState.ForceState(falls ? State?.OnFall() : State?.OnSplat(KestroAnimationControl.SplatType.Stationary, null));
    }

    void ReportProgress(SplineTracker lane)
    {
        float position = Track.CalculateTrackPositionOfTracker(lane);
        if (position > MaxTrackPositionReached)
        {
            MaxTrackPositionReached = position;
            DistanceTravelled += lane.PreviousDelta;
        }
        if (CurrentSegment is not null)
            Kestro.fireMovementEvent(new MovementInfo(lane.PreviousDelta, TrackPosition, position, getLane()));
        CountPassedEntities(TrackPosition, position);
        TrackPosition = position;
    }

    void Event_InstantDeath()
    {
        if (InternalTracker is not null && !IsSpringJumping)
            InternalMotionState.ForceState(State?.OnSplat(KestroAnimationControl.SplatType.Forwards, null));
    }
}
