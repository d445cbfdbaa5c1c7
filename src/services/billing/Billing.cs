namespace Farlane.Services;

/// <summary>The platform's store as the game meets it: products with prices, a sheet to pay on, restores. No real money moves.</summary>
public sealed partial class Billing : IPurchasing, IPurchasingController, IPurchasingExtensions
{
    /// <summary>Rings cannot be spent until billing has started or failed, so a silent start ends sooner than other requests.</summary>
    const double StartPatience = 5;

    /// <summary>After a start on a disk that was full.</summary>
    const double SecondsToNextStart = 20;

    readonly LocalServices m_services;
    readonly Orders m_orders;
    readonly Setting<string> m_start;
    readonly Setting<string[]> m_missing;

    /// <summary>Each product's last order.</summary>
    readonly Dictionary<string, Order> m_lastOrders = [];
    List<StoreProduct> m_products = [];
    IPurchasingListener? m_listener;

    internal Billing(LocalServices services)
    {
        m_services = services;
        m_orders = services.Get<Orders>();
        Prices = new PriceList(services.Files);
        Switchboard switches = services.Switches;
        m_start = switches.Choice("purchase.start", "ok", ["ok", "fail", "silent"], "How billing comes up at the next start");
        m_missing = switches.Field("purchase.missing", "", "Product ids that are not available", text => text.Split(' ', ','));
        m_answer = switches.Choice("purchase.answer", switches.ByPlace("ask", "pay"), ["ask", "pay", "cancel", "decline", "duplicate", "silent"],
            "What happens on the purchase sheet");
        m_crash = switches.Choice("purchase.crash", "off", ["off", "charged", "delivered"], "Kills the game once, at that step of a purchase");
        m_missing.Changed += TellAvailability;
        switches.Action("purchase.own", "PRODUCT: bought on another device", OwnElsewhere);
        switches.Action("purchase.refund", "ORDER or PRODUCT: gives the money back", Refund);
        switches.Action("purchase.direct", "PRODUCT: the platform sells it outside the game", SellDirectly);
        services.Bridge.Provide<IPurchasing>(this);
    }

    public bool IsTestStore => true;
    public PriceList Prices { get; }
    public IReadOnlyList<StoreProduct> Products => m_products;
    public IReadOnlyDictionary<string, string> ProductTexts => m_products.ToDictionary(product => product.StoreSpecificId, product => product.PriceText);

    LocalBridge Bridge => m_services.Bridge;

    /// <summary>It needs no network: a store keeps its products and the account's orders on the device.</summary>
    public void Initialise(IReadOnlyList<ProductDefinition> products, IPurchasingListener listener)
    {
        m_services.Home.Calls.Note("purchasing.initialise", answer: m_start.Value);
        if (m_start.Value != "ok")
        {
            Bridge.After(m_start.Value == "silent" ? StartPatience : 0, () => listener.OnInitializeFailed("Unavailable"));
            return;
        }
        m_products = [.. products.Select(Describe)];
        Update(_ => { }, Started, Failed);

        void Started()
        {
            m_listener = listener;
            if (m_products.Exists(product => product.IsAvailable))
                listener.OnInitialized(this, this);
            else
                listener.OnInitializeFailed("NoProductsAvailable");
        }

        void Failed()
        {
            listener.OnInitializeFailed("Unavailable");
            Bridge.After(SecondsToNextStart, () => Initialise(products, listener));
        }
    }

    public SubscriptionInfo? ReadSubscription(StoreProduct product, string? introductoryText)
        => m_lastOrders.GetValueOrDefault(product.Id) is { Kind: ProductKind.Subscription } order && order.IsOwned(m_services.Clock.Now)
            ? new SubscriptionInfo(DateTime.UnixEpoch.AddSeconds(order.Bought), DateTime.UnixEpoch.AddSeconds(order.Expires), introductoryText ?? "")
            : null;

    public void Confirm(StoreProduct product)
    {
        if (m_lastOrders.GetValueOrDefault(product.Id) is not { IsAcknowledged: false } order)
            return;
        m_services.Database.Post(sql => m_orders.Acknowledge(sql, order.Id));
        Take([order with { IsAcknowledged = true }]);
    }

    public void Restore(Action<bool> finished)
        => m_services.Requests.Ask("purchasing.restore", 0, m_orders.Current, orders => DeliverOwned(orders, finished), _ => finished(false));

    internal StoreProduct? Find(string productId) => m_products.Find(product => product.Id == productId);

    /// <summary>Brings the products' receipts up to date. The oldest order comes first.</summary>
    internal void Take(List<Order> orders)
    {
        foreach (Order order in orders)
        {
            if (Find(order.Product) is not { } product)
                continue;
            m_lastOrders[product.Id] = order;
            product.TransactionId = order.Id;
            product.Receipt = order.HasReceipt(m_services.Clock.Now) ? m_orders.ReceiptOf(order) : "";
        }
    }

    StoreProduct Describe(ProductDefinition definition)
    {
        decimal price = Prices.PriceOf(definition.Id) ?? 0;
        return new StoreProduct(definition)
        {
            IsAvailable = IsAvailable(definition.Id),
            Title = definition.Id,
            Price = price,
            PriceText = Prices.AsText(price),
            CurrencyCode = Prices.CurrencyCode,
        };
    }

    bool IsAvailable(string productId) => Prices.PriceOf(productId) is not null && !m_missing.Value.Contains(productId);

    /// <summary>Changes the orders, and tells in a later frame when the products show it.</summary>
    void Update(Action<Sql> change, Action? done = null, Action? failed = null)
    {
        Task<List<Order>> orders = m_services.Database.Ask(sql =>
        {
            change(sql);
            return m_orders.Current(sql);
        });
        Bridge.When(() => orders.IsCompleted, () =>
        {
            if (orders.Exception?.InnerException is { } fault)
            {
                ServiceLog.Fault("purchasing", fault);
                failed?.Invoke();
                return;
            }
            Take(orders.Result);
            done?.Invoke();
        });
    }

    /// <summary>One in each frame.</summary>
    void DeliverOwned(List<Order> orders, Action<bool> finished)
    {
        Take(orders);
        Queue<StoreProduct> owned = new(orders.Where(order => order.IsOwned(m_services.Clock.Now)).Select(order => Find(order.Product)).OfType<StoreProduct>());
        DeliverNext();

        void DeliverNext()
        {
            if (!owned.TryDequeue(out StoreProduct? product))
            {
                finished(true);
                return;
            }
            Deliver(product);
            Bridge.After(0, DeliverNext);
        }
    }

    void Deliver(StoreProduct product)
    {
        if (m_listener!.ProcessPurchase(product) == PurchaseProcessing.Complete)
            Confirm(product);
    }

    void TellAvailability()
    {
        foreach (StoreProduct product in m_products.Where(product => product.IsAvailable != IsAvailable(product.Id)))
        {
            product.IsAvailable = !product.IsAvailable;
            Bridge.Send("PlugInController", "ProductStateChanged", product.Id);
        }
    }

    void OwnElsewhere(string productId)
    {
        StoreProduct product = Find(productId) ?? throw new FormatException($"the game has not registered a product {productId}");
        Update(sql => m_orders.Acknowledge(sql, m_orders.Charge(sql, product).Id));
    }

    void Refund(string orderOrProduct) => Update(sql =>
    {
        if (m_orders.All(sql).FindLast(order => order.Id == orderOrProduct || order.Product == orderOrProduct) is { } found)
            m_orders.Refund(sql, found.Id);
    });

    /// <summary>The game acknowledges what it grants. What it does not sell is refunded.</summary>
    void SellDirectly(string productId)
    {
        StoreProduct? known = Find(productId);
        Update(Charge, () => Bridge.Send("PlugInController", "DirectPaymentRequested", productId));

        void Charge(Sql sql)
        {
            if (known is null)
                m_orders.Refund(sql, m_orders.Charge(sql, new StoreProduct(new ProductDefinition(productId, ProductKind.Consumable))).Id);
            else if (!HasPaidFor(sql, known))
                m_orders.Charge(sql, known);
        }
    }
}
