using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>One mail. Its gifts are granted when the server has confirmed the claim, which it does once.</summary>
public sealed class Dialog_MessageGift : DialogRoot
{
    const int LongestContent = 2000, MostGiftsShown = 20;

    [Authored] Text mailTitle = null!;
    [Authored] Text mailContent = null!;
    [Authored] ScrollView m_sheet = null!;
    [Authored] Text m_replacedNote = null!;
    [Authored] SceneObject detailList = null!;
    [Authored] SceneObject detailItemPrefab = null!;
    [Authored] SceneObject actionContentButton = null!;
    [Authored] SceneObject closeContentButton = null!;
    [Authored] SceneObject mailDeleteButton = null!;
    [Authored] AudioClip? m_claimedAudio;

    UserMessageData currentSelectedMailData = new();
    bool m_isClaiming;

    static MailboxManager Mailbox => MailboxManager.Instance;

    public static void Display(UserMessageData data)
        => DialogStack.ShowDialog("s_dialog_message_gift")?.Need<Dialog_MessageGift>().ShowMailContent(data);

    /// <summary>Nobody loses the gift of a notification by closing it.</summary>
    public override void OnBack()
    {
        if (currentSelectedMailData is { type: not UserMessageData.TypeInbox, HasGiftsToClaim: true })
            OnMailContentActionButtonClicked();
    }

    public void OnMailContentActionButtonClicked()
    {
        UserMessageData mail = currentSelectedMailData;
        if (m_isClaiming || !mail.HasGiftsToClaim)
            return;
        Log.Info($"Claim {mail.id}");
        m_isClaiming = true;
        ScreenBlockController.Instance.Block(true);
        Mailbox.ClaimGift(mail.id, claimed => OnClaimAnswered(mail, claimed));
    }

    public void OnMailDeleteButtonClicked()
    {
        int id = currentSelectedMailData.id;
        Dialog_Message.ShowMessageYesNo(
            QVLanguage.Strings.GetString("MAILBOX_DELETE_TITLE"), QVLanguage.Strings.GetString("MAILBOX_DELETE_BODY"), Delete, onNoClicked: null);

        void Delete()
        {
            Mailbox.DeleteInbox(id);
            Dismiss();
        }
    }

    static void ClaimGift(UserMessageData.GiftData[] gifts)
    {
        // Before the grants, or everything that is sold once would be listed as owned already.
        if (gifts.Length > 1)
            Dialog_BundlePurchaseComplete.Display(gifts.Take(MostGiftsShown).Select(gift => (gift.item, gift.quantity)));
        PropertyStore.SaveAfter(() => Array.ForEach(gifts, Grant));
        Community.ReSyncData();
    }

    static void Grant(UserMessageData.GiftData gift)
    {
        if (Gifts.StarsInPlaceOf(gift.item) is { } stars)
        {
            Gifts.Grant(CashStoreId, stars);
            Log.Info($"Add cash successfully {stars}");
        }
        else if (Gifts.Grant(gift.item, gift.quantity) == Gifts.Outcome.Granted)
            Log.Info($"Claim item: {Gifts.TitleOf(gift.item)}");
        else
        {
            Log.Warning($"Item not found: {Gifts.TitleOf(gift.item)}");
            Gifts.Alert("MAILBOX_ITEM_NOT_FOUND", gift.item);
        }
    }

    void OnClaimAnswered(UserMessageData mail, UserMessageData? claimed)
    {
        m_isClaiming = false;
        ScreenBlockController.Instance.Block(false);
        if (mail.type == UserMessageData.TypeNotification && mail == currentSelectedMailData)
            Dismiss();
        if (claimed is null)
        {
            Log.Warning($"Null gift {mail.id}");
            Dialog_Message.Tell("MAILBOX_ALERT", "MAILBOX_CLAIM_FAILED");

            // Another device may have taken it.
            Mailbox.LoadData();
            return;
        }
        mail.claimed = true;
        UISoundEffectManager.Instance.PlayAudioClip(m_claimedAudio);
        ClaimGift([.. claimed.gifts.OfType<UserMessageData.GiftData>()]);
        ShowClaimState();
    }

    void ShowMailContent(UserMessageData data)
    {
        currentSelectedMailData = data;
        mailTitle.Content = ForeignText.Line(MailboxManager.CheckLocalizableString(data.title), MailboxItem.LongestTitle);
        mailContent.Content = ForeignText.Paragraphs(MailboxManager.CheckLocalizableString(data.content), LongestContent);
        m_sheet.Place = Vector2.UnitY;
        m_replacedNote.Object.Active = false;
        detailList.DestroyChildren();
        foreach (UserMessageData.GiftData gift in data.gifts.Take(MostGiftsShown))
            AddGiftRow(gift);
        ShowClaimState();
        if (!data.read)
            Mailbox.MakeInboxRead(data.id);
    }

    void AddGiftRow(UserMessageData.GiftData gift)
    {
        int? stars = currentSelectedMailData.claimed ? null : Gifts.StarsInPlaceOf(gift.item);
        string item = stars is null ? gift.item : CashStoreId;
        SceneObject row = detailItemPrefab.Copy(detailList);
        row.Find("Icon")!.Need<Image>().Sprite = Gifts.SpriteOf(item);
        row.Find("Name")!.Need<Text>().Content = Gifts.Describe(item, stars ?? gift.quantity);
        if (stars is null)
            return;

        // The note has a label and a colour of its own, so that the mail's label need not read markup.
        string note = QVLanguage.Strings.Format("MAILBOX_GIFT_REPLACED", "", stars, Gifts.TitleOf(gift.item));
        m_replacedNote.Content = note.Replace("<color=yellow>", "").Replace("</color>", "").Trim();
        m_replacedNote.Object.Active = true;
    }

    void ShowClaimState()
    {
        bool canClaim = currentSelectedMailData.HasGiftsToClaim;
        actionContentButton.Active = canClaim;
        closeContentButton.Active = !canClaim;
        mailDeleteButton.Active = !canClaim;
        foreach (SceneObject row in detailList.Children)
            row.Find("Taken")!.Active = !canClaim;
    }
}
