namespace Farlane.Game;

// After a run that a ticket has paid for, the next such run is one press away.
public sealed partial class GameOverScreen
{
    // Read by bindings.
    public bool m_showEventTicket;
    public bool m_ticketLoading;

    public bool m_ticketInteractable => !m_ticketLoading;

    /// <summary>With the most that he can hold: a single number on the button looks like its price, as in the event's dialog.</summary>
    public string TicketsLeft
        => m_showEventTicket ? QVLanguage.Strings.Format("DEFAULT_EVENT_TICKETS_LEFT", Tickets.TicketsCount, Tickets.MaxTicketsAllowed) : "";

    static EventTicketController Tickets => FestiveEventManager.Instance.TicketController;

    public void Trigger_UseTicketForEvent()
    {
        JXBannerAdManager.CloseBannerAd(isLarge: false);
        MenuTriggers.Instance.StartEventRun();
    }

    void OfferTicket()
    {
        m_showEventTicket = Tickets.OffersAnotherRun;
        EventDispatch.RegisterInterests(this, "StartTicketVKR", "EndTicketVKR");
    }

    void Event_StartTicketVKR() => m_ticketLoading = true;

    void Event_EndTicketVKR() => m_ticketLoading = false;
}
