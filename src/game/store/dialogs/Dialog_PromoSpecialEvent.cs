using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>A promotion in the server's own words: a gift of rings or star rings, or a pointer to something in the store.</summary>
public sealed class Dialog_PromoSpecialEvent : DialogRoot
{
    const string FreeRings = "Promo Event Free Gold Rings", FreeStars = "Promo Event Free Star Rings";

    /// <summary>In the order of the store's groups.</summary>
    [Authored] List<EventLookup> m_eventLookup = [];
    [Authored] Text m_titleLabelText = null!;
    [Authored] Text m_bodyLabelText = null!;
    [Authored] Text m_okButtonText = null!;
    [Authored] Image m_image = null!;
    [Authored] SceneObject m_okButton = null!;
    [Authored] SceneObject m_showMeButton = null!;

    PromoSpecialEvent.PromoEvent? m_promoEvent;
    EventLookup? m_moveToThisMenu;

    /// <summary>False when it has nothing to show, or this is no moment for it.</summary>
    public static bool Display(PromoSpecialEvent.PromoEvent promoEvent)
    {
        bool isEmpty = string.IsNullOrEmpty(promoEvent.itemId) && promoEvent.mesh is null;
        if (isEmpty || TutorialSystem.IsTeaching || !DialogStack.IsInitialized() || DialogStack.IsDialogShown)
            return false;
        DialogStack.ShowDialog("Promo Special Event Dialog")!.Need<Dialog_PromoSpecialEvent>().SetupLabels(promoEvent);
        return true;
    }

    /// <summary>Picks the player's language from items such as "french=Salut"; English stands in.</summary>
    public static string Translate(string[] multiLanguageWord) => Dialog_ServerMessage.Translate(multiLanguageWord);

    public void Trigger_ShowPromo()
    {
        if (m_moveToThisMenu is not null)
            MenuStack.MoveToPage(m_moveToThisMenu.m_menuEnum, false);
    }

    public void Trigger_PressedAccept()
    {
        PromoSpecialEvent.PromoEvent? promo = m_promoEvent;
        m_promoEvent = null;
        if (promo is null || GiftOf(promo) is not { } gift)
            return;
        gift.m_awards.m_baseRings = Math.Max(promo.freeGoldRings, 0);
        gift.m_awards.m_baseStars = promo.freeGoldRings > 0 ? 0 : promo.freeStarRings;
        gift.ResetPlayerValues();
        StorePurchases.RequestReward(gift.m_identifier, 1, 0, StorePurchases.ShowDialog.No, "PromoEvent");
    }

    static StoreEntry? GiftOf(PromoSpecialEvent.PromoEvent promo)
        => promo.freeGoldRings > 0 ? GetStoreEntry(FreeRings) : promo.freeStarRings > 0 ? GetStoreEntry(FreeStars) : null;

    void SetupLabels(PromoSpecialEvent.PromoEvent promo)
    {
        StoreEntry? item = GetStoreEntry(promo.itemId);
        m_promoEvent = promo;
        m_titleLabelText.Content = Translate(promo.titles);
        m_bodyLabelText.Content = Translate(promo.bodies);
        m_okButtonText.Content = promo.acceptButtonText is { } texts ? Translate(texts) : QVLanguage.Strings.GetString("BUTTON_ACCEPT");
        m_showMeButton.Active = promo.storeLink;
        m_okButton.Active = !promo.storeLink;
        m_image.Sprite = (item ?? GiftOf(promo))?.LoadSprite();
        m_image.Object.Active = m_image.Sprite is not null;
        m_moveToThisMenu = string.IsNullOrEmpty(promo.page)
            ? m_eventLookup.Find(row => row.m_group == item?.m_group)
            : m_eventLookup.Find(row => row.m_serverID == promo.page);
    }

    /// <summary>A page of the store: the server's name for it, and the group that it lists.</summary>
    public sealed class EventLookup
    {
        [Authored] public string m_serverID = "";
        [Authored] public MenuEnums m_menuEnum;
        [Authored] public Group m_group;
    }
}
