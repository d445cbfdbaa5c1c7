/*
 * Turns a shortage of rings into the purchase of a bundle. Display fills the dialog, and a press
 * on a button only records the chosen offer and dismisses. The rest happens in Hide: the
 * connection is checked, then the parental gate, then the payment route. Whichever step refuses,
 * the pending purchase is cancelled; otherwise the bundle is sent on with its route.
 */
namespace Farlane.Game;

/// <summary>Offers the smallest bundle that holds the rings or star rings the player is short of.</summary>
public sealed class Dialog_RequirePurchase : DialogRoot
{
    [Authored] StoreMonitor m_monitor = null!;
    [Authored] RingCountDisplay m_balance = null!;
    [Authored] Text m_title = null!;
    [Authored] Text m_descriptionString_Text = null!;
    [Authored] Text m_disclamerString_Text = null!;

    StoreContent.StoreEntry[] m_offers = [];
    StoreContent.StoreEntry? m_accepted;

    /// <summary>However it closes, the store hears "CompletePendingIAP" or "CancelPendingIAP" once.</summary>
    /// <param name="setAside">What the player has already put by for something else.</param>
    public static void Display(StoreContent.StoreEntry[] entries, StoreContent.PaymentMethod paymentMethod, int setAside = 0)
        => DialogStack.ShowDialog("Dialog Require Purchase 01")?.Need<Dialog_RequirePurchase>().SetContent(entries, paymentMethod, setAside);

    /// <summary>The button's <see cref="IntStorage"/> says which of the offers it buys, from the smallest on.</summary>
    public void Trigger_CompleteIAP(SceneObject button)
    {
        // A button without IntStorage buys the smallest offer. A number past the end, such as 2
        // with two offers, gives null, which Hide treats as a cancellation.
        m_accepted = m_offers.ElementAtOrDefault(button.Get<IntStorage>()?.Value ?? 0);
        Dismiss();
    }

    public override void Hide()
    {
        base.Hide();
        StoreContent.StoreEntry? accepted = m_accepted;
        // Cleared before going on, so that a choice cannot carry over to a later closing of the
        // same dialog.
        m_accepted = null;
        if (accepted is null || StorePurchases.NoInternetConnection())
            Trigger_CancelIAP();
        else
            ParentalGateController.Instance.CheckRequestOffer(ChooseRoute, accepted);
    }

    static void Trigger_CancelIAP() => EventDispatch.GenerateEvent("CancelPendingIAP");

    static void ChooseRoute(StoreContent.StoreEntry bundle, bool isPassed)
    {
        if (isPassed)
            Dialog_Choose_Payment.Instance.DoChoosePayment(answer => Pay(bundle, answer));
        else
            Trigger_CancelIAP();
    }

    static void Pay(StoreContent.StoreEntry bundle, Dialog_Choose_Payment.ChooseStoreType answer)
    {
        // No route means that the player left the payment dialog without choosing, which cancels
        // as well.
        if (Dialog_Choose_Payment.RouteOf(answer) is not { } route)
        {
            Trigger_CancelIAP();
            return;
        }
        Log.Info("IAP PM Trigger_CompleteIAP");
        // The route travels on the bundle, so it must be set before the event hands the bundle to
        // its listeners.
        bundle.CurrentStoreType = route;
        EventDispatch.GenerateEvent("CompletePendingIAP", bundle);
    }

    void SetContent(StoreContent.StoreEntry[] offers, StoreContent.PaymentMethod currency, int setAside)
    {
        // Every currency other than star rings is presented as rings.
        bool lacksStars = currency == StoreContent.PaymentMethod.StarRings;
        m_offers = offers;
        m_accepted = null;
        m_title.Id = lacksStars ? "WALLET_STAR_RINGS" : "WALLET_RINGS";
        m_descriptionString_Text.Id = lacksStars ? "STORE_PURCHASE_NO_STAR_RINGS_01" : "STORE_PURCHASE_NO_RINGS_01";
        m_disclamerString_Text.Id = lacksStars ? "STORE_PURCHASE_DISCLAIMER_STAR_RINGS" : "STORE_PURCHASE_DISCLAIMER_RINGS";
        m_balance.Follow(lacksStars ? RingCountDisplay.DisplayType.StarRings : RingCountDisplay.DisplayType.TotalBanked, setAside);
        // Needs at least one offer, with the smallest in first place.
        m_monitor.EntryID = offers[0].m_identifier;
    }
}
