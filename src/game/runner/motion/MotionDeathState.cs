namespace Farlane.Game;

/// <summary>He is dead, and nothing that he slides or falls into changes that.</summary>
public abstract class MotionDeathState : MotionState
{
    public override void Enter() => Runner.StrafeHelper = null;

    public override bool IsDead() => true;

    public override MotionState? OnFall() => null;

    public override MotionState? OnSplat(KestroAnimationControl.SplatType splatType, Hazard? hazard) => null;

    public override MotionState? OnSetPiece() => null;

    /// <summary>The death has played out: the run is over, but in the tutorial he is taken back to try again.</summary>
    protected static void DoDeath(bool bAllowRespawn, MotionStateMachine stateMachine)
    {
        if (TutorialSystem.instance() is { } tutorial && tutorial.isTrackTutorialEnabled())
            stateMachine.RequestState(new MotionRewindState(tutorial.getPreviousDialogStartPosition()));
        else
            GameState.RequestGameOver(bAllowRespawn);
    }
}
