using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>Questions to the store. Where no courier is named, the one in front is meant.</summary>
public static class StoreUtils
{
    /// <summary>Which of an entry's prices is meant: the authored one, or the one after the server's changes.</summary>
    public enum EntryType
    {
        Base,
        Player,
    }

    /// <summary>True while the store is busy and turns every request down.</summary>
    public static bool IsStoreActive()
        => !StoreInitialised
            || ProcessingStoreEntries()
            || !StoreModifier.ModificationsComplete()
            || StorePurchases.IsPurchaseInProgress()
            || StorePurchases.IsRestoreInProgress();

    public static PaymentMethod GetItemPaymentMethod(StoreEntry storeOffer, bool nextUpgrade, Characters.Type? characterOverride = null)
    {
        if (storeOffer.m_payment != PaymentMethod.Mixed)
            return storeOffer.m_payment;
        if (storeOffer.m_type != StoreContent.EntryType.Upgrade)
            return storeOffer.m_cost.m_payment[0];
        if (LevelOf(storeOffer, nextUpgrade, characterOverride) is not { } level)
            return PaymentMethod.Free;
        if (storeOffer.Has(StoreEntry.State.RewardedAd))
            return PaymentMethod.External;
        return level < storeOffer.m_cost.m_payment.Length ? storeOffer.m_cost.m_payment[level] : PaymentMethod.Free;
    }

    /// <summary>Of an upgrade's next level; -1 for what only a live event gives.</summary>
    public static int GetItemCost(StoreEntry storeOffer, EntryType entryType, Characters.Type? characterOverride = null)
    {
        if (storeOffer.m_payment == PaymentMethod.Free)
            return 0;
        if (storeOffer.m_payment == PaymentMethod.EventLinked)
            return -1;
        int[] costs = entryType == EntryType.Player ? storeOffer.m_cost.m_playerCost : storeOffer.m_cost.m_baseCost;
        if (storeOffer.m_type != StoreContent.EntryType.Upgrade || storeOffer.m_upgradeToMax)
            return costs[0];
        return LevelOf(storeOffer, nextUpgrade: true, characterOverride) is { } level ? costs[level] : 0;
    }

    /// <summary>What a purchase would take from the player right now.</summary>
    public static (PaymentMethod Payment, int Cost) GetPrice(StoreEntry storeOffer)
        => (GetItemPaymentMethod(storeOffer, nextUpgrade: true), GetItemCost(storeOffer, EntryType.Player));

    public static bool GetAllowedVideoRewardForUpgrade(StoreEntry storeOffer, bool nextUpgrade, Characters.Type? characterOverride = null)
        => storeOffer is { m_payment: PaymentMethod.Mixed, m_type: StoreContent.EntryType.Upgrade }
            && LevelOf(storeOffer, nextUpgrade, characterOverride) is { } level
            && storeOffer.m_cost.m_allowVideoPayment.ElementAtOrDefault(level);

    public static bool IsFullyUpgraded(StoreEntry entry, Characters.Type? characterOverride = null)
        => entry.m_type == StoreContent.EntryType.Upgrade && LevelOf(entry, nextUpgrade: true, characterOverride) is null;

    /// <summary>False for what is had for good, once the player has it.</summary>
    public static bool IsStorePurchaseRequired(StoreEntry storeOffer, Characters.Type? characterOverride = null) => storeOffer switch
    {
        { m_type: StoreContent.EntryType.Character } => !CharacterState.CharacterUnlocked(storeOffer.m_character),
        { m_type: StoreContent.EntryType.PowerUp, m_powerUpType: PowerUps.Type.FreeRevive or PowerUps.Type.DoubleRing }
            => PowerUpsInventory.GetPowerUpCount(storeOffer.m_powerUpType, characterOverride ?? Carousel.FrontCharacter) == 0,
        _ => true,
    };

    /// <summary>Without a type: all but wallpapers and upgrades. With lookedControl, nothing counts that the player has looked at.</summary>
    public static int GetAffordableItemCount(
        StoreContent.EntryType? entryType, ICollection<StoreContent.EntryType>? removedStoreGroups, bool lookedControl)
        => StockList
            .Where(entry => entryType is null
                ? entry.m_type is not (StoreContent.EntryType.Wallpaper or StoreContent.EntryType.Upgrade)
                : entry.m_type == entryType)
            .Sum(entry => GetAffordableItemCount(entry, removedStoreGroups, lookedControl));

    /// <summary>1 when the entry can be bought right now, else 0.</summary>
    public static int GetAffordableItemCount(
        StoreEntry? thisEntry, ICollection<StoreContent.EntryType>? removedStoreGroups, bool lookedControl, Characters.Type? characterOverride = null)
    {
        if (thisEntry is null || removedStoreGroups?.Contains(thisEntry.m_type) == true)
            return 0;
        if (lookedControl && NotificationManager.IsNotificationMarked(thisEntry.m_type))
            return 0;
        return IsAffordable(thisEntry, characterOverride ?? Carousel.FrontCharacter) ? 1 : 0;
    }

    public static bool IsAffordable(StoreEntry entry, Characters.Type character)
    {
        if (entry.Has(StoreEntry.State.Hidden | StoreEntry.State.Purchased) || entry.m_type == StoreContent.EntryType.Event)
            return false;
        if (entry.m_type == StoreContent.EntryType.Upgrade && !CanBeUpgraded(entry, character))
            return false;
        PaymentMethod payment = GetItemPaymentMethod(entry, nextUpgrade: true, character);
        return payment == PaymentMethod.External
            || IsCurrency(payment) && GetBalance(payment) >= GetItemCost(entry, EntryType.Player, character);
    }

    public static bool IsCurrency(PaymentMethod payment) => payment is PaymentMethod.Rings or PaymentMethod.StarRings;

    public static int GetBalance(PaymentMethod currency)
        => currency == PaymentMethod.StarRings ? RingStorage.TotalStarRings : RingStorage.TotalBankedRings;

    public static int GetAward(StoreEntry entry, PaymentMethod currency)
        => currency == PaymentMethod.StarRings ? entry.m_awards.m_playerStars : entry.m_awards.m_playerRings;

    public static int GetMaximumRingPurchase(PaymentMethod paymentMethod)
        => StockList
            .Where(entry => IsCurrency(paymentMethod) && entry.m_type == StoreContent.EntryType.Currency)
            .Where(entry => !entry.Has(StoreEntry.State.Hidden | StoreEntry.State.Purchased))
            .Max(entry => (int?)GetAward(entry, paymentMethod)) ?? 0;

    public static int GetAwardedQuantity(StoreEntry storeOffer) => storeOffer.m_type switch
    {
        StoreContent.EntryType.Currency when storeOffer.m_awards.m_playerStars > 0 => storeOffer.m_awards.m_playerStars,
        StoreContent.EntryType.Currency => Math.Max(storeOffer.m_awards.m_playerRings, 0),
        StoreContent.EntryType.PowerUp => storeOffer.m_powerUpCount,
        StoreContent.EntryType.Character or StoreContent.EntryType.Wallpaper => 1,
        _ => 0,
    };

    /// <summary>The product's id on the platform; the base and the player product share it.</summary>
    public static string GetOsStoreId(StoreEntry entry, EntryType entryType = EntryType.Player) => entry.GetSkuId().ToLowerInvariant();

    public static bool IsOsStoreIdValid(StoreEntry entry) => entry.GetSkuId() != "";

    public static StoreEntry? FindByNameOrProduct(string? id) => GetStoreEntry(id) ?? GetStoreEntry(id, Identifiers.OsStore);

    public static void HideStoreEntry(string storeEntryName, bool hidden)
        => FindByNameOrProduct(storeEntryName)?.Set(StoreEntry.State.Hidden, hidden);

    public static List<StoreEntry> BuildBundleChildItemList(StoreEntry bundleItem)
        => bundleItem.IsBundle ? [.. Goods.Of(bundleItem).Contents.Select(item => item.Entry)] : [];

    public static bool IsNonConsumeEntry(string storeId)
        => GetStoreEntry(storeId, Identifiers.OsStore) is { IsOneShot: true, m_payment: PaymentMethod.Money };

    public static bool IsBundleOrMetaItemAndOneShot(StoreEntry? item)
        => item is { IsOneShot: true } && (item.IsBundle || StockList.Exists(bundle => BuildBundleChildItemList(bundle).Contains(item)));

    /// <summary>Of the upgrades, only those of the courier in front.</summary>
    public static List<StoreEntry> GetStoreSubList(Group storeGroup)
        => StockList.FindAll(entry => entry.m_group == storeGroup
            && (storeGroup != Group.Upgrades || entry.m_character == Carousel.FrontCharacter));

    public static bool IsFreeRingsCompletelyRestricted() => GetStoreSubList(Group.Free).Count == 0;

    /// <summary>Asks for a video when none is loaded.</summary>
    public static bool IsVideoAdAvailable()
    {
        if (FeatureSupport.IsLowEndDevice())
            return false;
        if (JXRewardedVideosManager.IsVideoAvailable())
            return Internet.ConnectionAvailable();
        JXRewardedVideosManager.LoadVideo();
        return false;
    }

    static bool CanBeUpgraded(StoreEntry upgrade, Characters.Type character)
        => upgrade.m_character == character && CharacterState.CharacterUnlocked(character) && !IsFullyUpgraded(upgrade, character);

    /// <summary>Null beyond the top level.</summary>
    static int? LevelOf(StoreEntry upgrade, bool nextUpgrade, Characters.Type? characterOverride)
    {
        Characters.Type character = characterOverride ?? Carousel.FrontCharacter;
        int level = PowerUpsInventory.GetPowerUpLevel(upgrade.m_powerUpType, character) + (nextUpgrade ? 1 : 0);
        return level >= 0 && level < PowerUps.UpgradeSlots(upgrade.m_powerUpType, character) ? level : null;
    }
}
