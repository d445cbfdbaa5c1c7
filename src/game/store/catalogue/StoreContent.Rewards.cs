namespace Farlane.Game;

// Rewards that a server names by id: an entry, or one of the two currencies.
public sealed partial class StoreContent
{
    /// <summary>Rings, and star rings.</summary>
    public const string CoinStoreId = "Wumcoin", CashStoreId = "Wumcash";

    const string RingIcon = "Bundles_SingleRing";
    const string StarRingIcon = "StarRing_01";
    const string MissingIcon = "Missing_Textures";

    /// <summary>The worth of a star ring wherever one is changed for the other.</summary>
    const int RingsForStarRing = 250;

    /// <summary>False for an unknown id and for what the player owned already.</summary>
    public static bool AddReward(string id, int amount, ref StoreEntry? item)
    {
        item = null;
        if (IsCurrency(id))
        {
            var award = new GameAnalytics.VKRAnalyticsParam(Math.Max(amount, 0), GameAnalytics.RingsRecievedReason.Redeem, "");
            EventDispatch.GenerateEvent(id == CoinStoreId ? "OnRingsAwarded" : "OnStarRingsAwarded", award);
            return true;
        }
        item = GetStoreEntry(id);
        if (item is null)
            return false;
        bool isNew = !IsPurchased(item);
        if (item.m_group == Group.Characters)
            Redeem(item, "Purchase duplicated");
        else
            for (int count = 0; count < amount; count++)
                Redeem(item, $"Purchase duplicated multiple time {count}");
        return isNew;
    }

    public static bool CanAddReward(string id) => IsCurrency(id) || StorePurchases.IsPurchasable(id);

    /// <summary>The cost is in star rings, also of what the store sells for rings.</summary>
    public static bool CheckRewardAlreadyOwned(string id, ref int purchaseCost)
    {
        StoreEntry? entry = IsCurrency(id) ? null : GetStoreEntry(id);
        bool isOwned = IsPurchased(entry);
        purchaseCost = isOwned ? CostInStarRings(entry!) : 0;
        return isOwned;
    }

    public Sprite? GetStoreItemSprite(string itemId) => itemId switch
    {
        CoinStoreId => LoadIcon(RingIcon),
        CashStoreId => LoadIcon(StarRingIcon),
        _ => GetStoreEntry(itemId)?.LoadSprite(),
    };

    public string GetStoreItemText(string itemId, int quantity)
    {
        if (IsCurrency(itemId))
            return itemId == CoinStoreId ? StoreTexts.Amounts(quantity, 0) : StoreTexts.Amounts(0, quantity);
        if (GetStoreEntry(itemId) is not { } entry)
            return $"Item not found <color=red>{itemId}</color>";
        return entry.m_group == Group.Characters ? StoreTexts.Title(entry) : $"{StoreTexts.Title(entry)} x {quantity}";
    }

    static int CostInStarRings(StoreEntry entry)
    {
        int cost = entry.m_cost.m_playerCost[0];
        return entry.m_paymentBack == PaymentMethod.Rings ? (int)Math.Ceiling(cost / (double)RingsForStarRing) : cost;
    }

    static bool IsCurrency(string id) => id is CoinStoreId or CashStoreId;

    static string IconPath(string image) => "ui/" + image.ToLowerInvariant();

    static Sprite LoadIcon(string image) => Assets.Load<Sprite>(IconPath(image));

    static void Redeem(StoreEntry entry, string duplicateMessage)
        => StorePurchases.RequestPurchaseFree(
            entry.m_identifier, StorePurchases.LowCurrencyResponse.PurchaseCurrencyAndItem, _ => Log.Info(duplicateMessage));
}
