namespace Farlane.Game;

/// <summary>Reminds of the achievements, and leads to them. Who has opened them by himself needs no reminder.</summary>
public sealed class Dialog_ReminderGPlus : DialogRoot
{
    public static bool Display()
    {
        DialogStack.ShowDialog("Reminder Achievements Dialog");
        return true;
    }

    public static bool ValidToDisplay() => Community.GamesService?.LocalUser is not null;

    public void DisplayAchievements() => MenuTriggers.Instance.DisplayAchievements();

    protected override void Start()
    {
        base.Start();
        EventDispatch.RegisterInterest("RequestAchievementDisplay", this);
    }

    void Event_RequestAchievementDisplay()
    {
        if (ValidToDisplay())
            Get<DialogTriggerController>()?.MarkDialogAsShownNow();
    }
}
