namespace Farlane.Game;

/// <summary>Keeps exactly one of the three rigs at work, and the picture dark while the world is rebuilt behind a loading screen.</summary>
public sealed class CameraScheduler : Component
{
    const float PhaseBlend = 1;

    static CameraScheduler s_scheduler = null!;

    GameCamera[] m_cameras = [];
    GameCameraType m_currentCamera = GameCameraType.Behind;
    bool m_cameraEnabled;

    public enum GameCameraType
    {
        Behind,
        Side,
        Front,
    }

    public CameraTypeMain MainCamera { get; set; } = null!;
    public GameCamera CurrentGameCamera => m_cameras[(int)m_currentCamera];

    public static GameCamera GetCurrentGameCamera() => s_scheduler.CurrentGameCamera;

    public static void UseAnimationCamera(CameraTypeAnimation animationCamera) => s_scheduler.setAnimationCamera(animationCamera);

    public static void ClearAnimationCamera() => s_scheduler.setAnimationCamera(null);

    public void setAnimationCamera(CameraTypeAnimation? animationCam) => MainCamera.SetAnimationCamera(animationCam);

    public void SwitchToCamera(GameCameraType cameraType)
    {
        if (cameraType == m_currentCamera)
            return;
        SetCameraTypeActive(m_currentCamera, false);
        m_currentCamera = cameraType;
        SetCameraTypeActive(m_currentCamera, true);
    }

    public void SetCameraTypeActive(GameCameraType cameraType, bool active) => m_cameras[(int)cameraType].Enabled = active;

    protected override void Start()
    {
        EventDispatch.RegisterInterest("OnBossBattlePhaseStart", this);
        EventDispatch.RegisterInterest("OnBossBattleEnd", this);
        EventDispatch.RegisterInterest("ResetGameState", this);
        EventDispatch.RegisterInterest("OnLoadingScreenTransitionedOut", this);
        s_scheduler = this;
        m_cameras = [Need<BehindCamera>(Reach.Children), Need<SideCamera>(Reach.Children), Need<FrontCamera>(Reach.Children)];
        foreach (GameCameraType type in Enum.GetValues<GameCameraType>())
            SetCameraTypeActive(type, type == m_currentCamera);
        MainCamera = CurrentGameCamera.MainCamera;
    }

    protected override void Step() => CurrentGameCamera.Camera.Enabled = m_cameraEnabled;

    void Event_OnBossBattlePhaseStart(int currentPhase)
    {
        if (BossBattleSystem.Instance?.GetPhase(currentPhase) is { } phase)
            SwitchToCamera(phase.CameraType);
        CurrentGameCamera.CurrentTransitionTime = PhaseBlend;
    }

    void Event_OnBossBattleEnd() => SwitchToCamera(GameCameraType.Behind);

    void Event_ResetGameState(GameState.Mode mode)
    {
        m_cameraEnabled = false;
        SwitchToCamera(GameCameraType.Behind);
        CurrentGameCamera.CurrentTransitionTime = 0;
    }

    void Event_OnLoadingScreenTransitionedOut() => m_cameraEnabled = true;
}
