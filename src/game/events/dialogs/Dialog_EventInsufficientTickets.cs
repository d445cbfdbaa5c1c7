/*
 * Exposes the ticket state that its base class works out, and passes the player's choice of video,
 * purchase or ticket to the controller. The price and the ticket check come directly from the
 * event manager's ticket controller.
 */
using static Farlane.Game.EventDialogController;

namespace Farlane.Game;

/// <summary>The ways to a ticket. Once there is one, the run takes their place.</summary>
public sealed class Dialog_EventInsufficientTickets : EventDialog
{
    public string m_timer => TimerText;
    public float m_timerBarValue => TimerBarValue;
    public bool m_timerActive => TimerActive;
    public bool m_ticketCountActive => TicketCountActive;
    public string m_ticketsLeft => TicketCountText;
    public bool m_vidButtonActive => VideoAdActive;
    public bool m_vidStrikeThrough => !VideoAdActive;
    public bool m_showBuyTicketWithVKR => TimerActive && !isWockleEvent;
    public bool m_ticketInteractable => TicketInteractable;
    public int m_ticketPrice => Tickets.TicketVKRCost;

    static EventTicketController Tickets => FestiveEventManager.Instance.TicketController;

    public void Trigger_WatchVideo()
    {
        // The press is checked again here, so it does nothing when no video is available.
        if (m_vidButtonActive)
            Controller.Trigger_WatchVideoForEventTicket();
    }

    /// <summary>The second half of a double press buys nothing.</summary>
    public void Trigger_BuyTicket()
    {
        // Asked at the press itself, so a ticket gained since the last one already counts.
        if (!Tickets.HasEnoughTicketsToAccessEvent)
            Controller.Trigger_BuyEventTicketForVKR();
    }

    public void Trigger_UseTicket() => Controller.Trigger_UseTicketForEvent();
}
