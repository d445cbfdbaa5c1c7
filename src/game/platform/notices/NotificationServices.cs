namespace Farlane.Game;

public static class NotificationServices
{
    /// <summary>This platform clears the messages that it has shown by itself.</summary>
    public static void ClearRemoteNotifications()
    {
    }
}
