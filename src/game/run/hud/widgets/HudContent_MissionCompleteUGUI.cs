namespace Farlane.Game;

/// <summary>Tells of a mission that is completed during the run, one after another.</summary>
public sealed class HudContent_MissionCompleteUGUI : MonoSingleton<HudContent_MissionCompleteUGUI>
{
    /// <summary>Seconds that the HUD has to itself when it appears.</summary>
    const float SettlingTime = 1;

    /// <summary>It outlives the run: what a boss battle has kept waiting is told in the next one.</summary>
    static readonly Queue<MissionTracker.ActiveMission> m_queuedNotifications = new(MissionTracker.Slots);

    /// <summary>Slides on whenever it is switched on.</summary>
    [Authored] QVSlideAnimator m_missionCompleteDisplay = null!;

    /// <summary>One for each slot, written before the run, since wording a text on the road would allocate.</summary>
    [Authored] MissionLine[] m_lines = [];
    [Authored] AudioClip? m_missionCompletedAudio;
    [Authored] float m_displayDuration = 3;
    [Authored] float m_displayCooldown = .5f;

    bool m_isShowing;

    /// <summary>Seconds until the toast goes, or the next may come.</summary>
    float m_displayTimer;

    public static void EnqueueCompletedMission(MissionTracker.ActiveMission mission)
    {
        if (!m_queuedNotifications.Contains(mission))
            m_queuedNotifications.Enqueue(mission);
    }

    public void OnBossBattlePhaseStart(int currentPhase)
    {
        if (BossPhases.TypeOf(currentPhase) == BossBattleSystem.Phase.Types.Intro)
            Hide();
    }

    public void Hide()
    {
        if (!m_isShowing)
            return;
        m_isShowing = false;
        m_displayTimer = m_displayCooldown;
        m_missionCompleteDisplay.SlideOff();
    }

    public void OnSlideFinished() => m_missionCompleteDisplay.Object.Active = m_isShowing;

    protected override void Wake()
    {
        base.Wake();
        EventDispatch.RegisterInterests(this, "OnNewGameStarted", "PauseGameState");
    }

    protected override void OnEnabled() => m_displayTimer = SettlingTime;

    protected override void Step()
    {
        m_displayTimer -= Time.Delta;
        // The chest or a boss's hint would stand in front of it.
        bool isCovered = HudContent_RingBanking.Instance is { IsBanking: true } || BossBattleSystem.Instance is { BattleInProgress: true };
        if (m_displayTimer > 0 && !isCovered)
            return;
        if (m_isShowing)
            Hide();
        else if (!isCovered && m_queuedNotifications.TryDequeue(out MissionTracker.ActiveMission? mission) && mission.IsCompleted)
            Display(mission);
    }

    // The HUD goes at a pause and at a fall, and the toast does not come back with it.
    protected override void OnDisabled()
    {
        m_isShowing = false;
        m_missionCompleteDisplay.Object.Active = false;
    }

    void Display(MissionTracker.ActiveMission mission)
    {
        for (int slot = 0; slot < m_lines.Length; slot++)
            m_lines[slot].Object.Active = slot == mission.m_activeMissionsIndex;
        m_isShowing = true;
        m_displayTimer = m_displayDuration;
        m_missionCompleteDisplay.Object.Active = true;
        Audio.PlayClip(m_missionCompletedAudio, false);
    }

    void FillLines()
    {
        foreach (MissionTracker.ActiveMission mission in MissionTracker.CurrentActiveMission)
            m_lines[mission.m_activeMissionsIndex].Fill(mission);
    }

    void Event_OnNewGameStarted() => FillLines();

    // The language can be changed in the pause.
    void Event_PauseGameState(bool paused) => FillLines();
}
