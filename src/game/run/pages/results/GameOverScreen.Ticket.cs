namespace Farlane.Game;

// After a run that a ticket has paid for, the next such run is one press away.
public sealed partial class GameOverScreen
{
    // Read by bindings.
    public bool m_showEventTicket;
    public bool m_ticketLoading;

    public bool m_ticketInteractable => !m_ticketLoading;
    public int TicketsLeft => FestiveEventManager.Instance.TicketController.TicketsCount;

    public void Trigger_UseTicketForEvent()
    {
        JXBannerAdManager.CloseBannerAd(isLarge: false);
        MenuTriggers.Instance.StartEventRun();
    }

    void OfferTicket()
    {
        m_showEventTicket = FestiveEventManager.Instance.TicketController.OffersAnotherRun;
        EventDispatch.RegisterInterests(this, "StartTicketVKR", "EndTicketVKR");
    }

    void Event_StartTicketVKR() => m_ticketLoading = true;

    void Event_EndTicketVKR() => m_ticketLoading = false;
}
