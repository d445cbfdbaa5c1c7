namespace Farlane.Game;

/// <summary>A tap area that shows in the menu alone.</summary>
public class UIDumbButton_Logo : UIDumbButton
{
    protected override void Start()
    {
        base.Start();
        EventDispatch.RegisterInterest("StartGameState", this);
    }

    void Event_StartGameState(GameState.Mode mode) => Enabled = mode == GameState.Mode.Menu;
}
