namespace Farlane.Game;

/// <summary>The sounds of the vehicle. Of its two loops, driving and flying, at most one is heard.</summary>
public sealed class CarAudioControl : Component
{
    [Authored] AudioClip? m_jetmodeSpawnAudio;
    [Authored] AudioClip? m_jetmodeRunAudio;
    [Authored] AudioClip? m_jetmodeHopeAudio;
    [Authored] AudioClip? m_jetmodeInAudio;
    [Authored] AudioClip? m_jetmodeFlyAudio;
    [Authored] AudioClip? m_jetmodeOutAudio;
    [Authored] AudioClip? m_jetmodeDespawnAudio;
    [Authored] float m_timeDelayFlying = .4f;

    CharacterAnimationControl m_hub = null!;
    Alarm m_flightLoop, m_driveLoop;

    protected override void Wake()
    {
        m_hub = CharacterAnimationControl.Instance;
        m_hub.OnEnterMotionDashMeter += OnEnterMotionDashMeter;
        m_hub.OnDashMeterNearFinish += OnDashMeterNearFinish;
        m_hub.OnDetectCarFlyEnter += OnDetectCarFlyEnter;
        m_hub.OnMotionJumpExit += OnMotionJumpExit;
        m_hub.OnActionHop += OnActionHop;
        m_hub.OnStopDashCurrent += OnStopDashCurrent;
        m_hub.OnCancelRequestCarFly += OnCancelRequestCarFly;
        EventDispatch.RegisterInterests(this, "OnCarDrive", "OnCarFlying", "ResetGameState", "OnSpringStart", "OnNewGameStarted");
    }

    protected override void Step()
    {
        if (m_flightLoop.Rings())
            PlayLoop(m_jetmodeFlyAudio);
        if (m_driveLoop.Rings())
            PlayLoop(m_jetmodeRunAudio);
    }

    protected override void OnDestroyed()
    {
        EventDispatch.UnregisterAllInterest(this);
        m_hub.OnEnterMotionDashMeter -= OnEnterMotionDashMeter;
        m_hub.OnDashMeterNearFinish -= OnDashMeterNearFinish;
        m_hub.OnDetectCarFlyEnter -= OnDetectCarFlyEnter;
        m_hub.OnMotionJumpExit -= OnMotionJumpExit;
        m_hub.OnActionHop -= OnActionHop;
        m_hub.OnStopDashCurrent -= OnStopDashCurrent;
        m_hub.OnCancelRequestCarFly -= OnCancelRequestCarFly;
    }

    static void PlayInCar(STATE_CHARACTER stateCharacter, AudioClip? clip, Vector3? at = null)
    {
        if (stateCharacter == STATE_CHARACTER.CAR)
            Audio.PlayClip(clip, loop: false, at: at);
    }

    void OnEnterMotionDashMeter() => Audio.PlayClip(m_jetmodeSpawnAudio, loop: false);

    void OnActionHop(STATE_CHARACTER stateCharacter, SideDirection direction) => PlayInCar(stateCharacter, m_jetmodeHopeAudio, KestroAudioControl.NewLane);

    void OnDetectCarFlyEnter(STATE_CHARACTER stateCharacter) => PlayInCar(stateCharacter, m_jetmodeInAudio);

    // Whether this is heard before the vehicle's own "OnCarDrive" or after it, the drive loop is what remains.
    void OnCancelRequestCarFly(STATE_CHARACTER stateCharacter)
    {
        if (!m_hub.IsJumping)
            PlayLoop(m_jetmodeRunAudio);
    }

    void OnMotionJumpExit(STATE_CHARACTER stateCharacter)
    {
        if (stateCharacter != STATE_CHARACTER.CAR)
            return;
        stopAllCarAudio();
        Audio.PlayClip(m_jetmodeOutAudio, loop: false);
        m_driveLoop.Set(m_jetmodeOutAudio?.Length ?? 0);
    }

    void OnDashMeterNearFinish()
    {
        stopAllCarAudio();
        Audio.PlayClip(m_jetmodeDespawnAudio, loop: false);
    }

    void OnStopDashCurrent(bool isStartGame) => stopAllCarAudio();

    void Event_OnCarDrive() => PlayLoop(m_jetmodeRunAudio);

    void Event_OnCarFlying()
    {
        m_driveLoop.Cancel();
        m_flightLoop.Set(m_timeDelayFlying);
    }

    void Event_ResetGameState(GameState.Mode mode) => stopAllCarAudio();

    void Event_OnSpringStart(SpringTV.Type springType) => stopAllCarAudio();

    void Event_OnNewGameStarted() => stopAllCarAudio();

    void PlayLoop(AudioClip? clip)
    {
        if (m_hub.StateCharacter != STATE_CHARACTER.CAR)
            return;
        stopAllCarAudio();
        Audio.PlayClip(clip, loop: true);
    }

    /// <summary>Sounds that play once go on.</summary>
    void stopAllCarAudio()
    {
        m_flightLoop.Cancel();
        m_driveLoop.Cancel();
        Audio.Stop(m_jetmodeRunAudio);
        Audio.Stop(m_jetmodeFlyAudio);
    }
}
