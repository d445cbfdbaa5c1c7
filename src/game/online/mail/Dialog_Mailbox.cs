namespace Farlane.Game;

/// <summary>Lists the inbox.</summary>
public sealed class Dialog_Mailbox : DialogRoot
{
    [Authored] SceneObject mailboxItemPrefab = null!;
    [Authored] SceneObject mailboxItemContainer = null!;
    [Authored] SceneObject contentMailEmpty = null!;
    [Authored] SceneObject m_unreachable = null!;
    [Authored] QVButton m_done = null!;

    static MailboxManager Mailbox => MailboxManager.Instance;

    protected override void Start()
    {
        base.Start();
        Mailbox.onInboxLoaded += CreateMailboxItems;

        // A mail may have been read, claimed or deleted in the dialog above.
        DialogStack.OnDialogClosed += _ => CreateMailboxItems();
    }

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        Mailbox.CheckLoadData();
        CreateMailboxItems();
    }

    protected override void Step()
    {
        base.Step();
        if (!IsShowing)
            return;
        if (Mailbox.IsUnreachable && Internet.ConnectionAvailable())
            Mailbox.CheckLoadData();
        m_unreachable.Active = Mailbox.IsUnreachable;
        contentMailEmpty.Active = Mailbox is { inboxData.Count: 0, IsUnreachable: false };
    }

    void CreateMailboxItems()
    {
        if (!IsShowing)
            return;
        mailboxItemContainer.DestroyChildren();

        // Enter opens what is unread before it closes the mailbox.
        UserMessageData? next = Mailbox.inboxData.Find(static mail => mail.IsUnread);
        m_done.IsMain = next is null;
        foreach ((int index, UserMessageData mail) in Mailbox.inboxData.Index())
        {
            SceneObject row = mailboxItemPrefab.Copy(mailboxItemContainer);
            row.Name = $"Letter {index + 1}";
            row.Need<MailboxItem>().SetData(mail);
            row.Need<QVButton>().IsMain = mail == next;
        }
    }
}
