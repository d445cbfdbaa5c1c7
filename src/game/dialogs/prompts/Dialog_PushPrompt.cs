namespace Farlane.Game;

/// <summary>
/// Asks whether the game may send notices: once for each player, with the results of a new best score, and whenever he presses the
/// options' button. Whoever leaves it without an answer changes nothing.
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

    static bool IsDue
        => ScoreTracker.HighScoreAchived
            && ABTesting.GetTestValueAsInt(ABTesting.Tests.PUSH_AskOnPersonalBest) == 1
            && !PushPromptShown
            && !TutorialSystem.IsTeaching
            && !AgeRestriction.IsRestricted(AgeRestriction.RestrictedFeature.PushNotif);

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

    protected override void Start() => EventDispatch.RegisterInterest("GameOverFlowBegin", this);

    static void KeepAnswer(bool isDeclined)
    {
        PropertyStore.Store(DeclinedProperty, isDeclined);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    static void Event_GameOverFlowBegin()
    {
        if (IsDue && !DialogStack.IsDialogShown)
            Display();
    }
}
