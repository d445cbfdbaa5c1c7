using System.Text.Json.Nodes;

namespace Farlane.Services;

/// <summary>The payment gateway: a second sheet, which charges for a transaction that the backend has opened and signed.</summary>
public sealed class Gateway : IPaymentGateway
{
    const string Checksum = "CHECKSUMHASH";

    static readonly string[] s_signedFields =
        ["MID", "ORDER_ID", "CUST_ID", "INDUSTRY_TYPE_ID", "CHANNEL_ID", "TXN_AMOUNT", "WEBSITE", "CALLBACK_URL", "MOBILE_NO", "EMAIL"];

    readonly LocalServices m_services;
    readonly Orders m_orders;
    readonly Billing m_billing;
    readonly Setting<string> m_answer;

    internal Gateway(LocalServices services)
    {
        m_services = services;
        m_orders = services.Get<Orders>();
        m_billing = services.Get<Billing>();
        m_answer = services.Switches.Choice("gateway.answer", services.Switches.ByPlace("ask", "pay"), ["ask", "pay", "refuse", "silent"],
            "What happens on the gateway's sheet");
        services.Bridge.Provide<IPaymentGateway>(this);
    }

    public void Pay(string fields, Func<bool> isAwaited, Action<string> done)
    {
        if (!Signature.Match(ChecksumOf(fields, m_orders), Transactions.Member(fields, Checksum)))
        {
            m_services.Bridge.After(0, () => done("The checksum does not fit"));
            return;
        }
        string id = Transactions.Member(fields, "ORDER_ID");
        m_services.Requests.Ask("gateway.open", 0, sql => (IsPaid(sql, id), Transactions.ProductOfOpen(sql, id)), Opened, done);

        void Opened((bool IsPaid, string? Product) transaction)
        {
            if (transaction.IsPaid)
                done("");
            else if (!isAwaited())
                done("The player has left");
            else if (m_billing.Find(transaction.Product ?? "") is { } product)
                Ask(id, product, done);
            else
                done("The transaction is closed");
        }
    }

    internal static string FieldsFor(string transactionId, string player, decimal price, Orders orders)
    {
        var fields = new JsonObject
        {
            ["MID"] = "FARLANE0001",
            ["ORDER_ID"] = transactionId,
            ["CUST_ID"] = player,
            ["INDUSTRY_TYPE_ID"] = "Retail",
            ["CHANNEL_ID"] = "WAP",
            ["TXN_AMOUNT"] = PriceList.AsNumber(price),
            ["WEBSITE"] = "DEFAULT",
            ["CALLBACK_URL"] = "http://pay.farlane.test/done",
            [Checksum] = "",
            ["MOBILE_NO"] = "",
            ["EMAIL"] = "",
        };
        fields[Checksum] = ChecksumOf(fields.ToJsonString(), orders);
        return fields.ToJsonString();
    }

    static string ChecksumOf(string fields, Orders orders) => orders.Sign(string.Concat(s_signedFields.Select(name => Transactions.Member(fields, name))));

    bool IsPaid(Sql sql, string id) => m_orders.Find(sql, id) is { IsRefunded: false };

    void Ask(string id, StoreProduct product, Action<string> done)
    {
        if (m_answer.Value == "pay")
            Charge(id, product, done);
        else if (m_answer.Value == "ask")
            m_billing.OpenSheet("gateway", product, "Refuse", () => done("Refused")).On("Pay", () => Charge(id, product, done));
        else
            m_services.Bridge.After(m_answer.Value == "silent" ? SdkRequests.UsualPatience : 0, () => done("Refused"));
    }

    /// <summary>The order joins the store account's, so that a pass or a pack bought here is held and restored like any other.</summary>
    void Charge(string id, StoreProduct product, Action<string> done)
    {
        m_services.Requests.Ask("gateway.pay", 0, Book, Booked, done);

        List<Order> Book(Sql sql)
        {
            if (m_billing.HasPaidFor(sql, product))
                throw new Refusal(Codes.AlreadyDone);
            m_orders.Acknowledge(sql, m_orders.Charge(sql, product, id).Id);
            return m_orders.All(sql);
        }

        void Booked(List<Order> orders)
        {
            m_billing.Take(orders);
            if (!m_billing.CrashesAt("charged"))
                done("");
            m_billing.CrashesAt("delivered");
        }
    }
}
