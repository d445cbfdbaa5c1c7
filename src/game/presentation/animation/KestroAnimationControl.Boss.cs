namespace Farlane.Game;

public partial class KestroAnimationControl
{
    const float BossReadyFade = .1f;
    const float BossPoseFade = .2f;

    // Phases of every battle by their index.
    const int BossComesBehind = 1;
    const int BossIsAhead = 10;

    [Authored] BossAttackAnim m_springBossAttack = new();

    /// <summary>Seconds from the ready pose to the throw.</summary>
    [Authored] float TimeDelayAttack = .1f;
    [Authored] Transform? m_weaponAttackBoss;
    [Authored] float m_offsetWeapon = .17f;
    [Authored] SceneObject? CommonItemParent;
    [Authored] SceneObject? BipLeftBone;
    [Authored] SceneObject? BipRightBone;

    public enum weaponHand
    {
        Left,
        Right,
        FreeHand,
    }

    /// <summary>Null unless it is on its way to the boss.</summary>
    public Transform? ThrownWeapon => m_weaponAttackBoss is { Object.Active: true } weapon && weapon.Object.Parent == CommonItemParent ? weapon : null;

    /// <summary>Throws the weapon at the boss; hits count from 0.</summary>
    public void StartBossAttackAnim(int attackIndex)
    {
        callStopCoroutine();
        if (Boss.GetInstance()?.AttackPhase() is { } attack)
            StartRoutine(Strike(attack, attackIndex));
    }

    public void enableWeaponAttack(bool isEnable) => m_weaponAttackBoss?.Object.Active = isEnable;

    public void setWeaponForHand(weaponHand hand)
    {
        if (m_weaponAttackBoss is not { } weapon)
            return;
        if (hand == weaponHand.FreeHand)
        {
            weapon.Object.MoveTo(CommonItemParent);
            return;
        }
        bool isLeft = hand == weaponHand.Left;
        weapon.Object.MoveTo(isLeft ? BipLeftBone : BipRightBone);
        weapon.LocalPosition = Vector3.UnitY * (isLeft ? m_offsetWeapon : -m_offsetWeapon);
    }

    void Event_OnBossBattlePhaseStart(int currentPhase)
    {
        runType type = currentPhase switch
        {
            BossComesBehind => runType.inFrontOf,
            >= BossIsAhead => runType.behind,
            _ => RunTypeCurrent,
        };
        if (type == RunTypeCurrent)
            return;
        RunTypeCurrent = type;
        // After any other move the run starts by itself, with the right clip.
        if (IsPlaying(m_jogAnimName))
            RestartRun();
    }

    void Event_OnBossAttackGestureStart()
    {
        Interrupt();
        StopAnimation();
        enableWeaponAttack(true);
        setWeaponForHand(weaponHand.Left);
        CrossFadeAnimation(Numbered(m_springBossAttack.Idle, 0), BossPoseFade);
    }

    void Event_OnBossAttackGestureEndSuccess()
    {
        Interrupt();
        enableWeaponAttack(false);
        RunTypeCurrent = runType.behind;
        Play(m_springBossAttack.RecoilToSuccess, Clip.Wrap.Hold, BossPoseFade);
    }

    void Event_OnBossAttackGestureEndFailure(float springJumpTimeRemaining)
    {
        Interrupt();
        enableWeaponAttack(false);
        m_isBossSuccess = false;
        m_isBossFailure = true;
        StartRoutine(TumbleIntoGlide());
    }

    IEnumerator Strike(BossAttack attack, int attackIndex)
    {
        IsBallColliderEnabled = true;
        float timeToHit = attack.CurrentAttackTime() - TimeDelayAttack;
        Play(Numbered(m_springBossAttack.Ready, attackIndex), Clip.Wrap.Hold, BossReadyFade);
        yield return Wait.Seconds(TimeDelayAttack);

        float timeToRecoil = attack.CurrentRecoilTime();
        IsBallShown = true;
        yield return ThrowWeapon(attack.CurrentTransform().Position, timeToHit);
        IsBallShown = false;

        int nextHit = attackIndex == 0 ? 1 : 0;
        setWeaponForHand((weaponHand)nextHit);
        yield return Wait.Seconds(timeToRecoil / 2);
        CrossFadeAnimation(Numbered(m_springBossAttack.Idle, nextHit), BossPoseFade);
    }

    IEnumerator ThrowWeapon(Vector3 target, float seconds)
    {
        setWeaponForHand(weaponHand.FreeHand);
        Vector3 start = m_weaponAttackBoss?.Position ?? target;
        for (float flown = 0; flown < seconds;)
        {
            flown += Time.Delta;
            m_weaponAttackBoss?.Position = Vector3.Lerp(start, target, Math.Min(1, flown / seconds));
            yield return null;
        }
    }

    IEnumerator TumbleIntoGlide()
    {
        StopAnimation();
        Play(SpringLaunchToGlide, Clip.Wrap.Hold);
        while (IsUnderWay(SpringLaunchToGlide))
            yield return null;
        Play(SpringGlide, Clip.Wrap.Loop);
    }

    static string Numbered(List<string> clips, int number) => clips.Count > 0 ? clips[number % Math.Min(2, clips.Count)] : "";

    /// <summary>Ready and idle have a clip for the left hand, then one for the right.</summary>
    public sealed class BossAttackAnim
    {
        [Authored] public List<string> Ready { get; set; } = [];
        [Authored] public List<string> Idle { get; set; } = [];
        [Authored] public string RecoilToSuccess { get; set; } = "";
    }
}
