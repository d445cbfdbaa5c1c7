namespace Farlane.Game;

/// <summary>
/// Follows the runs for a recording facility, and keeps the player's setting for it. This platform has no such facility, so nothing
/// makes it supported and it never records.
/// </summary>
public sealed class VideoRecorder : MonoSingleton<VideoRecorder>
{
    const string VideoRecorderEnabledProperty = "VideoRecorderActive";

    static State s_state;

    PauseReasons m_pauseReasons;

    [Flags]
    enum State
    {
        Recording = 1,
        Paused = 2,
        Enabled = 4,
        Supported = 8,
    }

    [Flags]
    enum PauseReasons
    {
        AppPaused = 1,
        GamePaused = 2,
    }

    public static bool SdkInitialised { get; private set; }

    /// <summary>The player's setting, not the state of this component.</summary>
    public static new bool Enabled
    {
        get => Has(State.Enabled);
        set => Set(State.Enabled, value);
    }

    public static bool Supported => Has(State.Supported) && !IsRestricted;
    public static bool Useable => Supported && Enabled && SdkInitialised;

    /// <summary>In the present run, for the title of its video.</summary>
    public int m_revivesUsed { get; private set; }

    static bool IsRestricted => AgeRestriction.IsRestricted(AgeRestriction.RestrictedFeature.Kamcord);

    public static bool HasAgeGatePermissionToInit()
        => AgeGateController.Instance is { Exists: true, UserHasEnteredAValidAge: true } && !IsRestricted;

    public static void StartRecording()
    {
        if (Useable)
            Set(State.Recording, true);
    }

    public static void EndRecording()
    {
        if (SdkInitialised)
            Set(State.Recording | State.Paused, false);
    }

    public static void PauseRecording(bool pause)
    {
        if (Useable && Has(State.Recording))
            Set(State.Paused, pause);
    }

    public static void ShareRecording()
    {
    }

    public static void OnReadyForRecording(bool enabled)
    {
        if (!enabled)
            Set(State.Supported, false);
    }

    /// <summary>For a recording facility to start.</summary>
    public static IEnumerator InitialiseWhenAllowed()
    {
        yield return Wait.Until(() => HasAgeGatePermissionToInit() && !FeatureSupport.IsLowEndDevice());
        SdkInitialised = true;
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterests(this,
            "OnNewGameStarted", "DisableGameState", "ShareVideoRequest", "StartGameState", "PauseModeEnabled", "OnContinueGameOk",
            "OnGameDataSaveRequest", "AgeConfirmed");
        EventDispatch.RegisterInterest("OnGameFinished", this, EventDispatch.Priority.Lowest);
        LoadEvent.RegisterInterest(this);
        Enabled = true;
    }

    /// <summary>The game pauses with the program, and stays so when that comes back.</summary>
    protected override void OnAppPaused(bool isPaused)
        => SetPauseReasons(isPaused ? PauseReasons.AppPaused | PauseReasons.GamePaused : m_pauseReasons & ~PauseReasons.AppPaused);

    static bool Has(State flag) => (s_state & flag) != 0;

    static void Set(State flags, bool isOn) => s_state = isOn ? s_state | flags : s_state & ~flags;

    void SetPauseReasons(PauseReasons reasons)
    {
        m_pauseReasons = reasons;
        PauseRecording(reasons != 0);
    }

    void Event_OnNewGameStarted()
    {
        m_revivesUsed = 0;
        StartRecording();
    }

    void Event_OnGameFinished() => EndRecording();

    void Event_DisableGameState() => EndRecording();

    void Event_ShareVideoRequest() => ShareRecording();

    void Event_StartGameState(GameState.Mode mode)
    {
        if (mode == GameState.Mode.Game)
            SetPauseReasons(m_pauseReasons & ~PauseReasons.GamePaused);
    }

    void Event_PauseModeEnabled() => SetPauseReasons(m_pauseReasons | PauseReasons.GamePaused);

    void Event_OnContinueGameOk(bool free) => m_revivesUsed++;

    void Event_OnGameDataSaveRequest() => PropertyStore.Store(VideoRecorderEnabledProperty, Enabled);

    void Event_OnGameDataLoaded(ActiveProperties properties) => Enabled = properties.GetBool(VideoRecorderEnabledProperty);

    void Event_AgeConfirmed()
    {
        if (IsRestricted)
            EndRecording();
    }
}
