namespace Farlane.Game;

/// <summary>Stands in: live events. There are none.</summary>
public sealed class FestiveEventManager : MonoSingleton<FestiveEventManager>
{
    public EventTicketController TicketController => Need<EventTicketController>();
    public bool IsTicketEvent => false;
    public bool AllowRunAsEventCharacter => false;
    public bool ForceRunAsEventCharacter => false;

    /// <summary>The character that the current event gives as its prize.</summary>
    public Characters.Type? EventCharacter => null;

    public void ShowInsufficientTickets() { }

    public static bool FestiveEventNeedsToRefreshTrack() => false;
}
