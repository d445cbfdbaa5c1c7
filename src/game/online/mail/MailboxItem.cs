namespace Farlane.Game;

/// <summary>One row of the mailbox.</summary>
public sealed class MailboxItem : Component
{
    public const int LongestTitle = 32;

    const int LongestPreview = 56;

    /// <summary>Of Han, kana and Hangul, which are much wider.</summary>
    const int LongestWidePreview = 34;

    static readonly Colour s_unreadTint = new(1, .92f, .016f);

    [Authored] Image imageIcon = null!;
    [Authored] Text textTitle = null!;
    [Authored] Text textContent = null!;
    [Authored] Sprite spriteMailOpened = null!;
    [Authored] Sprite spriteMailClosed = null!;
    [Authored] SceneObject m_giftMark = null!;

    UserMessageData m_mail = null!;

    public void SetData(UserMessageData data)
    {
        m_mail = data;
        textTitle.Content = ForeignText.Line(MailboxManager.CheckLocalizableString(data.title), LongestTitle);
        string content = MailboxManager.CheckLocalizableString(data.content);
        textContent.Content = ForeignText.Line(content, content.AsSpan().ContainsAnyInRange('\u2E80', '\uFFEF') ? LongestWidePreview : LongestPreview);
        m_giftMark.Active = data.HasGiftsToClaim;
        SetReadStatus(data.read);
    }

    public void OnItemClicked() => Dialog_MessageGift.Display(m_mail);

    void SetReadStatus(bool isRead)
    {
        imageIcon.Sprite = isRead ? spriteMailOpened : spriteMailClosed;
        imageIcon.Colour = isRead ? Colour.White : s_unreadTint;
    }
}
