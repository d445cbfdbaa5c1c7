namespace Farlane.Game;

/// <summary>A lane change on foot.</summary>
public class MotionGroundStrafeState : MotionStrafeState
{
    const float Smoothness = 3;

    // The lane tracker's own easing does the rest, so that he is free for the next move sooner.
    const float CompleteAt = 0.8f;

    QueuedMove m_queuedMove;

    /// <summary>Null at the edge of the road.</summary>
    public static MotionGroundStrafeState? Create(SideDirection direction) => BeginOnFoot<MotionGroundStrafeState>(direction);

    public override void Reset()
    {
        base.Reset();
        m_queuedMove = default;
    }

    public override void Enter()
    {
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
        m_queuedMove = QueueStrafe(direction);
        return null;
    }

    public override MotionState? OnKnockedSideways(SideDirection direction) => MotionKnockedSidewaysState.Create(direction);

    public override MotionState? OnJump() => SpeedBoost.HoldsRunner ? null : MotionJumpState.Create();

    public override MotionState? OnRoll()
    {
        if (MotionRollState.CanBegin)
            m_queuedMove = QueuedMove.Roll;
        return null;
    }

    public override MotionState? OnStumble() => MotionStumbleState.Create();

    protected static T? BeginOnFoot<T>(SideDirection direction) where T : MotionGroundStrafeState, new() =>
        Begin(Take<T>(direction, Handling.StrafeDuration, Smoothness));

    protected virtual void Announce() => Kestro.AudioControl?.PlayHopSFX();

    protected virtual QueuedMove QueueStrafe(SideDirection direction) => QueuedMove.Strafe(direction);

    void OnStrafeCompletion(in TransformParameters tParams)
    {
        Runner.StrafeHelper = null;
        if (m_queuedMove.IsNone)
            Kestro.AnimationControl?.EndHop();
        EndOnGround(tParams, m_queuedMove);
    }
}
