using Form = System.Collections.Generic.OrderedDictionary<string, string>;

namespace Farlane.Game;

public sealed partial class API
{
    const string ReportGoogle = "/api/transaction/report/google/";

    public delegate void OnTopUpDone(int resCode, string resMessage, TopUpTransaction? transaction);

    public void BeginGoogleIAP(string sku, OnTopUpDone onDone) => BeginTransaction("google", sku, onDone);

    public void BeginAppleIAP(string sku, OnTopUpDone onDone) => BeginTransaction("apple", sku, onDone);

    public void BeginPayTM(string sku, OnTopUpDone onDone) => BeginTransaction("paytm", sku, onDone);

    public void ReportTransactionGoogle(string transactionId, string sku, string orderId, string purchaseData, string signature, OnTopUpDone onDone)
    {
        Form form = ReportForm(transactionId, sku, orderId);
        form["purchase_data"] = purchaseData;
        form["signature"] = signature;
        SendTransaction("ReportTransactionGoogle", ReportGoogle, form, onDone);
    }

    public void ReportTransactionApple(string transactionId, string sku, string orderId, string receipt, OnTopUpDone onDone)
    {
        Form form = ReportForm(transactionId, sku, orderId);
        form["receipt"] = receipt;
        SendTransaction("ReportTransactionApple", "/api/transaction/report/apple/", form, onDone);
    }

    public void CloseTransaction(string transactionId, OnTopUpDone onDone)
        => SendTransaction("Close Top Up Transaction", "/api/transaction/close/", WithToken(new() { ["trans_id"] = transactionId }), onDone);

    void BeginTransaction(string vendor, string sku, OnTopUpDone onDone)
    {
        Form form = WithToken([]);
        form["product_id"] = sku;
        SendTransaction("Top Up Transaction", $"/api/transaction/begin/{vendor}/", form, onDone);
    }

    Form ReportForm(string transactionId, string sku, string orderId)
    {
        Form form = WithToken(new() { ["trans_id"] = transactionId });
        form["sku"] = sku;
        form["order_id"] = orderId;
        return form;
    }

    void SendTransaction(string what, string endpoint, Form form, OnTopUpDone onDone)
    {
        if (IsConfigReady && !FeatureEnable(Feature.IAPVerify))
        {
            onDone(FEATURE_DISABLE_CODE, FEATURE_DISABLE_MESSAGE, null);
            return;
        }
        if (TryAwaitConnect(() => SendTransaction(what, endpoint, WithToken(form), onDone)))
            return;
        if (!IsConfigReady || !IsConnect)
        {
            onDone(NO_CONNECTION_CODE, NO_CONNECTION_MESSAGE, null);
            return;
        }
        bool isOpening = !form.ContainsKey("trans_id");
        client.Log($"BEGIN {what}");
        SendWithToken<ResTopUpTransaction>(endpoint, form, "trans_id", reply =>
        {
            if (reply.code == 0 && endpoint == ReportGoogle)
                client.Log($"Res report Google: {WireJson.ForLog(reply.data!)}");
            TopUpTransaction? transaction = reply.code == 0 ? TransactionOf(reply.data!, isOpening) : null;
            client.Invoke(() => onDone(reply.code, reply.Text, transaction), delay: false);
            client.Log($"END {what}");
        });
    }

    static TopUpTransaction TransactionOf(ResTopUpTransaction reply, bool isOpening)
        => new(reply.id ?? "", reply.product_id ?? "", reply.result, reply.cash, reply.acknowledged != 0, isOpening ? reply.addition_data : null);
}
