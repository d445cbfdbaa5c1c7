namespace Farlane.Game;

/// <summary>Through a loop, corkscrew or sweep: faster than usual, and he can only change lanes.</summary>
public sealed class MotionSetPieceState : MotionState
{
    public static MotionSetPieceState Create() => Pool.Take<MotionSetPieceState>();

    public override void Enter()
    {
        TrackAction? action = Runner.CurrentSegment?.Get<TrackAction>();
        Physics.ClearJump();
        Kestro.AnimationControl?.StartActionSetPiece(action?.TrackActionCurrent ?? TrackAction.Action.windsurfing);
    }

    public override void Exit()
    {
        Kestro.AnimationControl?.StopSetPieceAnim();
        if (CharacterAnimationControl.Instance?.StateCharacter == STATE_CHARACTER.CAR)
            EventDispatch.GenerateEvent("OnStopActionSetPiece");
    }

    public override InterruptCode OnInterrupt(MotionStateMachine machine, MotionState newState) => InterruptCode.SuspendMe;

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        Physics.TargetSpeed = Physics.IdealSpeed * Handling.SetPieceDashPadSpeedMultiplier;
        LightweightTransform ground = FollowLane(tParams);

        // Its end went by while another state lay on top.
        if (!Runner.GetIsOnSetPiece())
            OnSetPieceEnd(tParams.StateMachine);
        return ground;
    }

    public override MotionState? OnStrafe(SideDirection direction)
    {
        MotionStrafeState.CreateHelper(direction, Handling.StrafeDuration);
        Kestro.AudioControl?.PlayStrafeSFX();
        return null;
    }

    public override void OnSetPieceEnd(MotionStateMachine machine) => machine.PopTopState();
}
