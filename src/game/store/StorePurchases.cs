namespace Farlane.Game;

/// <summary>Stands in: the till. It takes rings and star rings, ends every purchase inside the call, and hands out nothing but couriers.</summary>
public static class StorePurchases
{
    public enum Result
    {
        Fail,
        Success,
        Reward,
    }

    public enum LowCurrencyResponse
    {
        Fail,
        PurchaseCurrencyAndItem,
    }

    public enum ShowDialog
    {
        Yes,
        No,
    }

    /// <summary>A player who is short of rings or star rings can be sold the rest.</summary>
    public static bool SellsCurrency => false;

    /// <summary>What costs money or comes with an event is not on sale.</summary>
    public static bool IsOnSale(StoreContent.StoreEntry? entry)
        => entry is { m_payment: StoreContent.PaymentMethod.Rings or StoreContent.PaymentMethod.StarRings } && !StoreContent.OneShot_IsPurchased(entry);

    /// <summary>Null when it is refused; else "OnStorePurchaseCompleted" tells how it ended.</summary>
    public static StoreContent.StoreEntry? RequestPurchase(string entryID, LowCurrencyResponse lowCurrencyResponse)
    {
        if (StoreContent.GetStoreEntry(entryID, StoreContent.Identifiers.Name) is not { } entry || !IsOnSale(entry))
            return null;
        Result result = Sell(entry, entryID);
        EventDispatch.GenerateEvent("OnStorePurchaseCompleted", entry, result);
        return entry;
    }

    public static void RequestReward(
        string entryID, int quantity, int reason, ShowDialog showRewardDialog, string source, DialogContent_PlayerReward.DialogType dialogType)
    {
        if (StoreContent.GetStoreEntry(entryID, StoreContent.Identifiers.Name) is not { } entry)
            return;
        HandOver(entry);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    static Result Sell(StoreContent.StoreEntry entry, string source)
    {
        int price = entry.m_cost.m_playerCost[0];
        bool costsStars = entry.m_payment == StoreContent.PaymentMethod.StarRings;
        if (price > (costsStars ? RingStorage.TotalStarRings : RingStorage.TotalBankedRings))
        {
            DialogContent_GeneralInfo.Display(costsStars ? DialogContent_GeneralInfo.Type.NotEnoughVKR_Vesper : DialogContent_GeneralInfo.Type.NotEnoughRings);
            return Result.Fail;
        }

        // The goods first: spending star rings saves at once, and that save must hold both.
        HandOver(entry);
        var payment = new GameAnalytics.VKRAnalyticsParam(-price, GameAnalytics.RingsRecievedReason.Puchased, source);
        EventDispatch.GenerateEvent(costsStars ? "OnStarRingsAwarded" : "OnRingsAwarded", payment);
        if (!costsStars)
            PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        return Result.Success;
    }

    static void HandOver(StoreContent.StoreEntry entry)
    {
        StoreContent.OneShot_MarkPurchased(entry);
        if (entry.m_type == StoreContent.EntryType.Character)
            CharacterState.UnlockCharacter(entry.m_character);
    }
}
