namespace Farlane.Game;

/// <summary>Stands in: reminders that the system shows while the game is closed.</summary>
public static class LocalNotifications
{
    public static void ResetLocalNotifications()
    {
    }

    public static void CacheLocalNotifications()
    {
    }
}
