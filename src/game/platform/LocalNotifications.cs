namespace Farlane.Game;

/// <summary>Stands in: reminders that the system shows while the game is closed.</summary>
public static class LocalNotifications
{
    public enum TYPE
    {
        DUMMY_NOTIF,
        TICKETS_READY,
    }

    public static void ScheduleLocalNotification(int timeInSecs, TYPE notifType)
    {
    }

    public static void Initialize()
    {
    }

    public static void ResetLocalNotifications()
    {
    }

    public static void CacheLocalNotifications()
    {
    }
}
