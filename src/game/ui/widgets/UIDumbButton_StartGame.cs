namespace Farlane.Game;

/// <summary>A tap area of the menu that asks for the game.</summary>
public sealed class UIDumbButton_StartGame : UIDumbButton_Logo
{
    protected override void Event_ButtonSelected() => GameState.RequestMode(GameState.Mode.Game);
}
