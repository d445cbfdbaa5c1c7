using static Farlane.Game.StoreContent;

namespace Farlane.Game;

// Handing over: whatever the player buys, restores or wins arrives through FinaliseStoreEntryPurchase.
public sealed partial class StorePurchases
{
    const string NoTransaction = "no_transaction_id";
    const string MetaItem = "Meta Item";
    const float MetaItemDelay = .2f;

    /// <summary>Entries that are granted a moment later, as the contents of a bundle are. Saved, so that closing the game loses none.</summary>
    internal const string OwedItemsProperty = "StorePurchase_OwedBundleItems";

    string m_previousWasTwitterOrFacebook = "";

    /// <summary>For a moment after a bundle was bought.</summary>
    public static bool IsHandingOver => StoreInitialised && OwedItems.Length > 0;

    static string[] OwedItems
    {
        get => PropertyStore.ActiveProperties.GetList(OwedItemsProperty);
        set => PropertyStore.Store(OwedItemsProperty, string.Join(',', value));
    }

    /// <summary>
    /// Gives an entry so many times and saves, also while the store is busy. The reason is a
    /// <see cref="DialogContent_PlayerReward.Reason"/>, the source a word for analytics. An Event entry only raises "OnEventAwarded".
    /// </summary>
    public static void RequestReward(string entryID, int quantity, int reason, ShowDialog showRewardDialog, string source,
        DialogContent_PlayerReward.DialogType dialogType = DialogContent_PlayerReward.DialogType.SimpleReward)
        => Instance.ProvideReward(entryID, null, quantity, reason, showRewardDialog, source, dialogType);

    /// <summary>False for the entry of a courier whom the player has.</summary>
    public static bool CheckCharacterPurchase(string id)
        => GetStoreEntry(id) is not { m_type: EntryType.Character } entry || !CharacterState.CharacterUnlocked(entry.m_character);

    /// <summary>Hands goods over as soon as the store is up, without a word. They are the player's from the next save on.</summary>
    public static void Owe(IEnumerable<Goods> goods)
    {
        OwedItems = [.. OwedItems, .. goods.Select(item => $"{item}")];
        Instance.StartRoutine(Instance.DelayRewardOfMetaItem(MetaItemDelay));
    }

    static void Award(PaymentMethod currency, int amount, GameAnalytics.RingsRecievedReason reason, string source)
        => EventDispatch.GenerateEvent(
            currency == PaymentMethod.StarRings ? "OnStarRingsAwarded" : "OnRingsAwarded",
            new GameAnalytics.VKRAnalyticsParam(amount, reason, source));

    /// <summary>Answers how much was given, for analytics.</summary>
    static int HandOver(Goods goods, int quantity, string? transactionID, bool isReward, string source)
    {
        StoreEntry entry = goods.Entry;
        Characters.Type front = Carousel.FrontCharacter;
        switch (entry.m_type)
        {
            case EntryType.Currency:
                return GrantCurrency(goods, quantity, isReward, source);
            case EntryType.PowerUp:
                quantity *= goods.PowerUps;
                PowerUpsInventory.ModifyPowerUpStock(entry.m_powerUpType, front, quantity, replaceInsteadOfAdding: false);
                break;
            case EntryType.Upgrade:
                int levels = entry.m_upgradeToMax ? PowerUps.UpgradeSlots(entry.m_powerUpType, front) : quantity;
                PowerUpsInventory.ModifyPowerUpLevel(entry.m_powerUpType, front, (uint)levels);
                break;
            case EntryType.Character:
                GrantCharacter(entry.m_character, isPresented: transactionID is not (null or MetaItem));
                break;
            case EntryType.Wallpaper:
                Wallpapers.Award(entry);
                break;
        }
        return quantity;
    }

    static int GrantCurrency(Goods goods, int quantity, bool isReward, string source)
    {
        int rings = goods.Rings * quantity;
        int stars = goods.Stars * quantity;
        var reason = isReward ? GameAnalytics.RingsRecievedReason.Rewarded : GameAnalytics.RingsRecievedReason.Puchased;
        if (rings > 0)
            Award(PaymentMethod.Rings, rings, reason, source);
        if (stars > 0)
            Award(PaymentMethod.StarRings, stars, reason, source);
        return stars > 0 ? stars : rings > 0 ? rings : quantity;
    }

    static void GrantCharacter(Characters.Type character, bool isPresented)
    {
        CharacterState.UnlockCharacter(character);
        if (isPresented)
            Dialog_LockedCharacter.Display(character, Dialog_LockedCharacter.eDialogType.unlocked);
        GameAnalytics.Instance.CharacterUnlock($"{MenuStack.GetCurrentPageEnum()}", $"{character}");
        int owned = Characters.All.Count(CharacterState.CharacterUnlocked);
        if (GameAnalytics.Instance.ArrCharacterCount.Contains(owned))
            GameAnalytics.Instance.CharacterUnlockCount(owned);
    }

    void Event_ProvideContent(string storeID, string? transactionID, string? verificationKey, int quantity,
        ProvideContentSource contentSource, int contentRewardReason, ShowDialog showRewardDialog, string source)
    {
        switch (contentSource)
        {
            case ProvideContentSource.ContentPurchase:
                ProvidePurchase(storeID, transactionID, source);
                break;
            case ProvideContentSource.ContentRestoredPurchase:
                ProvideRestoredPurchase(storeID, transactionID, quantity, source);
                break;
            case ProvideContentSource.ContentReward:
                ProvideReward(storeID, transactionID, quantity, contentRewardReason, showRewardDialog, source,
                    DialogContent_PlayerReward.DialogType.SimpleReward);
                break;
        }
    }

    void ProvideReward(string storeID, string? transactionID, int quantity, int reason, ShowDialog showRewardDialog, string source,
        DialogContent_PlayerReward.DialogType dialogType)
    {
        Log.Info($"{FormatIdentifier(storeID)}, source: {source}");
        if (quantity <= 0 || StoreUtils.FindByNameOrProduct(storeID) is not { } entry)
            return;
        if (entry.m_type == EntryType.Event)
        {
            EventDispatch.GenerateEvent("OnEventAwarded", entry);
            return;
        }
        PropertyStore.SaveAfter(() =>
        {
            if (!CheckCharacterPurchase(entry.m_identifier))
                return;
            FinaliseStoreEntryPurchase(entry, quantity, transactionID, applyCost: false, isConsideredRewardIfCurrency: true, source);
            if (showRewardDialog == ShowDialog.Yes && entry.m_type is not (EntryType.Upgrade or EntryType.Character))
                DialogContent_PlayerReward.Display((DialogContent_PlayerReward.Reason)reason, entry, quantity, dialogType);
            if (entry.m_type == EntryType.Character && TutorialSystem.instance() is not null && !TutorialSystem.IsTeaching)
                Carousel.FrontCharacter = entry.m_character;
            EventDispatch.GenerateEvent("OnPlayerRewarded");
        });
    }

    void FinaliseStoreEntryPurchase(StoreEntry storeOffer, int quantity, string? transactionID, bool applyCost,
        bool isConsideredRewardIfCurrency, string contentRewardReason)
        => FinaliseStoreEntryPurchase(
            Goods.Of(storeOffer), quantity, transactionID, applyCost, isConsideredRewardIfCurrency, contentRewardReason);

    /// <summary>The price, the goods and the mark of a one-shot reach the disk in one save.</summary>
    void FinaliseStoreEntryPurchase(Goods goods, int quantity, string? transactionID, bool applyCost,
        bool isConsideredRewardIfCurrency, string contentRewardReason)
    {
        StoreEntry storeOffer = goods.Entry;
        PropertyStore.SaveAfter(() =>
        {
            PaymentMethod payment = StoreUtils.GetItemPaymentMethod(storeOffer, nextUpgrade: true);
            if (applyCost && StoreUtils.IsCurrency(payment))
            {
                int cost = StoreUtils.GetItemCost(storeOffer, StoreUtils.EntryType.Player);
                Award(payment, -cost, GameAnalytics.RingsRecievedReason.Puchased, contentRewardReason);
            }
            OneShot_MarkPurchased(storeOffer);
            int granted = HandOver(goods, quantity, transactionID, isConsideredRewardIfCurrency, contentRewardReason);
            if (granted > 0)
                GameAnalytics.Instance.eventnewBenefitGranted(storeOffer, granted, contentRewardReason);
            ReportSocialReward(storeOffer, payment, granted);
            if (storeOffer.Has(StoreEntry.State.RemoveAds))
                PaidUser.RemoveAds();
            if (goods.Contents.Length > 0)
                Owe(goods.Contents);
        });
        Community.ReSyncData();
        EventDispatch.GenerateEvent("OnFinaliseStoreEntryPurchaseFinished");
    }

    /// <summary>The rings for following a network come as the next free grant after the network's own entry.</summary>
    void ReportSocialReward(StoreEntry entry, PaymentMethod payment, int granted)
    {
        if (entry.m_identifier is "twitter" or "facebook")
            m_previousWasTwitterOrFacebook = entry.m_identifier;
        if (payment != PaymentMethod.Free || m_previousWasTwitterOrFacebook == "")
            return;
        GameAnalytics.Instance.newSocialReward(m_previousWasTwitterOrFacebook, entry.m_identifier, entry.m_identifier, granted);
        m_previousWasTwitterOrFacebook = "";
    }

    IEnumerator DelayRewardOfMetaItem(float delaySeconds)
    {
        yield return Wait.Seconds(delaySeconds);
        string[] owed = OwedItems;
        if (owed.Length == 0 || !StoreInitialised)
            yield break;
        PropertyStore.SaveAfter(() =>
        {
            OwedItems = [];
            foreach (Goods item in owed.Select(Goods.Parse).OfType<Goods>())
                FinaliseStoreEntryPurchase(item, 1, MetaItem, applyCost: false, isConsideredRewardIfCurrency: false, MetaItem);
        });
    }

    void Event_OnStoreInitialised() => StartRoutine(DelayRewardOfMetaItem(MetaItemDelay));
}
