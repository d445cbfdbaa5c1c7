using static Farlane.Game.BossMovementController;

namespace Farlane.Game;

/// <summary>
/// The fight in the sky: the boss reels before the runner, who beats him with a blow for each gesture that the player gets right. One
/// wrong or late gesture lets him get away.
/// </summary>
public sealed partial class BossAttack : BossStage
{
    const float PlacementSeconds = .1f;
    const float LostMusicFade = 2;
    const float FailureWobble = 10;
    const float EscapeVoiceDelay = .5f;

    static readonly BossAnim[] s_failures = [BossAnim.AttackFailure1, BossAnim.AttackFailure2, BossAnim.AttackFailure3];

    [Authored] Transform m_vehicleCenterTransform = null!;
    [Authored] Vector3 m_attackStartInKestroLocalSpace;
    [Authored] Vector3 m_attackEndInKestroLocalSpace;
    [Authored] float m_preEscapeYDistanceAtk;

    /// <summary>The share of his arrival, over seconds.</summary>
    [Authored] Curve m_attackProgressCurve = new();
    [Authored] float m_startDelay = 2;
    [Authored] float m_surpriseSFXDelay = 1;
    [Authored] bool m_enableBossDrift = true;

    [Authored] float m_failureWaitTime;
    [Authored] Vector2 m_failureCameraWobbleFrequency = new(5, 1);
    [Authored] Vector2 m_failureCameraWobbleAmplitude = new(.01f, .01f);

    // The runner's own sway between the blows.
    [Authored] Vector3 m_driftOffsets;
    [Authored] Vector3 m_driftSpeed;
    [Authored] float m_driftFadeTime = 1;

    BossVisualController m_visualController = null!;
    Drift m_drift;
    bool m_useDrift;
    Vector3 m_kestroPosition;
    bool m_owesVerdict;

    public bool AttackSuccess { get; private set; } = true;

    static BossBattleSystem Battle => BossBattleSystem.Instance;
    static Transform Runner => Kestro.Transform!;

    /// <summary>The runner has left the spring.</summary>
    public void StartBehaviour()
    {
        // Phases on the road cannot end while he is in the air.
        while (Battle.CurrentPhase?.HasTrack() == true)
            Battle.NextPhase();
        m_attackIndex = -1;
        m_owesVerdict = true;
        StartRoutine(Behave());
    }

    protected override void Wake()
    {
        base.Wake();
        m_visualController = Need<BossVisualController>();
        m_gesturesRoot = OverlaySystem.Instance.FindOverlayRoot(GesturesOverlay);
        foreach (HitpointSetting hit in m_hitpoints)
            hit.m_transform = Utils.FindChildByName(Object, hit.m_boneName)?.Transform ?? throw new ContentError($"{Object.Source}: {Object} has no {hit.m_boneName}");
    }

    protected override void OnEnabled() => EventDispatch.RegisterInterests(this, "OnBossGestureInput", "OnBossBattleOutroStart", "OnBossBattleOutroEnd");

    protected override void Step()
    {
        Kestro.ScoreAnchor?.Transform.Position = m_vehicleCenterTransform.Position;
        bool isAsking = Battle.CurrentPhase?.CurrentGesture is not null;
        TimeScaler.BulletTimeScale = isAsking ? BulletTime() : 1;
        if (isAsking && !IsStriking)
        {
            Runner.Position = m_kestroPosition + Vector3.Transform(m_drift.Advance(m_useDrift, m_driftFadeTime, m_driftSpeed, m_driftOffsets), Runner.Rotation);
            return;
        }
        m_drift.Strength = 0;
        m_kestroPosition = Runner.Position;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        TimeScaler.BulletTimeScale = 1;
        Trail.m_instance?.deactivate();
        EventDispatch.UnregisterAllInterest(this);

        // When the game closes, the runner goes first.
        if (Kestro.Tracker.Exists)
            GiveVerdict();
    }

    IEnumerator Behave()
    {
        m_visualController.Visible = false;
        m_useDrift = true;
        yield return Wait.Seconds(m_startDelay);
        yield return Arrive();
        yield return AttackSeries();

        m_useDrift = false;
        Runner.Position = m_kestroPosition;
        yield return AttackSuccess ? PlaySuccess() : PlayFailure();
        GiveVerdict();
        Battle.NextPhase();
    }

    IEnumerator Arrive()
    {
        Quaternion facing = Maths.Around(Vector3.UnitY, Need<BossMineDeployment>().FinalTurn) * Runner.Rotation;
        var start = new MovementParameters(ArrivalAt(0), PlacementSeconds, false, facing, m_moveWithTracker: false, Movement.CurrentLane, 0);
        Movement.MoveToDestination(start, m_enableBossDrift, snapToDestination: true);
        yield return null;

        m_visualController.Visible = true;
        EventDispatch.GenerateEvent("OnBossAttackGestureStart");
        Animation.PlayAnimation(BossAnim.AttackVulnerable);
        Animation.SwitchToAttackPhase();
        StartRoutine(Gasp());
        for (float time = 0; time <= m_attackProgressCurve.Length; time += Time.Delta)
        {
            Movement.MoveToDestination(ArrivalAt(m_attackProgressCurve.At(time)), m_enableBossDrift, snapToDestination: true);
            yield return null;
        }

        EventDispatch.GenerateEvent("OnAttackTheBossHintPrompt");
        while (Animation.IsCharacterAnimPlaying(BossAnim.AttackVulnerable))
            yield return null;
    }

    Vector3 ArrivalAt(float share)
    {
        Vector3 offset = Vector3.Lerp(m_attackStartInKestroLocalSpace, m_attackEndInKestroLocalSpace, Math.Clamp(share, 0, 1));
        return Runner.Position + Vector3.Transform(offset, Runner.Rotation) - Vector3.UnitY * m_preEscapeYDistanceAtk;
    }

    IEnumerator Gasp()
    {
        yield return Wait.Seconds(m_surpriseSFXDelay);
        Sounds.PlayQTEStartSFX();
    }

    IEnumerator PlaySuccess()
    {
        EventDispatch.GenerateEvent("OnBossDefeated");
        yield return PlayOut(BossAnim.AttackHit3);
    }

    IEnumerator PlayFailure()
    {
        EventDispatch.GenerateEvent("BossMusicEnd", LostMusicFade);
        EventDispatch.GenerateEvent("OnAttackTheBossFailPrompt");
        CameraWobble.WobbleCamera(FailureWobble, m_failureCameraWobbleFrequency, m_failureCameraWobbleAmplitude);
        Sounds.PlayQTEGestureFailSFX();
        yield return Wait.Seconds(m_failureWaitTime);

        BossAnim escape = s_failures[Math.Clamp(m_attackIndex, 0, s_failures.Length - 1)];
        Animation.PlayAnimation(escape);
        Sounds.PlayQTEEscape1SFX();
        yield return PlayOut(escape);
    }

    /// <summary>Waits for the end of the camera's clip. His own ends far away, where he stays until he is out of sight.</summary>
    IEnumerator PlayOut(BossAnim outcome)
    {
        Animation.BlockIdleAnim = true;
        StartRoutine(HideAfter(outcome));
        while (Animation.IsAttackCameraAnimPlaying(outcome))
            yield return null;
    }

    IEnumerator HideAfter(BossAnim outcome)
    {
        while (Animation.IsCharacterAnimPlaying(outcome) || m_visualController.IsOnScreen)
            yield return null;
        m_visualController.Visible = false;
    }

    IEnumerator FailureOutro()
    {
        yield return Wait.Seconds(EscapeVoiceDelay);
        Sounds.PlayQTEEscape2SFX();
        GiveVerdict();
    }

    /// <summary>Exactly once, however the stage ends: the runner hangs in the air until he hears it.</summary>
    void GiveVerdict()
    {
        if (!m_owesVerdict)
            return;
        m_owesVerdict = false;
        bool isWon = AttackSuccess && Battle?.CurrentPhase?.GesturesCompleted == true;
        EventDispatch.GenerateEvent(isWon ? "BossSpringGestureSuccess" : "BossSpringGestureFailure");
    }

    void Event_OnBossBattleOutroStart()
    {
        if (AttackSuccess)
            Sounds.PlayQTEDefeatedSFX();
        OverlaySystem.Instance.HideOverlay(m_gesturesRoot);
    }

    void Event_OnBossBattleOutroEnd()
    {
        if (!AttackSuccess)
            StartRoutine(FailureOutro());
    }
}
