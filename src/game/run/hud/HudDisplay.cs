namespace Farlane.Game;

/// <summary>The overlay that lies over a run. It decides when the HUD can be seen, and answers its buttons.</summary>
public sealed class HudDisplay : OverlayRoot
{
    /// <summary>Game seconds from the start of a run to the first showing. The controls are locked meanwhile, so after a pause the count goes on where it stood.</summary>
    [Authored] float m_startGameDelay = 5;

    State m_HUDstate;
    float m_displayTimer;
    bool m_isNewGame;

    enum State
    {
        None,
        RequireCountDown,
        CountingDown,
    }

    /// <summary>Off for pictures without the HUD.</summary>
    public static bool DisplayHud { get; set; } = true;

    /// <summary>Kept for the debug tools.</summary>
    public static bool DisplayDebugHud { get; set; } = true;

    /// <summary>The first showing of a run ends its opening, whoever asks for it.</summary>
    public void ShowHUD()
    {
        bool isFirst = m_HUDstate != State.None;
        m_HUDstate = State.None;
        if (DisplayHud)
        {
            HudVisible(true);
            EventDispatch.GenerateEvent("UpdateTrackMultiplier");
        }
        if (isFirst)
            EventDispatch.GenerateEvent("OnNewGameHudShown");
    }

    public void HideHud() => HudVisible(false);

    public void HudVisible(bool visible)
    {
        if (visible)
            OverlaySystem.Instance.ShowOverlay(this);
        else
            OverlaySystem.Instance.HideOverlay(this);
        if (visible && m_isNewGame)
        {
            m_isNewGame = false;
            EventDispatch.GenerateEvent("PrepareHudNewGame");
        }
        EventDispatch.GenerateEvent("OnHudVisible", visible);
    }

    public void Trigger_PauseGame()
    {
        GameState.RequestMode(GameState.Mode.PauseMenu);
        EventDispatch.GenerateEvent("PauseModeEnabled");
    }

    public void Trigger_HeadStartActivated() => EventDispatch.GenerateEvent("HeadStartActivated", false);

    public void Trigger_SuperHeadStartActivated() => EventDispatch.GenerateEvent("HeadStartActivated", true);

    protected override void Start()
    {
        base.Start();
        EventDispatch.RegisterInterests(this,
            "ResetGameState", "StartGameState", "OnNewGameStarted", "DisableGameState", "OnKestroDeath", "OnKestroResurrection",
            "OnBossBattleIntroStart", "OnBossBattleIntroEnd", "OnBossReticuleShow", "OnBossBattleOutroStart", "OnBossBattleOutroEnd",
            "OnBossBattlePhaseStart", "OnAttackTheBossHintPrompt", "OnAttackTheBossFailPrompt");

        // Wakes the widgets, so that they fill their pools behind the loading screen and hear the bus from now on.
        SetObjectsActive(true);
        SetObjectsActive(false);
    }

    protected override void Step()
    {
        // The runner's gestures begin and end on its buttons too.
        if (IsShowing)
            Input.LongestSlip = new(SimpleGestureMonitor.LongestSlip);
        if (m_HUDstate != State.CountingDown)
            return;
        m_displayTimer += Time.Delta;
        if (m_displayTimer >= m_startGameDelay)
            ShowHUD();
    }

    void Event_ResetGameState(GameState.Mode mode)
    {
        m_HUDstate = State.RequireCountDown;
        m_displayTimer = 0;
    }

    void Event_StartGameState(GameState.Mode mode)
    {
        if (mode is GameState.Mode.Menu or GameState.Mode.PauseMenu)
            Interrupt();
        else if (m_HUDstate == State.None)
            ShowHUD();
        else
            m_HUDstate = State.CountingDown;
    }

    void Event_OnNewGameStarted() => m_isNewGame = true;

    void Event_DisableGameState() => Interrupt();

    void Event_OnKestroDeath() => Interrupt();

    void Event_OnKestroResurrection() => ShowHUD();

    void Event_OnBossBattleIntroStart() => HideHud();

    void Event_OnBossBattleIntroEnd() => ShowHUD();

    void Event_OnBossReticuleShow(BossAttack.BossAttackInfo bossAttackInfo) => HideHud();

    void Event_OnBossBattleOutroStart() => HideHud();

    void Event_OnBossBattleOutroEnd() => ShowHUD();

    void Event_OnAttackTheBossHintPrompt() => ShowHUD();

    void Event_OnAttackTheBossFailPrompt() => ShowHUD();

    void Event_OnBossBattlePhaseStart(int currentPhase)
    {
        BossBattleSystem.Phase.Types? phase = BossPhases.TypeOf(currentPhase);
        if (phase == BossBattleSystem.Phase.Types.Intro)
            HideHud();
        else if (phase == BossBattleSystem.Phase.Types.Finish)
            ShowHUD();
    }

    /// <summary>Time goes on behind the revive page: a delay that went on too would raise the HUD over it.</summary>
    void Interrupt()
    {
        if (m_HUDstate == State.CountingDown)
            m_HUDstate = State.RequireCountDown;
        HideHud();
    }
}
