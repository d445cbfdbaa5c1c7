namespace Farlane.Game;

/// <summary>One mail of the inbox.</summary>
public sealed class UserMessageData
{
    public const int TypeInbox = 0, TypeNotification = 1;

    public int id;
    public int type;
    public string title = "";
    public string content = "";
    public bool read;
    public bool claimed;
    public List<GiftData> gifts = [];

    internal bool HasGiftsToClaim => !claimed && gifts.Count > 0;

    /// <summary>Also what was read and still holds a gift.</summary>
    internal bool IsUnread => !read || HasGiftsToClaim;

    /// <summary>The server has given its gifts away to this device, whom the answer never reached.</summary>
    internal bool IsOwed { get; set; }

    public sealed class GiftData
    {
        public string item = "";
        public int quantity;
    }
}
