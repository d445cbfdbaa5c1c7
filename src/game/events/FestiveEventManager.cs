namespace Farlane.Game;

/// <summary>Stands in: live events. There are none.</summary>
public sealed class FestiveEventManager : MonoSingleton<FestiveEventManager>
{
    public EventTicketController TicketController => Need<EventTicketController>();

    public static bool FestiveEventNeedsToRefreshTrack() => false;
}
