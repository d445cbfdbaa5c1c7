namespace Farlane.Game;

/// <summary>Passes completed purchases to the publisher's SDK.</summary>
public sealed class NuvariKitAnalyticHandle : AnalyticHandlle
{
    public NuvariKitAnalyticHandle() => AnalyticHandleType = GameAnalytics.AnalyticHandleType.NuvariKit;

    public override void ShopPurchaseSuccess(AnalyticMetaData.ShopPurchaseSuccessData data)
    {
        // The price is missing while the product's information has not arrived.
        if (!double.TryParse(data.numerical_price, out double price))
            return;
        string? purchaseData = Platform.IsIPhone ? data.receipt : data.token;
        try
        {
            NuvariKit.INSTANCE.trackPurchase(data.sku ?? "", data.currency_code ?? "", price, purchaseData ?? "", data.signature ?? "");
        }
        catch (Exception)
        {
            // Only the event is lost. The SDK's message is not logged, because it may quote the receipt.
        }
    }
}
