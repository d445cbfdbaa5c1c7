namespace Farlane.Game;

// The way into a live event: its button, or the locked courier who is its prize.
public sealed partial class CharacterSelection
{
    [Authored] TicketEventButtonContent? m_uguiTicketEventButtonContent;

    // Read by bindings.
    public bool m_eventBtnEnabled;
    public bool m_eventNotLoading = true;

    /// <summary>The event whose prize stands in front, loaded or not.</summary>
    FestiveEvent? EventOfFront
        => IsSelectedCharacterUnlocked ? null : FestiveEventManager.FindAnyActivatableEventWithThisCharacterAsThePrize(Carousel.FrontCharacter);

    static bool IsFrontEventLinked
        => StoreContent.GetStoreEntryForCharacter(Carousel.FrontCharacter)?.m_payment == StoreContent.PaymentMethod.EventLinked;

    public void Trigger_OnEventSelected()
    {
        if (!m_starting && m_eventNotLoading)
            StartRoutine(EventSelectedForPlay());
    }

    /// <summary>The ticket dialog starts the run. An event that is new to the player introduces itself instead.</summary>
    IEnumerator EventSelectedForPlay()
    {
        FestiveEvent? chosen = EventOfFront is { IsFullyLoaded: true } ofFront ? ofFront : FestiveEventManager.GetFestiveEvent();
        if (chosen is null)
            yield break;
        bool isNew = !chosen.HasAttemptedEvent;
        FestiveEventManager events = FestiveEventManager.Instance;
        if (!events.IsThisEventTheActiveOne(chosen))
        {
            StoreContent.StoreEntry prize = StoreContent.GetStoreEntryForCharacter(Carousel.FrontCharacter)!;
            yield return events.StartRoutine(events.SwitchFestiveEventToId(prize, chosen.m_sEventUniqueID));
        }
        if (!isNew)
            EventDialogController.Display(EventDialogController.DialogMode.TicketEntry, chosen);
    }

    void UpdateEventButton()
    {
        FestiveEvent? current = FestiveEventManager.GetFestiveEvent();
        FestiveEvent? shown = EventOfFront ?? (current is { IsTicketEvent: true } or { DisplayWidgetOnMainMenu: true } ? current : null);
        m_eventBtnEnabled = shown is not null;
        m_eventNotLoading = shown is not { IsFullyLoaded: false };
        if (shown is { IsFullyLoaded: true })
            m_uguiTicketEventButtonContent?.LookAtEvent(shown);
    }
}
