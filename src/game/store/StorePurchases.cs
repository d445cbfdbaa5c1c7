namespace Farlane.Game;

/// <summary>Stands in: the till. It takes star rings and nothing else, ends every purchase inside the call, and hands out no rewards.</summary>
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

    /// <summary>Null when it is refused; else "OnStorePurchaseCompleted" tells how it ended.</summary>
    public static StoreContent.StoreEntry? RequestPurchase(string entryID, LowCurrencyResponse lowCurrencyResponse)
    {
        if (StoreContent.GetStoreEntry(entryID, StoreContent.Identifiers.Name) is not { } entry)
            return null;
        int price = entry.m_cost.m_playerCost[0];
        bool canPay = RingStorage.TotalStarRings >= price;
        if (canPay)
            EventDispatch.GenerateEvent("OnStarRingsAwarded", new GameAnalytics.VKRAnalyticsParam(-price, GameAnalytics.RingsRecievedReason.Puchased, entryID));
        EventDispatch.GenerateEvent("OnStorePurchaseCompleted", entry, canPay ? Result.Success : Result.Fail);
        return entry;
    }

    public static void RequestReward(
        string entryID, int quantity, int reason, ShowDialog showRewardDialog, string source, DialogContent_PlayerReward.DialogType dialogType)
    {
    }
}
