namespace Farlane.Game;

/// <summary>
/// The dash meter's bar and button. Whether it is on the screen and whether it is ready are worked out in each frame, so that no
/// event that came while the HUD was away can be missed.
/// </summary>
public sealed class HudContent_DashMeterUGUI : MonoSingleton<HudContent_DashMeterUGUI>
{
    [Authored] Image m_dashFillDisplay = null!;
    [Authored] Animator m_dashBarAnimator = null!;
    [Authored] QVSlideAnimator m_showDashMeterTrigger = null!;
    [Authored] AudioClip? m_dashMeterBlockedAudio;
    [Authored] QVButton m_dashButton = null!;

    /// <summary>What shows that a dash is ready.</summary>
    [Authored] SceneObject[] m_dashEnabled = [];

    /// <summary>Where collected rings fly to: it is kept at the end of the fill.</summary>
    [Authored] RectTransform m_manaTarget = null!;
    [Authored] string m_dashReadyOverlayID = "s_overlay_dash_ready";

    bool m_donePreRun;
    bool m_bankingOrDancing;
    bool m_flying;
    bool m_fightingBoss;
    bool m_inActionSetPiece;
    bool m_isAnnounced;

    public bool IsVisible { get; private set; }

    public bool DashButtonActive => Meter.Value >= 1 && !Meter.IsDashing;

    static DashMeter Meter => DashMeter.Instance;

    /// <summary>While a head start is on offer the meter waits for it to go.</summary>
    public void Initialise(bool powerUpsAvailable)
    {
        m_donePreRun = !powerUpsAvailable;
        m_bankingOrDancing = m_flying = m_fightingBoss = m_inActionSetPiece = false;
        SetAnnounced(false);
    }

    public bool ShouldShowDashMeter() => m_donePreRun && !m_fightingBoss && !m_bankingOrDancing && !m_inActionSetPiece;

    public bool ShouldShowDashReadyAlert() => IsVisible && !m_flying;

    public void OnPowerUpDisplayDone() => m_donePreRun = true;

    public void OnSpringStart() => m_bankingOrDancing = m_flying = true;

    public void OnSpringDescent() => m_bankingOrDancing = m_inActionSetPiece = false;

    public void OnSpringEnd() => m_flying = false;

    public void OnActionSetPiece() => m_inActionSetPiece = true;

    public void OffActionSetPiece() => m_inActionSetPiece = false;

    public void OnBossBattlePhaseStart(int currentPhase)
    {
        if (BossPhases.IsFight(currentPhase) is not { } isFight)
            return;
        m_fightingBoss = isFight;
        if (isFight)
            Meter.ForceFinishBurnDown();
    }

    public void Trigger_DashMeterSelected() => Meter.Trigger_DashMeterSelected();

    /// <summary>The plate does what the key on it does: in the air that only strikes, as a tap anywhere does.</summary>
    public void Trigger_KeySelected()
    {
        if (Kestro.Tracker is { IsFlying: false })
            Trigger_DashMeterSelected();
    }

    public void Trigger_DebugDashFilled() => Meter.FillUp();

    protected override void Wake()
    {
        base.Wake();
        EventDispatch.RegisterInterest("OnDashMeterTriggered", this);
    }

    protected override void LateStep()
    {
        m_dashFillDisplay.Fill = Meter.Value;
        m_manaTarget.AnchoredPosition = Vector2.UnitX * m_dashFillDisplay.Rect.Area.Width * Meter.Value;
        m_dashButton.Interactable = DashButtonActive;
        SetVisible(ShouldShowDashMeter());
        if (!DashButtonActive)
            SetAnnounced(false);
        else if (!m_isAnnounced && ShouldShowDashReadyAlert())
            Announce();
    }

    protected override void OnDisabled()
    {
        m_inActionSetPiece = false;
        SetVisible(false);
    }

    void Event_OnDashMeterTriggered(bool enabled)
    {
        if (!enabled)
            Audio.PlayClip(m_dashMeterBlockedAudio, loop: false);
        else if (m_isAnnounced)
            m_dashBarAnimator.Trigger("used");
    }

    void SetVisible(bool isVisible)
    {
        if (isVisible == IsVisible)
            return;
        IsVisible = isVisible;
        if (isVisible)
            m_showDashMeterTrigger.SlideOn();
        else
            m_showDashMeterTrigger.SlideOff();
        EventDispatch.GenerateEvent(isVisible ? "OnDashMeterAppearing" : "OnDashMeterDisappearing");
    }

    void Announce()
    {
        SetAnnounced(true);
        m_dashBarAnimator.Trigger("ready");
        OverlayRoot? alert = OverlaySystem.Instance.FindOverlayRoot(m_dashReadyOverlayID);
        OverlaySystem.Instance.ShowOverlay(alert);
        alert?.GetNamedReference("DashReady")?.Get<Animator>()?.Trigger("ready");
    }

    void SetAnnounced(bool isAnnounced)
    {
        m_isAnnounced = isAnnounced;
        foreach (SceneObject look in m_dashEnabled)
            look.Active = isAnnounced;
    }
}
