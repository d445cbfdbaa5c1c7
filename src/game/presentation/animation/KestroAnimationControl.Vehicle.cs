namespace Farlane.Game;

// During a ride the courier has no collider: the vehicle's takes his contacts.
public partial class KestroAnimationControl
{
    const float CarFade = .1f;

    [Authored] CharacterAnimationControl.ModeAnimation AnimationType;
    [Authored] SceneObject? m_characterShadow;
    [Authored] string m_carInCharacterAnimName = "";
    [Authored] string m_carOutCharacterAnimName = "";
    [Authored] string m_characterActionInCar = "";
    [Authored] string m_characterActionOutCar = "";
    [Authored] string m_characterActionDriveCar = "";
    [Authored] string m_characterActionTurnLeftCar = "";
    [Authored] string m_characterActionTurnRightCar = "";
    [Authored] string m_characterActionJetmodeInCar = "";
    [Authored] string m_characterActionJetmodeFlyCar = "";
    [Authored] string m_characterActionJetmodeOutCar = "";

    /// <summary>Driving takes the place of running.</summary>
    protected bool isPlayAnimDrive { get; set; }

    bool IsClimbingInOrOut => IsPlaying(m_carInCharacterAnimName) || IsPlaying(m_carOutCharacterAnimName)
        || m_hub.CheckAnimationWithCar() && IsPlaying(m_characterActionOutCar);

    public void activeCharacterObject(bool isActive, bool isStartGame)
    {
        ActiveRenderingCharacter(isActive);
        activeShadow(isActive);
        if (isActive)
            m_hub.NotifyOnEndCharacterOutCar(isStartGame);
    }

    public void ActiveRenderingCharacter(bool isActive)
    {
        foreach (Renderer renderer in m_character.GetAll<Renderer>(Reach.AllChildren))
            renderer.Enabled = isActive;
    }

    public void activeShadow(bool isActive) => m_characterShadow?.Active = isActive;

    /// <summary>The ride is over and the vehicle begins to drop back.</summary>
    protected virtual void beginFinishDash()
    {
        isPlayAnimDrive = false;
        activeShadow(m_hub.CheckAnimationWithCar());
        if (!IsOnSpringStart)
            BackToRun();
        PlayAnimation(m_characterActionOutCar);
    }

    /// <summary>The vehicle is gone.</summary>
    protected virtual void finishShowCar(Transform? beginTransform)
    {
        activeCharacterObject(true, isStartGame: false);
        IsBallColliderEnabled = false;
    }

    void ListenToRides()
    {
        m_hub.OnEnterMotionDashMeter += OnEnterMotionDashMeter;
        m_hub.OnDetectCarFlyEnter += OnDetectCarFlyEnter;
        m_hub.OnDashMeterNearFinish += beginFinishDash;
        m_hub.OnFinishShowCar += finishShowCar;
        m_hub.OnStopDashCurrent += OnStopDashCurrent;
    }

    void StopListeningToRides()
    {
        m_hub.OnEnterMotionDashMeter -= OnEnterMotionDashMeter;
        m_hub.OnDetectCarFlyEnter -= OnDetectCarFlyEnter;
        m_hub.OnDashMeterNearFinish -= beginFinishDash;
        m_hub.OnFinishShowCar -= finishShowCar;
        m_hub.OnStopDashCurrent -= OnStopDashCurrent;
    }

    void OnEnterMotionDashMeter()
    {
        IsBallShown = false;
        StopAnimation();
        if (m_hub.CheckAnimationWithCar())
        {
            isPlayAnimDrive = true;
            RestartRun();
            PlayAnimation(m_characterActionInCar);
        }
        else
        {
            ActiveRenderingCharacter(false);
        }
        activeShadow(false);
        activeCollider(false, false);
        ShowFeetEffects(false);
        HideSetPieces();
    }

    void OnDetectCarFlyEnter(STATE_CHARACTER stateCharacter) => PlayInCar(m_characterActionJetmodeInCar);

    void OnStopDashCurrent(bool isStartGame)
    {
        isPlayAnimDrive = false;
        // Both loop, so he would go on sitting on nothing.
        m_animComponent.Stop(m_characterActionDriveCar);
        m_animComponent.Stop(m_characterActionJetmodeFlyCar);
        IsBallColliderEnabled = false;
        activeCharacterObject(true, isStartGame);
    }

    void PlayInCar(string clip)
    {
        if (m_hub.CheckAnimationWithCar())
            CrossFadeAnimation(clip, CarFade);
    }
}
