namespace Farlane.Game;

/// <summary>The middle of the main menu: it turns the carousel, starts a run with the courier in front, or buys him.</summary>
public sealed partial class CharacterSelection : MonoSingleton<CharacterSelection>
{
    // Read by bindings.
    public bool m_playBtnEnabled;
    public bool m_showStoreButton;
    public bool m_showLeftRightNavigation = true;
    public string m_boostSlotsUsed => MenuBoosters.SlotsUsed;

    /// <summary>A run is being started: the choice stands.</summary>
    public bool m_starting;
    public Characters.Type m_lastCharacterSelectedWhoIsUnlocked;

    readonly SimpleGestureMonitor m_simpleGestureMonitor = new();

    public bool IsCharacterChanged { get; private set; }
    public bool IsTutorialRun => TutorialSystem.IsTeaching || !MenuBoosters.FirstTimeHandHoldingDone;
    public bool IsSelectedCharacterUnlocked => CharacterState.CharacterUnlocked(Carousel.FrontCharacter);

    /// <summary>The courier in front; while he is not the player's own, the one who was there last.</summary>
    internal static Characters.Type OwnedFrontCharacter
    {
        get
        {
            if (CharacterState.CharacterUnlocked(Carousel.FrontCharacter))
                return Carousel.FrontCharacter;

            // He may have been owned by a save whose place another one has taken.
            Characters.Type last = Instance.m_lastCharacterSelectedWhoIsUnlocked;
            return CharacterState.CharacterUnlocked(last) ? last : Characters.Type.Kestro;
        }
    }

    /// <summary>
    /// A newcomer runs with the courier whom he has, unless that one has yet to be fetched: without a connection he could not run at all.
    /// On the way to another one he passes couriers whom he does not have.
    /// </summary>
    bool IsBound
        => IsTutorialRun && IsSelectedCharacterUnlocked && !CharacterContentManager.GetIsDownloadRequired(Carousel.FrontCharacter);

    bool MayBrowse
        => !m_starting && !IsBound
            && !DialogStack.IsDialogShown && !ScreenBlockController.IsBlocking && !MenuStack.IsForcedPagedInsteadOfDefault
            && !JXXPromoUI_FullScreenPlacement.IsOpen;

    public void Trigger_CharacterNext() => TurnTo(Carousel.PeekNext());

    public void Trigger_CharacterPrev() => TurnTo(Carousel.PeekPrevious());

    public void Trigger_CharacterScrolling()
    {
        EventDispatch.GenerateEvent("OnCharacterSelection", true);
        m_pendingPurchase = null;
    }

    public void Trigger_CharacterIdle() => EventDispatch.GenerateEvent("OnCharacterSelection", false);

    public void Trigger_OnPlaySelected()
    {
        if (!IsSelectedCharacterUnlocked)
        {
            if (IsFrontEventLinked)
                Trigger_OnEventSelected();
            else
                AskToBuy();
            return;
        }
        IsCharacterChanged = Carousel.FrontCharacter != m_lastCharacterSelectedWhoIsUnlocked;
        m_lastCharacterSelectedWhoIsUnlocked = Carousel.FrontCharacter;
        StartNewRun();
    }

    /// <summary>A tap on the courier himself.</summary>
    public void Trigger_OnCharacterSelected()
    {
        if (EventOfFront is { IsFullyLoaded: true })
            Trigger_OnEventSelected();
        else if (!IsSelectedCharacterUnlocked)
            AskToBuy();
        else if (IsTutorialRun)
            StartNewRun();
    }

    public void StartNewRun()
    {
        if (MenuTriggers.Instance.IsPreparing)
            return;
        MenuTriggers.Instance.Trigger_StartGame();

        // Play can be turned down, or lead to the boosters first; the carousel must not stay frozen then.
        m_starting = MenuTriggers.Instance.IsPreparing;
        m_pendingPurchase = null;
        AudioControl.Instance.PressStartGameVoice(Carousel.FrontCharacter);
    }

    protected override void OnEnabled()
    {
        m_starting = false;
        m_simpleGestureMonitor.reset();
        UpdateButtons();
        EventDispatch.RegisterInterest("OnStorePurchaseCompleted", this);
        if (!IsSelectedCharacterUnlocked)
            return;
        m_lastCharacterSelectedWhoIsUnlocked = Carousel.FrontCharacter;
        AudioControl.Instance.PickingCharacterVoice(Carousel.FrontCharacter);
    }

    protected override void Step()
    {
        FollowSwipes();
        if (Input.IsStruck(Key.D))
            Trigger_CharacterNext();
        else if (Input.IsStruck(Key.A))
            Trigger_CharacterPrev();
        UpdateButtons();
    }

    protected override void OnDisabled() => m_pendingPurchase = null;

    /// <summary>A swipe pulls a neighbour in, so it has to begin on that neighbour's side.</summary>
    void FollowSwipes()
    {
        m_simpleGestureMonitor.Update();
        if (!MayBrowse)
            return;

        // Nobody swipes up or down here, so a press may slip further that way. A flick over the tall courier is still none.
        Input.LongestSlip = SimpleGestureMonitor.LongestSlip * new Vector2(1, 2);
        float fromMiddle = m_simpleGestureMonitor.GestureStartPosition.X - Screen.Width / 2f;
        if (m_simpleGestureMonitor.swipeLeftDetected() && fromMiddle > 0)
            Trigger_CharacterNext();
        else if (m_simpleGestureMonitor.swipeRightDetected() && fromMiddle < 0)
            Trigger_CharacterPrev();
        else
            return;

        // A finger that went up first may be back near its press by now, though not within a tenth of a swipe. It must not press as well.
        Input.LongestSlip /= 10;
    }

    void TurnTo(int character)
    {
        if (!MayBrowse)
            return;
        Carousel.FrontCharacter = (Characters.Type)character;
        Trigger_CharacterIdle();
        AudioControl.Instance.PickingCharacterVoice(Carousel.FrontCharacter);
    }

    void UpdateButtons()
    {
        m_showLeftRightNavigation = !IsBound;
        m_showStoreButton = !IsSelectedCharacterUnlocked;
        m_playBtnEnabled = IsSelectedCharacterUnlocked || IsFrontOnSale;
        if (m_showStoreButton && m_mainMenuMonitor.Entry != StoreContent.GetStoreEntryForCharacter(Carousel.FrontCharacter))
            m_mainMenuMonitor.EntryID = CharacterContentManager.GetStoreID(Carousel.FrontCharacter);
        UpdateEventButton();
    }
}
