using static Farlane.Game.StorePurchases;

namespace Farlane.Game;

// Handing over what was paid for, exactly once: each grant is saved together with the id of its order.
public sealed partial class IapManager
{
    const string GrantedOrdersProperty = "IAP_GrantedOrders";
    const string VerificationKey = "verificationKey";

    /// <summary>An order matters only until its backup is deleted and the store has its acknowledgement.</summary>
    const int RememberedOrders = 50;

    static string[] GrantedOrders => PropertyStore.ActiveProperties.GetList(GrantedOrdersProperty);

    public void RestorePurchases(bool onlyCheck)
    {
        PlugInController plugIns = PlugInController.Instance;
        if (onlyCheck)
            Handler.RestorePurchases(plugIns.CheckRestorePurchase, (productId, _) => plugIns.CheckRestorePurchasesItem(productId));
        else
            Handler.RestorePurchases(isDone => plugIns.RestorePurchasesCompleted(isDone ? "true" : "false"), RestoreItem);
    }

    /// <summary>The platform has sold the product outside the game.</summary>
    public void DirectPurchaseRequestedResult(string productId, bool approved)
    {
        string orderId = Handler.Find(productId) is { Receipt: not "" } product ? product.TransactionId : "";
        if (!approved || IsGranted(orderId))
            return;
        EventDispatch.GenerateEvent("PurchaseStarted", productId);
        GrantOrder(productId, orderId, () => ProvidePurchase(productId, "", "", "Direct Purchase"));
    }

    /// <summary>Also with a save that came from the cloud.</summary>
    static bool IsGranted(string orderId) => GrantedOrders.Contains(orderId) || PaidGoods.Has(orderId);

    static void GrantOrder(string productId, string orderId, Action grant)
    {
        PropertyStore.SaveAfter(() =>
        {
            if (orderId != "")
            {
                PropertyStore.Store(GrantedOrdersProperty, string.Join(',', GrantedOrders.Append(orderId).TakeLast(RememberedOrders)));
                PaidGoods.Note(orderId, productId);
            }
            grant();
        });
        Confirm(productId, orderId);
    }

    /// <summary>On a full disk the order stays open, and the next start finds it in the save or delivers it again.</summary>
    static void Confirm(string productId, string orderId)
    {
        if (PropertyStore.IsOnDisk)
            Handler.Confirm(productId, orderId);
    }

    static void ProvidePurchase(string productId, string transactionID, string verificationKey, string source)
    {
        // Before the grant, whose confirmation says until when the pass runs.
        Handler.ReadSubscriptions();
        EventDispatch.GenerateEvent("ProvideContent",
            [productId, transactionID, verificationKey, 1, ProvideContentSource.ContentPurchase, 0, ShowDialog.Yes, source]);
        if (productId == DailySubscription.Instance.GetSkuID())
            DailySubscription.Instance.GetRewardFirstTIme();
    }

    static (int Rings, int Stars) CurrencyIn(string productId)
        => StoreContent.GetStoreEntry(productId, StoreContent.Identifiers.OsStore) is { } entry ? StoreUtils.GetBoughtCurrency(entry) : default;

    /// <summary>A delivery that had to wait may bring less than the card has promised, because the sale is over.</summary>
    static void GiveRestOfSale(TransactionBackup.TransactionDetail detail)
    {
        (int rings, int stars) = CurrencyIn(detail.Sku);
        RequestReward(StoreContent.DefaultRingOffer, detail.HeaderData.Rings - rings, 0, ShowDialog.Yes, "Purchase");
        RequestReward(StoreContent.DefaultStarOffer, detail.HeaderData.Stars - stars, 0, ShowDialog.Yes, "Purchase");
    }

    static void RestoreItem(string productId, string transactionId)
    {
        if (StoreContent.GetStoreEntry(productId, StoreContent.Identifiers.OsStore) is not { IsOneShot: true } entry)
            return;
        PlugInController.Instance.RestorePurchasesItem(productId);
        if (StoreContent.OneShot_IsPurchased(entry))
            return;
        GrantOrder(productId, transactionId, () => EventDispatch.GenerateEvent("ProvideContent",
            [productId, transactionId, VerificationKey, 1, ProvideContentSource.ContentRestoredPurchase, 0, ShowDialog.No, "Store Purchase"]));
    }
}
