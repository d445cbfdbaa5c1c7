namespace Farlane.Game;

/// <summary>Stands in: the badges that mark what is new.</summary>
public sealed class NotificationManager : Component
{
    public static void ResetNotificationsViewed() { }
}
