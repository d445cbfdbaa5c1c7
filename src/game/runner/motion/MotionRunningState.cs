namespace Farlane.Game;

/// <summary>On his feet and free to make any move.</summary>
public abstract class MotionRunningState : MotionState
{
    public override MotionState? OnJump() => SpeedBoost.HoldsRunner ? null : MotionJumpState.Create();

    public override MotionState? OnRoll() => MotionRollState.CanBegin ? MotionRollState.Create() : null;

    public override MotionState? OnStrafe(SideDirection direction) => MotionGroundStrafeState.Create(direction);

    /// <summary>A tap on an enemy from the ground is a jump that turns into the attack by itself.</summary>
    public override MotionState? OnAttack(Vector2 tap)
    {
        if (TargetManager.instance() is not { } targets || !targets.isFloorTargetingEnabled())
            return null;
        if (targets.getClosestTarget(tap) is not { } target)
            return null;
        Kestro.Controller?.activateAutoJump();
        target.BeginAttack();
        targets.setAutoAttackTarget(target);
        return MotionJumpState.Create();
    }
}
