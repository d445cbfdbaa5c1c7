namespace Farlane.Tests;

/// <summary>The roads from mode to mode, each by the events that tell it, in their order.</summary>
public class GameFlowTest
{
    static readonly string[] s_flow =
    [
        "OnGameDataLoaded", "DisableGameState", "OnTransitionStarted", "ResetGameState", "ResetTrackState", "OnTrackGenerationComplete",
        "OnAllAssetsLoaded", "AgeConfirmed", "StartGameState", "OnLoadingScreenTransitionedOut", "OnTransitionFinished", "OnNewGameAboutToStart",
        "OnNewGameStarted", "OnGamePause", "PauseGameState", "OnGameFinished", "GameOverTrackReset", "RunCancelled", "OnKestroResurrection",
    ];

    const string NewTrack = "ResetGameState(Menu) ResetTrackState OnTrackGenerationComplete";
    const string ScreenOut = "OnLoadingScreenTransitionedOut OnTransitionFinished";
    const string Reset = $"DisableGameState OnTransitionStarted {NewTrack} StartGameState(Menu) {ScreenOut}";
    const string Pause = "OnGamePause PauseGameState(True) StartGameState(PauseMenu)";
    const string Resume = "PauseGameState(False) StartGameState(Game)";

    BootedGame m_game = null!;

    static MenuTriggers Triggers => MenuTriggers.Instance;

    [Fact]
    public void Boot_play_pause_resume_and_quit()
    {
        m_game = BootedGame.InMenu();
        Told($"OnGameDataLoaded DisableGameState OnTransitionStarted {NewTrack} OnAllAssetsLoaded AgeConfirmed StartGameState(Menu) {ScreenOut}");
        Assert.Equal(GameMusic.Piece.Menu, GameMusic.Instance.Playing);

        Triggers.Trigger_StartGame();
        Triggers.Trigger_StartGame();
        m_game.Pass(1);
        Told("OnNewGameAboutToStart StartGameState(Game) OnNewGameStarted");
        Assert.Equal(GameMusic.Piece.Run, GameMusic.Instance.Playing);
        Assert.True(Kestro.Tracker!.DistanceTravelled > 0);

        m_game.Press(Key.Escape);
        float timeInGame = GameState.TimeInGame;
        m_game.Pass(.5);
        Told(Pause);
        Assert.Equal((0, timeInGame, true), (Time.Scale, GameState.TimeInGame, Audio.Paused));

        GameState.RequestMode(GameState.Mode.Game);
        Told(Resume);
        Assert.Equal((1, false), (Time.Scale, Audio.Paused));

        GameState.RequestMode(GameState.Mode.PauseMenu);
        TimeScaler.BossIntroTimeScale = 0;
        Triggers.Trigger_QuitMidGame();
        Assert.Contains("OnGameDataSaveRequest", m_game.Events);
        Triggers.Trigger_QuitGame();
        Triggers.Trigger_StartGame();
        GameState.RequestMode(GameState.Mode.Game);
        m_game.StepUntil(() => GameState.IsSettled);
        Told($"{Pause} RunCancelled {Reset}");
        Assert.Equal(1, Time.Scale);

        Play();
        Told($"OnNewGameAboutToStart {Resume} OnNewGameStarted");
    }

    [Fact]
    public void The_end_of_a_run_then_again_then_home()
    {
        StartInRun();
        GameState.RequestGameOver(bAllowRespawn: false);
        GameState.RequestGameOver(bAllowRespawn: false);
        Assert.Contains("OnGameDataSaveRequest", m_game.Events);
        Told($"OnGameFinished {Pause}");
        Assert.Equal((1, false, GameMusic.Piece.GameOver), (Time.Scale, Audio.Paused, GameMusic.Instance.Playing));

        // Play is pressed while the track is still being built.
        Triggers.Trigger_TrackReset();
        Play();
        Told($"GameOverTrackReset {NewTrack} OnLoadingScreenTransitionedOut OnNewGameAboutToStart {Resume} OnNewGameStarted");
        m_game.StepUntil(() => Kestro.Tracker!.DistanceTravelled > 1, seconds: 1);

        GameState.RequestGameOver(bAllowRespawn: false);
        Triggers.Trigger_TrackReset();
        m_game.StepUntil(() => m_game.Events.Contains("OnLoadingScreenTransitionedOut"));
        m_game.Events.Clear();
        Triggers.Trigger_GoHome();
        Told("DisableGameState StartGameState(Menu)");
    }

    [Fact]
    public void Results_that_are_left_before_their_track_was_built_make_up_for_it()
    {
        StartInRun();
        EndRun();
        Play();
        Told($"OnTransitionStarted {NewTrack} OnNewGameAboutToStart {Resume} OnNewGameStarted {ScreenOut}");
        m_game.StepUntil(() => Kestro.Tracker!.DistanceTravelled > 1, seconds: 1);

        EndRun();
        Triggers.Trigger_GoHome();
        m_game.StepUntil(() => GameState.IsSettled);
        Told(Reset);
    }

    [Fact]
    public void Only_paid_revives_and_repeated_videos_raise_the_price()
    {
        StartInRun();
        RingStorage.TotalStarRings = 100;
        var prices = new List<int>();
        foreach (string kind in (string[])["video", "paid", "free", "failed video", "video", "paid"])
        {
            GameState.RequestGameOver(bAllowRespawn: true);
            prices.Add(MenuReviveScreen.RevivesRequired);
            if (kind.EndsWith("video"))
                EventDispatch.GenerateEvent("VideoReviveRequested", false);
            if (kind.StartsWith("failed"))
                EventDispatch.GenerateEvent("VideoReviveRequested", true);
            EventDispatch.GenerateEvent("OnContinueGameOk", kind is "free" or "video");
            Told($"{Pause} {Resume} OnKestroResurrection");
        }
        Assert.Equal([1, 1, 2, 2, 4, 8], prices);
        Assert.Equal((11, 3, 2), (Stat(PlayerStats.StatNames.RevivesUsed_Run), Stat(PlayerStats.StatNames.RevivesFreeUsed_Run), Stat(PlayerStats.StatNames.VideoRevives_Run)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_declined_revive_ends_the_run_once_and_nothing_brings_it_back(bool byBackKey)
    {
        StartInRun();
        RingStorage.TotalStarRings = 100;
        GameState.RequestGameOver(bAllowRespawn: true);
        if (byBackKey)
            GameState.RequestMode(GameState.Mode.Game);
        else
            EventDispatch.GenerateEvent("OnContinueGameCancel");
        Told($"{Pause} OnGameFinished StartGameState(PauseMenu)");

        EventDispatch.GenerateEvent("OnContinueGameCancel");
        EventDispatch.GenerateEvent("OnContinueGameOk", true);
        GameState.RequestMode(GameState.Mode.Game);
        Told("StartGameState(PauseMenu)");
    }

    [Fact]
    public void Minimising_pauses_saves_and_silences()
    {
        StartInRun();
        m_game.Happen(new WindowEvent.Paused(true));
        Assert.Contains("OnGameDataSaveRequest", m_game.Events);
        m_game.Pass(5);
        Told(Pause);
        Assert.Equal((0, 0, 0), (Time.Delta, IndependantTimeDelta.Delta, Audio.MusicVolume));

        m_game.Happen(new WindowEvent.Paused(false));
        Assert.Equal((GameState.Mode.PauseMenu, 1), (GameState.GetMode(), Audio.MusicVolume));
    }

    [Fact]
    public void A_run_waits_for_whoever_shut_his_laptop_in_the_middle_of_it()
    {
        StartInRun();
        m_game.Clock.UtcNow += TimeSpan.FromMinutes(10);
        m_game.Pass(10);
        Told(Pause);
    }

    [Fact]
    public void A_reset_ends_a_start_that_is_being_prepared()
    {
        StartInRun();
        EndRun();
        Triggers.Trigger_GameOverRestartGame();
        m_game.StepUntil(() => LoadingScreenFlow.Covers);
        Triggers.Trigger_QuitGame();
        m_game.StepUntil(() => GameState.IsSettled);
        Assert.DoesNotContain("OnNewGameStarted", m_game.Events);
        Play();
        Assert.Equal(GameState.Mode.Game, GameState.GetMode());
    }

    [Fact]
    public void The_boss_has_the_music_until_it_gives_it_back_or_the_run_is_over()
    {
        StartInRun();
        EventDispatch.GenerateEvent("OnDayNightCycleUpdated", DayNightController.TimeOfDay.sunset);
        EventDispatch.GenerateEvent("BossMusicStart");
        GameState.RequestMode(GameState.Mode.PauseMenu);
        GameState.RequestMode(GameState.Mode.Game);
        m_game.Pass(1);
        Assert.Equal(GameMusic.Piece.Boss, GameMusic.Instance.Playing);
        Assert.DoesNotContain("music/run-jog", Music());

        EventDispatch.GenerateEvent("BossMusicEnd", .2f);
        EventDispatch.GenerateEvent("GameMusicStart", .2f);
        m_game.Pass(.5);
        Assert.Contains("music/run-jog", Music());

        EventDispatch.GenerateEvent("BossMusicStart");
        Triggers.Trigger_QuitMidGame();
        m_game.StepUntil(() => GameState.IsSettled);
        EventDispatch.GenerateEvent("GameMusicStart", .2f);
        m_game.Pass(.5);
        Assert.Equal(["music/menu"], Music());
    }

    static int Stat(PlayerStats.StatNames name) => PlayerStats.GetStat(name);

    static string[] Music()
        => [.. GameMusic.Instance.Object.GetAll<AudioSource>().ToArray().Where(source => source is { IsPlaying: true, Volume: > 0 }).Select(source => source.Clip!.Name)];

    void StartInRun()
    {
        m_game = BootedGame.InRun();
        m_game.Pass(.2);
        m_game.Events.Clear();
    }

    void Play()
    {
        Triggers.Trigger_StartGame();
        m_game.StepUntil(() => !Triggers.IsPreparing);
    }

    void EndRun()
    {
        GameState.RequestGameOver(bAllowRespawn: false);
        m_game.Events.Clear();
    }

    /// <summary>Exactly these events of the flow were raised since the last time.</summary>
    void Told(string events)
    {
        Assert.Equal(events.Split(' ', StringSplitOptions.RemoveEmptyEntries), m_game.Events.Where(heard => s_flow.Contains(heard.Split('(')[0])));
        m_game.Events.Clear();
    }
}
