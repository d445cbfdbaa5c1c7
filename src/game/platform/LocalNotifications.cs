/*
 * Takes requests to schedule, cache and reset reminders and does nothing with them: the methods
 * are empty, so callers can use them without checking the platform, and no reminder results from a
 * call.
 */
namespace Farlane.Game;

/// <summary>Stands in: reminders that the system shows while the game is closed.</summary>
public static class LocalNotifications
{
    public enum TYPE
    {
        DUMMY_NOTIF,
        TICKETS_READY,
        EVENT_ABOUT_TO_START,
        EVENT_ABOUT_TO_END,
        EVENT_COMING_SOON,
    }

    public static void ScheduleLocalEventNotification(DateTime date, TYPE notifType, int eventId, string eventTitle)
    {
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
