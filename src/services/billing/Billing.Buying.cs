namespace Farlane.Services;

// From the game's request, over the sheet, to the charge.
public sealed partial class Billing
{
    readonly Setting<string> m_answer;
    readonly Setting<string> m_crash;

    public void Buy(StoreProduct product)
    {
        m_services.Home.Calls.Note("purchasing.sheet", answer: m_answer.Value);
        if (!product.IsAvailable)
            Fail(product, PurchaseFailure.Unavailable);
        else if (product.Receipt != "")
            Update(_ => { }, () => Ask(product), () => Fail(product, PurchaseFailure.Unknown));
        else
            Ask(product);
    }

    /// <summary>A sheet that nobody answers leaves after two minutes, as if by its back key.</summary>
    internal PlatformWindow OpenSheet(string template, StoreProduct product, string leavingButton, Action onLeft)
    {
        const double Patience = 120, SecondsOfDoublePress = .6;
        PlatformWindow sheet = m_services.Windows.Open(template, leavingButton)
            .Write("Title", PlatformWindow.Translate(Prices.TitleOf(product.Id)))
            .Write("Price", product.PriceText)
            .On(leavingButton, onLeft);
        sheet.Part<Text>("Renewal").Object.Active = product.Kind == ProductKind.Subscription;

        // The second half of a double press on a price must not pay.
        Button pay = sheet.Part<Button>("Pay");
        pay.IsInteractable = false;
        Bridge.After(SecondsOfDoublePress, () => pay.IsInteractable = true);
        Bridge.After(Patience, () =>
        {
            if (sheet.Root.Exists)
                sheet.Leave();
        });
        return sheet;
    }

    internal bool HasPaidFor(Sql sql, StoreProduct product)
        => m_orders.Current(sql).Exists(order => order.Product == product.Id && order.HasReceipt(m_services.Clock.Now));

    /// <summary>True when the switch has killed the game at this step.</summary>
    internal bool CrashesAt(string step)
    {
        if (m_crash.Value != step)
            return false;
        m_services.Switches.Set("purchase.crash", "off");
        m_services.KillGame();
        return true;
    }

    /// <summary>Nobody pays twice or unasked, so the receipt must be fresh: its order may have been refunded or have run out since.</summary>
    void Ask(StoreProduct product)
    {
        if (product.Receipt != "" || m_answer.Value is "pay" or "duplicate")
            Pay(product);
        else if (m_answer.Value == "ask")
            ShowSheet(product);
        else if (m_answer.Value == "silent")
            Fail(product, PurchaseFailure.Unknown, SdkRequests.UsualPatience);
        else
            Fail(product, m_answer.Value == "cancel" ? PurchaseFailure.Cancelled : PurchaseFailure.Declined);
    }

    void ShowSheet(StoreProduct product)
        => OpenSheet("purchase", product, "Cancel", () => Fail(product, PurchaseFailure.Cancelled))
            .On("Pay", () => Pay(product))
            .On("Decline", () => Fail(product, PurchaseFailure.Declined));

    void Fail(StoreProduct product, PurchaseFailure reason, double after = 0) => Bridge.After(after, () => m_listener!.OnPurchaseFailed(product, reason));

    /// <summary>What the account has paid for and not used up is handed over again, without a charge.</summary>
    void Pay(StoreProduct product)
    {
        Order? charged = null;
        m_services.Requests.Ask("purchasing.buy", 0, Charge, Charged, Unanswered);

        List<Order> Charge(Sql sql)
        {
            charged = HasPaidFor(sql, product) ? null : m_orders.Charge(sql, product);
            return m_orders.All(sql);
        }

        void Charged(List<Order> orders)
        {
            Take(orders);
            if (CrashesAt("charged"))
                return;
            if (charged is null || m_answer.Value == "duplicate")
                m_listener!.OnPurchaseFailed(product, PurchaseFailure.DuplicateTransaction);
            else
                Deliver(product);
            CrashesAt("delivered");
        }

        // The game is told that nothing was paid, so that must become true.
        void Unanswered(string reason)
        {
            if (charged is not null)
                Update(sql => m_orders.Refund(sql, charged.Id));
            m_listener!.OnPurchaseFailed(product, PurchaseFailure.Unknown);
        }
    }
}
