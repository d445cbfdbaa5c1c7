namespace Farlane.Game;

/// <summary>
/// Has the platform ask for leave to notify, once a session, unless the player has told the game no. The answer comes as a message to
/// this object.
/// </summary>
public sealed class RemoteNotificationPermissions : MonoSingleton<RemoteNotificationPermissions>
{
    const string AnswerPreference = "HasAcceptedPermissions";
    const int LeastBoots = 2;
    const float HoursBetweenDialogs = 168;

    bool m_requestedThisSession;

    /// <summary>The platform's last answer.</summary>
    public static bool IsGranted => Preferences.Text(AnswerPreference) == "true";

    /// <summary>True at most once in so many hours.</summary>
    public static bool CheckPermissionToTriggerTimeSpanHours(string lockName, float hoursToLock)
    {
        DateTime now = Time.UtcNow;
        if (DateTime.TryParse(Preferences.Text(lockName), out DateTime stamp) && (now - stamp).TotalHours < hoursToLock)
            return false;
        Preferences.Set(lockName, $"{now:G}");
        return true;
    }

    public void AskPermissionForNotifications()
    {
        if (m_requestedThisSession || AgeRestriction.IsRestricted(AgeRestriction.RestrictedFeature.PushNotif))
            return;
        m_requestedThisSession = true;
        if (!Dialog_PushPrompt.IsDeclined)
            ZVPlugin.RequestNotificationPermissions();
    }

    public bool ShouldShowPermissionDialog()
        => !m_requestedThisSession
            && Preferences.Number("BootCount", missing: -1) >= LeastBoots
            && CheckPermissionToTriggerTimeSpanHours("GeneralNotificationLastPressed", HoursBetweenDialogs);

    public void OnAcceptedPermissions(string text) => Preferences.Set(AnswerPreference, "true");

    public void OnDismissedPermissions(string text) => Preferences.Set(AnswerPreference, "false");

    protected override void Wake()
    {
        base.Wake();
        EventDispatch.RegisterInterest("MainMenuActive", this);
    }

    void Event_MainMenuActive() => AskPermissionForNotifications();
}
