namespace Farlane.Game;

/// <summary>A lane change on foot.</summary>
public class MotionGroundStrafeState : MotionStrafeState
{
    const float Smoothness = 3;

    // The lane tracker's own easing does the rest, so that he is free for the next move sooner.
    const float CompleteAt = 0.8f;

    Func<MotionState?>? m_nextStateMaker;

    protected MotionGroundStrafeState(SideDirection direction) : base(direction, Handling.StrafeDuration, Smoothness) { }

    /// <summary>Null at the edge of the road.</summary>
    public static MotionGroundStrafeState? Create(SideDirection direction) => Begin(new MotionGroundStrafeState(direction));

    public override void Enter()
    {
        EventDispatch.GenerateEvent("OnStrafe");
        CharacterAnimationControl.Instance?.ActionHopCharacter(StrafeDirection);
        Announce();
    }

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        Physics.ClearJump();
        LightweightTransform ground = FollowLane(tParams);

        // A respawn takes the lane change away.
        if (Progress >= CompleteAt || HasNoFloor(tParams) || Runner.StrafeHelper != this)
            OnStrafeCompletion(tParams);
        return ground;
    }

    public override MotionState? OnStrafe(SideDirection direction)
    {
        if (StrafeTimer <= Handling.DoubleStrafeCutoffTime)
            return Create(direction);
        m_nextStateMaker = () => CreateNewStrafe(direction);
        return null;
    }

    public override MotionState? OnKnockedSideways(SideDirection direction) => MotionKnockedSidewaysState.Create(direction);

    public override MotionState? OnJump() => SpeedBoost.HoldsRunner ? null : new MotionJumpState();

    public override MotionState? OnRoll()
    {
        if (MotionRollState.CanBegin)
            m_nextStateMaker = static () => new MotionRollState();
        return null;
    }

    public override MotionState? OnStumble() => new MotionStumbleState();

    protected virtual void Announce() => Kestro.AudioControl?.PlayHopSFX();

    protected virtual MotionState? CreateNewStrafe(SideDirection direction) => Create(direction);

    void OnStrafeCompletion(in TransformParameters tParams)
    {
        Runner.StrafeHelper = null;
        EndOnGround(tParams, m_nextStateMaker);
    }
}
