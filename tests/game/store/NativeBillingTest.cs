namespace Farlane.Tests;

public class NativeBillingTest : CoreWorld
{
    readonly NoPlatform m_platform = new();
    readonly List<string> m_heard = [];

    public NativeBillingTest()
    {
        Start(platform: m_platform);
        EventDispatch.Raised += (name, values) => m_heard.Add($"{name}: {string.Join(' ', values)}");
    }

    [Fact]
    public void Each_transaction_that_has_ended_is_told_once_with_its_outcome()
    {
        (string Product, int IsPaid, string Key)[] ended = [("rings", 1, ""), ("stars", 0, ""), ("pass", 1, "key")];
        int current = -1;
        Answer("StoreUpdate", _ => ended.Length - 1 - current);
        Answer("StoreTransactionPop", _ => ended[++current].IsPaid);
        Answer("StoreTransactionProductID", _ => ended[current].Product);
        Answer("StoreTransactionID", _ => $"T{current}");
        Answer("StoreVerificationKey", _ => ended[current].Key);
        Answer("StoreTransactionType", _ => (int)ProvideContentSource.ContentRestoredPurchase);
        Answer("StoreTransactionQuantity", _ => 1);
        Answer("StoreTransactionError", _ => (int)PaymentErrorCode.ErrorPaymentCancelled);
        ZVStorePlugin.Update();
        ZVStorePlugin.Update();
        Assert.Equal(
            [
                "ProvideContent: rings T0 NOT SET 1 ContentRestoredPurchase 0 Yes Video",
                "PaymentFailed: stars ErrorPaymentCancelled",
                "ProvideContent: pass T2 key 1 ContentRestoredPurchase 0 Yes Video",
            ],
            m_heard);
    }

    [Fact]
    public void An_unknown_product_has_no_price_and_is_looked_up_once()
    {
        int lookups = 0;
        Answer("StoreRefreshInventory", _ => ++lookups);
        Answer("StoreGetProductInfo", product => (int)(product[0] is "rings" ? ProductStateCode.ProductInfoDone : ProductStateCode.ProductInfoNone));
        Answer("StoreGetProductInfoPrice", _ => "0.99");
        Assert.Equal(("0.99", ""), (ZVStorePlugin.GetProductCost("rings"), ZVStorePlugin.GetProductCost("stars")));
        ZVStorePlugin.Update();
        ZVStorePlugin.Update();
        Assert.Equal(1, lookups);
    }

    void Answer(string method, Func<object?[], object?> answer) => m_platform.Answer(ZVStorePlugin.StoreInterfaceClass, method, answer);
}
