using System.Reflection;
using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>Knows every live event, makes one of them the current one, and answers what the rest of the game asks about that.</summary>
public sealed partial class FestiveEventManager : MonoSingleton<FestiveEventManager>
{
    public const int CONFIG_FORMAT_VERSION = 1;
    public const int MAX_COLLECTABLES_PER_EVENT = 4;
    public const string DEFAULT_ALTERNATIVE_REWARD = "PlayerReward_VKR_10";

    /// <summary>Off for a track that is built for no event run: behind the results, or after a run was given up.</summary>
    public bool m_allowCollectableGeneration = true;

    /// <summary>The next pass reads the events' files again.</summary>
    public bool refreshEventConfigs = true;

    /// <summary>The id of an event that goes before those that end sooner.</summary>
    public string? eventToForce;

    readonly List<FestiveEvent> m_festiveEventList = [];
    readonly List<FestiveEvent> m_eventsThatCouldActivate = [];
    bool m_mainMenuHitAtLeastOnce;
    bool m_inLoadingScreen = true;
    bool m_runCancelled;
    bool m_isChoosingPrize;

    public static bool CurrentEventCollectiblesArePooled => GetFestiveEvent()?.m_bCollectiblesAddedToTrackGeneration == true;

    /// <summary>A ticket is pledged for this run, or has paid for it.</summary>
    public static bool IsTicketRun => Instance?.TicketController is { } tickets && (tickets.HasPledgedTicketForRun() || tickets.HasPaidForEventRun());

    /// <summary>The current event's tokens lie on the road of this run.</summary>
    public static bool IsEventRun => GetFestiveEvent() is { } current && (!current.IsTicketEvent || IsTicketRun);

    public FestiveEvent? CurrentEvent { get; private set; }
    public Texture? EventPickupTexture { get; set; }
    public EventTicketController TicketController => field ??= Need<EventTicketController>();

    /// <summary>It wakes in a later scene.</summary>
    public PowerupGenerator m_PowerUpGenerator => Scenes.Find<PowerupGenerator>()!;

    /// <summary>Events change only now: never under a run, its results or its start.</summary>
    public bool IsInMenu
        => (m_mainMenuHitAtLeastOnce && !m_inLoadingScreen || IsOnDuePage && GameState.IsSettled)
            && GameState.GetMode() == GameState.Mode.Menu
            && !MenuTriggers.Instance.IsPreparing;

    /// <summary>Missions or the daily reward came before the main menu. A run may start there, too.</summary>
    static bool IsOnDuePage => MenuStack.IsForcedPagedInsteadOfDefault;

    FestiveEventFileDownloader m_eventFileDownloader => field ??= Need<FestiveEventFileDownloader>();
    Dictionary<string, Action<RewardArgs>> RewardFunctions => field ??= FindRewardFunctions();

    public static FestiveEvent? GetFestiveEvent() => Instance?.CurrentEvent;

    public static string? GetCurrentEventName() => GetFestiveEvent()?.m_sEventName;

    public static bool EventIsActiveAndLoaded() => GetFestiveEvent() is { IsFullyLoaded: true };

    public static bool FestiveEventNeedsToRefreshTrack()
        => GetFestiveEvent() is { IsFullyLoaded: true, IsOver: false } current
            && (!current.IsTicketEvent || Instance.TicketController.HasPledgedTicketForRun());

    public static Texture? ActiveEventLoadTexture(FestiveEvent.TextureAssetRef asset)
        => EventIsActiveAndLoaded() ? GetFestiveEvent()!.LoadTexture(asset) : null;

    public static FestiveEvent? FindActivatableEventWithThisCharacterAsThePrize(Characters.Type character)
        => FindAnyActivatableEventWithThisCharacterAsThePrize(character) is { IsFullyLoaded: true } loaded ? loaded : null;

    public static FestiveEvent? FindAnyActivatableEventWithThisCharacterAsThePrize(Characters.Type character)
        => Instance is { m_eventsThatCouldActivate.Count: > 0 } && GetStoreEntryForCharacter(character) is { } entry
            ? Instance.FindActivatableEventThatGivesReward(entry)
            : null;

    public static bool FindCharacterBasedOnEvent(FestiveEvent fe, out Characters.Type character)
    {
        character = fe.GetEventCharacterReward() is { m_type: EntryType.Character } prize ? prize.m_character : Characters.Type.NoCharacter;
        return character != Characters.Type.NoCharacter;
    }

    /// <summary>The prize's cheaper entries count too: their names contain its name.</summary>
    public static bool IsStoreEntryEventPrize(StoreEntry storeEntry)
        => GetFestiveEvent()?.m_lRewardList.Select(reward => FormatIdentifier(reward.rewardIdentifier))
            .Any(prize => prize.Contains(storeEntry.m_identifier) || storeEntry.m_identifier.Contains(prize)) == true;

    /// <summary>The identifier of the entry that is sold for this one; null while no event has a say.</summary>
    public static string? GetEventPrizeOverideProductIdentifier(string currentId)
    {
        // A reward function looks its prize up in the store, and the answer here would need that very prize.
        if (Instance is { m_isChoosingPrize: true })
            return null;
        FestiveEvent? deciding = EventIsActiveAndLoaded() ? GetFestiveEvent() : EventProgress.s_recentlyExpiredFestiveEvent;
        return deciding?.EventRewardProgressOveride(currentId);
    }

    public static string EventFirstAttemptProperty() => $"EventFirstAttempt_{GetFestiveEvent()?.m_sEventUniqueID}";

    /// <summary>A date from two calendar years ago belongs to an earlier event of that id.</summary>
    public static void SaveFirstAttemptDate()
    {
        if (GetFestiveEvent() is not { } current)
            return;
        current.m_firstAttempt = PropertyStore.ActiveProperties.GetDateTime(EventFirstAttemptProperty());
        if (Time.UtcNow.Year - current.m_firstAttempt.Year < 2)
            return;
        current.m_firstAttempt = DCTime.GetCurrentTimeUtc();
        PropertyStore.Store(EventFirstAttemptProperty(), current.m_firstAttempt);
    }

    public static void RestorePurchases(List<StoreEntry> restoredPurchases)
    {
        if (restoredPurchases.Count > 0)
            Instance?.HandlePurchaseConfirmation();
    }

    public static void EventWasCompleted(FestiveEvent fe)
    {
        if (GetFestiveEvent() != fe)
            return;
        Instance.SetFestiveEvent(null);
        EventDispatch.GenerateEvent("FestiveEventEnded");

        // The notices that wait would call the winner back.
        LocalNotifications.ResetLocalNotifications();
        Instance.ScheduleLocalNotifications();
    }

    /// <summary>A later event's bundle may name a shader that this version of the game does not have.</summary>
    public static void RefreshMaterials(SceneObject go) => Instance.StartRoutine(AssetManager.Instance.Need<FixBundleShader>().RefreshShaders(go));

    public List<FestiveEvent> FestiveEventList() => m_festiveEventList;

    public void SetFestiveEvent(FestiveEvent? fe) => CurrentEvent = fe;

    /// <summary>Two rounds of one event share their name, so the name does not decide.</summary>
    public bool IsThisEventTheActiveOne(FestiveEvent fe) => CurrentEvent == fe;

    public FestiveEvent? FindActivatableEventThatGivesReward(StoreEntry entry)
    {
        if (CurrentEvent?.GetRewardItem(allowOveride: true) == entry)
            return CurrentEvent;
        foreach (FestiveEvent candidate in m_eventsThatCouldActivate)
            if (candidate.GetRewardItem(allowOveride: true) == entry)
                return candidate;
        return null;
    }

    public StoreEntry? CallCustomFunctionForReward(string functionName)
    {
        if (!RewardFunctions.TryGetValue(functionName, out Action<RewardArgs>? choose))
            return null;
        var choice = new RewardArgs();
        m_isChoosingPrize = true;
        try
        {
            choose(choice);
        }
        finally
        {
            m_isChoosingPrize = false;
        }
        return choice.storeEntry;
    }

    /// <summary>Waits behind a dialog, which the player may close.</summary>
    public IEnumerator SwitchFestiveEventToId(StoreEntry storeEntry, string eventId)
    {
        if (CurrentEvent?.m_sEventUniqueID == eventId)
            yield break;
        eventToForce = eventId;
        Dialog_CharacterEventSwitchWait.Display(storeEntry);
        Dialog_CharacterEventSwitchWait.AllowProgress(true);
        Dialog_CharacterEventSwitchWait.SetProgress(0, force: false);
        while (CurrentEvent?.m_sEventUniqueID != eventId && Dialog_CharacterEventSwitchWait.CurrentlyDisplayed())
            yield return null;
        Dialog_CharacterEventSwitchWait.CloseDialog();
    }

    public void InvalidateEvent(FestiveEvent fe)
    {
        StopIfCurrent(fe);
        fe.UnloadBundle();
        m_festiveEventList.Remove(fe);
        m_eventsThatCouldActivate.Remove(fe);
    }

    /// <summary>A newer file takes its place.</summary>
    public void RemoveEventFromSystem(FestiveEvent fe)
    {
        if (eventToForce == fe.m_sEventUniqueID)
            eventToForce = null;
        fe.DisableTrackCollectibles(destroy: true);
        fe.m_sLocalisationText = null;
        fe.m_bAssetsReady = false;
        InvalidateEvent(fe);
    }

    /// <summary>The player's tokens stay in the save.</summary>
    public void StopIfCurrent(FestiveEvent? fe)
    {
        if (fe is null || !IsThisEventTheActiveOne(fe))
            return;
        SetFestiveEvent(null);
        EventProgress.DeActivateCurrentEvent();
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterests(this,
            "MainMenuActive", "OnTransitionStarted", "OnTransitionFinished", "OnEventAwarded", "GameOverTrackReset", "RunCancelled");
        EventDispatch.RegisterInterest("OnGameFinished", this, EventDispatch.Priority.Lowest);
        EventDispatch.RegisterInterest("OnStorePurchaseCompleted", this, EventDispatch.Priority.Lowest);

        // The notices that wait speak the old language.
        QVLanguageState.Changed += ScheduleLocalNotifications;
        StartRoutine(MainLoop());
    }

    protected override void OnAppPaused(bool isPaused)
    {
        if (!isPaused && GameState.GetMode() == GameState.Mode.Menu)
            refreshEventConfigs = true;
    }

    Dictionary<string, Action<RewardArgs>> FindRewardFunctions()
    {
        Dictionary<string, Action<RewardArgs>> functions = [];
        foreach (Component component in Object.GetAll<Component>())
            foreach (MethodInfo method in component.GetType().GetMethods().Where(method => method.IsDefined(typeof(RewardFunctionAttribute))))
                functions[method.Name] = method.CreateDelegate<Action<RewardArgs>>(component);
        return functions;
    }

    void HandlePurchaseConfirmation()
    {
        if (CurrentEvent is { } current && !HasSomethingToWin(current))
            StopIfCurrent(current);
    }

    void Event_MainMenuActive()
    {
        m_mainMenuHitAtLeastOnce = true;
        m_inLoadingScreen = false;
        EventProgress.CheckForCompletionAndShowSuccess();
    }

    void Event_OnGameFinished()
    {
        m_mainMenuHitAtLeastOnce = false;
        EventProgress.CheckForCompletionAndShowSuccess();
    }

    void Event_OnTransitionStarted()
    {
        refreshEventConfigs = true;
        m_inLoadingScreen = true;
        m_allowCollectableGeneration |= !m_runCancelled;
    }

    // A cancelled run may lead to another page than the main menu, and the next run may start there.
    void Event_OnTransitionFinished() => m_inLoadingScreen = m_runCancelled = false;

    void Event_RunCancelled()
    {
        m_allowCollectableGeneration = false;
        m_runCancelled = true;
    }

    void Event_GameOverTrackReset() => m_allowCollectableGeneration = false;

    void Event_OnEventAwarded(StoreEntry entry) => HandlePurchaseConfirmation();

    void Event_OnStorePurchaseCompleted(StoreEntry? entry, StorePurchases.Result result)
    {
        if (result == StorePurchases.Result.Success)
            HandlePurchaseConfirmation();
    }
}
