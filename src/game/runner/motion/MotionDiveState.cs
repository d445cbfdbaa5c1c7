namespace Farlane.Game;

/// <summary>Straight down out of the air. He lands in a roll, unless something else is waiting.</summary>
/// <param name="destination">A spring or set piece that he met in the air; nothing takes its place.</param>
public sealed class MotionDiveState(float initialJumpHeight, MotionState? destination) : MotionState
{
    float m_jumpHeight = initialJumpHeight;
    MotionState? m_destination = destination;
    Func<MotionState?>? m_queuedState;

    public float DiveTimeRemaining => m_jumpHeight / Handling.DiveSpeed;

    public override bool IsFlying() => true;

    public override bool IsSpringing() => m_destination is MotionSpringState;

    public override void Enter() => Runner.StrafeHelper = Runner.StrafeHelper?.ContinueInTime(DiveTimeRemaining);

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        LightweightTransform ground = FollowLane(tParams);
        float height = m_jumpHeight - Handling.DiveSpeed * Time.Delta;
        Physics.JumpHeight = m_jumpHeight = Math.Max(height, 0);
        if (height < 0)
            Land(tParams);
        return Above(ground, m_jumpHeight);
    }

    public override MotionState? OnStrafe(SideDirection direction)
    {
        m_queuedState ??= () => StrafeOrRoll(direction);
        return null;
    }

    public override MotionState? OnStumble()
    {
        m_queuedState = static () => new MotionStumbleState();
        return null;
    }

    public override MotionState? OnSetPiece()
    {
        m_destination = base.OnSetPiece();
        return null;
    }

    static MotionState StrafeOrRoll(SideDirection direction) => MotionGroundStrafeState.Create(direction) ?? (MotionState)new MotionRollState();

    void Land(in TransformParameters tParams)
    {
        bool hasFloor = !HasNoFloor(tParams);
        EndOnGround(tParams, NextState);
        if (!hasFloor)
            return;
        Runner.Object.Send("OnSlam");
        BehindCamera.Instance?.ForceAttackEndCamera();
    }

    MotionState? NextState()
    {
        if (m_destination is not null)
            return m_destination;
        MotionState next = m_queuedState?.Invoke() ?? new MotionRollState();

        // He has been a ball since the jump, and only a roll would ever unroll him.
        if (next is not MotionRollState)
            Runner.Object.Send("StopRollAnim");
        return next;
    }
}
