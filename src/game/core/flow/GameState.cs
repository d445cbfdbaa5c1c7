namespace Farlane.Game;

/// <summary>The game's mode, and every way from one mode into another.</summary>
public sealed partial class GameState : MonoSingleton<GameState>
{
    const double LongestStandstill = 5;

    static Mode s_currentMode, s_nextMode;
    static bool s_screenshotEnabled;

    GameOverState? m_gameOver;
    float m_timeInGame;
    bool m_runInProgress, m_runnerDead, m_paused;
    DateTime m_steppedAt;

    public enum Mode
    {
        Undefined,
        Menu,
        Game,
        PauseMenu,
    }

    public static bool IsAvailable => Instance.Exists;

    /// <summary>The save is loaded and handed out.</summary>
    public static bool IsStarted => IsAvailable && Instance.m_gameOver is not null;

    /// <summary>Game seconds of this run in mode Game only: the runner's speed grows with it, and must not behind a page.</summary>
    public static float TimeInGame => IsAvailable ? Instance.m_timeInGame : (float)Time.Now;

    /// <summary>From a death until the revive, or until the tutorial takes him back.</summary>
    bool IsRunLost => m_runInProgress && (m_runnerDead || Kestro.Tracker?.InternalMotionState.CurrentState is MotionDeathState);

    /// <summary>A lost run cannot be paused: the pause page would offer to give it up, and its rings and score with it.</summary>
    bool IsDeathPlayingOut => IsRunLost && !m_runnerDead;

    internal GameOverState GameOver => m_gameOver!;

    public static Mode GetMode() => s_currentMode;

    public static Mode GetNextMode() => s_nextMode;

    /// <summary>Switches at once. Game only resumes: a run is started by the play sequence, a revive by <see cref="GameOverState"/>.</summary>
    public static void RequestMode(Mode mode)
    {
        if (!IsSettled)
            Log.Info($"Mode {mode} is ignored while the game loads");
        else if (mode == Mode.PauseMenu && Instance.IsDeathPlayingOut)
            Log.Info("A pause is ignored while the runner dies");
        else if (mode == Mode.PauseMenu)
            Pause();
        else if (mode == Mode.Game)
            Instance.ResumeOrShowResults();
        else
            Enter(Mode.Menu);
    }

    /// <summary>Taken once for each death. The game is paused when it returns.</summary>
    public static void RequestGameOver(bool bAllowRespawn)
    {
        if (s_currentMode != Mode.Game)
            return;
        Instance.m_runnerDead = true;
        Instance.GameOver.Begin(bAllowRespawn);
    }

    /// <summary>Time goes on around a dead runner: the pages after a death fade and time out in game time.</summary>
    public static void EnforceTimeScaleForMode(Mode mode) => TimeScaler.Scale = mode switch
    {
        Mode.Game when TutorialSystem.IsTeaching => TutorialSystem.instance()!.GetCurrentTimescaleForTutorial(),
        Mode.PauseMenu when !Instance.m_runnerDead => 0,
        _ => 1,
    };

    public static void SwapScreenshotEnabled() => s_screenshotEnabled = !s_screenshotEnabled;

    public static bool GetScreenshotEnabled() => s_screenshotEnabled;

    internal void StartRun()
    {
        m_runInProgress = true;
        m_runnerDead = false;
        m_resetSinceRun = false;
        m_timeInGame = 0;
        EnterGame();
        EventDispatch.GenerateEvent("OnNewGameStarted");
        if (PaidUser.RemovedAds)
            return;
        JXInterstitialsManager.LoadInterstitial();
        GameAnalytics.Instance.newNativeAdsEvent("Requested", "newNativeAdsRequestable");
    }

    internal void Revive()
    {
        m_runnerDead = false;
        EnterGame();
    }

    internal void EndRun() => m_runInProgress = false;

    protected override void Wake()
    {
        base.Wake();
        EventDispatch.RegisterInterest("PauseGameState", this, EventDispatch.Priority.Highest);
    }

    protected override void Start() => StartRoutine(LoadSave());

    protected override void Step()
    {
        if (s_currentMode == Mode.Game)
            m_timeInGame += Time.Delta;
        HoldRunWhileAway();
        HoldRunAfterSleep();
    }

    protected override void OnAppFocused(bool hasFocus)
    {
        if (!hasFocus)
            LocalNotifications.CacheLocalNotifications();
        if (s_currentMode == Mode.PauseMenu)
            EventDispatch.GenerateEvent("OnCountDownReset");
        HoldRunWhileAway();
    }

    protected override void OnAppPaused(bool isPaused) => OnAppFocused(!isPaused);

    /// <summary>Nobody was asked whether he gives his run up, as "Home" in the pause asks him. It ends as if he had fallen here.</summary>
    protected override void OnAppQuit()
    {
        if (m_runInProgress)
            EndWithEarnings();
    }

    void Event_PauseGameState(bool paused) => m_paused = paused;

    /// <summary>Asked in every frame too, because a lesson's rewind may bring the runner back while nobody is there.</summary>
    void HoldRunWhileAway()
    {
        if (s_currentMode != Mode.Game || !(App.IsAway || JXAds.IsShowingAdvert()) || IsDeathPlayingOut)
            return;
        MenuStack.RequestPageEnum = MenuEnums.menu_count_down;
        RequestMode(Mode.PauseMenu);
    }

    /// <summary>A laptop that is shut in mid-run need not take the focus, and for the game no time has passed when it wakes.</summary>
    void HoldRunAfterSleep()
    {
        bool hasSlept = Time.UtcNow > m_steppedAt + TimeSpan.FromSeconds(LongestStandstill);
        m_steppedAt = Time.UtcNow;
        if (hasSlept && s_currentMode == Mode.Game)
            RequestMode(Mode.PauseMenu);
    }

    /// <summary>Whoever leaves a run that is lost already keeps what it has earned.</summary>
    void EndLostRun()
    {
        if (IsRunLost)
            EndWithEarnings();
    }

    void EndWithEarnings()
    {
        if (TutorialSystem.IsTeaching)
            return;
        m_runnerDead = true;
        GameOver.EndGame();
    }

    static void Enter(Mode mode)
    {
        s_currentMode = s_nextMode = mode;
        EnforceTimeScaleForMode(mode);
        EventDispatch.GenerateEvent("StartGameState", mode);
    }

    /// <summary>Entered again, the mode opens the next page that was asked for.</summary>
    static void Pause()
    {
        if (s_currentMode != Mode.PauseMenu)
        {
            EventDispatch.GenerateEvent("OnGamePause");
            EventDispatch.GenerateEvent("PauseGameState", true);
            Audio.PauseAll();
        }
        Enter(Mode.PauseMenu);
    }

    /// <summary>Every pause ends exactly once, whoever ends it; a page may have done it already.</summary>
    void EnterGame()
    {
        if (m_paused)
            EventDispatch.GenerateEvent("PauseGameState", false);
        Audio.UnpauseAll();
        Enter(Mode.Game);
    }

    /// <summary>The back key leads from any lone page to the count-down, also when there is no run left to resume.</summary>
    void ResumeOrShowResults()
    {
        if (m_runInProgress && !m_runnerDead)
            EnterGame();
        else if (GameOver.IsOpen)
            GameOver.EndGame();
        else if (s_currentMode == Mode.PauseMenu)
        {
            MenuStack.RequestPageEnum = MenuEnums.menu_game_over;
            Enter(Mode.PauseMenu);
        }
    }

    IEnumerator LoadSave()
    {
        yield return MenuStack.WaitOnInstance();
        yield return LoadingGate.Pass(LoadEvent.MissingRoots);

        // Pages register for the load when they start, which is a frame after they stand.
        yield return null;
        PropertyStore.Load(loadDelegates: false);
        if (AgeGateController.Instance.UserHasEnteredAValidAge)
            GameAnalytics.Instance.StartSession();
        m_gameOver = new GameOverState(this, Table.Read("continues")["revive"].GetList<int>("continueCost"));
    }
}
