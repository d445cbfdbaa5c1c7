namespace Farlane.Game;

/// <summary>Skims over a gap, and keeps the dash or head start from ending until there is floor again.</summary>
public sealed class MotionGlideState : MotionState
{
    public override void Enter()
    {
        DashMonitor.Instance?.preventExit();
        HeadstartMonitor.Instance?.preventExit();
        Kestro.AnimationControl?.StartGlideAnim();
    }

    public override void Exit()
    {
        DashMonitor.Instance?.permitExit();
        HeadstartMonitor.Instance?.permitExit();
        Kestro.AnimationControl?.StopGlideAnim();
    }

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        Physics.ClearJump();
        LightweightTransform ground = FollowLane(tParams);
        if (!tParams.OverGap)
            tParams.StateMachine.PopTopState();
        return ground;
    }

    public override MotionState? OnStrafe(SideDirection direction) => MotionGroundStrafeState.Create(direction);
}
