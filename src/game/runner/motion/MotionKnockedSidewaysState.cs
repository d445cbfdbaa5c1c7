namespace Farlane.Game;

/// <summary>Pushed into the next lane by something that he grazed while changing lanes.</summary>
public sealed class MotionKnockedSidewaysState : MotionGroundStrafeState
{
    public static new MotionKnockedSidewaysState? Create(SideDirection direction) => BeginOnFoot<MotionKnockedSidewaysState>(direction);

    public override MotionState? OnKnockedSideways(SideDirection direction) => null;

    protected override void Announce() => EventDispatch.GenerateEvent("OnKestroStumble");

    protected override QueuedMove QueueStrafe(SideDirection direction) => QueuedMove.KnockSideways(direction);
}
