namespace Farlane.Game;

// The ways back to the menu.
public sealed partial class GameState
{
    bool m_resetting, m_loadedOnce;
    bool m_resetSinceRun = true;
    string? m_trackContentSet;
    int m_trackContentLoad;

    /// <summary>The first reset is over and no other is running.</summary>
    public static bool IsSettled => IsAvailable && Instance is { m_loadedOnce: true, m_resetting: false };

    /// <summary>The standing track cannot serve the next run. Between two runs lies at least one reset, which renews the runner and the HUD.</summary>
    internal bool NeedsNewTrack
        => !m_resetSinceRun
            || FestiveEventManager.FestiveEventNeedsToRefreshTrack()
            || m_trackContentSet != CharacterContentManager.GetContentSet(Carousel.FrontCharacter)
            || m_trackContentLoad != ContentRequirements.Instance.LoadNumber
            || Generator.BuiltForDatabase != Generator.Database
            || Generator.BuiltForZone != Generator.GenerationParams.FirstZoneIndex
            || TutorialSystem.instance()?.TrackTutorialActive != TutorialSystem.IsTeaching;

    static TrackGenerator Generator => TrackGenerator.Instance;

    /// <summary>Ends whatever goes on and comes back in the menu, behind a loading screen, with new server settings and a new track.</summary>
    public static void RequestReset(Mode resetState)
    {
        if (resetState != Mode.Menu)
            Log.Warning($"A reset leads to the menu, not to {resetState}");
        if (!IsStarted || Instance.m_resetting)
        {
            Log.Info("A reset is ignored while the game loads");
            return;
        }
        Instance.EndLostRun();
        Instance.TearDown();
        Instance.StartRoutine(Instance.Reload());
    }

    /// <summary>To the menu without a loading screen, where the track has been built anew since the run. False where it has not.</summary>
    internal bool TryGoHome()
    {
        if (!m_resetSinceRun)
            return false;
        EventDispatch.GenerateEvent("DisableGameState");
        s_nextMode = Mode.Menu;
        RestartServerSettings();
        StartRoutine(LoadContentSet());
        Enter(Mode.Menu);
        return true;
    }

    /// <summary>The camera is off from here, so whoever calls this owes an "OnLoadingScreenTransitionedOut".</summary>
    internal void ResetWorld()
    {
        m_resetSinceRun = true;
        EventDispatch.GenerateEvent("ResetGameState", Mode.Menu);
    }

    internal IEnumerator BuildTrack()
    {
        m_trackContentSet = ContentRequirements.ActiveContentSetID;
        m_trackContentLoad = ContentRequirements.Instance.LoadNumber;
        return Generator.ResetAndGenerate();
    }

    /// <summary>The camera comes back as the screen begins to fade, so that it fades to the world and not to nothing.</summary>
    internal static IEnumerator LeaveLoadingScreen()
    {
        EventDispatch.GenerateEvent("OnLoadingScreenTransitionedOut");
        yield return LoadingScreenFlow.Instance.TransitionOut();
        EventDispatch.GenerateEvent("OnTransitionFinished");
    }

    static void RestartServerSettings()
    {
        FeatureState.Restart();
        ABTesting.Restart();
        StoreModifier.Restart();
    }

    static IEnumerator LoadContentSet()
        => ContentRequirements.Instance.LoadContentSet(CharacterContentManager.GetContentSet(Carousel.FrontCharacter));

    void TearDown()
    {
        m_resetting = true;
        MenuTriggers.Instance.CancelAll();
        GameOver.Close();

        // Else the next load would undo a deletion of the player's data.
        if (m_loadedOnce)
            PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        s_nextMode = Mode.Menu;
        m_runInProgress = m_runnerDead = false;
        EventDispatch.GenerateEvent("DisableGameState");

        // Downloads wait while the mode is Game, and time out in game time: at a pause's scale a silent server would hold us for ever.
        s_currentMode = Mode.Undefined;
        EnforceTimeScaleForMode(Mode.Undefined);
        Audio.StopAll();
        EventDispatch.GenerateEvent("OnTransitionStarted");
        RestartServerSettings();
    }

    IEnumerator Reload()
    {
        yield return LoadingScreenFlow.Instance.TransitionIn();
        ResetWorld();
        TutorialSystem.instance()?.EndReplay();
        LocalNotifications.ResetLocalNotifications();
        Routine building = StartRoutine(LoadContentAndTrack());
        yield return LoadingGate.Pass(() => StillLoading(building));

        if (!m_loadedOnce)
            AnnounceFirstLoad();

        // A page that was on its way when the reset began has come up since, and would lie under the main menu.
        MenuStack.Instance.CloseMenuSystem(hideBackground: false);
        Enter(Mode.Menu);
        yield return LoadingScreenFlow.Instance.WaitForPage();
        yield return LeaveLoadingScreen();
        m_resetting = false;
    }

    IEnumerator LoadContentAndTrack()
    {
        yield return StartRoutine(LoadContentSet());
        if (ContentRequirements.Instance.Error is { } problem)
            Log.Warning($"The character's content could not be loaded: {problem}");
        yield return BuildTrack();
    }

    static string[] StillLoading(Routine building)
    {
        (string Name, bool IsThere)[] things =
        [
            ("scenes", SceneLoader.AllScenesLoaded),
            ("content", ContentRequirements.Instance.IsDone),
            ("track", !building.IsRunning && Generator.IsGenerated),
            (nameof(FeatureState), FeatureState.Ready),
            (nameof(ABTesting), ABTesting.Ready),
            (nameof(StoreModifier), StoreModifier.Ready),
        ];
        LoadingScreenFlow.Instance.Progress = things.Count(thing => thing.IsThere) / (float)things.Length;
        return [.. things.Where(thing => !thing.IsThere).Select(thing => thing.Name)];
    }

    void AnnounceFirstLoad()
    {
        m_loadedOnce = true;
        EventDispatch.GenerateEvent("OnAllAssetsLoaded");
        if (AgeGateController.Instance.UserHasEnteredAValidAge)
            EventDispatch.GenerateEvent("AgeConfirmed");
    }
}
