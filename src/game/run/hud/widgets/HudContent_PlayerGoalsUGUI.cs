namespace Farlane.Game;

/// <summary>Stands in: the panel of goals before a run.</summary>
public sealed class HudContent_PlayerGoalsUGUI : Component
{
    public static bool CanShow => false;
}
