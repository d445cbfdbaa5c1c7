namespace Farlane.Game;

/// <summary>
/// The page on which up to three boosters are packed for the next run. One that is not in stock is packed against its price,
/// which is paid when the run starts. <see cref="Boosters"/> holds the choice.
/// </summary>
public sealed partial class MenuBoosters : MenuRoot
{
    internal const string HandHoldingProperty = "BoostersHandHoldingDone";

    [Authored] BoosterSlot[] m_uguiActBooster = [];
    [Authored] BoosterCard[] m_uguiBooster = [];
    [Authored] BoostersHelpController m_boostersHelpController = null!;

    /// <summary>The factor of the booster that was packed or tapped last.</summary>
    [Authored] Text m_multiplierLabel = null!;
    [Authored] TimeToRead m_play = null!;

    /// <summary>Stands in the place of Play while a run costs a ticket.</summary>
    [Authored] TimeToRead m_ticket = null!;
    [Authored] AudioClip? m_slotAvailableChoice;
    [Authored] AudioClip? m_slotUnavailableChoice;
    [Authored] AudioClip? m_slotRemove;

    // Read by bindings.
    public bool m_displayPlayButton;
    public bool m_displayPromptButton = true;
    public string m_promptLabel = "";
    public bool m_showBackButton;
    public bool m_showEventTicket;
    public bool m_ticketInteractable = true;
    public bool m_ticketLoading;

    public bool m_showStart => m_displayPlayButton || m_showEventTicket;

    public bool m_showPrompt => m_displayPromptButton && !m_showStart;

    /// <summary>Null until the game's scenes are loaded.</summary>
    public static MenuBoosters Instance { get; private set; } = null!;

    /// <summary>The player has once started a run from this page. Until then Play leads here.</summary>
    public static bool FirstTimeHandHoldingDone { get; set; }

    public static bool CanRun => Instance.m_displayPlayButton;

    /// <summary>A courier whom a live event has lent makes way for one of the player's own.</summary>
    static bool CanFrontRun => CharacterState.CharacterUnlocked(Carousel.FrontCharacter) || FestiveEventManager.IsTicketRun;

    static bool HasEventRun => FestiveEventManager.Instance.TicketController.OffersAnotherRun;

    public override IEnumerator Preload()
    {
        foreach (BoosterCard card in m_uguiBooster)
            card.Show(isBlocked: false);
        return base.Preload();
    }

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        m_showBackButton = FirstTimeHandHoldingDone;
        SetMultiplierLabel(null);
        Refresh();
        StoreChanges.Add(FollowPrices);
        FollowPrices();

        // On arrival Play stands beside the prompt, which takes its place once the player has begun to choose.
        m_displayPlayButton = CanFrontRun && !m_showEventTicket;
        m_play.Enabled = false;
        GameAnalytics.SetPurchaseLocation(GameAnalytics.PurchaseLocations.BoosterScreen);
        TopRingBarOverlay.Instance?.StoreButtonsEnabled = true;
    }

    public override void Hide()
    {
        StoreChanges.Remove(FollowPrices);
        base.Hide();
    }

    /// <summary>A press on a booster's card.</summary>
    public void Toggle(PowerUps.Type kind)
    {
        if (m_boostersHelpController.TriggeredHelpWindow)
            return;
        if (Boosters.IsBoosterSelected(kind))
            RemoveBooster(kind);
        else
            RequestBooster(kind);
    }

    public void Trigger_DisplayHelpDialog() => DialogStack.ShowDialog("Boosters Help");

    public void Trigger_RequestStartGame()
    {
        if (m_displayPlayButton)
            StartTheGame();
        else
            Play(m_slotUnavailableChoice);
    }

    public void Trigger_UseTicketForEvent() => MenuTriggers.Instance.StartEventRun();

    protected override void Wake()
    {
        base.Wake();
        Instance = this;
        LoadEvent.RegisterInterest(this);
        EventDispatch.RegisterInterest("OnNewGameAboutToStart", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterest("OnStorePurchaseCompleted", this, EventDispatch.Priority.Lowest);
        EventDispatch.RegisterInterests(this, "StartGameState", "OnGameDataSaveRequest", "PowerUpCountChanged", "StartTicketVKR", "EndTicketVKR");
    }

    protected override void Step()
    {
        if (s_FillBoosters && ABTesting.GetTestValueAsInt(ABTesting.Tests.BOOSTERS_AutoFill) == 1)
            FillBoosters();

        // The live event may end while the page is open.
        if (IsShowing && m_showEventTicket && !FestiveEventManager.Instance.TicketController.IsTicketedEventActive)
            Refresh();
    }

    static void Play(AudioClip? clip) => UISoundEffectManager.Instance.PlayAudioClip(clip);

    static bool HasEnoughBoosters() => Kinds.Count(kind => StockOf(kind) > 0) >= Boosters.BoostersSlots;

    void StartTheGame()
    {
        if (GameState.GetMode() == GameState.Mode.PauseMenu)
            MenuTriggers.Instance.Trigger_GameOverRestartGame();
        else
            MenuTriggers.Instance.Trigger_StartGame();
        FirstTimeHandHoldingDone = true;
        Play(m_slotAvailableChoice);
    }

    void SetMultiplierLabel(PowerUps.Type? kind) => BoosterCard.ShowMultiplier(m_multiplierLabel, kind);

    void Refresh()
    {
        if (IsHidden)
            return;
        int nextFree = GetBoosterFreeSlot();
        for (int slot = 0; slot < m_uguiActBooster.Length; slot++)
            m_uguiActBooster[slot].Show(KindIn(slot), isNext: slot == nextFree);
        foreach (BoosterCard card in m_uguiBooster)
            card.Show(isBlocked: m_requestedType is not null);
        UpdatePromptButtonText(GetNumberOfFreeSlotsStatic());
    }

    void UpdatePromptButtonText(int boostersLeft)
    {
        m_displayPromptButton = !FirstTimeHandHoldingDone && HasEnoughBoosters() && boostersLeft > 0;
        m_showEventTicket = !m_displayPromptButton && HasEventRun;
        m_displayPlayButton = !m_displayPromptButton && !m_showEventTicket && CanFrontRun;
        m_promptLabel = QVLanguage.Strings.Format(boostersLeft == 1 ? "BOOSTERS_SELECT_SINGULAR" : "BOOSTERS_SELECT", boostersLeft);
    }

    void Event_OnGameDataLoaded(ActiveProperties properties) => FirstTimeHandHoldingDone = properties.GetBool(HandHoldingProperty);

    void Event_OnGameDataSaveRequest() => PropertyStore.Store(HandHoldingProperty, FirstTimeHandHoldingDone);

    void Event_PowerUpCountChanged(PowerUps.Type kind) => Refresh();

    void Event_StartTicketVKR() => SetTicketLoading(true);

    void Event_EndTicketVKR() => SetTicketLoading(false);

    void SetTicketLoading(bool isLoading)
    {
        m_ticketLoading = isLoading;
        m_ticketInteractable = !isLoading;
    }
}
