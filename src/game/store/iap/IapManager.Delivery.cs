using static Farlane.Game.StorePurchases;

namespace Farlane.Game;

// Handing over what was paid for, exactly once: each grant is saved together with the id of its order.
public sealed partial class IapManager
{
    const string VerificationKey = "verificationKey";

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
        if (!approved || PaidGoods.Has(orderId))
            return;
        EventDispatch.GenerateEvent("PurchaseStarted", productId);
        GrantOrder(productId, orderId, Goods.Parse(productId), () => ProvidePurchase(productId, "", "", "Direct Purchase"));
    }

    /// <param name="goods">What the card promised, which may be more than the entry brings by now.</param>
    static void GrantOrder(string productId, string orderId, Goods? goods, Action grant)
    {
        PropertyStore.SaveAfter(() =>
        {
            if (orderId != "")
                PaidGoods.Note(orderId, goods);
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

    static void RestoreItem(string productId, string transactionId)
    {
        if (StoreContent.GetStoreEntry(productId, StoreContent.Identifiers.OsStore) is not { } entry)
            return;
        bool isPass = entry.Has(StoreContent.StoreEntry.State.Subscription);
        if (!isPass && !entry.IsOneShot)
            return;
        PlugInController.Instance.RestorePurchasesItem(productId);

        // The store account holds the pass, and its rewards are collected day by day. That it ended the adverts is for the game to remember.
        if (isPass && entry.Has(StoreContent.StoreEntry.State.RemoveAds))
            PropertyStore.SaveAfter(PaidUser.RemoveAds);
        if (isPass || StoreContent.OneShot_IsPurchased(entry))
            return;
        GrantOrder(productId, transactionId, Goods.Of(entry), () => EventDispatch.GenerateEvent("ProvideContent",
            [productId, transactionId, VerificationKey, 1, ProvideContentSource.ContentRestoredPurchase, 0, ShowDialog.No, "Store Purchase"]));
    }
}
