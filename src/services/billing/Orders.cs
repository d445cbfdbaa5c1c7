using System.Text.Json.Nodes;

namespace Farlane.Services;

/// <summary>What the player's store account has been charged for, and the receipts that prove it.</summary>
public sealed class Orders
{
    const int SecondsADay = 86400;

    /// <summary>An order that no game has acknowledged by then is refunded.</summary>
    const int DaysToAcknowledge = 3;

    const string Table = """
        CREATE TABLE IF NOT EXISTS purchase (
            order_id TEXT PRIMARY KEY, account TEXT NOT NULL, product TEXT NOT NULL, kind INTEGER NOT NULL, token TEXT NOT NULL,
            bought INTEGER NOT NULL, expires INTEGER, state INTEGER NOT NULL, acknowledged INTEGER NOT NULL) STRICT
        """;

    readonly LocalServices m_services;
    readonly Setting<int> m_subscriptionDays;
    readonly Setting<bool> m_renews;
    readonly Setting<bool> m_forges;

    internal Orders(LocalServices services)
    {
        m_services = services;
        services.Database.Define(Table);
        m_subscriptionDays = services.Switches.Number("subscription.days", "30", "How long one period of a subscription is");
        m_renews = services.Switches.Toggle("subscription.renew", isOn: true, "Subscriptions renew by themselves");
        m_forges = services.Switches.Toggle("purchase.forge", isOn: false, "Receipts get a wrong signature");
    }

    /// <summary>An order was refunded. Inside the same transaction.</summary>
    public event Action<Sql, string>? Refunded;

    /// <summary>Who is signed in to the store.</summary>
    public string Account => m_services.Get<GamesService>().Account.Id;

    long Now => m_services.Clock.Now;
    long Period => Math.Max(m_subscriptionDays.Value, 1) * (long)SecondsADay;

    /// <summary>The account's, the oldest first.</summary>
    public List<Order> All(Sql sql) => sql.Rows(
        row => new Order(row.GetString(0), row.GetString(1), (ProductKind)row.GetInt32(2), row.GetString(3), row.GetInt64(4), row.GetInt64(5),
            row.GetBoolean(6), row.GetBoolean(7)),
        "SELECT order_id, product, kind, token, bought, coalesce(expires, 0), state, acknowledged FROM purchase WHERE account = ?1 ORDER BY rowid",
        Account);

    public Order? Find(Sql sql, string orderId) => All(sql).Find(order => order.Id == orderId);

    /// <summary>Whichever account paid.</summary>
    public static bool IsCharged(Sql sql, string orderId) => sql.Number("SELECT count(*) FROM purchase WHERE order_id = ?1 AND state = 0", orderId) > 0;

    /// <summary>The same, after renewing and refunding what has come due.</summary>
    public List<Order> Current(Sql sql)
    {
        foreach (Order order in All(sql).Where(order => !order.IsRefunded))
        {
            if (!order.IsAcknowledged && Now - order.Bought > DaysToAcknowledge * SecondsADay)
                Refund(sql, order.Id);
            else if (order.Kind == ProductKind.Subscription && order.Expires is > 0 and long end && end <= Now)
                sql.Run("UPDATE purchase SET expires = ?2 WHERE order_id = ?1", order.Id, m_renews.Value ? NextEnd(end) : null);
        }
        return All(sql);
    }

    /// <summary>Without an id the order gets one that does not come again when this database is lost: the game remembers what it has granted.</summary>
    public Order Charge(Sql sql, StoreProduct product, string? orderId = null)
    {
        long count = sql.Number("SELECT count(*) FROM purchase") ?? 0;
        orderId ??= $"SIM.{Now}-{count + 1}";
        string token = "sim-" + m_services.Home.Dice.Text("0123456789abcdef", 28);
        long? expires = product.Kind == ProductKind.Subscription ? Now + Period : null;
        m_services.Database.KeepCopy();
        sql.Run("INSERT INTO purchase VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, 0, 0)", orderId, Account, product.Id, (int)product.Kind, token, Now, expires);
        return Find(sql, orderId)!;
    }

    public void Acknowledge(Sql sql, string orderId) => sql.Run("UPDATE purchase SET acknowledged = 1 WHERE order_id = ?1", orderId);

    public void Refund(Sql sql, string orderId)
    {
        if (sql.Run("UPDATE purchase SET state = 1 WHERE order_id = ?1 AND account = ?2", orderId, Account) > 0)
            Refunded?.Invoke(sql, orderId);
    }

    public string Sign(string text) => Signature.Of(m_services.Options.StoreSecret, text);

    public string ReceiptOf(Order order)
    {
        string data = new JsonObject
        {
            ["itemType"] = order.Kind == ProductKind.Subscription ? "subs" : "inapp",
            ["orderId"] = order.Id,
            ["packageName"] = "net.nuvari.kelda",
            ["productId"] = order.Product,
            ["purchaseTime"] = order.Bought * 1000,
            ["purchaseState"] = order.IsRefunded ? 1 : 0,
            ["developerPayload"] = "",
            ["purchaseToken"] = order.Token,
        }.ToJsonString();
        var payload = new JsonObject { ["json"] = data, ["signature"] = Sign(m_forges.Value ? "" : data) };
        return new JsonObject { ["Store"] = "GooglePlay", ["TransactionID"] = order.Id, ["Payload"] = payload.ToJsonString() }.ToJsonString();
    }

    long NextEnd(long end) => end + ((Now - end) / Period + 1) * Period;
}
