using static Farlane.Game.BossBattleSystem;
using Gesture = Farlane.Game.BossBattleSystem.GestureSettings.Types;

namespace Farlane.Game;

// The gesture windows, and the blow that answers each.
public sealed partial class BossAttack
{
    const string GesturesOverlay = "s_overlay_dance_gestures";
    const float BestRate = 2;
    const float WorstRate = 1;
    const float WonMusicFade = .5f;
    const int LastHit = 2;

    /// <summary>Seconds from the runner's wind-up to the boss's clip.</summary>
    const float m_timeDelayAttackBoss = .1f;

    static readonly Gesture[] s_directions = [Gesture.Up, Gesture.Down, Gesture.Left, Gesture.Right];
    static readonly BossAnim[] s_hits = [BossAnim.AttackHit1, BossAnim.AttackHit2, BossAnim.AttackHit3];

    readonly List<Gesture> m_previousWindowGestures = [];

    [Authored] List<HitpointSetting> m_hitpoints = [];

    /// <summary>Speeds up windows and blows.</summary>
    [Authored] float m_timeMultiplier = 1;

    /// <summary>The share of the reticule's loop, around its middle, in which a tap hits.</summary>
    [Authored] float m_successWindow = .25f;

    OverlayRoot? m_gesturesRoot;
    int m_attackIndex = -1;
    float m_attackSuccessRate;
    bool m_isWindowOpen;

    // What is left of the present blow.
    float m_attackTimer;
    float m_recoilTimer;

    /// <param name="GestureDir">None asks for a tap.</param>
    public readonly record struct BossAttackInfo(HitpointSetting HitPoint, CartesianDir GestureDir);

    public bool AttackTimerActive => m_attackTimer > 0;

    /// <summary>What would count at this moment; null while no window is open.</summary>
    public Gesture? Wanted => m_isWindowOpen ? m_previousWindowGestures[^1] : null;

    HitpointSetting CurrentHit => m_hitpoints[m_attackIndex];
    bool IsStriking => m_attackTimer > 0 || m_recoilTimer > 0;
    float Tick => Time.Delta * m_timeMultiplier;

    public float CurrentAttackTime() => CurrentHit.m_attackTime / m_timeMultiplier;

    public float CurrentRecoilTime() => CurrentHit.m_recoilTime / m_timeMultiplier;

    public Transform CurrentTransform() => CurrentHit.m_transform;

    float BulletTime() => IsStriking ? CurrentHit.m_bulletTimeCurve.At(CurrentHit.m_attackTime + CurrentHit.m_recoilTime - m_attackTimer - m_recoilTimer) : 1;

    IEnumerator AttackSeries()
    {
        Phase phase = Battle.CurrentPhase!;
        for (phase.StartGestures(); phase.CurrentGesture is { } window; phase.NextGesture())
        {
            yield return Ask(window);
            if (!AttackSuccess)
                yield break;
            yield return Strike();
            yield return Wait.Seconds(window.Wait / m_timeMultiplier);
        }
    }

    IEnumerator Ask(GestureSettings window)
    {
        Gesture wanted = window.Type == Gesture.RandomDirection ? DrawDirection() : window.Type;
        m_previousWindowGestures.Add(wanted);
        m_attackIndex++;
        bool isSwipe = GestureSettings.IsDirection(wanted);
        if (isSwipe)
            OverlaySystem.Instance.ShowOverlay(m_gesturesRoot);
        EventDispatch.GenerateEvent("OnBossReticuleShow", new BossAttackInfo(CurrentHit, isSwipe ? (CartesianDir)wanted : CartesianDir.None));
        if (window.Delay > 0)
            yield return Wait.Seconds(window.Delay / m_timeMultiplier);

        m_isWindowOpen = true;
        for (float left = window.Duration; m_isWindowOpen && left > 0; left -= Tick)
            yield return null;
        if (m_isWindowOpen)
        {
            m_isWindowOpen = AttackSuccess = false;
            EventDispatch.GenerateEvent("OnGestureWindowTimeOut");
        }
        m_gesturesRoot?.Get<HudContent_DanceGestures>(Reach.AllChildren)?.PlayGestureDirection(CartesianDir.None);
    }

    /// <summary>One that has not been asked for yet, as long as there is one.</summary>
    Gesture DrawDirection()
    {
        Gesture[] unused = [.. s_directions.Except(m_previousWindowGestures)];
        Gesture[] candidates = unused.Length > 0 ? unused : s_directions;
        return candidates[Chance.Below(candidates.Length)];
    }

    /// <summary>The first input decides.</summary>
    /// <param name="relativeAnimTiming">Of a tap: where the reticule was in its loop, 0 to 1.</param>
    void Event_OnBossGestureInput(float relativeAnimTiming, int gesture)
    {
        if (Wanted is not { } wanted)
            return;
        m_isWindowOpen = false;

        bool isTap = !GestureSettings.IsDirection(wanted);
        bool isAsked = (Gesture)gesture == wanted;
        if (isTap && isAsked)
            Log.Info($"The tap came at {relativeAnimTiming:0.###} of the reticule's loop");

        float allowed = m_successWindow / 2;
        float miss = isTap ? Math.Abs(relativeAnimTiming - .5f) : 0;
        AttackSuccess = isAsked && miss <= allowed;
        m_attackSuccessRate = miss > 0 ? Utils.MapValue(miss, 0, allowed, BestRate, WorstRate) : BestRate;
    }

    IEnumerator Strike()
    {
        m_attackTimer = CurrentHit.m_attackTime;
        m_recoilTimer = CurrentHit.m_recoilTime;
        Kestro.AnimationControl?.StartBossAttackAnim(m_attackIndex);
        Sounds.PlayQTEAttackSFX();
        StartRoutine(Flinch());

        for (; m_attackTimer > 0; m_attackTimer = Math.Max(0, m_attackTimer - Tick))
            yield return null;
        LandHit();
        for (; m_recoilTimer > 0; m_recoilTimer = Math.Max(0, m_recoilTimer - Tick))
            yield return null;
    }

    IEnumerator Flinch()
    {
        yield return Wait.Seconds(m_timeDelayAttackBoss);
        if (m_attackIndex == LastHit)
            EventDispatch.GenerateEvent("BossMusicEnd", WonMusicFade);
        if (m_attackIndex <= LastHit)
            Animation.PlayAnimation(s_hits[m_attackIndex], m_timeMultiplier);
        Trail.m_instance?.activate();
    }

    void LandHit()
    {
        Trail.m_instance?.deactivate();
        m_visualController.PlayAttackImpactEffect(m_attackIndex);
        switch (m_attackIndex)
        {
            case 0:
                Sounds.PlayQTEHit1SFX();
                break;
            case 1:
                Sounds.PlayQTEHit2SFX();
                break;
            case LastHit:
                Sounds.PlayQTEHit3SFX();
                m_visualController.PlayDefeatSmoke();
                break;
            default:
                return;
        }
        Kestro.ScoreAnchor?.Active = true;
        EventDispatch.GenerateEvent("OnBossHit", CurrentHit.m_scoreForHit, m_attackSuccessRate);
        m_visualController.Flash(BossVisualController.Part.Boss);
    }

    /// <summary>One blow. Its times are seconds.</summary>
    public sealed class HitpointSetting
    {
        /// <summary>The object below the boss that it strikes.</summary>
        [Authored] public string m_boneName = "";
        [Authored] public float m_attackTime;
        [Authored] public float m_recoilTime;
        [Authored] public int m_scoreForHit;

        /// <summary>How fast time goes, over the blow and its recoil.</summary>
        [Authored] public Curve m_bulletTimeCurve = Curve.Flat(1);
        public Transform m_transform = null!;
    }
}
