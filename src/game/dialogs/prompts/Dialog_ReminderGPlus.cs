namespace Farlane.Game;

/// <summary>Reminds of the achievements, and leads to them.</summary>
public sealed class Dialog_ReminderGPlus : DialogRoot
{
    public void DisplayAchievements() => MenuTriggers.Instance.DisplayAchievements();
}
