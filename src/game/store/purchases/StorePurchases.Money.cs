using static Farlane.Game.StoreContent;

namespace Farlane.Game;

// Paying with money. The payment itself is the IapManager's, which answers with "ProvideContent" or "PaymentFailed".
public sealed partial class StorePurchases
{
    const string LastMoneyPurchaseProperty = "StorePurchase_LastMoneyPurchase";

    /// <summary>The entry for which a payment was started and has not ended.</summary>
    StoreEntry? m_payingFor;

    // Where the player stood when it was started.
    MenuEnums m_payingOn;
    DialogRoot? m_payingIn;
    bool m_hasPayersDialogClosed;

    /// <summary>
    /// The player has left the page or the dialog on which the payment was started, or has pressed Play. He no longer expects a sheet.
    /// </summary>
    public static bool HasPayerLeft
        => IsPaying
            && (Instance.m_payingOn != OpenPage
                || MenuStack.IsMoving
                || MenuTriggers.Instance.IsPreparing
                || Instance.m_payingIn is { IsDismissed: true }
                || Instance.m_hasPayersDialogClosed);

    /// <summary>A payment was started and has not ended; the platform's sheet may cover the screen.</summary>
    public static bool IsPaying => Instance.Exists && Instance.m_payingFor is not null;

    static MenuEnums OpenPage => MenuStack.GetMenuStackCount() > 0 ? MenuStack.GetCurrentPageEnum() : MenuEnums.none;

    /// <summary>By the device's clock.</summary>
    public static DateTime GetTimestampOfLastMoneyPurchase() => StoreDates.Load(LastMoneyPurchaseProperty) ?? StoreDates.LongAgo;

    /// <summary>Tells the player so when there is none.</summary>
    public static bool NoInternetConnection()
    {
        if (Machine.IsOnline)
            return false;
        DialogStack.ShowDialog("No Internet Dialog");
        return true;
    }

    /// <summary>By the time the backend answers, the same dialog may show another offer.</summary>
    void OnDialogClosed(DialogRoot dialog) => m_hasPayersDialogClosed |= dialog == m_payingIn;

    void StartMoneyPurchase(StoreEntry entry)
    {
        m_payingFor = entry;
        m_payingOn = OpenPage;
        StartRoutine(InitiateDelayedMoneyPurchase(entry));
    }

    /// <summary>The pages get two frames to show that the store is busy before the platform's sheet covers them.</summary>
    IEnumerator InitiateDelayedMoneyPurchase(StoreEntry entry)
    {
        yield return Wait.Frames(2);

        // Only now: a dialog that has asked for this purchase, the parental gate for one, has closed.
        m_payingIn = DialogStack.Top is { IsDismissed: false } dialog ? dialog : null;
        m_hasPayersDialogClosed = false;
        yield return Wait.Until(() => !IapManager.Instance.IsClosingTransaction);

        // An earlier payment for the same product may have been delivered meanwhile.
        if (m_payingFor != entry)
            yield break;
        string productId = StoreUtils.GetOsStoreId(entry);
        if (!IapManager.Instance.RequestPayment(productId, entry.CurrentStoreType, 1))
            Event_PaymentFailed(productId, PaymentErrorCode.ErrorUnknown);
    }

    /// <summary>Null when the player waits for no payment, or for that of another product.</summary>
    StoreEntry? EndPaymentOf(string productId)
    {
        if (m_payingFor is not { } entry || StoreUtils.GetOsStoreId(entry) != FormatIdentifier(productId))
            return null;
        m_payingFor = null;
        return entry;
    }

    void ProvidePurchase(string productId, string? transactionID, string source)
    {
        StoreEntry? awaited = EndPaymentOf(productId);
        if ((awaited ?? GetStoreEntry(productId, Identifiers.OsStore)) is not { } entry)
            return;

        // By now its card may promise something else.
        Goods goods = PaidGoods.Find(transactionID) ?? Goods.Of(entry);
        if (entry.m_paymentBack == PaymentMethod.Money)
            StoreDates.Store(LastMoneyPurchaseProperty, StoreDates.DeviceNow);

        // What the player did not ask for just now waits until nothing else is on the screen.
        if (awaited is null)
            DialogQueue.Add(() => Confirm(goods));
        else if (entry == m_pendingPurchase)
            Tell(() => Confirm(goods));
        FinaliseStoreEntryPurchase(goods, 1, transactionID, applyCost: false, isConsideredRewardIfCurrency: false, source);
        PurchaseComplete(entry, Result.Success);
    }

    static void Confirm(Goods goods)
    {
        if (goods.Entry.IsBundle)
            Dialog_BundlePurchaseComplete.Display(goods);
        else if (goods.Entry.m_type != EntryType.Character)
            Dialog_PurchaseComplete.Display(goods);
    }

    /// <summary>The platform has begun a purchase by itself.</summary>
    void Event_PurchaseStarted(string offerId)
    {
        if (AwaitedPurchase is null && StoreUtils.FindByNameOrProduct(offerId) is { } entry)
            Announce(m_payingFor = entry);
    }

    void Event_PaymentFailed(string storeID, PaymentErrorCode errorCode)
    {
        if (EndPaymentOf(storeID) is not { } entry)
            return;
        GameAnalytics.Instance.InAppPurchaseFailed(entry, storeID, m_internalPurchase is not null, errorCode);
        if (IapManager.Instance.IsDeliveryOwed(storeID))
            FailWith(entry, DialogContent_GeneralInfo.Type.DelayedPurchase);
        else if (errorCode == PaymentErrorCode.ErrorPaymentCancelled)
            PurchaseComplete(entry, Result.Fail);
        else if (IapManager.Instance.MayBeOwed(storeID))
            FailWith(entry, DialogContent_GeneralInfo.Type.UnconfirmedPurchase);
        else
            FailWith(entry, PropertyStore.IsOnDisk ? DialogContent_GeneralInfo.Type.FailedPurchase : DialogContent_GeneralInfo.Type.UnsavedPurchase);
    }
}
