namespace Farlane.Game;

/// <summary>Straight down out of the air. He lands in a roll, unless something else is waiting.</summary>
public sealed class MotionDiveState : MotionState
{
    float m_jumpHeight;
    MotionState? m_destination;
    QueuedMove m_queuedMove;

    public float DiveTimeRemaining => m_jumpHeight / Handling.DiveSpeed;

    /// <param name="destination">A spring or set piece that he met in the air; nothing takes its place.</param>
    public static MotionDiveState Create(float initialJumpHeight, MotionState? destination)
    {
        MotionDiveState dive = Pool.Take<MotionDiveState>();
        (dive.m_jumpHeight, dive.m_destination) = (initialJumpHeight, destination);
        return dive;
    }

    public override void Reset() => m_queuedMove = default;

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
        if (m_queuedMove.IsNone)
            m_queuedMove = QueuedMove.Strafe(direction);
        return null;
    }

    public override MotionState? OnStumble()
    {
        m_queuedMove = QueuedMove.Stumble;
        return null;
    }

    public override MotionState? OnSetPiece()
    {
        m_destination = base.OnSetPiece();
        return null;
    }

    void Land(in TransformParameters tParams)
    {
        if (HasNoFloor(tParams))
        {
            EndOnGround(tParams);
            return;
        }
        tParams.StateMachine.RequestState(NextState());
        tParams.StateMachine.PopTopState();
        Kestro.AnimationControl?.OnSlam();
        Kestro.AudioControl?.OnSlam();
        BehindCamera.Instance?.ForceAttackEndCamera();
    }

    MotionState? NextState()
    {
        if (m_destination is not null)
            return m_destination;
        MotionState next = m_queuedMove.Begin() ?? MotionRollState.Create();

        // He has been a ball since the jump, and only a roll would ever unroll him.
        if (next is not MotionRollState)
            Kestro.AnimationControl?.StopRollAnim();
        return next;
    }
}
