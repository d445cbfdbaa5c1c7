namespace Farlane.Game;

/// <summary>On a courier, whose template cannot name the HUD: passes the end of his intro on to the panel of goals.</summary>
public sealed class GoalsReceiver : Component
{
    public void OnClick() => HudContent_PlayerGoalsUGUI.Instance?.Show();
}
