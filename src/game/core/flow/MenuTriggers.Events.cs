namespace Farlane.Game;

// What comes before a run of a live event.
public sealed partial class MenuTriggers
{
    /// <summary>Starts a run of the current live event, or says that a ticket is missing.</summary>
    public void StartEventRun()
    {
        if (IsPreparing || !StartEvent(nextMenuTrigger: null))
            return;
        Trigger_StartGame();

        // Else the next ordinary run would take the ticket.
        if (!IsPreparing && !MenuStack.IsMoving)
            AbandonStart();
    }

    /// <summary>Pledges a ticket and clicks the object that starts the run. False when the event cannot be played now.</summary>
    public bool StartEvent(SceneObject? nextMenuTrigger)
    {
        if (FestiveEventManager.GetFestiveEvent() is not { IsOver: false } current)
            return false;
        EventTicketController tickets = FestiveEventManager.Instance.TicketController;
        if (current.IsTicketEvent && !tickets.HasEnoughTicketsToAccessEvent)
        {
            EventDialogController.Display(EventDialogController.DialogMode.InsufficientTickets, current);
            return false;
        }
        ChangeCharacterForEvent();
        tickets.TicketPledgedForRun();
        CharacterSelection.Instance?.m_starting = true;
        nextMenuTrigger?.Send("OnClick");
        return true;
    }

    /// <summary>A live event may lend its prize for its runs, and no other locked courier.</summary>
    public void ChangeCharacterForEvent()
    {
        if (FestiveEventManager.GetFestiveEvent() is not { } current)
            return;
        bool lendsPrize = FestiveEventManager.FindCharacterBasedOnEvent(current, out Characters.Type prize) && current.AllowRunAsEventCharacter;
        if (lendsPrize && (current.ForceRunAsEventCharacter || Carousel.FrontCharacter == prize))
            Carousel.FrontCharacter = prize;
        else
            PutOwnedCharacterInFront();
    }

    internal static void PutOwnedCharacterInFront() => Carousel.FrontCharacter = CharacterSelection.OwnedFrontCharacter;
}
