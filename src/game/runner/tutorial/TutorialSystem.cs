namespace Farlane.Game;

/// <summary>Teaches a newcomer move by move on a track of its own, and remembers that it has. Its children are its panels.</summary>
public sealed partial class TutorialSystem : Component
{
    const string ShowKey = "ShowTutorial";
    internal const string TrackShownKey = "TrackTutorialShown";
    const string AttackShownKey = "AttackTutorialShown";
    const string DashShownKey = "DashTutorialShown";
    const string StarAwardedKey = "Tutorial Star Awarded";

    static TutorialSystem? s_instance;

    [Authored] bool m_showTutorial = true;

    bool m_trackTutorialShown;
    bool m_attackTutorialShown;
    bool m_dashTutorialShown;
    bool m_completePopupShown;
    bool m_autoskip;
    bool m_springStarted;
    TutorialSection[]? m_tutorialSections;

    public enum ControlType
    {
        TouchOrUnknown,
        Keyboard,
        Mouse,
    }

    /// <summary>The track tutorial is still to be played, or is being played.</summary>
    public static bool IsTeaching => s_instance?.isTrackTutorialEnabled() == true;

    /// <summary>Skipping it also counts the player as past his first runs.</summary>
    public static bool autoskip
    {
        get => s_instance?.m_autoskip == true;
        set => s_instance?.Skip(value);
    }

    /// <summary>What the player last steered with.</summary>
    public ControlType m_ControlType { get; set; }

    /// <summary>The present track is the tutorial's.</summary>
    public bool TrackTutorialActive { get; private set; }

    /// <summary>The player has had the lessons and asked for them again. Never saved: whoever leaves them is no newcomer.</summary>
    public bool IsReplay { get; private set; }

    /// <summary>The section that the next track is built from.</summary>
    public int CurrentSection { get; private set; }

    /// <summary>All lessons lie on one track. Worked out at first use, when the templates are read.</summary>
    TutorialSection[] Sections => m_tutorialSections ??=
        [new(0, GameplayTemplateDatabase.Instance.GetCountOfTemplatesForGroupID(GameplayTemplate.Group.Tutorial), TutorialSection.Type.Survival)];

    /// <summary>Until the landing after the tutorial's spring, which is later than the end of its track.</summary>
    bool IsUnfinished => m_showTutorial && !m_completePopupShown;

    bool IsTrackDue => m_showTutorial && (IsReplay || !m_trackTutorialShown);

    public static TutorialSystem? instance() => s_instance;

    public bool isTrackTutorialEnabled() => IsTrackDue && !m_autoskip;

    public bool isTutorialFinished() => (IsReplay || !isTrackTutorialEnabled()) && PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total) > 1;

    /// <summary>-1 beyond the last section.</summary>
    public int getStartTemplateIndexForSection(int section) => Sections.ElementAtOrDefault(section)?.m_startIndex ?? -1;

    public int getTemplateCountForSection(int section) => Sections.ElementAtOrDefault(section)?.m_templateCount ?? 0;

    /// <summary>The next run is the tutorial, also for who has had it.</summary>
    public void Enable()
    {
        m_showTutorial = true;
        IsReplay = m_trackTutorialShown;
        m_completePopupShown = m_springStarted = false;
        RefreshPanels();
    }

    /// <summary>The player is back in the menu, or could not leave it.</summary>
    public void EndReplay()
    {
        m_completePopupShown |= IsReplay;
        IsReplay = false;
        RefreshPanels();
    }

    /// <summary>A new track is about to be built: the first of a run, or one after a spring.</summary>
    public void Reset(bool fullReset)
    {
        TrackTutorialActive = IsTrackDue;
        ForgetPrompts();
        ForgetObstacles();
        if (!fullReset)
            return;
        m_cachedDistance = 0;
        CurrentSection = 0;
    }

    /// <summary>A spring ends a section, and the last section the tutorial.</summary>
    public void notifySectionFinish()
    {
        if (m_showTutorial && TrackTutorialActive && ++CurrentSection >= Sections.Length)
            deActivateTutorial(false);
    }

    public void deActivateTutorial(bool resetTrack)
    {
        TrackTutorialActive = IsReplay = false;
        m_trackTutorialShown = true;
        Event_OnGameDataSaveRequest();
        EventDispatch.GenerateEvent("OnFTUEStatusUpdate", resetTrack);
        GameAnalytics.Instance?.LogTutorialComplete();
        ReportProgress();
    }

    public void UpdateSystem(float distance)
    {
        if (!TrackTutorialActive)
            return;
        m_cachedDistance = distance;
        if (Kestro.Tracker?.IsDown == true)
            return;
        FireNextTrigger();
        CheckObstaclesToSpeedDown();
    }

    public void EnableAllControls(bool enabled)
    {
        EnableStrafe(enabled, enabled);
        EnableJump(enabled);
        EnableRoll(enabled);
    }

    public void EnableStrafe(bool left, bool right)
    {
        if (left)
            Kestro.Controller?.allowStrafeLeft();
        else
            Kestro.Controller?.disallowStrafeLeft();
        if (right)
            Kestro.Controller?.allowStrafeRight();
        else
            Kestro.Controller?.disallowStrafeRight();
    }

    public void EnableJump(bool enable)
    {
        if (enable)
            Kestro.Controller?.allowJump();
        else
            Kestro.Controller?.disallowJump();
    }

    public void EnableRoll(bool enable)
    {
        if (enable)
            Kestro.Controller?.allowRoll();
        else
            Kestro.Controller?.disallowRoll();
    }

    protected override void Wake()
    {
        s_instance = this;
        LoadEvent.RegisterInterest(this);
        string[] interests =
        [
            "CloudConflictResolved", "OnGameDataSaveRequest", "StartGameState", "OnNewGameStarted", "OnKestroDeath",
            "OnSpringStart", "OnSpringEnd", "OnTarget", "AllowSkorrinInput", "SkorrinInputTriggered",
        ];
        EventDispatch.RegisterInterests(this, interests);
        Reset(true);
    }

    protected override void Step()
    {
        if (!m_showTutorial)
            return;
        ProcessRequests();
        m_time += Time.Delta;
    }

    protected override void OnAppPaused(bool isPaused)
    {
        if (!isPaused)
            Array.Clear(m_progressCounts);
    }

    protected override void OnDestroyed()
    {
        EventDispatch.UnregisterAllInterest(this);
        s_instance = null;
    }

    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        bool wasShown = m_trackTutorialShown;
        IsReplay = false;
        m_showTutorial = properties.GetIntWithDefault(ShowKey, 1) > 0;
        m_trackTutorialShown = m_completePopupShown = properties.GetInt(TrackShownKey) > 0;
        m_attackTutorialShown = properties.GetInt(AttackShownKey) > 0;
        m_dashTutorialShown = properties.GetInt(DashShownKey) > 0;
        if (m_trackTutorialShown != wasShown)
            EventDispatch.GenerateEvent("OnFTUEStatusUpdate", true);
        RefreshPanels();
    }

    void Event_CloudConflictResolved() => Event_OnGameDataLoaded(PropertyStore.ActiveProperties);

    void Event_OnGameDataSaveRequest()
    {
        PropertyStore.Store(ShowKey, m_showTutorial ? 1 : 0);
        PropertyStore.Store(TrackShownKey, m_trackTutorialShown ? 1 : 0);
        PropertyStore.Store(AttackShownKey, m_attackTutorialShown ? 1 : 0);
        PropertyStore.Store(DashShownKey, m_dashTutorialShown ? 1 : 0);
        RefreshPanels();
    }

    void Event_StartGameState(GameState.Mode mode)
    {
        if (mode == GameState.Mode.Menu)
            m_cachedDistance = 0;
    }

    void Event_OnNewGameStarted()
    {
        ForgetPassingFrom(0);
        Restart();
    }

    void Event_OnKestroDeath()
    {
        // Time may stand still for a lesson, and his death has to play out.
        if (TrackTutorialActive)
            TimeScaler.Scale = 1;
        Restart();
    }

    void Event_OnSpringStart(SpringTV.Type springType)
    {
        m_springStarted = true;
        if (IsUnfinished)
            EnableAllControls(true);
    }

    void Event_OnSpringEnd()
    {
        m_springStarted = false;
        if (!IsUnfinished)
            return;
        m_completePopupShown = true;
        EnableAllControls(true);
        if (PropertyStore.ActiveProperties.GetBool(StarAwardedKey))
            return;
        PropertyStore.Store(StarAwardedKey, true);
        PlayerStats.IncreaseStat(PlayerStats.StatNames.StarRingsEarned_Total, 1);
        EventDispatch.GenerateEvent("OnStarRingsAwarded", new GameAnalytics.VKRAnalyticsParam(1, GameAnalytics.RingsRecievedReason.Tutorial, ""));
    }

    void Restart()
    {
        EnableAllControls(true);
        if (IsUnfinished && !m_springStarted)
            EventDispatch.GenerateEvent("TutorialGestureComplete");
        ArmNextObstacle();

        // A run that was left in the sky: the track was finished, though he never landed.
        m_completePopupShown |= m_springStarted && m_trackTutorialShown;
        m_springStarted = false;
        EventDispatch.GenerateEvent("TutorialSystemRestarted");
    }

    void Skip(bool skips)
    {
        m_autoskip = skips;
        if (skips)
        {
            deActivateTutorial(true);
            RaiseStat(PlayerStats.StatNames.NumberOfSessions_Total, 2);
            RaiseStat(PlayerStats.StatNames.NumberOfRuns_Total, ABTesting.GetTestValueAsInt(ABTesting.Tests.BOOSTERS_RunsBeforeUse) + 1);
        }
        EnableAllControls(true);
    }

    static void RaiseStat(PlayerStats.StatNames name, int least) => PlayerStats.SetStat(name, Math.Max(least, PlayerStats.GetStat(name)));

    void RefreshPanels()
    {
        foreach (SceneObject panel in Object.Children)
            panel.Active = isTrackTutorialEnabled();
    }
}
