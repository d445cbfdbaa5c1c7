namespace Farlane.Game;

// The controller's messages. Each is put to the current state, whose answer is requested.
public sealed partial class KestroSplineTracker
{
    static BossBattleSystem? Battle => BossBattleSystem.Instance is { } battle && battle.IsEnabled() ? battle : null;

    public bool IsReadyForGesture(MotionState.GestureType gesture) =>
        Enabled && InternalMotionState.HasActiveState && Battle?.IsGestureValid(gesture) != false;

    public void RequestJumpMotion() => InternalMotionState.RequestState(MotionJumpState.Create());

    void Jump() => InternalMotionState.RequestState(StateFor(MotionState.GestureType.Jump)?.OnJump());

    void Roll() => InternalMotionState.RequestState(StateFor(MotionState.GestureType.Roll)?.OnRoll());

    void Dive() => InternalMotionState.RequestState(StateFor(MotionState.GestureType.Dive)?.OnDive());

    void Strafe(SideDirection direction)
    {
        if (Battle?.IsGestureStrafeFlipped() == true)
            direction = direction == SideDirection.Left ? SideDirection.Right : SideDirection.Left;
        InternalMotionState.RequestState(StateFor(MotionState.GestureType.Strafe)?.OnStrafe(direction));
    }

    void Tap(Vector2 point) => InternalMotionState.RequestState(StateFor(MotionState.GestureType.Tap)?.OnAttack(point));

    void OnStrafe() => Kestro.fireStrafeEvent(InternalTracker!);

    /// <summary>The state that shall answer, if any. One that is pending begins first: its turn would swallow the answer.</summary>
    MotionState? StateFor(MotionState.GestureType gesture)
    {
        if (!IsReadyForGesture(gesture) || (InternalTracker is null && !IsSpringJumping))
            return null;
        InternalMotionState.ActivatePendingState();
        return State;
    }
}
