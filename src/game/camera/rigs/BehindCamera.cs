namespace Farlane.Game;

/// <summary>The rig of normal play: from the menu through the pre-run to the road, and aside for attacks, springs and deaths.</summary>
public sealed class BehindCamera : GameCamera
{
    const float DeathBlend = .6f, SpringBlend = .25f, UnrollBlend = .25f;

    static readonly string[] s_events =
    [
        "ResetGameState", "OnNewGameStarted", "StartGameState", "OnNewGameHudShown", "ExitMotionRollState", "OnKestroDeath", "OnSpringStart",
        "OnKestroAttack", "OnKestroAttackEnd", "OnKestroResurrection", "TutorialSystemRestarted", "OnNewGameAboutToStart",
    ];

    [Authored] CameraType m_defaultCamera = null!;
    [Authored] CameraType m_birdPreRunCamera = null!;
    [Authored] CameraTypeSetPiece m_setPieceCamera = null!;
    [Authored] CameraType m_deathCamera = null!;
    [Authored] CameraTypeJumpAttack m_attackCamera = null!;
    [Authored] CameraType m_springCamera = null!;
    [Authored] CameraType? m_springBossCamera;
    [Authored] CameraTypeSpline m_menuCameraTypeSpline = null!;
    [Authored] float m_toGameTransitionTime = 3;
    [Authored] float m_fromPreRunTransitionTime = 1.5f;

    bool m_showsGoals;
    bool m_attacking;
    bool m_tutorialSystemRestarted;
    Routine? m_controlsLock;

    /// <summary>Null until the game's scenes are loaded.</summary>
    public static BehindCamera Instance { get; private set; } = null!;

    public CameraTypeSetPiece SetPieceCamera => m_setPieceCamera;
    public CameraType DeathCamera => m_deathCamera;

    public static CameraTypeMain GetMainCamera() => Instance.MainCamera;

    public void ResetToGameCamera(float transitionTime) => SetActiveCamera(m_defaultCamera, transitionTime);

    public void ForceAttackEndCamera()
    {
        if (m_attacking)
            Event_OnKestroAttackEnd();
    }

    public void ActivateCamera(float time)
    {
        m_showsGoals = HudContent_PlayerGoalsUGUI.CanShow;
        ActivatePreRunCamera(time);
    }

    public void ActivatePreRunCamera(float transitionTime)
    {
        m_controlsLock?.Stop();
        if (!TutorialSystem.IsTeaching)
            m_controlsLock = StartRoutine(LockControlsAfterTutorialReset());
        SetActiveCamera(m_birdPreRunCamera, transitionTime);
    }

    public void ActivateDefaultCamera(float transitionTime)
    {
        // Left waiting, it would take the controls away at the next spring, when the tutorial is reset again.
        m_controlsLock?.Stop();
        if (!TutorialSystem.IsTeaching)
            TutorialSystem.instance()?.EnableAllControls(true);
        SetActiveCamera(m_defaultCamera, transitionTime);
    }

    protected override void Wake()
    {
        base.Wake();
        if (!Instance.Exists)
            Instance = this;
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterests(this, s_events);
    }

    /// <summary>The tutorial's reset hands all controls out, so they can only be taken away after it.</summary>
    IEnumerator LockControlsAfterTutorialReset()
    {
        while (!m_tutorialSystemRestarted)
            yield return null;
        TutorialSystem.instance()?.EnableAllControls(false);
    }

    void Event_ResetGameState(GameState.Mode mode)
    {
        m_attacking = false;
        if (mode == GameState.Mode.Game)
            ActivateCamera(0);
        if (mode != GameState.Mode.Menu)
            return;
        m_controlsLock?.Stop();
        m_menuCameraTypeSpline.PrepareForMovement();
        m_menuCameraTypeSpline.TransitionTime = 0;
        SetActiveCamera(m_menuCameraTypeSpline, 0);
    }

    void Event_OnNewGameAboutToStart()
    {
        m_menuCameraTypeSpline.StartMovement();
        m_menuCameraTypeSpline.TransitionTime = m_fromPreRunTransitionTime;
        SetActiveCamera(m_menuCameraTypeSpline, 0);
    }

    void Event_OnNewGameStarted() => ActivateCamera(m_toGameTransitionTime);

    void Event_StartGameState(GameState.Mode mode)
    {
        if (mode == GameState.Mode.Game)
            m_tutorialSystemRestarted = false;
    }

    void Event_OnNewGameHudShown()
    {
        ActivateDefaultCamera(m_fromPreRunTransitionTime);
        m_showsGoals = false;
    }

    void Event_ExitMotionRollState()
    {
        if (m_showsGoals && MainCamera.GetCurrentCameraType() != m_setPieceCamera)
            ActivateCamera(UnrollBlend);
    }

    void Event_OnKestroDeath() => SetActiveCamera(m_deathCamera, DeathBlend);

    void Event_OnKestroResurrection() => SetActiveCamera(m_defaultCamera, DeathBlend);

    void Event_OnSpringStart(SpringTV.Type type) => SetActiveCamera(type == SpringTV.Type.BossEnd ? m_springBossCamera : m_springCamera, SpringBlend);

    void Event_OnKestroAttack()
    {
        m_attacking = true;
        SetActiveCamera(m_attackCamera, m_attackCamera.TransitionInTime);
    }

    void Event_OnKestroAttackEnd()
    {
        m_attacking = false;
        SetActiveCamera(m_defaultCamera, m_attackCamera.TransitionOutTime);
    }

    void Event_TutorialSystemRestarted() => m_tutorialSystemRestarted = true;
}
