namespace Farlane.Game;

/// <summary>A tap area of the menu that starts a run.</summary>
public sealed class UIDumbButton_StartGame : UIDumbButton_Logo
{
    protected override void Event_ButtonSelected() => MenuTriggers.Instance.Trigger_StartGame();
}
