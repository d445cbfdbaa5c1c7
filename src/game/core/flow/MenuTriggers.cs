namespace Farlane.Game;

/// <summary>What the menu's buttons do to the game: play, play again, go home, quit.</summary>
public sealed partial class MenuTriggers : MonoSingleton<MenuTriggers>
{
    Routine? m_start, m_trackReset;
    bool m_isFillArmed;

    /// <summary>From the press of Play until the run's intro is over.</summary>
    public bool IsPreparing => m_start is { IsRunning: true };

    public void Trigger_StartGame()
    {
        if (IsPreparing || !GameState.IsSettled || GameState.GetMode() == GameState.Mode.Game)
            Log.Info("Play is ignored: the game is starting or loading");
        else if (MustSeeBoostersFirst())
            MenuStack.MoveToPage(MenuEnums.menu_boosters, false);
        else
            m_start = StartRoutine(StartGame());
    }

    public void Trigger_GameOverRestartGame()
    {
        if (IsPreparing)
            return;

        // The courier whom a live event has lent stays behind, and so does one who was only looked at in the store.
        PutOwnedCharacterInFront();
        Trigger_StartGame();
        if (IsPreparing)
            GameState.Instance.GameOver.RetryCount++;
    }

    /// <summary>Starts the lessons of the first run, also for who has had them.</summary>
    public void Trigger_StartTutorial()
    {
        if (IsPreparing || !GameState.IsSettled)
            return;
        TutorialSystem.autoskip = false;
        TutorialSystem.instance()?.Enable();
        PutOwnedCharacterInFront();
        Trigger_StartGame();
    }

    /// <summary>Builds the next run's track behind the results.</summary>
    public void Trigger_TrackReset()
    {
        if (m_trackReset is not { IsRunning: true } && !IsPreparing && GameState.IsSettled)
            m_trackReset = StartRoutine(ResetTrack());
    }

    public void Trigger_GoHome()
    {
        if (!IsPreparing && GameState.IsSettled)
            GoHome();
    }

    public void Trigger_QuitGame() => GameState.RequestReset(GameState.Mode.Menu);

    public void Trigger_QuitMidGame()
    {
        if (!GameState.IsSettled)
            return;
        GameAnalytics.Instance.EndRun("cancelled");
        DCs.PreparePiecesToSave(false);
        EventDispatch.GenerateEvent("RunCancelled");
        Trigger_QuitGame();
    }

    /// <summary>Takes effect on every second call.</summary>
    public void Trigger_FillBoosters(object? callerObject = null)
    {
        if (m_isFillArmed)
            MenuBoosters.s_FillBoosters = true;
        m_isFillArmed = !m_isFillArmed;
    }

    public void Trigger_GameOffers()
    {
        if (ZVAds.IsGameOffersAvailable())
            ZVAds.ShowGameOffers();
    }

    public void DisplayAchievements() => EventDispatch.GenerateEvent("RequestAchievementDisplay");

    public void SetFacebookLoginLocation_Popup() => GameAnalytics.SetFacebookLocation(GameAnalytics.FacebookLoginLocations.Popup);

    public void SetFacebookLoginLocation_ReminderPopup() => GameAnalytics.SetFacebookLocation(GameAnalytics.FacebookLoginLocations.ReminderPopup);

    /// <summary>A reset takes over from whatever is being prepared.</summary>
    internal void CancelAll()
    {
        if (IsPreparing)
            AbandonStart();
        StopRoutines();
    }

    static bool MustSeeBoostersFirst()
        => !MenuBoosters.FirstTimeHandHoldingDone && !TutorialSystem.IsTeaching
            && MenuSceneRegistrar.GetMenuRootFromEnum(MenuEnums.menu_boosters) is { IsHidden: true };

    void GoHome()
    {
        if (!GameState.Instance.TryGoHome())
            Trigger_QuitGame();
        // A due reward has its page open already, over that of a completed mission and the main menu.
        else if (!MenuStack.IsDailyRewardDue)
            MenuStack.MoveToPage(MenuEnums.menu_main, true);
    }

    static IEnumerator ResetTrack()
    {
        EventDispatch.GenerateEvent("GameOverTrackReset");
        GameState.Instance.ResetWorld();
        yield return GameState.Instance.BuildTrack();
        EventDispatch.GenerateEvent("OnLoadingScreenTransitionedOut");
    }
}
