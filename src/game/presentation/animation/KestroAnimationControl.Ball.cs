namespace Farlane.Game;

// Jumps, rolls and set pieces each loop a clip for as long as the ball is shown, and play their end when it no longer is.
public partial class KestroAnimationControl
{
    const float GhostFrequency = .25f;
    const float JumpEndFade = .1f;

    [Authored] string m_jumpStartAnimName = "";
    [Authored] string m_jumpLoopAnimName = "";
    [Authored] string m_jumpEndAnimName = "";
    [Authored] string m_slideStartAnimName = "";
    [Authored] string m_slideLoopAnimName = "";
    [Authored] string m_slideEndAnimName = "";

    /// <summary>Stands in for him while he is rolled up.</summary>
    [Authored] Transform m_ballTransform = null!;

    /// <summary>What the ball takes the place of.</summary>
    [Authored] List<SceneObject> m_unrolled = [];

    Collider m_ColliderSphere = null!;
    Collider m_ColliderCapsule = null!;
    bool isCharacterRoll;
    BallClips? m_ball;
    float m_ghostTimer;
    bool m_ghosted;

    /// <summary>The ball began while he was ghosted, so the ghost's blink leaves it alone.</summary>
    bool m_isGhostedBall;

    /// <summary>Unrolling brings the capsule back; rolling up leaves the colliders to the move.</summary>
    public bool IsBallShown
    {
        get => isCharacterRoll;
        set
        {
            if (isCharacterRoll == value)
                return;
            isCharacterRoll = value;
            if (value)
                ShowFeetEffects(false);
            else
                IsBallColliderEnabled = false;
        }
    }

    public bool IsBallColliderEnabled
    {
        get => m_ColliderSphere.Enabled;
        set => activeCollider(!value, value);
    }

    BallClips JumpBall => new(m_jumpStartAnimName, m_jumpLoopAnimName, m_jumpEndAnimName, JumpEndFade);

    BallClips RollBall => new(m_slideStartAnimName, m_slideLoopAnimName, m_slideEndAnimName, 0);

    public void activeCollider(bool isActiveCapsule, bool isActiveShpere)
    {
        m_ColliderCapsule.Enabled = isActiveCapsule;
        m_ColliderSphere.Enabled = isActiveShpere;
    }

    public void stopCoroutineRoll() => m_ball = null;

    public void StartRollAnim()
    {
        // The roll was asked for in the frame before the ride began.
        if (m_hub.StateCharacter == STATE_CHARACTER.CAR)
            return;
        IsBallColliderEnabled = true;
        callStopCoroutine();
        ShowBall(RollBall);
        Kestro.AudioControl?.PlayJumpVoice();
    }

    public void StopRollAnim() => Unroll();

    public void StopJumpAnim() => Unroll();

    void PrepareBall()
    {
        m_ColliderSphere = Need<SphereCollider>();
        m_ColliderCapsule = Need<CapsuleCollider>();
        IsBallColliderEnabled = false;
    }

    void OnMotionJumpEnter(STATE_CHARACTER stateCharacter, Pair<float, float> spinUpTimeTargetVelocity)
    {
        if (stateCharacter == STATE_CHARACTER.CAR)
        {
            PlayInCar(m_characterActionJetmodeFlyCar);
            return;
        }
        if (m_ball == JumpBall && IsBallShown)
            return;
        IsBallColliderEnabled = true;
        Kestro.AudioControl?.PlayJumpSFX();
        ShowBall(JumpBall);
    }

    void OnMotionJumpExit(STATE_CHARACTER stateCharacter)
    {
        if (stateCharacter == STATE_CHARACTER.CAR)
        {
            PlayInCar(m_characterActionJetmodeOutCar);
            return;
        }
        if (m_ball == JumpBall)
            IsBallShown = false;
        IsBallColliderEnabled = false;
    }

    void ShowBall(BallClips ball)
    {
        m_isGhostedBall |= Kestro.Tracker?.GetIsGhosted() == true;
        IsBallShown = true;
        m_ball = ball;
        Play(ball.Start, Clip.Wrap.Hold);
    }

    void UpdateBall()
    {
        if (m_ball is not { } ball || IsUnderWay(ball.Start))
            return;
        if (IsBallShown)
        {
            if (!IsPlaying(ball.Loop))
                Play(ball.Loop, Clip.Wrap.Loop);
            return;
        }
        m_ball = null;
        DropBallClips(ball);
        Play(ball.End, Clip.Wrap.Once, ball.EndFade);
    }

    void ShowRolledUp(bool isRolledUp)
    {
        if (m_ballTransform.Object.Active == isRolledUp)
            return;
        m_ballTransform.Object.Active = isRolledUp;
        foreach (SceneObject part in m_unrolled)
            part.Active = !isRolledUp;
    }

    void DropBallClips(BallClips ball)
    {
        m_animComponent.Stop(ball.Start);
        m_animComponent.Stop(ball.Loop);
    }

    /// <summary>The ghost's blink may have unrolled him already and left the sphere on.</summary>
    void Unroll()
    {
        IsBallShown = false;
        m_isGhostedBall = false;
        if (IsBallColliderEnabled)
            IsBallColliderEnabled = false;
    }

    /// <summary>A revive may have put him into the vehicle by now.</summary>
    void StandUp()
    {
        isCharacterRoll = false;
        if (m_hub.StateCharacter != STATE_CHARACTER.CAR)
            IsBallColliderEnabled = false;
        m_sploshState = SploshState.Normal;
    }

    void UpdateGhost(bool isGhosted)
    {
        if (isGhosted)
            m_ghostTimer += Time.Delta;
        if (m_ghostTimer > GhostFrequency)
            m_ghostTimer = 0;
        bool phase = isGhosted && m_ghostTimer <= GhostFrequency / 2;
        if (phase != m_ghosted && !m_isGhostedBall)
            isCharacterRoll = false;
        m_ghosted = phase;
    }

    readonly record struct BallClips(string Start, string Loop, string End, float EndFade);
}
