namespace Farlane.Game;

/// <summary>Reminds of the achievements, and leads to them.</summary>
public sealed class Dialog_ReminderGPlus : DialogRoot
{
    public static bool Display()
    {
        DialogStack.ShowDialog("Reminder Achievements Dialog");
        return true;
    }

    public static bool ValidToDisplay() => Community.GamesService?.LocalUser is not null;

    public void DisplayAchievements() => MenuTriggers.Instance.DisplayAchievements();
}
