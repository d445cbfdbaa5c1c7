namespace Farlane.Game;

/// <summary>The high bounce off a beaten enemy, from which he may go on to the next.</summary>
public sealed class MotionPostAttackState : MotionLeapState
{
    const float BounceFactor = 3;
    const float SinkSpeed = 10;
    const float QueuedAttackFrom = 0.5f;

    /// <summary>Held until he lands, the camera would come down to the road with him, stop dead and rise again.</summary>
    const float CameraLetsGoAt = 0.65f;

    Enemy m_target = null!;
    TrackSegment? m_segment;

    // How high the bounce began. It melts away, so that he lands on the road.
    float m_liftOff;

    float Height => m_liftOff + BounceFactor * Physics.JumpHeight;

    /// <param name="segment">Where the enemy stood. The lane tracker has stayed behind, where the attack began.</param>
    public static MotionPostAttackState Create(Enemy target, TrackSegment? segment)
    {
        MotionPostAttackState bounce = Pool.Take<MotionPostAttackState>();
        (bounce.m_target, bounce.m_segment) = (target, segment);
        return bounce;
    }

    public override void Enter()
    {
        TargetManager.instance()?.removeTarget(m_target);
        TargetManager.instance()?.notifyAttack();
        Kestro.MotionMonitor?.setStatic();
        Physics.StartJump();
        CatchUpWithRunner(Runner.InternalTracker!);
    }

    public override void Exit()
    {
        base.Exit();
        Kestro.MotionMonitor?.setMoving();
        if (!EndsInAttack)
            TargetManager.instance()?.notifyEndOfAttacking();
    }

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        LightweightTransform ground = FollowLane(tParams);
        bool hasLanded = Physics.UpdateJump(false);
        m_liftOff = Math.Max(0, m_liftOff - SinkSpeed * Time.Delta);
        LightweightTransform result = Above(ground, Height);
        if (Physics.JumpProgress > CameraLetsGoAt)
            BehindCamera.Instance?.ForceAttackEndCamera();

        if (QueuedAttack() is { } attack)
            tParams.StateMachine.RequestState(attack);
        else if (hasLanded)
            Land(tParams);
        return result;
    }

    public override MotionState? OnStrafe(SideDirection direction)
    {
        StrafeInAir(direction);
        return null;
    }

    public override MotionState? OnDive() => TutorialSystem.IsTeaching ? null : MotionDiveState.Create(Height, null);

    void CatchUpWithRunner(SplineTracker lane)
    {
        Vector3 position = Runner.Transform.Position;
        Spline nearest = m_segment?.MiddleSpline ?? lane.Target!;
        foreach (Spline spline in m_segment is null ? [] : m_segment.Splines)
            if (spline.EstimateDistanceAlongSpline(position).SqrError < nearest.EstimateDistanceAlongSpline(position).SqrError)
                nearest = spline;

        lane.Start(position, nearest, lane.TrackSpeed);
        m_liftOff = Math.Max(0, position.Y - lane.CurrentSplineTransform.Location.Y);
        Runner.Object.Send("OnStrafe", SideDirection.Left);
    }

    MotionAttackState? QueuedAttack()
    {
        if (TargetManager.instance() is not { QueueAttacks: true } targets || !targets.isAttackQueued() || Physics.JumpProgress < QueuedAttackFrom)
            return null;
        return Attack(targets.getClosestTarget(targets.consumeAttack()));
    }

    void Land(in TransformParameters tParams)
    {
        EventDispatch.GenerateEvent("OnKestroAttackEnd");
        Kestro.AnimationControl?.StopRollAnim();
        CharacterAnimationControl.Instance?.MotionJumpExit();
        EndLeap(tParams);
    }
}
