namespace Farlane.Game;

/// <summary>
/// Knows whether the runner is on foot or in the vehicle, and tells all who show him what he does: motion states and monitors
/// call in, animation, vehicle, sound and effects listen. It moves nothing itself.
/// </summary>
public sealed class CharacterAnimationControl : MonoSingleton<CharacterAnimationControl>
{
    /// <summary>The dash was cut short and everybody knows, so its regular end has nothing left to tell.</summary>
    bool m_excuteStopDashMeter;

    public enum ModeAnimation
    {
        /// <summary>Only the vehicle is seen.</summary>
        CarAppear,

        /// <summary>The courier sits in it.</summary>
        ActionWithCar,
    }

    public event Action? OnEnterMotionDashMeter;
    public event Action? OnDashMeterNearFinish;
    public event Action<Transform?>? OnFinishShowCar;

    /// <summary>A ride is cut short; true at the start of a game or a spring.</summary>
    public event Action<bool>? OnStopDashCurrent;
    public event Action<bool>? OnEndCharacterOutCar;
    public event Action<STATE_CHARACTER, SideDirection>? OnActionHop;

    /// <summary>With the jump's spin-up time and target velocity.</summary>
    public event Action<STATE_CHARACTER, Pair<float, float>>? OnMotionJumpEnter;
    public event Action<STATE_CHARACTER>? OnMotionJumpExit;
    public event Action<STATE_CHARACTER>? OnDetectCarFlyEnter;
    public event Action<STATE_CHARACTER>? OnCancelRequestCarFly;

    public STATE_CHARACTER StateCharacter { get; private set; }

    /// <summary>Lasts beyond the ride, until the vehicle has dropped back. There is no jump, roll or dive meanwhile.</summary>
    public bool ShowingCar { get; private set; }

    /// <summary>In a jump or a homing attack.</summary>
    public bool IsJumping { get; private set; }

    /// <summary>False until the first game.</summary>
    public bool IsCanJump { get; set; }

    /// <summary>That of the loaded courier.</summary>
    public ModeAnimation ModeAnimationType { get; set; }

    public bool tutorialForcePause { get; private set; }

    public bool CheckAnimationWithCar() => ModeAnimationType == ModeAnimation.ActionWithCar;

    public void ActionHopCharacter(SideDirection direction) => OnActionHop?.Invoke(StateCharacter, direction);

    public void ExcuteMotionJumpEnter(Pair<float, float> spinUpTimeTargetVelocity)
    {
        IsJumping = true;
        OnMotionJumpEnter?.Invoke(StateCharacter, spinUpTimeTargetVelocity);
    }

    public void MotionJumpExit()
    {
        IsJumping = false;
        OnMotionJumpExit?.Invoke(StateCharacter);
    }

    public void PauseJump(bool isPause) => tutorialForcePause = isPause;

    public void ExcuteHeadStart() => BeginRide();

    public void ExcuteDashMeter() => BeginRide();

    public void NotifyOnDetectCarFlyEnter(STATE_CHARACTER stateCharacter) => OnDetectCarFlyEnter?.Invoke(stateCharacter);

    public void CancelRequestCarFly()
    {
        if (DashMeter.Instance is { IsDashing: true })
            OnCancelRequestCarFly?.Invoke(StateCharacter);
    }

    public void ExitHeadStart() => DashMeterNearFinish();

    /// <summary>The regular end of a ride. The road is cleared first, so that nobody climbs out onto a hazard.</summary>
    public void DashMeterNearFinish()
    {
        if (!TutorialSystem.IsTeaching)
            Kestro.Tracker?.triggerRespawn(usedPowerUp: false, clearTrack: true);
        bool isRiding = StateCharacter == STATE_CHARACTER.CAR;
        StateCharacter = STATE_CHARACTER.CHARACTER;
        if (m_excuteStopDashMeter)
            m_excuteStopDashMeter = false;
        else if (isRiding)
            OnDashMeterNearFinish?.Invoke();
        else if (ShowingCar)
            // A set piece has taken him out of the vehicle already.
            FinishShowCar(null);
    }

    /// <summary>The vehicle is gone.</summary>
    public void FinishShowCar(Transform? beginTransform)
    {
        resetParams();
        OnFinishShowCar?.Invoke(beginTransform);
    }

    public void StopHeadStart() => NotifyOnStopDashCurrent(false);

    public void StopCurrentDash()
    {
        if (!DashControl.Api.isDashing)
            return;
        m_excuteStopDashMeter = true;
        NotifyOnStopDashCurrent(false);
    }

    public void NotifyOnStopDashCurrent(bool isStartGame)
    {
        StateCharacter = STATE_CHARACTER.CHARACTER;
        OnStopDashCurrent?.Invoke(isStartGame);
    }

    public void NotifyOnEndCharacterOutCar(bool isStartGame) => OnEndCharacterOutCar?.Invoke(isStartGame);

    public void resetParams()
    {
        IsCanJump = true;
        ShowingCar = false;
        m_excuteStopDashMeter = false;
        IsJumping = false;
    }

    protected override void Wake()
    {
        base.Wake();
        DashControl.Api.Init();
        EventDispatch.RegisterInterests(this, "OnNewGameStarted", "ResetGameState", "OnKestroDeath", "OnSpringStart");
    }

    void Event_ResetGameState(GameState.Mode mode)
    {
        if (ShowingCar)
            CutRideShort(isStartGame: true);
    }

    void Event_OnNewGameStarted() => CutRideShort(isStartGame: true);

    void Event_OnKestroDeath() => CutRideShort(isStartGame: false);

    void Event_OnSpringStart(SpringTV.Type springType) => CutRideShort(isStartGame: true);

    void BeginRide()
    {
        resetParams();
        ShowingCar = true;
        StateCharacter = STATE_CHARACTER.CAR;
        OnEnterMotionDashMeter?.Invoke();
    }

    /// <summary>Listeners still see whether the vehicle was showing.</summary>
    void CutRideShort(bool isStartGame)
    {
        NotifyOnStopDashCurrent(isStartGame);
        resetParams();
    }
}
