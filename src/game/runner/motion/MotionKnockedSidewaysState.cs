namespace Farlane.Game;

/// <summary>Pushed into the next lane by something that he grazed while changing lanes.</summary>
public sealed class MotionKnockedSidewaysState : MotionGroundStrafeState
{
    MotionKnockedSidewaysState(SideDirection direction) : base(direction) { }

    public static new MotionKnockedSidewaysState? Create(SideDirection direction) => Begin(new MotionKnockedSidewaysState(direction));

    public override MotionState? OnKnockedSideways(SideDirection direction) => null;

    protected override void Announce() => EventDispatch.GenerateEvent("OnKestroStumble");

    protected override MotionState? CreateNewStrafe(SideDirection direction) => Create(direction);
}
