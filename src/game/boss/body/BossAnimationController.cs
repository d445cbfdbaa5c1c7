using static Farlane.Game.BossAnim;

namespace Farlane.Game;

/// <summary>Plays a clip on the boss and his two cameras, keeps him idling, and times his aiming so that it ends as a shot leaves.</summary>
public sealed class BossAnimationController : Component
{
    static readonly string[] s_clipNames = Enum.GetNames<BossAnim>();
    static readonly BossAnim[] s_idles = [Idle, Idle_back, Idle_Front_Up, Idle_Back_Up];
    static readonly FiringSet s_mine = new(PreFireMine, PreFireLongMine, FireMine, PostFireMine);
    static readonly FiringSet[] s_rockets =
    [
        new(PreFireRocket1, PreFireLongRocket1, FireRocket1, PostFireRocket1),
        new(PreFireRocket2, PreFireLongRocket2, FireRocket2, PostFireRocket2),
    ];

    public IdleState currentIdleState;

    // On the clock of m_timer, in the order in which they were added.
    readonly Queue<float> m_firingTimes = new(8);

    /// <summary>Shots that follow each other too closely for this much haste get no aiming of their own.</summary>
    [Authored] float m_maximumFiringAnimSpeedMultiplier = 1.5f;
    [Authored] ClipPlayer m_animationCharacter = null!;
    [Authored] ClipPlayer m_animationCamera = null!;
    [Authored] ClipPlayer m_animationAttackCamera = null!;

    BossMissileChase m_missileController = null!;
    BossMovementController m_movementController = null!;
    FiringSet m_set = s_rockets[0];
    float m_timer;

    public enum IdleState
    {
        Front,
        Back,
        Front_Up,
        Back_Up,
    }

    readonly record struct FiringSet(BossAnim Pre, BossAnim LongPre, BossAnim Fire, BossAnim Post);

    /// <summary>He keeps the last pose of a clip that has ended.</summary>
    public bool BlockIdleAnim { get; set; }

    public BossAnim CurrentPreFiringLongAnimation => m_set.LongPre;
    public BossAnim CurrentPreFiringAnimation => m_set.Pre;
    public BossAnim CurrentFiringAnimation => m_set.Fire;
    public BossAnim CurrentPostFiringAnimation => m_set.Post;

    public bool IsAiming => IsCharacterAnimPlaying(m_set.LongPre) || IsCharacterAnimPlaying(m_set.Pre);

    float TimeToNextShot => m_firingTimes.Peek() - m_timer;

    public void PlayAnimation(BossAnim animation, float speed = 1)
    {
        PlayCharacterAnimation(animation, speed);
        PlayCameraAnimation(animation, speed);
        PlayAttackCameraAnimation(animation, speed);
    }

    public void PlayCharacterAnimation(BossAnim animation, float speed = 1) => Play(m_animationCharacter, animation, speed);

    public void PlayCameraAnimation(BossAnim animation, float speed = 1) => Play(m_animationCamera, animation, speed);

    public void PlayAttackCameraAnimation(BossAnim animation, float speed = 1) => Play(m_animationAttackCamera, animation, speed);

    public float GetCharacterAnimationLength(BossAnim animation) => StateOf(m_animationCharacter, animation)?.Length ?? 0;

    public bool IsCharacterAnimPlaying(BossAnim animation) => StateOf(m_animationCharacter, animation)?.IsPlaying == true;

    public bool IsCameraAnimPlaying(BossAnim animation) => StateOf(m_animationCamera, animation)?.IsPlaying == true;

    public bool IsAttackCameraAnimPlaying(BossAnim animation) => StateOf(m_animationAttackCamera, animation)?.IsPlaying == true;

    /// <summary>Only for the show: the stages launch their weapons themselves.</summary>
    public void StartFiring(float timeToRelease) => m_firingTimes.Enqueue(m_timer + timeToRelease);

    public void ClearAllFiring()
    {
        m_firingTimes.Clear();
        StopRoutines();
        if (IsRunning)
            StartRoutine(FiringManager());
    }

    public void SwitchToMinePhase() => currentIdleState = IdleState.Back;

    public void SwitchToFlyOffPhase() => currentIdleState = IdleState.Front_Up;

    public void SwitchToAttackPhase() => currentIdleState = IdleState.Back_Up;

    protected override void Wake()
    {
        m_missileController = Need<BossMissileChase>();
        m_movementController = Need<BossMovementController>();
    }

    protected override void OnEnabled() => StartRoutine(FiringManager());

    protected override void Step() => m_timer += Time.Delta;

    protected override void OnDisabled() => StopRoutines();

    static ClipState? StateOf(ClipPlayer player, BossAnim animation) => player[s_clipNames[(int)animation]];

    static void Play(ClipPlayer player, BossAnim animation, float speed)
    {
        if (StateOf(player, animation) is not { } state)
            return;
        state.Speed = speed;
        player.Play(state.Name);
    }

    // One routine without inner ones, which would be allocated for every shot.
    IEnumerator FiringManager()
    {
        while (true)
        {
            while (m_firingTimes.Count == 0)
            {
                if (!BlockIdleAnim && !m_animationCharacter.IsPlaying)
                    PlayIdle();
                yield return null;
            }

            m_set = ChooseFiringSet();
            BossAnim aim = TimeToNextShot > GetCharacterAnimationLength(m_set.LongPre) ? m_set.LongPre : m_set.Pre;
            while (TimeToNextShot > GetCharacterAnimationLength(aim))
            {
                if (!m_animationCharacter.IsPlaying)
                    PlayIdle();
                yield return null;
            }
            PlayUpToNextShot(aim);
            while (TimeToNextShot > 0)
                yield return null;
            Fire();

            while (HasteForNextShot() > m_maximumFiringAnimSpeedMultiplier)
            {
                PlayUpToNextShot(m_set.Fire);
                while (IsCharacterAnimPlaying(m_set.Fire))
                    yield return null;
                Fire();
            }
            PlayAnimation(m_set.Post, HasteForNextShot());
            while (IsCharacterAnimPlaying(m_set.Post))
                yield return null;
        }
    }

    void PlayIdle() => PlayAnimation(s_idles[(int)currentIdleState]);

    void PlayUpToNextShot(BossAnim animation)
        => PlayAnimation(animation, TimeToNextShot > 0 ? Math.Max(1, GetCharacterAnimationLength(animation) / TimeToNextShot) : 1);

    /// <summary>The speed at which recovering and aiming again fill the time to the next shot.</summary>
    float HasteForNextShot()
    {
        if (m_firingTimes.Count == 0)
            return 1;
        return (GetCharacterAnimationLength(m_set.Post) + GetCharacterAnimationLength(m_set.Pre)) / Math.Max(TimeToNextShot, float.Epsilon);
    }

    FiringSet ChooseFiringSet()
    {
        if (!m_missileController.Enabled)
            return s_mine;
        m_missileController.MissileLauncher = BossMissileChase.LauncherOf(m_movementController.CurrentLane) ?? Chance.Below(s_rockets.Length);
        return s_rockets[m_missileController.MissileLauncher];
    }

    void Fire()
    {
        m_firingTimes.Dequeue();
        bool isMine = m_set == s_mine;
        if (isMine)
            Boss.Instance.VisualController.PlaySpawnMineEffect();
        else
            Boss.Instance.VisualController.PlaySpawnMissileEffect();
        Boss.Instance.AudioController.PlayFiringSFX(isMine);
    }
}
