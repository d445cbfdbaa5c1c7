namespace Farlane.Game;

/// <summary>A jump: the standard curve on top of the lane.</summary>
public sealed class MotionJumpState : MotionLeapState
{
    bool m_tutorialForcePause;

    static bool IsAutoJump => Kestro.Controller?.isAutoJumpActive() == true;

    public static MotionJumpState Create() => Pool.Take<MotionJumpState>();

    public override void Reset()
    {
        base.Reset();
        m_tutorialForcePause = false;
    }

    /// <summary>Holds him at the apex.</summary>
    public void PauseJump(bool pause) => m_tutorialForcePause = pause;

    public override void Enter()
    {
        if (TargetManager.instance() is { } targets && !targets.isFloorTargetingEnabled())
            targets.activate();
        Physics.StartJump();
        CharacterAnimationControl.Instance?.ExcuteMotionJumpEnter(new(0, 0));
        EventDispatch.GenerateEvent("OnJump");
    }

    public override void Exit()
    {
        base.Exit();
        CharacterAnimationControl.Instance?.MotionJumpExit();
        Kestro.Controller?.deactivateAutoJump();
    }

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        LightweightTransform ground = FollowLane(tParams);
        bool hasLanded = Physics.UpdateJump(m_tutorialForcePause || (tParams.OverGap && SpeedBoost.IsOn));
        LightweightTransform result = Above(ground, Physics.JumpHeight);

        if (AutoAttack() is { } attack)
            tParams.StateMachine.RequestState(attack);
        else if (hasLanded)
            Land(tParams);
        return result;
    }

    public override MotionState? OnStrafe(SideDirection direction)
    {
        CharacterAnimationControl.Instance?.ActionHopCharacter(direction);
        if (StrafeInAir(direction))
            Kestro.AudioControl?.PlayStrafeSFX();
        return null;
    }

    public override MotionState? OnStumble()
    {
        Queued = QueuedMove.Stumble;
        return null;
    }

    public override MotionState? OnDive() => SpeedBoost.HoldsRunner ? null : CreateDiveState(null);

    public override MotionState? OnAttack(Vector2 tap) => IsAutoJump ? null : base.OnAttack(tap);

    public override MotionState? OnSetPiece() => CreateDiveState(base.OnSetPiece());

    public override MotionState? OnSpring(SpringTV.Type springType, int destination, SpringTV.CreateFlags createFlags)
    {
        MotionState? spring = base.OnSpring(springType, destination, createFlags);
        return SpeedBoost.IsOn ? spring : CreateDiveState(spring);
    }

    static MotionDiveState CreateDiveState(MotionState? postDiveState) => MotionDiveState.Create(Physics.JumpHeight, postDiveState);

    MotionAttackState? AutoAttack()
    {
        if (!IsAutoJump || TargetManager.instance() is not { } targets || Physics.JumpHeight < targets.getAutoAttackHeight())
            return null;
        return Attack(targets.getAutoAttackTarget());
    }

    void Land(in TransformParameters tParams)
    {
        EndLeap(tParams);
        Kestro.AnimationControl?.StopJumpAnim();
    }
}
