namespace Farlane.Game;

/// <summary>The homing attack: a straight flight at an enemy, through whatever lies between.</summary>
public sealed class MotionAttackState(Enemy target) : MotionState
{
    static Vector3 s_frameMovement;

    readonly Vector3 m_targetPosition = target.Transform.Position;

    // He never attacks more slowly than he runs.
    float m_speed = Math.Max(Handling.AttackSpeed, Physics.CurrentSpeed);

    /// <summary>The last step of the latest flight, for its trail.</summary>
    public static Vector3 getFrameMovement() => s_frameMovement;

    public override bool IsFlying() => true;

    public override void Enter()
    {
        Runner.StrafeHelper = null;
        Runner.disableCollisions();
        Trail.m_instance?.activate();
        EventDispatch.GenerateEvent("OnKestroAttack");
        CharacterAnimationControl.Instance?.ExcuteMotionJumpEnter(new(0, 0));
    }

    public override void Exit()
    {
        Trail.m_instance?.deactivate();
        Runner.enableCollisions();
    }

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        if (Handling.AttackAccelerationEnabled)
            m_speed += Handling.AttackAcceleration * Time.Delta;
        Vector3 way = m_targetPosition - tParams.CurrentTransform.Location;
        float step = m_speed * Time.Delta;
        bool arrives = step >= way.Length();
        s_frameMovement = arrives ? way : Vector3.Normalize(way) * step;
        if (arrives)
            tParams.StateMachine.ForceState(Strike());
        return new LightweightTransform(tParams.CurrentTransform.Location + s_frameMovement, tParams.CurrentTransform.Orientation);
    }

    MotionState? Strike()
    {
        if (!target.Exists)
            return new MotionPostAttackState(target, null);
        if (!target.IsAttackableFromAir && !SpeedBoost.IsOn)
        {
            target.Object.Send("OnKestroKill", Runner);
            return OnSplat(KestroAnimationControl.SplatType.Stationary, null);
        }

        var bounce = new MotionPostAttackState(target, TrackSegment.GetSegmentOfSpline(target.CurrentSpline));
        bool isAbsorbed = !target.IsAttackableFromAir;
        if (isAbsorbed)
            Runner.triggerRespawn(usedPowerUp: false, clearTrack: false);
        Runner.SendDeath(target.Object, isAbsorbed);
        KestroSplineTracker.ReportKill(target, Enemy.Kill.Homing);
        return bounce;
    }
}
