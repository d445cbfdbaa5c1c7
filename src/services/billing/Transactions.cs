using System.Text.Json;
using System.Text.Json.Nodes;

namespace Farlane.Services;

/// <summary>The backend's book of payments: one is opened before the player pays, and settled by a receipt or by the gateway.</summary>
public sealed class Transactions
{
    const string Path = "/api/transaction/";
    const int OpenSeconds = 86400;

    const string Table = """
        CREATE TABLE IF NOT EXISTS payment (
            id TEXT PRIMARY KEY, player TEXT NOT NULL REFERENCES player, vendor INTEGER NOT NULL, product TEXT NOT NULL,
            created INTEGER NOT NULL, result INTEGER NOT NULL, cash REAL NOT NULL, acknowledged INTEGER NOT NULL,
            addition TEXT NOT NULL, order_id TEXT UNIQUE) STRICT
        """;

    readonly Orders m_orders;
    readonly PriceList m_prices;

    internal Transactions(LocalServices services)
    {
        m_orders = services.Get<Orders>();
        m_prices = services.Get<Billing>().Prices;
        services.Database.Define(Table);
        Players players = services.Get<Players>();
        players.Route(Path + "begin/google/", call => Begin(call, Vendor.Google));
        players.Route(Path + "begin/apple/", call => Begin(call, Vendor.Apple));
        players.Route(Path + "begin/paytm/", call => Begin(call, Vendor.PayTm));
        players.Route(Path + "report/google/", call => Report(call, call["purchase_data"], call["signature"]), "trans_id");
        players.Route(Path + "report/apple/", ReportApple, "trans_id");
        players.Route(Path + "close/", Close, "trans_id");
        m_orders.Refunded += (sql, order) => sql.Run("UPDATE payment SET result = ?2 WHERE order_id = ?1", order, (int)Result.Refunded);
        services.Routes.RefusedByFault += (request, code) =>
        {
            if (request.Path.StartsWith(Path, StringComparison.Ordinal) && code is Codes.NotAllowed or Codes.NotFound or Codes.AlreadyDone)
                services.Database.Post(sql => RefundRefused(sql, request.Fields));
        };
    }

    enum Vendor
    {
        Google,
        Apple,
        PayTm,
    }

    enum Result
    {
        Open,
        Paid,
        Closed,
        Refunded,
    }

    /// <summary>Null unless that transaction still waits for its money.</summary>
    internal static string? ProductOfOpen(Sql sql, string id)
        => sql.Text("SELECT product FROM payment WHERE id = ?1 AND result = ?2", id, (int)Result.Open);

    /// <summary>One member of a JSON text from outside; empty when there is no such text.</summary>
    internal static string Member(string json, string name)
    {
        try
        {
            return (JsonNode.Parse(json) as JsonObject)?[name]?.ToString() ?? "";
        }
        catch (Exception fault) when (fault is JsonException or ArgumentException)
        {
            return "";
        }
    }

    /// <summary>Null unless that device opened it. Its player may have signed in to an account since.</summary>
    static string? ProductOf(SignedCall call) => call.Sql.Text(
        "SELECT product FROM payment WHERE id = ?1 AND player IN (SELECT player FROM token WHERE device = ?2)", call["trans_id"], call.Device);

    /// <summary>The receipt was found genuine then. The key that signed it may have been lost since.</summary>
    static bool IsPaidBy(SignedCall call, string orderId)
        => call.Sql.Number("SELECT count(*) FROM payment WHERE id = ?1 AND order_id = ?2 AND result = ?3", call["trans_id"], orderId, (int)Result.Paid) > 0;

    /// <summary>The gateway charges under the transaction's own id.</summary>
    static string? OrderOf(IReadOnlyDictionary<string, string> fields) => fields.GetValueOrDefault("order_id") ?? fields.GetValueOrDefault("trans_id");

    static Reply Describe(SignedCall call, string id)
    {
        JsonObject record = call.Sql.Row(
            row => new JsonObject
            {
                ["id"] = id,
                ["product_id"] = row.GetString(0),
                ["create"] = row.GetInt64(1),
                ["vendor"] = row.GetInt32(2),
                ["result"] = row.GetInt32(3),
                ["cash"] = row.GetDouble(4),
                ["acknowledged"] = row.GetInt32(5),
                ["addition_data"] = row.GetString(6),
            },
            "SELECT product, created, vendor, result, cash, acknowledged, addition FROM payment WHERE id = ?1",
            id)!;
        return call.Answer(record, "time", "id", "create");
    }

    Reply Begin(SignedCall call, Vendor vendor)
    {
        string product = call["product_id"];
        decimal price = m_prices.PriceOf(product) ?? throw new Refusal(Codes.NotFound);
        call.Sql.Run("UPDATE payment SET result = ?1 WHERE result = ?2 AND created < ?3", (int)Result.Closed, (int)Result.Open, call.Now - OpenSeconds);
        long number = (call.Sql.Number("SELECT count(*) FROM payment") ?? 0) + 1;

        // The gateway's order has the same id, which must not come again when this database is lost.
        string id = vendor == Vendor.PayTm ? $"T-{call.Now}-{number}" : $"T-{number:000000}";
        string addition = vendor == Vendor.PayTm ? Gateway.FieldsFor(id, call.Player, price, m_orders) : "";
        call.Sql.Run("INSERT INTO payment VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, 0, ?8, NULL)",
            id, call.Player, (int)vendor, product, call.Now, (int)Result.Open, (double)price, addition);
        return Describe(call, id);
    }

    Reply ReportApple(SignedCall call)
    {
        string payload = Member(call["receipt"], "Payload");
        return Report(call, Member(payload, "json"), Member(payload, "signature"));
    }

    /// <summary>The same report again gets the same answer, so a reply that is lost does no harm.</summary>
    Reply Report(SignedCall call, string purchaseData, string signature)
    {
        string orderId = call["order_id"];
        if (ProductOf(call) is not { } product)
            return GiveUp(call, Codes.NotFound);
        if (IsPaidBy(call, orderId))
            return Describe(call, call["trans_id"]);
        bool isGenuine = Signature.Match(m_orders.Sign(purchaseData), signature)
            && Member(purchaseData, "orderId") == orderId
            && Member(purchaseData, "productId") == product
            && call["sku"] == product
            && m_orders.Find(call.Sql, orderId) is { IsRefunded: false };
        if (!isGenuine)
            return GiveUp(call, Codes.NotAllowed);

        // Neither an order that paid for another transaction, nor a transaction that another order paid for.
        const string Clashes = "SELECT count(*) FROM payment WHERE (order_id = ?2) != (id = ?1) AND order_id IS NOT NULL";
        return call.Sql.Number(Clashes, call["trans_id"], orderId) > 0 ? GiveUp(call, Codes.AlreadyDone) : Settle(call, orderId);
    }

    Reply Close(SignedCall call)
    {
        string id = call["trans_id"];
        if (ProductOf(call) is null)
            return GiveUp(call, Codes.NotFound);
        if (m_orders.Find(call.Sql, id) is { IsRefunded: false })
            return Settle(call, id);
        call.Sql.Run("UPDATE payment SET result = ?2 WHERE id = ?1 AND result = ?3", id, (int)Result.Closed, (int)Result.Open);
        return Describe(call, id);
    }

    Reply Settle(SignedCall call, string orderId)
    {
        call.Sql.Run("UPDATE payment SET result = ?2, acknowledged = 1, order_id = ?3 WHERE id = ?1", call["trans_id"], (int)Result.Paid, orderId);
        m_orders.Acknowledge(call.Sql, orderId);
        return Describe(call, call["trans_id"]);
    }

    /// <summary>A refusal is not signed, and the game keeps the payment until a signed record says that it has ended.</summary>
    Reply GiveUp(SignedCall call, int code)
    {
        RefundRefused(call.Sql, call.Fields);
        string id = call["trans_id"], orderId = OrderOf(call.Fields)!;
        bool hasPaidForAnother = call.Sql.Number("SELECT count(*) FROM payment WHERE order_id = ?1 AND id != ?2", orderId, id) > 0;
        if (Orders.IsCharged(call.Sql, orderId) && !hasPaidForAnother)
            return Reply.Refuse(code);
        return call.Answer(new JsonObject { ["id"] = id, ["create"] = call.Now, ["result"] = (int)Result.Closed }, "time", "id", "create");
    }

    /// <summary>The goods will not come, so the money goes back, unless a transaction has it as paid.</summary>
    void RefundRefused(Sql sql, IReadOnlyDictionary<string, string> fields)
    {
        if (OrderOf(fields) is { } orderId && sql.Number("SELECT count(*) FROM payment WHERE order_id = ?1", orderId) == 0)
            m_orders.Refund(sql, orderId);
    }
}
