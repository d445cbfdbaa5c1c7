namespace Farlane.Game;

/// <summary>Stands in: the inbox, which is always empty.</summary>
public sealed class MailboxManager
{
    public Action<int>? onUnreadMailChanged;
    public Action? onInboxLoaded;

    public static MailboxManager Instance { get; } = new();

    public int unreadMailCount => 0;

    public void CheckLoadData()
    {
    }

    public object? GetUnreadNotification() => null;
}
