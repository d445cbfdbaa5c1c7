namespace Farlane.Game;

/// <summary>Stands in: the tickets of live events.</summary>
public sealed class EventTicketController : Component
{
    public bool m_ticketPledged { get; private set; }
    public bool IsTicketedEventActive => false;
    public bool HasEnoughTicketsToAccessEvent => false;

    public void TicketPledgedForRun() => m_ticketPledged = true;

    public void TicketPledgeCancelled() => m_ticketPledged = false;

    public bool HasPledgedTicketForRun() => m_ticketPledged;

    public bool HasPaidForEventRun() => m_ticketPledged;
}
