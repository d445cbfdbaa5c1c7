namespace Farlane.Sdks;

public interface IPurchasingListener
{
    void OnInitialized(IPurchasingController controller, IPurchasingExtensions extensions);

    void OnInitializeFailed(string reason);

    /// <summary>The account has been charged for the product, now or before; the product carries the receipt.</summary>
    PurchaseProcessing ProcessPurchase(StoreProduct args);

    void OnPurchaseFailed(StoreProduct product, PurchaseFailure reason);
}
