namespace Farlane.Game;

// A locked courier: the question, the purchase and its end.
public sealed partial class CharacterSelection
{
    public Characters.Type m_characterPendingConfirmation;

    /// <summary>For analytics: where the wish to buy came from.</summary>
    public string m_characterPurchaseRequestOrigin = "";

    /// <summary>The courier's own entry, or a live event's offer in its place.</summary>
    public string m_storeEntryOverrideID = "";

    /// <summary>Keeps the price on the button of a locked courier.</summary>
    [Authored] StoreMonitor m_mainMenuMonitor = null!;

    StoreContent.StoreEntry? m_pendingPurchase;

    static bool IsFrontOnSale
        => StoreContent.GetStoreEntryForCharacter(Carousel.FrontCharacter) is { } entry
            && !entry.Has(StoreContent.StoreEntry.State.CommingSoon)
            && StorePopulator.DeterminePurchaseOption(entry, StorePopulator.Display.IgnoreTimeOut) == StorePopulator.PurchaseOptions.Available;

    public void OnCharacterButtonClicked()
    {
        if (!MayBrowse)
            return;
        if (IsSelectedCharacterUnlocked)
            MenuStack.MoveToPage(MenuEnums.menu_store_upgrades, false);
        else
            Dialog_LockedCharacter.Display(Carousel.FrontCharacter, Dialog_LockedCharacter.eDialogType.locked);
    }

    public void Trigger_AcceptPurchase() => StartCharacterPurchase(GetPendingStoreEntryID());

    public string GetPendingStoreEntryID()
        => m_storeEntryOverrideID != "" ? m_storeEntryOverrideID : CharacterContentManager.GetStoreID(m_characterPendingConfirmation);

    public void StartCharacterPurchase(string storeEntryID)
    {
        m_pendingPurchase = StoreContent.GetStoreEntry(storeEntryID, StoreContent.Identifiers.Name);
        StorePurchases.RequestPurchase(storeEntryID, StorePurchases.LowCurrencyResponse.PurchaseCurrencyAndItem);
    }

    void AskToBuy()
    {
        if (!IsFrontOnSale || StoreUtils.IsStoreActive())
            return;
        m_characterPendingConfirmation = Carousel.FrontCharacter;
        m_characterPurchaseRequestOrigin = "main_iap";

        // The one that the question shows: the live event that has lowered the price may end before the answer.
        m_storeEntryOverrideID = StoreContent.GetStoreEntryForCharacter(Carousel.FrontCharacter)!.m_identifier;
        Dialog_CharacterConfirmation.Display(m_characterPendingConfirmation);
    }

    void Event_OnStorePurchaseCompleted(StoreContent.StoreEntry? thisEntry, StorePurchases.Result result)
    {
        if (thisEntry is null || thisEntry != m_pendingPurchase)
            return;
        m_pendingPurchase = null;
        if (result != StorePurchases.Result.Success)
            return;

        // Whoever is bought here is chosen, also if the player then looks at others.
        if (IsSelectedCharacterUnlocked)
            m_lastCharacterSelectedWhoIsUnlocked = Carousel.FrontCharacter;
        EventDispatch.GenerateEvent("RefreshCarousel");
    }
}
