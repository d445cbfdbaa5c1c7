namespace Farlane.Game;

/// <summary>
/// Animates the courier during a run and chooses his collider: the capsule while upright, the sphere while rolled into a ball.
/// It never moves him. Whenever no clip plays, he runs; every other move only has to end.
/// </summary>
public partial class KestroAnimationControl : Component
{
    static readonly string[] s_events =
    [
        "ResetGameState", "OnSmashThrough", "OnSpringStart", "OnBossAttackGestureStart", "OnBossAttackGestureEndSuccess",
        "OnBossAttackGestureEndFailure", "OnSpringDescent", "OnSpringEnd", "OnKestroResurrection",
        "OnSingleSpringGestureSuccess", "OnBossBattlePhaseStart",
    ];

    [Authored] SceneObject m_character = null!;
    [Authored] string m_jogAnimName = "run";
    [Authored] string m_runAnimName = "fastrun";
    [Authored] string m_runInFrontOfAnimName = "";
    [Authored] float m_runCrossoverMinSpeed = 12;
    [Authored] float m_runCrossoverMaxSpeed = 14;

    CharacterAnimationControl m_hub = null!;
    ClipPlayer m_animComponent = null!;

    /// <summary>Where he runs in a boss battle.</summary>
    public enum runType
    {
        behind,
        inFrontOf,
    }

    /// <summary>The runner's speed at which the jog plays as it was made.</summary>
    [Authored] public float JogAnimSpeed { get; private set; } = 10;

    /// <summary>The same for the run.</summary>
    [Authored] public float RunAnimSpeed { get; private set; } = 15;

    public runType RunTypeCurrent { get; set; }

    bool LooksBack => RunTypeCurrent == runType.inFrontOf && m_runInFrontOfAnimName != "";

    string CurrentRunName => LooksBack ? m_runInFrontOfAnimName : m_runAnimName;

    /// <summary>
    /// The running clip that shows most, and a number that changes at each of its steps: the left foot comes down at its start, the right one
    /// half-way. No clip while he does something else.
    /// </summary>
    public (ClipState? Clip, int Count) Footfall
    {
        get
        {
            string heavier = WeightOf(m_jogAnimName) > WeightOf(CurrentRunName) ? m_jogAnimName : CurrentRunName;
            return m_animComponent[heavier] is { IsPlaying: true } run ? (run, (int)MathF.Floor(2 * run.Share)) : default;
        }
    }

    /// <summary>The pose is right at once, in this frame.</summary>
    public void RestartRun()
    {
        if (isPlayAnimDrive)
        {
            Restart(m_characterActionDriveCar);
        }
        else
        {
            Restart(m_jogAnimName);
            Restart(CurrentRunName);
        }
        m_animComponent.Sample();
    }

    public void PlayAnimation(string clipName) => m_animComponent.Play(clipName);

    public void CrossFadeAnimation(string clipName, float lengthFade) => m_animComponent.Fade(clipName, lengthFade);

    public void StopAnimation()
    {
        stopCoroutineRoll();
        m_animComponent.Stop();
    }

    /// <summary>Ends whatever would start another clip later.</summary>
    public void callStopCoroutine()
    {
        StopRoutines();
        stopCoroutineRoll();
    }

    public void OnRespawn()
    {
        if (Kestro.Tracker?.GetIsOnSetPiece() != true)
            IsBallShown = false;
    }

    protected override void Wake()
    {
        EventDispatch.RegisterInterests(this, s_events);
        m_animComponent = m_character.Need<ClipPlayer>(Reach.AllChildren);
        FindSpringDanceAnims();
        PrepareBall();
        StopMoveEffects();
        HideSetPieces();
        m_hub = CharacterAnimationControl.Instance;
        m_hub.ModeAnimationType = AnimationType;
        m_hub.OnActionHop += OnActionHop;
        m_hub.OnMotionJumpEnter += OnMotionJumpEnter;
        m_hub.OnMotionJumpExit += OnMotionJumpExit;
        ListenToRides();
    }

    protected override void Step()
    {
        if (Kestro.Tracker is not { } tracker)
            return;
        if (m_sploshState == SploshState.Respawned)
            StandUp();
        UpdateGhost(tracker.GetIsGhosted());
        UpdateBall();
        bool isRewinding = tracker.InternalTracker is { IsReversed: true, RunBackwards: true };
        UpdateRun(isRewinding ? -tracker.Speed : tracker.Speed);
        UpdateEffects(tracker);
    }

    protected override void OnDestroyed()
    {
        EventDispatch.UnregisterAllInterest(this);
        m_hub.OnActionHop -= OnActionHop;
        m_hub.OnMotionJumpEnter -= OnMotionJumpEnter;
        m_hub.OnMotionJumpExit -= OnMotionJumpExit;
        StopListeningToRides();
        ReleaseEffects();
    }

    void Event_ResetGameState(GameState.Mode mode) => OnGameReset(mode);

    void OnGameReset(GameState.Mode mode)
    {
        enableWeaponAttack(false);
        ResetEffects();
        if (mode == GameState.Mode.PauseMenu)
            return;
        callStopCoroutine();
        m_animComponent.BeginAnew();
        ForgetSpring();
        HideSetPieces();
        if (mode == GameState.Mode.Game)
            RestartRun();
        StandUp();
        ShowRolledUp(false);
        StopMoveEffects();
        m_ghosted = false;
        m_ghostTimer = 0;
    }

    void Event_OnKestroResurrection()
    {
        bool hasSploshed = m_sploshState == SploshState.Sploshed;
        StopEverything();
        RunTypeCurrent = runType.behind;
        RestartRun();
        StandUp();
        if (hasSploshed)
            m_sploshState = SploshState.Respawned;
    }

    void UpdateRun(float speed)
    {
        if (!m_animComponent.IsPlaying)
            RestartRun();
        if (isPlayAnimDrive)
            return;
        string otherRunName = LooksBack ? m_runAnimName : m_runInFrontOfAnimName;
        // Jog and run share what a fade to another clip leaves them.
        float weight = Math.Min(1, WeightOf(m_jogAnimName) + WeightOf(CurrentRunName) + WeightOf(otherRunName));
        float jogShare = JogShareAt(speed);
        float pace = IsBallShown ? 0 : speed;
        Drive(m_jogAnimName, pace / JogAnimSpeed, weight * jogShare);
        Drive(CurrentRunName, pace / RunAnimSpeed, weight * (1 - jogShare));
        Drive(otherRunName, 0, 0);
        if (!IsBallShown)
            ShowFeetEffects(jogShare < .5f && IsPlaying(CurrentRunName) && !IsPlaying(SpringPrepareToLand) && !IsPlaying(SpringGlide));
    }

    float JogShareAt(float speed) => m_runCrossoverMinSpeed == m_runCrossoverMaxSpeed
        ? 1
        : Math.Clamp((m_runCrossoverMaxSpeed - speed) / (m_runCrossoverMaxSpeed - m_runCrossoverMinSpeed), 0, 1);

    void Drive(string clip, float speed, float weight)
    {
        if (m_animComponent[clip] is not { IsPlaying: true } state)
            return;
        state.Speed = speed;
        state.Weight = weight;
    }

    void Restart(string clip)
    {
        if (m_animComponent[clip] is not { } state)
            return;
        state.Position = 0;
        state.IsPlaying = true;
        state.Weight = 1;
    }

    void StopEverything()
    {
        callStopCoroutine();
        m_animComponent.Stop();
    }

    void BackToRun()
    {
        StopAnimation();
        RestartRun();
    }

    /// <summary>How every move begins that may come at any moment.</summary>
    void Interrupt()
    {
        IsBallShown = false;
        callStopCoroutine();
    }

    /// <summary>A clip that the courier lacks is passed over, here as everywhere.</summary>
    void Play(string clip, Clip.Wrap outside, float fade = 0)
    {
        m_animComponent[clip]?.Outside = outside;
        if (fade > 0)
            m_animComponent.Fade(clip, fade);
        else
            m_animComponent.Play(clip);
    }

    bool IsPlaying(string clip) => m_animComponent[clip] is { IsPlaying: true };

    /// <summary>Also a clip that holds its last pose is through at some time.</summary>
    bool IsUnderWay(string clip) => m_animComponent[clip] is { IsPlaying: true, Share: < 1 };

    float WeightOf(string clip) => m_animComponent[clip] is { IsPlaying: true } state ? state.Weight : 0;
}
