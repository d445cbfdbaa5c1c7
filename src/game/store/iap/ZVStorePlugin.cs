/*
 * Bridges the game and the native billing class, which is reached by method name through Call.
 * Number and Words wrap that call and turn an answer of the wrong type into 0 or an empty text.
 * Update drains the ended transactions into "ProvideContent" and "PaymentFailed" events.
 * GetProductState both selects the product for the native getters and notes an unknown one, for
 * which the next Update requests a fresh inventory.
 */
namespace Farlane.Game;

/// <summary>The publisher's own billing class, for platforms that sell through it.</summary>
public static class ZVStorePlugin
{
    public const string StoreInterfaceClass = ZVPlugin.ApplicationId + ".plugin.billing.ZVStoreInterface";

    /// <summary>The native side has met a product that it knows nothing of.</summary>
    static bool s_inventoryQueryRequired;

    public static void Start() => Call("StoreStart");

    /// <summary>Turns the transactions that have ended since the last call into events.</summary>
    public static void Update()
    {
        // The count is read once, before the loop, and each pass pops one transaction; an answer
        // that is no number counts as 0 and pops nothing.
        for (int waiting = Number("StoreUpdate"); waiting > 0; waiting--)
            PopTransaction();
        // However many unknown products were asked for since the last call, one refresh covers
        // them all.
        if (s_inventoryQueryRequired)
            Call("StoreRefreshInventory");
        s_inventoryQueryRequired = false;
    }

    /// <summary>The getters below take no id on the native side: they answer for the product that was last asked for here.</summary>
    public static ProductStateCode GetProductState(string ProductID)
    {
        var state = (ProductStateCode)Number("StoreGetProductInfo", ProductID);
        // The flag is only ever raised here, so a known product asked for later does not cancel
        // the refresh.
        s_inventoryQueryRequired |= state == ProductStateCode.ProductInfoNone;
        return state;
    }

    public static string GetProductCost(string ProductID)
        => GetProductState(ProductID) == ProductStateCode.ProductInfoDone ? Words("StoreGetProductInfoPrice") : "";

    /// <summary>
    /// ProductID is not passed on; call GetProductState for the same product first, or the answer
    /// belongs to another one.
    /// </summary>
    public static string GetProductCurrencyCode(string ProductID) => Words("StoreGetProductInfoCurrencyCode");

    public static string GetProductNumericalPrice(string ProductID) => Words("StoreGetProductInfoNumericalPrice");

    public static string GetProductName(string ProductID) => Words("StoreGetProductInfoName");

    public static string GetProductDesc(string ProductID) => Words("StoreGetProductInfoDesc");

    public static ProductStateCode GetProductInfo(string ProductID, out string Price, out string CurrencyCode, out string NumericalPrice)
    {
        // This must come before the getters below, since it selects the product they answer for.
        ProductStateCode state = GetProductState(ProductID);
        bool isKnown = state is ProductStateCode.ProductInfoDone or ProductStateCode.ProductInfoDoneRrefershing;
        Price = isKnown ? GetProductCost(ProductID) : "";
        CurrencyCode = isKnown ? GetProductCurrencyCode(ProductID) : "";
        NumericalPrice = isKnown ? GetProductNumericalPrice(ProductID) : "";
        return state;
    }

    /// <summary>
    /// Anything but a true from the native side, a missing answer included, counts as a refused
    /// request.
    /// </summary>
    public static bool RequestPayment(string ProductID, int quantity) => Call("StoreRequestPayment", ProductID, quantity) is true;

    public static void DirectPurchaseRequestedResult(string productID, bool Approved)
        => IapManager.Instance.DirectPurchaseRequestedResult(productID, Approved);

    public static void ResetProductInfo() => Call("StoreReset");

    public static void RestorePurchases() => Call("StoreRestorePurchases");

    public static void PassMetricsToNative(string value) => Call("ZVPluginPassMetrics", value);

    static void PopTransaction()
    {
        // The pop comes first because the calls after it take no id and read the details of the
        // transaction just popped.
        bool isPaid = Number("StoreTransactionPop") != 0;
        string productID = Words("StoreTransactionProductID");
        string transactionID = Words("StoreTransactionID");
        if (!isPaid)
        {
            // A failed transaction raises this event alone and leaves before content or analytics
            // are touched.
            EventDispatch.GenerateEvent("PaymentFailed", productID, (PaymentErrorCode)Number("StoreTransactionError"));
            return;
        }
        var source = (ProvideContentSource)Number("StoreTransactionType");
        int quantity = Number("StoreTransactionQuantity");
        string key = Words("StoreVerificationKey") is { Length: > 0 } given ? given : "NOT SET";
        EventDispatch.GenerateEvent("ProvideContent", [productID, transactionID, key, quantity, source, 0, StorePurchases.ShowDialog.Yes, "Video"]);
        // Transactions from other sources still provide their content but are not logged as
        // purchases.
        if (source == ProvideContentSource.ContentPurchase)
            ZVAnalytics.LogTrackingEvent("IAP", productID);
    }

    static object? Call(string method, params object?[] arguments) => Loop.Doors.Platform.Call(StoreInterfaceClass, method, arguments);

    static int Number(string method, params object?[] arguments) => Call(method, arguments) as int? ?? 0;

    static string Words(string method) => Call(method) as string ?? "";
}
