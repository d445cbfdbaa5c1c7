namespace Farlane.Game;

/// <summary>The player's inbox as it was last loaded. Marks and deletions change it at once, and the next load brings the server's state.</summary>
public sealed class MailboxManager : MonoSingleton<MailboxManager>
{
    /// <summary>Seconds of game time; the second after a load that failed.</summary>
    const float MinTimeBetweenCheckLoad = 30, MinTimeBetweenTries = 5;
    const string LocalisablePrefix = "###";

    /// <summary>Saved ids of the mails whose claims were sent and have not been answered.</summary>
    const string UnansweredProperty = "UnansweredClaims";

    public Action<int>? onUnreadMailChanged;
    public Action? onInboxLoaded;

    double lastTimeCheckInbox;

    /// <summary>How often the player has read, claimed or deleted a mail. An inbox that was asked for before would undo the last time.</summary>
    int m_changes;

    /// <summary>The newest first.</summary>
    public List<UserMessageData> inboxData { get; private set; } = [];

    public int UnreadMailCount { get; private set; }

    /// <summary>The last load has failed, or there has been none.</summary>
    public bool IsUnreachable { get; private set; } = true;

    /// <summary>"###ID" is a text of the game, and "###ID|a|b" that text filled in. Anything else stands as it is.</summary>
    public static string CheckLocalizableString(string input)
    {
        if (!input.StartsWith(LocalisablePrefix, StringComparison.Ordinal))
            return input;
        string[] parts = input[LocalisablePrefix.Length..].Split('|');

        // What stands for an unknown text repeats the sender's words, which must not serve as a format.
        if (QVLanguage.Strings.Find(parts[0]) is not { } text)
            return QVLanguage.Strings.GetForeignString(parts[0]);
        try
        {
            return parts.Length == 1 ? text : string.Format(text, (object[])parts[1..]);
        }
        catch (FormatException)
        {
            return text;
        }
    }

    protected override void Start()
    {
        LoadEvent.RegisterInterest(this);
        API.OnConnected += LoadData;
        if (API.Instance.IsConnect)
            LoadData();
    }

    public void LoadData()
    {
        lastTimeCheckInbox = Time.Now;
        (string? player, int changes) = (API.Instance.PlayerId, m_changes);
        API.Instance.GetUserInboxes(list =>
        {
            if (player != API.Instance.PlayerId)
                return;
            if (list is null || changes == m_changes)
                OnInboxDataLoaded(list);
            else
                LoadData();
        });
    }

    public void LoadForOtherPlayer()
    {
        OnInboxDataLoaded([]);
        LoadData();
    }

    public void CheckLoadData()
    {
        if (Time.Now - lastTimeCheckInbox > (IsUnreachable ? MinTimeBetweenTries : MinTimeBetweenCheckLoad))
            LoadData();
    }

    public UserMessageData? GetUnreadNotification() => inboxData.Find(mail => mail is { type: UserMessageData.TypeNotification, read: false });

    public void MakeInboxRead(int messageId)
    {
        m_changes++;
        Find(messageId)?.read = true;
        CalculateUnreadMail();
        API.Instance.MarkUserMessageRead(messageId);
    }

    /// <summary>The callback gets the mail whose gifts are now due, or null.</summary>
    public void ClaimGift(int messageId, Action<UserMessageData?> onDone)
    {
        bool wasSentBefore = PropertyStore.ActiveProperties.GetList(UnansweredProperty).Contains($"{messageId}");
        if (Find(messageId) is { IsOwed: true } owed)
        {
            OnAnswered(owed, isAnswered: true);
            return;
        }
        NoteClaim(messageId, isUnanswered: true);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        API.Instance.ClaimUserMessage(messageId, OnAnswered);

        void OnAnswered(UserMessageData? claimed, bool isAnswered)
        {
            // A refusal may mean that the earlier claim arrived: then the next load offers its gifts.
            if (isAnswered && (claimed is not null || !wasSentBefore))
                NoteClaim(messageId, isUnanswered: false);
            if (claimed is not null && Find(messageId) is { } mail)
            {
                m_changes++;
                mail.IsOwed = false;
                mail.claimed = true;
                mail.read = true;
                CalculateUnreadMail();
            }
            onDone(claimed);
        }
    }

    public void DeleteInbox(int messageId)
    {
        m_changes++;
        if (Find(messageId) is { } mail)
            inboxData.Remove(mail);
        API.Instance.DeleteUserMessage(messageId);
    }

    static void NoteClaim(int messageId, bool isUnanswered)
    {
        IEnumerable<string> ids = PropertyStore.ActiveProperties.GetList(UnansweredProperty).Where(id => id != $"{messageId}");
        PropertyStore.Store(UnansweredProperty, string.Join(',', isUnanswered ? ids.Append($"{messageId}") : ids));
    }

    UserMessageData? Find(int messageId) => inboxData.FindLast(mail => mail.id == messageId);

    void OnInboxDataLoaded(List<UserMessageData>? list)
    {
        IsUnreachable = list is null;
        if (list is null)
            return;
        inboxData = [.. list.OfType<UserMessageData>()];
        inboxData.ForEach(mail => mail.gifts.RemoveAll(gift => gift is null));
        if (PropertyStore.IsSaveGameLoaded())
            OfferOwedGifts(PropertyStore.ActiveProperties);
        CalculateUnreadMail();
        onInboxLoaded?.Invoke();
    }

    void OfferOwedGifts(ActiveProperties properties)
    {
        string[] unanswered = properties.GetList(UnansweredProperty);
        foreach (UserMessageData mail in inboxData.Where(mail => mail.claimed && unanswered.Contains($"{mail.id}")))
        {
            mail.IsOwed = true;
            mail.claimed = false;
            mail.read = false;
        }
    }

    /// <summary>The inbox may come before the save.</summary>
    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        OfferOwedGifts(properties);
        CalculateUnreadMail();
    }

    void CalculateUnreadMail()
    {
        int unread = inboxData.Count(static mail => mail.IsUnread);
        if (unread == UnreadMailCount)
            return;
        UnreadMailCount = unread;
        onUnreadMailChanged?.Invoke(unread);
    }
}
