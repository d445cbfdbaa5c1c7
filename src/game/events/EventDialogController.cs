namespace Farlane.Game;

/// <summary>Stands in: the dialogs of live events.</summary>
public static class EventDialogController
{
    public enum DialogMode
    {
        None,
        Intro,
        Success,
        Failure,
        TicketEntry,
        InsufficientTickets,
        PrizeOffer,
        LastChanceOffer,
        DeclineOffer,
    }
}
