using static Farlane.Game.BossBattleSystem;

namespace Farlane.Game;

/// <summary>The target on the boss for a blow by tap. A ring shrinks over it again and again, and meets it half way through its loop.</summary>
public sealed class BossTargetReticule : Component
{
    [Authored] int m_springsToMax = 50;

    /// <summary>The ring's speed, over the run's springs as a share of <see cref="m_springsToMax"/>.</summary>
    [Authored] Curve m_speedIncrement = Curve.Flat(1);
    [Authored] Animator m_reticuleAnimator = null!;

    bool m_acceptingTouch;

    public BossAttack.HitpointSetting? HitBox
    {
        get;
        set
        {
            field = value;
            m_acceptingTouch = true;
        }
    }

    /// <summary>Where the ring is in its loop, 0 to 1.</summary>
    public float Timing => m_reticuleAnimator.Share % 1;

    public void PlayReticuleAnim()
    {
        m_reticuleAnimator.Object.Active = true;
        m_reticuleAnimator.Speed = m_speedIncrement.At((float)PlayerStats.GetStat(PlayerStats.StatNames.SpringsPassed_Run) / m_springsToMax);
    }

    protected override void OnEnabled()
        => EventDispatch.RegisterInterests(this, "OnGestureInput", "OnGestureWindowTimeOut", "OnAttackTheBossFailPrompt", "OnBossBattleOutroStart");

    protected override void LateStep()
    {
        if (HitBox is not { m_transform.Exists: true } hit || Camera.Main is not { } camera)
        {
            HitBox = null;
            Object.Active = false;
            return;
        }
        var page = (RectTransform)Object.Parent!.Transform;
        ((RectTransform)Transform).AnchoredPosition = page.FromScreen(camera.ToScreen(hit.m_transform.Position).AsVector2());
    }

    protected override void OnDisabled() => EventDispatch.UnregisterAllInterest(this);

    void Event_OnGestureInput(GestureSettings.Types gesture)
    {
        if (!m_acceptingTouch)
            return;
        EventDispatch.GenerateEvent("OnBossGestureInput", Timing, (int)gesture);
        Dismiss();
    }

    void Event_OnGestureWindowTimeOut() => Dismiss();

    /// <summary>A swipe in the place of the tap has lost the fight, too.</summary>
    void Event_OnAttackTheBossFailPrompt() => Dismiss();

    void Event_OnBossBattleOutroStart() => HitBox = null;

    void Dismiss()
    {
        m_acceptingTouch = false;
        m_reticuleAnimator.Object.Active = false;
    }
}
