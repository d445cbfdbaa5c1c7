namespace Farlane.Game;

/// <summary>The homing attack: a straight flight at an enemy, through whatever lies between.</summary>
public sealed class MotionAttackState : MotionState
{
    static Vector3 s_frameMovement;

    Enemy m_target = null!;
    Vector3 m_targetPosition;
    float m_speed;

    public static MotionAttackState Create(Enemy target)
    {
        MotionAttackState attack = Pool.Take<MotionAttackState>();
        (attack.m_target, attack.m_targetPosition) = (target, target.Transform.Position);
        return attack;
    }

    /// <summary>The last step of the latest flight, for its trail.</summary>
    public static Vector3 getFrameMovement() => s_frameMovement;

    /// <summary>He never attacks more slowly than he runs.</summary>
    public override void Reset() => m_speed = Math.Max(Handling.AttackSpeed, Physics.CurrentSpeed);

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
        if (!m_target.Exists)
            return MotionPostAttackState.Create(m_target, null);
        if (!m_target.IsAttackableFromAir && !SpeedBoost.IsOn)
        {
            m_target.Object.Send("OnKestroKill", Runner);
            return OnSplat(KestroAnimationControl.SplatType.Stationary, null);
        }

        var bounce = MotionPostAttackState.Create(m_target, TrackSegment.GetSegmentOfSpline(m_target.CurrentSpline));
        bool isAbsorbed = !m_target.IsAttackableFromAir;
        if (isAbsorbed)
            Runner.triggerRespawn(usedPowerUp: false, clearTrack: false);
        Runner.SendDeath(m_target.Object, isAbsorbed);
        KestroSplineTracker.ReportKill(m_target, Enemy.Kill.Homing);
        return bounce;
    }
}
