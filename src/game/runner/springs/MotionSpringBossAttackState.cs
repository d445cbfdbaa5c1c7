using Gesture = Farlane.Game.BossBattleSystem.GestureSettings.Types;

namespace Farlane.Game;

/// <summary>He hangs before the boss. The player's gestures are handed to the battle, which judges them.</summary>
public sealed class MotionSpringBossAttackState : MotionSpringState
{
    bool m_hasVerdict;

    public override void Enter()
    {
        base.Enter();
        EventDispatch.RegisterInterests(this, "BossSpringGestureSuccess", "BossSpringGestureFailure");
    }

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        // A battle that is over or gone will give no verdict any more.
        if (!m_hasVerdict && BossBattleSystem.Instance?.CurrentPhase?.Type != BossBattleSystem.Phase.Types.Vulnerable)
            Event_BossSpringGestureFailure();
        if (m_hasVerdict)
            tParams.StateMachine.RequestState(new MotionSpringBossFinishState());
        return tParams.CurrentTransform;
    }

    public override MotionState? OnJump() => Relay(Gesture.Up);

    public override MotionState? OnRoll() => Relay(Gesture.Down);

    public override MotionState? OnStrafe(SideDirection direction) => Relay(direction == SideDirection.Left ? Gesture.Left : Gesture.Right);

    /// <summary>The reticule adds the tap's timing.</summary>
    public override MotionState? OnAttack(Vector2 tap)
    {
        EventDispatch.GenerateEvent("OnGestureInput", Gesture.TapOnScreen);
        return null;
    }

    static MotionState? Relay(Gesture swipe)
    {
        EventDispatch.GenerateEvent("OnBossGestureInput", 0f, (int)swipe);
        return null;
    }

    void Event_BossSpringGestureSuccess()
    {
        m_hasVerdict = true;
        EventDispatch.GenerateEvent("OnBossAttackGestureEndSuccess");
    }

    void Event_BossSpringGestureFailure()
    {
        m_hasVerdict = true;
        EventDispatch.GenerateEvent("OnBossAttackGestureEndFailure", Physics.JumpTimeRemaining);
    }
}
