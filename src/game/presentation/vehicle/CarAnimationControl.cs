namespace Farlane.Game;

/// <summary>
/// The vehicle of a dash or head start: it comes in, hops lanes, flies over gaps and drops back. It only follows the runner.
/// Its collider stays with him until he has his own again; the model alone drops back.
/// </summary>
public partial class CarAnimationControl : Component
{
    const string TRIGGER_CAR_LEFT = "CarLeft";
    const string TRIGGER_CAR_RIGHT = "CarRight";
    const string TRIGGER_CAR_ENTER = "CarEnter";
    const string TRIGGER_CAR_EXIT = "CarExit";
    const string TRIGGER_CAR_DRIVE = "CarDrive";
    const string TRIGGER_CAR_FLY_ENTER = "CarFlyEnter";
    const string TRIGGER_CAR_FLY_EXIT = "CarFlyExit";
    const string TRIGGER_CAR_FLYING = "CarFlying";

    [Authored] Transform m_carTransform = null!;
    [Authored] SceneObject m_carShadow = null!;
    [Authored] ParticleSystem[] particleJetmodes = [];

    CharacterAnimationControl m_hub = null!;
    BoxCollider m_carCollider = null!;
    Animator m_carAnimator = null!;

    bool IsRidden => m_hub.StateCharacter == STATE_CHARACTER.CAR;

    protected override void Wake()
    {
        m_carCollider = Need<BoxCollider>();
        m_carAnimator = Need<Animator>();
        m_hub = CharacterAnimationControl.Instance;
        m_hub.OnEnterMotionDashMeter += OnEnterMotionDashMeter;
        m_hub.OnDashMeterNearFinish += OnDashMeterNearFinish;
        m_hub.OnActionHop += OnActionHop;
        m_hub.OnStopDashCurrent += OnStopDashCurrent;
        m_hub.OnMotionJumpEnter += OnMotionJumpEnter;
        m_hub.OnMotionJumpExit += OnMotionJumpExit;
        m_hub.OnDetectCarFlyEnter += OnDetectCarFlyEnter;
        m_hub.OnCancelRequestCarFly += OnCancelRequestCarFly;
        EventDispatch.RegisterInterests(this, "OnNewGameStarted", "OnSpringStart", "OnJetmodeOut", "OnStartActionSetPiece", "OnStopActionSetPiece");
        PutAway();
    }

    /// <summary>The state machine finds its parts when it first runs, which shall not be in the first dash.</summary>
    protected override void Start()
    {
        m_carAnimator.Enabled = true;
        m_carAnimator.Enabled = m_carTransform.Object.Active;
    }

    protected override void OnDestroyed()
    {
        EventDispatch.UnregisterAllInterest(this);
        m_hub.OnEnterMotionDashMeter -= OnEnterMotionDashMeter;
        m_hub.OnDashMeterNearFinish -= OnDashMeterNearFinish;
        m_hub.OnActionHop -= OnActionHop;
        m_hub.OnStopDashCurrent -= OnStopDashCurrent;
        m_hub.OnMotionJumpEnter -= OnMotionJumpEnter;
        m_hub.OnMotionJumpExit -= OnMotionJumpExit;
        m_hub.OnDetectCarFlyEnter -= OnDetectCarFlyEnter;
        m_hub.OnCancelRequestCarFly -= OnCancelRequestCarFly;
    }

    protected void activeCar(bool isActive)
    {
        m_carTransform.Object.Active = isActive;
        m_carShadow.Active = isActive;
        m_carAnimator.Enabled = isActive;
    }

    void OnEnterMotionDashMeter()
    {
        // One that is still leaving is taken back, and begins anew like any other.
        PutAway();
        m_carTransform.LocalPosition = Vector3.Zero;
        activeCar(true);
        m_carCollider.Enabled = true;
        if (m_hub.CheckAnimationWithCar())
            Drive(TRIGGER_CAR_ENTER);
        else
            PlayDriveAnim();
    }

    void OnActionHop(STATE_CHARACTER stateCharacter, SideDirection direction)
    {
        if (stateCharacter == STATE_CHARACTER.CAR)
            m_carAnimator.Trigger(direction == SideDirection.Right ? TRIGGER_CAR_RIGHT : TRIGGER_CAR_LEFT);
    }

    void OnDetectCarFlyEnter(STATE_CHARACTER stateCharacter)
    {
        // In the air, the wheels are folded already.
        if (stateCharacter != STATE_CHARACTER.CAR || m_hub.IsJumping)
            return;
        resetRightLeftTrigger();
        m_carAnimator.Trigger(TRIGGER_CAR_FLY_ENTER);
    }

    void OnCancelRequestCarFly(STATE_CHARACTER stateCharacter)
    {
        if (!m_hub.IsJumping)
            PlayDriveAnim();
    }

    void OnMotionJumpEnter(STATE_CHARACTER stateCharacter, Pair<float, float> spinUpTimeTargetVelocity)
    {
        IsUpdateHeightCarParent = false;
        if (stateCharacter != STATE_CHARACTER.CAR)
            return;
        resetRightLeftTrigger();
        m_carAnimator.ResetTrigger(TRIGGER_CAR_FLY_ENTER);
        m_carAnimator.Trigger(TRIGGER_CAR_FLYING);
        activeJetmodeParticles(true);
    }

    void OnMotionJumpExit(STATE_CHARACTER stateCharacter)
    {
        IsUpdateHeightCarParent = true;
        if (stateCharacter != STATE_CHARACTER.CAR)
            return;
        resetRightLeftTrigger();
        m_carAnimator.Trigger(TRIGGER_CAR_FLY_EXIT);
    }

    void Event_OnNewGameStarted() => PutAway();

    void Event_OnSpringStart(SpringTV.Type springType) => IsUpdateHeightCarParent = false;

    void Event_OnJetmodeOut() => activeJetmodeParticles(false);

    void Event_OnStartActionSetPiece()
    {
        if (IsRidden)
            m_carAnimator.Trigger(TRIGGER_CAR_FLYING);
    }

    void Event_OnStopActionSetPiece()
    {
        if (IsRidden)
            m_carAnimator.Trigger(TRIGGER_CAR_DRIVE);
    }

    void PlayDriveAnim() => Drive(Kestro.Tracker?.InternalMotionState.CurrentState is MotionSetPieceState ? TRIGGER_CAR_FLYING : TRIGGER_CAR_DRIVE);

    void Drive(string trigger)
    {
        m_carAnimator.Trigger(trigger);
        EventDispatch.GenerateEvent("OnCarDrive");
    }

    void PutAway()
    {
        StopLeaving();
        activeJetmodeParticles(false);
        activeCar(false);
        m_carCollider.Enabled = false;
    }

    void activeJetmodeParticles(bool isActive)
    {
        foreach (ParticleSystem flame in particleJetmodes)
        {
            flame.Object.Active = isActive;
            flame.Play();
        }
    }

    void resetRightLeftTrigger()
    {
        m_carAnimator.ResetTrigger(TRIGGER_CAR_LEFT);
        m_carAnimator.ResetTrigger(TRIGGER_CAR_RIGHT);
    }
}
