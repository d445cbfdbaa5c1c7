/*
 * Binds the entry dialog to static values that the controller fills before it opens the dialog and
 * partly renews while it is up. Both buttons go to the controller, which starts the run or asks to
 * buy the prize.
 */
using static Farlane.Game.EventDialogController;

namespace Farlane.Game;

/// <summary>The door to an event's run: tokens, time and tickets. An open event shows no tickets.</summary>
public sealed class Dialog_EventTicketEntry : EventDialog
{
    [Authored] PriceTag m_prizePrice = null!;

    public string m_subtitle => SubtitleText;
    public string m_count => CountText;
    public string m_collectionSummary => CollectedDisplayText;
    public float m_progressBarValue => ProgressBarValue;
    public string m_timer => TimerText;
    public bool m_timerActive => TimerActive;
    public bool m_showTickets => ShowsTickets;
    public bool m_ticketCountActive => TicketCountActive;
    public string m_ticketsLeft => TicketCountText;
    public string m_runCost => RunCostText;
    public bool m_ticketInteractable => TicketInteractable;
    public bool m_ticketLoading => TicketLoading;
    public bool m_buyButtonActive => BuyButtonActive;
    public string? m_newOfferStoreID => NewOfferStoreEntryID;
    public bool m_showWockleHelp => isWockleEvent;

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        // The bound properties are read again and again, but this price is set once per showing,
        // from the offer that Populate chose just before.
        m_prizePrice.Show(StoreContent.GetStoreEntry(m_newOfferStoreID));
    }

    public void Trigger_UseTicket() => Controller.Trigger_UseTicketForEvent();

    public void Trigger_PurchaseReward() => Controller.Trigger_StartPurchaseOfEventReward();
}
