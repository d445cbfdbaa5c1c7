namespace Farlane.Game;

/// <summary>
/// Asks whether the game may send notices: once for each player, on the main menu after so many runs or with the results of a new best
/// score, as the server has it, and whenever he presses the options' button. Whoever leaves it without an answer changes nothing.
/// </summary>
public sealed class Dialog_PushPrompt : Component
{
    const string ShownProperty = "PushPromptShown", DeclinedProperty = "PushPromptDeclined";

    public static bool PushPromptShown
    {
        get => PropertyStore.ActiveProperties.GetBool(ShownProperty);
        set => PropertyStore.Store(ShownProperty, value);
    }

    public static bool IsDeclined => PropertyStore.ActiveProperties.GetBool(DeclinedProperty);

    static bool MayAsk => !PushPromptShown && !TutorialSystem.IsTeaching && !AgeRestriction.IsRestricted(AgeRestriction.RestrictedFeature.PushNotif);

    static bool IsForBestScore => ScoreTracker.HighScoreAchived && ABTesting.GetTestValueAsInt(ABTesting.Tests.PUSH_AskOnPersonalBest) == 1;

    /// <summary>Without a number from the server nobody is asked there.</summary>
    static bool IsAfterEnoughRuns
        => ABTesting.GetTestValueAsInt(ABTesting.Tests.PUSH_RunsBeforeAskMainMenu) is > 0 and var runs
            && PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total) >= runs;

    public static void Display()
    {
        DialogStack.ShowDialog("Push Prompt Dialog");
        PushPromptShown = true;
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    /// <summary>The platform has the last word, with a question of its own where it has not been answered yet.</summary>
    public void Trigger_AcceptPushNotifications()
    {
        KeepAnswer(isDeclined: false);
        ZVPlugin.RequestNotificationPermissions();

        // Events schedule theirs when they are read.
        FestiveEventManager.Instance.refreshEventConfigs = true;
    }

    public void Trigger_DeclinePushNotifications()
    {
        KeepAnswer(isDeclined: true);
        LocalNotifications.ResetLocalNotifications();
    }

    protected override void Start() => EventDispatch.RegisterInterests(this, "GameOverFlowBegin", "MainMenuActive");

    static void KeepAnswer(bool isDeclined)
    {
        PropertyStore.Store(DeclinedProperty, isDeclined);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    static void Event_GameOverFlowBegin()
    {
        if (MayAsk && IsForBestScore && !DialogStack.IsDialogShown)
            Display();
    }

    static void Event_MainMenuActive()
    {
        if (MayAsk && IsAfterEnoughRuns)
            DialogQueue.Add(AskOnMenu);
    }

    /// <summary>Whoever has gone on meanwhile is asked another time.</summary>
    static void AskOnMenu()
    {
        if (MayAsk && MenuStack.GetCurrentPageEnum() == MenuEnums.menu_main)
            Display();
    }
}
