namespace Farlane.Services;

/// <summary>The publisher's own billing class. It sells nothing on this platform.</summary>
sealed class NativeBilling
{
    const int ProductInfoError = 3;

    internal NativeBilling(LocalServices services)
    {
        JavaClass store = services.Bridge.Class(LocalBridge.Plugin + "billing.ZVStoreInterface");
        Define(null, "StoreStart", "StoreReset", "StoreRestorePurchases", "StoreRefreshInventory", "ZVPluginPassMetrics");
        Define(0, "StoreUpdate", "StoreTransactionPop", "StoreTransactionType", "StoreTransactionQuantity", "StoreTransactionError");
        Define(ProductInfoError, "StoreGetProductInfo");
        Define(false, "StoreRequestPayment");
        Define("", "StoreGetProductInfoPrice", "StoreGetProductInfoCurrencyCode", "StoreGetProductInfoNumericalPrice", "StoreGetProductInfoName",
            "StoreGetProductInfoDesc", "StoreTransactionProductID", "StoreTransactionID", "StoreVerificationKey");

        void Define(object? answer, params string[] methods) => Array.ForEach(methods, method => store.Answers(method, _ => answer));
    }
}
