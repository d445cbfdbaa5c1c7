namespace Farlane.Game;

/// <summary>In the air along a jump curve, free to steer and to attack.</summary>
public abstract class MotionLeapState : MotionState
{
    /// <summary>What he becomes on landing.</summary>
    protected QueuedMove Queued { get; set; }

    /// <summary>An attack takes over, so the targeting goes on.</summary>
    protected bool EndsInAttack { get; private set; }

    public override void Reset() => (Queued, EndsInAttack) = (default, false);

    public override bool IsFlying() => true;

    public override void Exit()
    {
        if (!EndsInAttack && TargetManager.instance() is { } targets && !targets.isFloorTargetingEnabled())
            targets.deactivate();
    }

    public override MotionState? OnAttack(Vector2 tap) => Attack(TargetManager.instance()?.getClosestTarget(tap));

    protected void EndLeap(in TransformParameters tParams)
    {
        if (!HasNoFloor(tParams))
            Kestro.AnimationControl?.OnLanding();
        EndOnGround(tParams, Queued);
    }

    protected MotionAttackState? Attack(Enemy? target)
    {
        if (target is null)
            return null;
        EndsInAttack = true;
        target.BeginAttack();
        return MotionAttackState.Create(target);
    }

    /// <summary>Changes lane within what is left of the flight. When that is too little it waits for the landing, and answers false.</summary>
    protected bool StrafeInAir(SideDirection direction)
    {
        float duration = Handling.StrafeDuration * Handling.AirStrafeDurationMultiplier;
        if (Physics.JumpTimeRemaining >= duration / 2)
            return MotionStrafeState.CreateHelper(direction, Math.Min(duration, Physics.JumpTimeRemaining));
        Queued = QueuedMove.Strafe(direction);
        return false;
    }
}
