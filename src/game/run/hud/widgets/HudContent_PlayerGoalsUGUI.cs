namespace Farlane.Game;

/// <summary>What there is to do, shown during the opening of a run: the missions, and every third time the daily challenge.</summary>
public sealed class HudContent_PlayerGoalsUGUI : MonoSingleton<HudContent_PlayerGoalsUGUI>
{
    const int ShowingsPerChallenge = 3;

    /// <summary>Slides on whenever it is switched on.</summary>
    [Authored] QVSlideAnimator m_panel = null!;
    [Authored] Text m_title = null!;
    [Authored] SceneObject m_missionsPopup = null!;
    [Authored] HudContent_DailyChallengeContainer m_challengePopup = null!;
    [Authored] MissionLine[] m_lines = [];

    int m_showings;

    /// <summary>The panel is written, and the opening is not over.</summary>
    bool m_isReady;

    public static bool CanShow => ABTesting.GetTestValueAsInt(ABTesting.Tests.MSG_PreRunDialog) != 0 && !TutorialSystem.IsTeaching;

    public void Show() => m_panel.Object.Active = m_isReady;

    public void OnSlideFinished() => m_panel.Object.Active = m_isReady;

    protected override void Wake()
    {
        base.Wake();
        EventDispatch.RegisterInterests(this, "OnNewGameHudShown");

        // The opening can be paused, and the options opened. A mission that is done since keeps its line: it may be the only one.
        QVLanguageState.Changed += WriteMissions;
        QVLanguageState.Changed += m_challengePopup.Fill;
    }

    // Its overlay opens with the run. All is written now, so that showing it allocates nothing.
    protected override void OnEnabled()
    {
        m_panel.Object.Active = false;
        m_isReady = MissionTracker.InGame() && !MissionTracker.IsFTUETrackingDisabled();
        if (!m_isReady)
            return;
        bool hasMissions = FillMissions();
        bool showsChallenge = ++m_showings % ShowingsPerChallenge == 0 || !hasMissions;
        m_title.Id = showsChallenge ? "DAILY_CHALLENGE_TITLE" : "MENU_MISSIONS";
        m_missionsPopup.Active = !showsChallenge;
        m_challengePopup.Object.Active = showsChallenge;
        m_challengePopup.Fill();
        Need<Canvas>(Reach.Parents).Prepare();
    }

    /// <summary>Whether any is left to do.</summary>
    bool FillMissions()
    {
        WriteMissions();
        foreach (MissionTracker.ActiveMission mission in MissionTracker.CurrentActiveMission)
            m_lines[mission.m_activeMissionsIndex].Object.Active = !mission.IsCompleted && !mission.IsCoolingDown;
        return m_lines.Any(line => line.Object.Active);
    }

    void WriteMissions()
    {
        foreach (MissionTracker.ActiveMission mission in MissionTracker.CurrentActiveMission)
            m_lines[mission.m_activeMissionsIndex].Fill(mission);
    }

    void Event_OnNewGameHudShown()
    {
        m_isReady = false;
        m_panel.SlideOff();
    }
}
