/*
 * Keeps requests for event dialogs in a list and opens them one by one. Display adds a request and
 * calls ShowNext, which shows a pressed one directly and leaves the others to the DialogQueue.
 * Show fills the values, opens the dialog and records the request as current. When the dialog is
 * popped, Trigger_DialogPopped clears that record and calls ShowNext again, which keeps the chain
 * going. Step renews the live values of the current request, or closes it once it is outdated.
 */
using static Farlane.Game.EventProgress;

namespace Farlane.Game;

/// <summary>Decides which of an event's eight dialogs is up, one at a time, and carries out their buttons.</summary>
public sealed partial class EventDialogController : MonoSingleton<EventDialogController>
{
    static readonly List<DisplayParams> s_queuedDialogs = [];

    /// <summary>Null while none is open.</summary>
    static DisplayParams? s_currentDisplayParams;
    /// <summary>
    /// Holds the won event from the showing of the success dialog until its close, when the prize
    /// is granted.
    /// </summary>
    static FestiveEvent? s_lastShownSuccessEvent;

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

    public static bool GenericEventDialogIsOpen { get; private set; }

    static EventTicketController Tickets => FestiveEventManager.Instance.TicketController;

    /// <summary>Opens it now or when its turn comes. A request that is open or waiting already is not made again.</summary>
    public static void Display(DialogMode mode, FestiveEvent fe)
    {
        var request = new DisplayParams(mode, fe);
        // Records compare by value, so the same mode with an equal event counts as the same
        // request.
        if (request == s_currentDisplayParams || s_queuedDialogs.Contains(request))
            return;
        s_queuedDialogs.Add(request);
        ShowNext();
    }

    public static string? IdentifierOf(DialogMode mode) => mode switch
    {
        DialogMode.Intro => "event_intro",
        DialogMode.Success => "event_success",
        DialogMode.Failure => "event_failure",
        DialogMode.TicketEntry => "event_ticket_entry",
        DialogMode.InsufficientTickets => "event_insufficient_tickets",
        DialogMode.PrizeOffer => "event_prize_offer",
        DialogMode.LastChanceOffer => "event_last_chance_offer",
        DialogMode.DeclineOffer => "event_decline_offer",
        _ => null,
    };

    /// <summary>For the gallery: shows a dialog with an event's values, and closing it leads nowhere.</summary>
    public static void Preview(DialogMode mode, FestiveEvent fe)
    {
        // The request is not recorded as the current one, so Step does not renew its values, and a
        // previewed success hands over no event to reward.
        Instance.Populate(new DisplayParams(mode, fe));
        DialogStack.ShowDialog(IdentifierOf(mode)!);
    }

    public void Trigger_InitialScreenStartEvent()
    {
        if (FestiveEventManager.GetFestiveEvent() is { } current)
            Display(DialogMode.TicketEntry, current);
    }

    public void Trigger_UseTicketForEvent() => MenuTriggers.Instance.StartEventRun();

    public void Trigger_WatchVideoForEventTicket() => Tickets.WatchVideoForTicket();

    public void Trigger_BuyEventTicketForVKR() => Tickets.BuyEventTicketForVKR();

    /// <summary>A video has paid for a ticket.</summary>
    public void Trigger_PledgeTicketForEvent()
    {
        CloseCurrent();
        MenuTriggers.Instance.StartEventRun();
    }

    public void Trigger_SuccessDialogClosed()
    {
        FestiveEvent? won = s_lastShownSuccessEvent;
        // Cleared before the grant, because the success dialog calls this from its button and
        // again when it is popped: the second call finds null and grants nothing.
        s_lastShownSuccessEvent = null;
        if (won is not null && GetEventState(won) != EventInteractionState.Rewarded)
            won.GrantEventRewards();
    }

    public void Trigger_DialogPushed() => GenericEventDialogIsOpen = true;

    public void Trigger_DialogPopped()
    {
        // The flag must be down before ShowNext, which returns at once while a dialog counts as
        // open.
        GenericEventDialogIsOpen = false;
        s_currentDisplayParams = null;
        ShowNext();
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterest("MainMenuActive", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterests(this, "StartTicketVKR", "EndTicketVKR", "OnStorePurchaseCompleted");
    }

    protected override void Step()
    {
        if (s_currentDisplayParams is not { } shown)
            return;
        if (shown.IsOutdated)
            CloseCurrent();
        else
            UpdateLiveValues(shown);
    }

    /// <summary>What a press has asked for comes at once. The others wait until nothing is in their way.</summary>
    static void ShowNext()
    {
        s_queuedDialogs.RemoveAll(request => request.IsOutdated);
        if (GenericEventDialogIsOpen || s_queuedDialogs.Count == 0)
            return;
        // The first pressed request overtakes those that open by themselves, even if they were
        // queued earlier: with Intro waiting and TicketEntry added, TicketEntry is shown first.
        if (s_queuedDialogs.Find(request => !request.OpensByItself) is { } pressed)
            Show(pressed);
        else
            DialogQueue.Add(ShowWaiting);
    }

    static void ShowWaiting()
    {
        // This runs when the DialogQueue gets to it. By then the event may have ended or another
        // dialog may have opened, so both are checked again.
        s_queuedDialogs.RemoveAll(request => request.IsOutdated);
        if (!GenericEventDialogIsOpen && s_queuedDialogs.Count > 0)
            Show(s_queuedDialogs[0]);
    }

    static void Show(DisplayParams request)
    {
        // Leaves the list before anything can fail. The ShowNext after a refusal then cannot pick
        // it again, and the retries end when the list is empty.
        s_queuedDialogs.Remove(request);
        string? identifier = IdentifierOf(request.DisplayMode);
        // The dialog reads these values while it opens, so they must be filled before ShowDialog.
        Instance.Populate(request);
        if (identifier is not null)
            DialogStack.ShowDialog(identifier);

        // One that the stack has refused will never be popped.
        if (identifier is null || DialogStack.ShowingDialog != identifier)
        {
            ShowNext();
            return;
        }
        s_currentDisplayParams = request;
        GenericEventDialogIsOpen = true;
        if (request.DisplayMode == DialogMode.Success)
            s_lastShownSuccessEvent = request.FEvent;
    }

    static void CloseCurrent()
    {
        // The record of the current request is not cleared here but in Trigger_DialogPopped.
        if (s_currentDisplayParams is { } shown)
            DialogStack.HideDialog(IdentifierOf(shown.DisplayMode)!);
    }

    void Event_MainMenuActive() => ShowArmedOffer();

    void Event_StartTicketVKR() => TicketLoading = true;

    void Event_EndTicketVKR() => TicketLoading = false;

    public sealed record DisplayParams(DialogMode DisplayMode, FestiveEvent FEvent)
    {
        internal bool OpensByItself => DisplayMode is DialogMode.Intro or DialogMode.Success or DialogMode.Failure or DialogMode.PrizeOffer;

        /// <summary>It invites to an event that has ended meanwhile.</summary>
        internal bool IsOutdated
            => DisplayMode is (DialogMode.Intro or DialogMode.TicketEntry or DialogMode.InsufficientTickets or DialogMode.PrizeOffer)
                && FestiveEventManager.GetFestiveEvent() != FEvent;
    }
}
