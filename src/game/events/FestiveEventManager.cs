namespace Farlane.Game;

/// <summary>Stands in: live events. There are none.</summary>
public sealed class FestiveEventManager : MonoSingleton<FestiveEventManager>
{
    public bool m_allowCollectableGeneration = true;

    public static bool CurrentEventCollectiblesArePooled { get; set; }

    /// <summary>A ticket is pledged for this run, or has paid for it.</summary>
    public static bool IsTicketRun => Instance?.TicketController.m_ticketPledged == true;

    public FestiveEvent? CurrentEvent { get; set; }
    public Texture? EventPickupTexture { get; set; }
    public EventTicketController TicketController => Need<EventTicketController>();
    public bool IsTicketEvent => false;
    public bool AllowRunAsEventCharacter => false;
    public bool ForceRunAsEventCharacter => false;

    /// <summary>The character that the current event gives as its prize.</summary>
    public Characters.Type? EventCharacter => null;

    public void ShowInsufficientTickets() { }

    public static bool FestiveEventNeedsToRefreshTrack() => false;

    public static FestiveEvent? FindActivatableEventWithThisCharacterAsThePrize(Characters.Type character) => null;

    /// <summary>The entry that is sold in place of an event's prize.</summary>
    public static string? GetEventPrizeOverideProductIdentifier(string identifier) => null;

    public static void RestorePurchases(List<StoreContent.StoreEntry> restoredPurchases) { }

    public static FestiveEvent? GetFestiveEvent() => Instance?.CurrentEvent;

    public static bool EventIsActiveAndLoaded() => GetFestiveEvent() is not null;

    public static bool IsStoreEntryEventPrize(StoreContent.StoreEntry storeEntry) => false;

    public static string EventFirstAttemptProperty() => $"EventFirstAttempt_{GetFestiveEvent()?.m_sEventUniqueID}";
}
