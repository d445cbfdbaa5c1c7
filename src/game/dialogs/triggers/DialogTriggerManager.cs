/*
 * Shares out the screen between dialogs that open by themselves on a menu page and those requested
 * by id. Controllers register with their pages; entering a page starts HandlePageChange, which
 * waits its turn, collects the ready controllers and opens those of highest priority up to the
 * page's maximum. RequestDialog can cut in between those steps by moving m_state to
 * DialogRequestEvent, and the page then waits until WaitForDialogToClose sets Idle. Both paths
 * share m_state and m_requestedOnPage, so requested dialogs leave fewer places for the page.
 * Leaving the page stops the routines and resets that shared state.
 */
namespace Farlane.Game;

/// <summary>Chooses which dialogs open by themselves when the player arrives on a page, and serves requests for them by id.</summary>
public sealed class DialogTriggerManager : MonoSingleton<DialogTriggerManager>
{
    const float SecondsUntilPageTakesOver = 5;
    const float SecondsUntilCandidatesExpire = 10;

    [Authored] int m_defaultDialogsPerPage = 2;
    [Authored] List<DialogsPerMenuPage> m_dialogsPerPage = [];

    readonly Dictionary<string, DialogTriggerController> m_dialogsList = [];
    readonly Dictionary<MenuEnums, List<DialogTriggerController>> m_enumPageOptions = [];
    readonly List<DialogTriggerController> m_currentEventPriorityList = [];
    MenuEnums m_currentPageHandledEnum;
    ManagerState m_state;

    /// <summary>Dialogs that this visit of the page has asked for itself. They count against its maximum.</summary>
    int m_requestedOnPage;

    public enum ManagerState
    {
        Idle,
        HandlingPageChange,
        DialogRequestEvent,
        NoInterruptions,
    }

    /// <summary>The first controller of an id stays.</summary>
    public void DialogRegisterForPages(DialogTriggerController? interestedDialog, List<DialogTriggerController.PageTimingBundle> pageList)
    {
        if (interestedDialog is null || !m_dialogsList.TryAdd(interestedDialog.DialogId, interestedDialog))
            return;
        // A page may come in several timing bundles; Distinct keeps the controller from being
        // listed, and so opened, twice there.
        foreach (MenuEnums page in pageList.Select(bundle => bundle.PageEnum).Distinct())
        {
            m_enumPageOptions.TryAdd(page, []);
            m_enumPageOptions[page].Add(interestedDialog);
        }
    }

    public DialogTriggerController? GetDialogTriggerControllerFromId(string contentId) => m_dialogsList.GetValueOrDefault(contentId);

    /// <summary>
    /// The first entry for the page wins. Only a page without an entry gets the default, so an
    /// entry of 0 keeps dialogs from opening there by themselves.
    /// </summary>
    public int MaxDialogsForMenuPage(MenuEnums menuEnum)
        => m_dialogsPerPage.Find(entry => entry.MenuEnum == menuEnum)?.DialogsPerPage ?? m_defaultDialogsPerPage;

    /// <summary>Opens the first ready ones of a list of ids with commas: in its order, or with <paramref name="overridePriority"/> by priority.</summary>
    public bool RequestDialog(int maxDialogs, string dialogId, bool overridePriority, bool ignoreTriggerConstraints)
    {
        IEnumerable<DialogTriggerController> asked = dialogId
            .Split(',', StringSplitOptions.TrimEntries)
            .Select(GetDialogTriggerControllerFromId)
            .OfType<DialogTriggerController>();
        if (overridePriority)
            asked = asked.OrderByDescending(controller => controller.Priority);

        // The array fixes the choice before anything opens, since opening one dialog could change
        // whether the next is ready. Unknown ids have dropped out above as null, and with nothing
        // chosen the state and the count stay untouched.
        DialogTriggerController[] chosen =
            [.. asked.Where(controller => controller.Exists && controller.ReadyToDisplay(MenuEnums.none, ignoreTriggerConstraints)).Take(maxDialogs)];
        if (chosen.Length == 0)
            return false;

        m_state = ManagerState.DialogRequestEvent;
        m_requestedOnPage += chosen.Length;
        foreach (DialogTriggerController controller in chosen)
            controller.ReceivePermissionToShow();
        StartRoutine(WaitForDialogToClose());
        return true;
    }

    /// <summary>Opens a dialog whether it is ready or not.</summary>
    public void FireHighPriorityDialog(string dialogId)
    {
        if (m_state == ManagerState.NoInterruptions)
            return;
        // The page's waiting candidates are dropped first, so that they don't open on top of this
        // dialog. That happens even if the id turns out to be unknown.
        ForgetPage();
        StopRoutines();
        GetDialogTriggerControllerFromId(dialogId)?.HighPriorityShow();
    }

    public void TriggerDialogWithHighestPriority()
    {
        // With a maximum of 2 and one dialog already requested on this visit, one place is left; a
        // zero or negative count takes none. Readiness was tested in CollectCandidates and isn't
        // tested again, only whether the controller still exists.
        IEnumerable<DialogTriggerController> chosen = m_currentEventPriorityList
            .Where(controller => controller.Exists)
            .OrderByDescending(controller => controller.Priority)
            .Take(MaxDialogsForMenuPage(m_currentPageHandledEnum) - m_requestedOnPage);
        foreach (DialogTriggerController controller in chosen)
            controller.ReceivePermissionToShow();
        ForgetPage();
    }

    protected override void Wake()
    {
        base.Wake();
        EventDispatch.RegisterInterest("MenuLeavingPage", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterest("MenuEnteringPage", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterest(DialogTriggerPropertyNames.DialogEvent, this);
    }

    void Event_MenuEnteringPage(MenuEnums pageIdentifierEnum)
    {
        // A page is announced some frames after it was shown, and may have been left by then.
        if (MenuSceneRegistrar.GetMenuRootFromEnum(pageIdentifierEnum) is not { IsHidden: false })
            return;
        StopRoutines();
        StartRoutine(HandlePageChange(pageIdentifierEnum));
    }

    void Event_MenuLeavingPage(MenuEnums pageIdentifierEnum)
    {
        StopRoutines();
        ForgetPage();
        // Reset here and not in ForgetPage, which also runs while the visit goes on and would give
        // the page its full maximum back.
        m_requestedOnPage = 0;
    }

    void Event_RequestDialog(string dialogId) => RequestDialog(1, dialogId, overridePriority: false, ignoreTriggerConstraints: false);

    IEnumerator HandlePageChange(MenuEnums pageIdentifierEnum)
    {
        // StopRoutines on entering also ends a running WaitForDialogToClose, after which nothing
        // would set Idle; the time limit lets the page go on regardless.
        double takeOverTime = Time.RealNow + SecondsUntilPageTakesOver;
        while (m_state != ManagerState.Idle && Time.RealNow < takeOverTime)
            yield return null;

        // What comes first may change who is ready: the count-up tells of a best score, another dialog shows the offer.
        while (!DialogQueue.IsClear)
            yield return null;

        m_state = ManagerState.HandlingPageChange;
        m_currentPageHandledEnum = pageIdentifierEnum;
        yield return null;

        CollectCandidates(pageIdentifierEnum);
        yield return null;

        // A request during the pauses above has changed m_state, and its dialog goes first.
        if (m_state == ManagerState.HandlingPageChange)
            TriggerDialogWithHighestPriority();
        else
            yield return WaitForDialogRequestFinish();
    }

    void CollectCandidates(MenuEnums page)
    {
        m_currentEventPriorityList.Clear();
        foreach (DialogTriggerController controller in m_enumPageOptions.GetValueOrDefault(page, []))
            if (controller.Exists && controller.ReadyToDisplay(page, ignoreTriggerConstraints: false))
                m_currentEventPriorityList.Add(controller);
    }

    IEnumerator WaitForDialogRequestFinish()
    {
        // Candidates were judged ready before this wait. If the requested dialog closes after 4
        // seconds they still open; after 12 they are dropped.
        double expiryTime = Time.RealNow + SecondsUntilCandidatesExpire;
        while (m_state == ManagerState.DialogRequestEvent)
            yield return null;
        if (Time.RealNow < expiryTime)
            TriggerDialogWithHighestPriority();
        ForgetPage();
    }

    IEnumerator WaitForDialogToClose()
    {
        // Waits a frame before the first look, or a dialog not yet on the stack would count as
        // closed.
        do
            yield return null;
        while (DialogStack.IsDialogShown);
        m_state = ManagerState.Idle;
    }

    void ForgetPage()
    {
        m_state = ManagerState.Idle;
        m_currentPageHandledEnum = MenuEnums.none;
        m_currentEventPriorityList.Clear();
    }

    public sealed class DialogsPerMenuPage
    {
        [Authored("page")] public MenuEnums MenuEnum { get; set; }
        [Authored("maxDialogs")] public int DialogsPerPage { get; set; }
    }
}
