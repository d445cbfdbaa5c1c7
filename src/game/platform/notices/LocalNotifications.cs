namespace Farlane.Game;

/// <summary>
/// Reminders that the device shows. For a player who is too young for them nothing happens here, not even cancelling. For one who has
/// said no nothing is scheduled or shown.
/// </summary>
public static class LocalNotifications
{
    const string Title = "Farlane";
    const string Channel = "mirn_common_notif";

    /// <summary>In the order of <see cref="TYPE"/>.</summary>
    static readonly string[] localizationKeys = ["DUMMY_TEXT", "FULL_TICKETS", "EVENT_ABOUT_TO_START", "EVENT_ABOUT_TO_END", "EVENT_COMING_SOON"];

    public enum TYPE
    {
        DUMMY_NOTIF,
        TICKETS_READY,
        EVENT_ABOUT_TO_START,
        EVENT_ABOUT_TO_END,
        EVENT_COMING_SOON,
    }

    /// <summary>They keep the three notices of one live event apart.</summary>
    [Flags]
    public enum NotificationTypeFlags
    {
        EVENT_COMING_SOON = 0x10000000,
        EVENT_ABOUT_TO_END = 0x20000000,
        EVENT_ABOUT_TO_START = 0x40000000,
    }

    /// <summary>Also to a player who has said no, and may change his mind.</summary>
    public static bool AreAvailable => Device is not null;

    static ILocalNotices? Device
        => AgeRestriction.IsRestricted(AgeRestriction.RestrictedFeature.PushNotif) ? null : Loop.Doors.Platform.Sdk<ILocalNotices>();

    static ILocalNotices? Notices => Dialog_PushPrompt.IsDeclined ? null : Device;

    public static void Initialize() => Device?.Initialise(isHandled: false, startId: 0, autoIncrement: false);

    public static void ResetLocalNotifications() => Device?.CancelAll();

    public static void ScheduleLocalNotification(int timeInSecs, TYPE notifType) => ScheduleIn(TimeSpan.FromSeconds(timeInSecs), notifType);

    public static void ScheduleLocalNotification(double addDays, double addHours, TYPE notifType)
        => ScheduleIn(TimeSpan.FromDays(addDays) + TimeSpan.FromHours(addHours), notifType);

    /// <param name="date">In UTC, as all dates of live events are.</param>
    public static void ScheduleLocalEventNotification(DateTime date, TYPE notifType, int uniqueIntegerId, string eventDisplayName)
    {
        if (Notices is not { } notices)
            return;
        int id = GenerateUniqueNotificationId(notifType, uniqueIntegerId);
        Log.Info($"Schedule event {eventDisplayName} type {notifType} at {date} with unique notification id {id}");
        string text = QVLanguage.Strings.Format(localizationKeys[(int)notifType], eventDisplayName);
        notices.Schedule(id, DateTime.SpecifyKind(date, DateTimeKind.Utc), Title, text, Channel);
    }

    public static int GenerateUniqueNotificationId(TYPE notifType, int uniqueIntegerId) => uniqueIntegerId | notifType switch
    {
        TYPE.EVENT_COMING_SOON => (int)NotificationTypeFlags.EVENT_COMING_SOON,
        TYPE.EVENT_ABOUT_TO_END => (int)NotificationTypeFlags.EVENT_ABOUT_TO_END,
        TYPE.EVENT_ABOUT_TO_START => (int)NotificationTypeFlags.EVENT_ABOUT_TO_START,
        _ => 0,
    };

    public static void SendNotification(string alertBody, TYPE notifType) => Notices?.Post((int)notifType, Title, alertBody);

    public static string getLocalizedString(TYPE notifType) => QVLanguage.Strings.GetString(localizationKeys[(int)notifType]);

    // This platform keeps its notices itself, so there is nothing to cache.
    public static void CacheLocalNotifications() { }
    public static void ClearCachedNotifications() { }
    public static void CacheNotification(DateTime fireDate, string title, string body, TYPE notifType) { }

    static void ScheduleIn(TimeSpan wait, TYPE notifType)
        => Notices?.Schedule((int)notifType, (Time.UtcNow + wait).ToLocalTime(), Title, getLocalizedString(notifType), Channel);
}
