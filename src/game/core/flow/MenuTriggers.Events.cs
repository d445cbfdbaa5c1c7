namespace Farlane.Game;

// What comes before a run of a live event.
public sealed partial class MenuTriggers
{
    /// <summary>Pledges a ticket and clicks the object that starts the run. False when the event cannot be played now.</summary>
    public bool StartEvent(SceneObject? nextMenuTrigger)
    {
        FestiveEventManager events = FestiveEventManager.Instance;
        if (!events.Exists || events.IsTicketEvent && !events.TicketController.IsTicketedEventActive)
            return false;
        if (events.IsTicketEvent && !events.TicketController.HasEnoughTicketsToAccessEvent)
        {
            events.ShowInsufficientTickets();
            return false;
        }
        ChangeCharacterForEvent();
        events.TicketController.TicketPledgedForRun();
        CharacterSelection.Instance?.m_starting = true;
        nextMenuTrigger?.Send("OnClick");
        return true;
    }

    public void ChangeCharacterForEvent()
    {
        FestiveEventManager events = FestiveEventManager.Instance;
        if (events is { AllowRunAsEventCharacter: true, ForceRunAsEventCharacter: true, EventCharacter: { } prize })
            Carousel.FrontCharacter = prize;
        else if (!events.AllowRunAsEventCharacter && !CharacterState.CharacterUnlocked(Carousel.FrontCharacter))
            Carousel.FrontCharacter = CharacterSelection.Instance.m_lastCharacterSelectedWhoIsUnlocked;
    }
}
