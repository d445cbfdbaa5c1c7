namespace Farlane.Game;

/// <summary>The runner's sounds: footsteps, moves, pick-ups, and the courier's own voice.</summary>
public sealed class KestroAudioControl : Component
{
    /// <summary>No two feet come down closer together: he may land and begin to run with the same step.</summary>
    const float LeastStepSeconds = .08f;

    static readonly string[] s_events =
    [
        "ResetGameState", "OnSpringEnd", "OnSingleSpringGestureSuccess", "SpringGestureSuccess", "SpringGestureFailure",
        "OnBoosterActivated", "OnBossAttackGestureEndSuccess",
    ];

    [Authored] RandomAudioClipPlayer m_RunningOnGrass = new();
    [Authored] RandomAudioClipPlayer m_RunningOnStone = new();
    [Authored] AudioClip? m_diveSlamAudioClipGrass;
    [Authored] AudioClip? m_diveSlamAudioClipStone;
    [Authored] AudioClip? m_hopAudioClip;
    [Authored] AudioClip? m_strafeAudioClip;
    [Authored] AudioClip? m_powerUpPickUpX2AudioClip;
    [Authored] AudioClip? m_springAudioClip;
    [Authored] AudioClip? m_boosterSpringAudioClip;
    [Authored] AudioClip? m_setPieceDashStart;
    [Authored] AudioClip? m_setPieceDashLoop;
    [Authored] AudioClip? m_setPieceDashPad;
    [Authored] AudioClip? m_sploshSound;
    [Authored] AudioClip? m_QTEFail;
    [Authored] AudioClip? m_bossSuccess;

    /// <summary>Up, right, down, left.</summary>
    [Authored] AudioClip[] m_springGestureSfx = [];
    [Authored] AudioClip[] m_voiceJump = [];
    [Authored] AudioClip[] m_voiceCheer = [];
    [Authored] AudioClip[] m_voiceDeathFall = [];
    [Authored] AudioClip[] m_voiceDeathBounced = [];
    [Authored] AudioClip? m_voiceDamage;

    CharacterAnimationControl m_hub = null!;
    MaterialType m_nMtrlType = MaterialType.Invalid;
    RandomAudioClipPlayer? m_currentFootstepsSfx;
    (ClipState? Clip, int Count) m_footfall;
    float m_sinceStep;
    bool m_hasLanded, m_onSetPiece;

    /// <summary>The ground under his feet.</summary>
    public enum MaterialType
    {
        Invalid = -1,
        Grass,
        Stone,
    }

    /// <summary>Where the air rushes in a lane change: his tracker is on the new lane before he is.</summary>
    public static Vector3? NewLane => Kestro.Tracker is { } runner ? Impacts.RoadAt(runner).Location : null;

    /// <summary>Steps are heard as his feet fall, but not from whoever flies or skims the ground.</summary>
    public bool HasFootsteps { get; set; }

    bool IsOnFoot => m_hub.StateCharacter == STATE_CHARACTER.CHARACTER;

    public void StartSprintAudio(MaterialType mtrlType)
    {
        m_hasLanded |= m_currentFootstepsSfx is null;
        m_currentFootstepsSfx?.EndPlaying();
        m_currentFootstepsSfx = mtrlType switch
        {
            MaterialType.Grass => m_RunningOnGrass,
            MaterialType.Stone => m_RunningOnStone,
            _ => m_currentFootstepsSfx,
        };
        m_currentFootstepsSfx?.BeginPlaying();
    }

    public void StopSprintAudio()
    {
        m_currentFootstepsSfx?.EndPlaying();
        m_currentFootstepsSfx = null;
    }

    public void SetMaterialType(MaterialType mtrlType)
    {
        if (mtrlType != m_nMtrlType && m_currentFootstepsSfx is not null)
            StartSprintAudio(mtrlType);
        m_nMtrlType = mtrlType;
    }

    public void PlayHopSFX()
    {
        if (IsOnFoot)
            Audio.PlayVaried(m_hopAudioClip, NewLane);
    }

    public void PlayJumpSFX()
    {
        if (IsOnFoot)
            PlayJumpVoice();
    }

    public void PlayJumpVoice() => playRandomVoice(m_voiceJump);

    public void PlayStrafeSFX() => Audio.PlayVaried(m_strafeAudioClip, NewLane);

    public void PlaySploshSFX() => Play(m_sploshSound);

    public void PlayDeathSFX() => Play(AudioContentManager.OverridableClips.game_death);

    public void PlayRespawnSFX() => Play(AudioContentManager.OverridableClips.game_revive);

    public void PlayPowerUpMagnetPickupSFX() => Cheer();

    public void PlayPowerUpShieldPickupSFX() => Cheer();

    public void PlayPowerUpRingsPickupSFX() => Cheer();

    public void PlayPowerUpX2PickupSFX() => Play(m_powerUpPickUpX2AudioClip);

    public void PlayPickWumCash() => Cheer();

    public void StartStumbleAnim() => Play(m_voiceDamage);

    public void OnSlam() => Play(m_nMtrlType switch
    {
        MaterialType.Grass => m_diveSlamAudioClipGrass,
        MaterialType.Stone => m_diveSlamAudioClipStone,
        _ => null,
    });

    /// <summary>The launch is heard alone.</summary>
    public void PlaySpringSFX()
    {
        Audio.StopAll();
        Play(Boosters.IsBoosterActive(PowerUps.Type.Booster_SpringBonus) ? m_boosterSpringAudioClip : m_springAudioClip);
    }

    public static void playRandomVoice(AudioClip[] voices) => Audio.PlayVaried(voices);

    protected override void Wake() => m_hub = CharacterAnimationControl.Instance;

    protected override void Start()
    {
        EventDispatch.RegisterInterests(this, s_events);
        DeathControl.Api.onCharacterDeath += onCharacterDeath;
        m_hub.OnEndCharacterOutCar += OnEndCharacterOutCar;
        DashControl.Api.OnEnterDashMeter += Cheer;
    }

    protected override void Step()
    {
        m_sinceStep += Time.Delta;
        if (m_currentFootstepsSfx is null || Kestro.AnimationControl is not { } body)
            return;
        // Jog and run are not in step: where one takes over from the other, no foot has come down.
        (ClipState? Clip, int Count) footfall = body.Footfall;
        bool isStep = m_hasLanded || (footfall != m_footfall && (m_footfall.Clip is null || m_footfall.Clip == footfall.Clip));
        (m_hasLanded, m_footfall) = (false, footfall);
        if (!isStep || !IsOnFoot || !HasFootsteps || m_sinceStep < LeastStepSeconds)
            return;
        m_sinceStep = 0;
        m_currentFootstepsSfx.PlayNext();
    }

    protected override void OnDestroyed()
    {
        EventDispatch.UnregisterAllInterest(this);
        DeathControl.Api.onCharacterDeath -= onCharacterDeath;
        m_hub.OnEndCharacterOutCar -= OnEndCharacterOutCar;
        DashControl.Api.OnEnterDashMeter -= Cheer;
    }

    void OnEnterSetPiece()
    {
        if (m_onSetPiece)
            return;
        m_onSetPiece = true;
        Play(AudioContentManager.OverridableClips.game_dashing_once);
        Play(m_setPieceDashPad);
        StartRoutine(SetPieceDashLoop());
    }

    void OnLeftSetPiece()
    {
        if (!m_onSetPiece)
            return;
        m_onSetPiece = false;
        StopRoutines();
        Audio.Stop(m_setPieceDashStart);
        Audio.Stop(m_setPieceDashLoop);
    }

    IEnumerator SetPieceDashLoop()
    {
        Transform? opening = Audio.PlayClip(m_setPieceDashStart, loop: false);
        while (Audio.IsPlaying(opening) || Audio.Paused)
            yield return null;
        Audio.PlayClip(m_setPieceDashLoop, loop: true);
    }

    void onCharacterDeath(bool isDeathFall) => playRandomVoice(isDeathFall ? m_voiceDeathFall : m_voiceDeathBounced);

    /// <summary>Every death tells of this too, and has a cry of its own.</summary>
    void OnEndCharacterOutCar(bool isStartGame)
    {
        if (!isStartGame && Kestro.Tracker is not { IsDown: true })
            PlayJumpVoice();
    }

    void Event_ResetGameState(GameState.Mode mode)
    {
        StopSprintAudio();
        OnLeftSetPiece();
    }

    void Event_OnSpringEnd() => OnSlam();

    void Event_OnSingleSpringGestureSuccess(CartesianDir dir)
    {
        if ((int)dir < m_springGestureSfx.Length)
            Play(m_springGestureSfx[(int)dir]);
    }

    void Event_SpringGestureSuccess() => Cheer();

    void Event_SpringGestureFailure() => Play(m_QTEFail);

    void Event_OnBossAttackGestureEndSuccess() => Play(m_bossSuccess);

    void Event_OnBoosterActivated(PowerUps.Type booster)
    {
        if (booster == PowerUps.Type.Booster_EnemyComboBonus)
            Cheer();
    }

    void Cheer() => playRandomVoice(m_voiceCheer);

    static void Play(AudioClip? clip) => Audio.PlayClip(clip, loop: false);

    static void Play(AudioContentManager.OverridableClips clip) => Play(AudioContentManager.Instance?.GetAudioClip(clip));
}
