namespace Farlane.Game;

/// <summary>The meter that rings fill. A full one can be fired, and the runner dashes while it burns down.</summary>
public sealed class DashMeter : MonoSingleton<DashMeter>
{
    const float RisePerSecond = 1.5f;

    // A full meter lasts half as long again as its table says.
    internal const float BurnShare = 2f / 3;
    const float RateWhenStopped = 2;

    [Authored] float m_warnPercentage = 0.3f;

    float[] m_perRingPickUpValue = [], m_dashBurndownRates = [];
    float m_destinationTargetValue, m_burnDownRate;
    int m_previousRingCount;
    bool m_autoFill, m_dashRequest, m_filledEventFired, m_nearlyFinished, m_isSpringFlying, m_isSpringPaused;

    /// <summary>For developers: it fills by itself.</summary>
    public static bool AutoFillByTime { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Value { get; set; }

    /// <summary>It burns down. The ride itself may begin and end a little later: see <see cref="DashMonitor"/>.</summary>
    public bool IsDashing { get; private set; }

    public bool isActionSetPiece { get; set; }

    static int Level => PowerUpsInventory.GetPowerUpLevel(PowerUps.Type.DashLength, Carousel.FrontCharacter);

    public float IncreasePerRingFor(int index) => m_perRingPickUpValue.ElementAtOrDefault(index);

    public float BurndownTimeForDashingFor(int index) => m_dashBurndownRates.ElementAtOrDefault(index);

    public bool CanDashMeterBeTriggered()
        => Value >= 1 && !IsDashing && !SpeedBoost.IsHeadstart && !m_isSpringFlying && !isActionSetPiece && BossBattleSystem.Instance?.IsEnabled() != true;

    public void FillUp() => Value = m_destinationTargetValue = 1;

    /// <summary>In a jump it waits for the landing.</summary>
    public void Trigger_DashMeterSelected() => m_dashRequest |= CanDashMeterBeTriggered();

    /// <summary>A boss arrives: a dash that is well on its way skips to its warning.</summary>
    public void ForceFinishBurnDown()
    {
        if (IsDashing && Value > m_warnPercentage && Value < 2 * m_warnPercentage)
            Value = m_warnPercentage;
    }

    protected override void Start()
    {
        UpgradeEffects effects = UpgradeEffects.Read();
        m_perRingPickUpValue = effects.FillPerRing;
        m_dashBurndownRates = effects.SecondsOf(PowerUps.Type.DashLength);
        CharacterAnimationControl.Instance.OnStopDashCurrent += OnRideCutShort;
        EventDispatch.RegisterInterests(this,
            "OnNewGameStarted", "ResetGameState", "OnKestroDeath", "OnKestroResurrection", "OnKestroRespawn", "OnSpringStart", "OnSpringEnd",
            "OnAutoFillEnabled", "OnAutoFillDisabled", "OnDashAutoTrigger", "OnDashStop", "InstantDash", "OnZestuleCollected");
    }

    protected override void Step()
    {
        if (m_dashRequest && Kestro.Tracker?.isJumping() != true)
            ServeRequest();
        CollectRings();
        if (!IsDashing)
            Rise();
        else if (!m_isSpringPaused)
            BurnDown();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        CharacterAnimationControl.Instance?.OnStopDashCurrent -= OnRideCutShort;
    }

    // The jump may have ended on a spring or in a loop. The player then keeps the meter.
    void ServeRequest()
    {
        m_dashRequest = false;
        if (CanDashMeterBeTriggered())
            Event_OnDashAutoTrigger();
    }

    void Fire()
    {
        EventDispatch.GenerateEvent("OnDashMeterStarted", Value);
        EventDispatch.GenerateEvent("OnDashStarted", Value);
        IsDashing = true;
        m_nearlyFinished = false;
        m_destinationTargetValue = 0;
        m_burnDownRate = 1 / Math.Max(BurndownTimeForDashingFor(Level), 1e-6f);
    }

    void CollectRings()
    {
        int held = RingStorage.HeldRings, gained = held - m_previousRingCount;
        m_previousRingCount = held;
        if (SpeedBoost.IsOn)
            return;
        if (m_autoFill && held > 0)
            Fill(1);
        else if (!m_autoFill && gained > 0)
            Fill(IncreasePerRingFor(Level) * gained);
        else if (AutoFillByTime)
            Fill(Time.Delta);
    }

    // A hundred hundredths do not quite add up to one, and the hundredth ring shall fill it.
    void Fill(float share)
    {
        m_destinationTargetValue += share;
        if (m_destinationTargetValue > 0.9999f)
            m_destinationTargetValue = 1;
    }

    void Rise()
    {
        Value = Math.Min(m_destinationTargetValue, Value + RisePerSecond * Time.Delta);
        if (Value < 1 || m_filledEventFired)
            return;
        m_filledEventFired = true;
        EventDispatch.GenerateEvent("OnDashMeterFilled");
    }

    void BurnDown()
    {
        float before = Value, after = before - m_burnDownRate * BurnShare * Time.Delta;
        Value = Math.Max(after, 0);
        if (before >= m_warnPercentage && after < m_warnPercentage)
        {
            EventDispatch.GenerateEvent("OnDashFinishingSoon");
            m_nearlyFinished = true;
        }
        if (after >= 0)
            return;
        EventDispatch.GenerateEvent("OnDashMeterEmpty");
        EventDispatch.GenerateEvent("OnDashFinished");
        IsDashing = m_nearlyFinished = m_filledEventFired = false;
    }

    // Every spring and every death tells of this, also without a ride.
    void OnRideCutShort(bool isStartGame)
    {
        if (IsDashing)
            Value = 0;
    }

    void Event_OnNewGameStarted()
    {
        Value = m_destinationTargetValue = m_previousRingCount = 0;
        IsDashing = isActionSetPiece = m_isSpringFlying = m_isSpringPaused = false;
        m_nearlyFinished = m_autoFill = m_dashRequest = m_filledEventFired = false;
    }

    // Else a run that was left in a dash would burn on behind the menu.
    void Event_ResetGameState(GameState.Mode mode)
    {
        Event_OnNewGameStarted();
        m_previousRingCount = RingStorage.HeldRings;
    }

    void Event_OnKestroDeath() => m_dashRequest = false;

    void Event_OnKestroResurrection() => m_dashRequest = false;

    void Event_OnKestroRespawn() => m_dashRequest = false;

    void Event_OnSpringStart(SpringTV.Type springType)
    {
        m_isSpringFlying = true;
        m_isSpringPaused = springType != SpringTV.Type.BossStart && !m_nearlyFinished;
    }

    void Event_OnSpringEnd() => m_isSpringFlying = m_isSpringPaused = false;

    void Event_OnAutoFillEnabled() => m_autoFill = true;

    void Event_OnAutoFillDisabled() => m_autoFill = false;

    void Event_OnDashAutoTrigger()
    {
        bool canFire = CanDashMeterBeTriggered();
        EventDispatch.GenerateEvent("OnDashMeterTriggered", canFire);
        if (canFire)
            Fire();
    }

    void Event_InstantDash()
    {
        Value = 1;
        Trigger_DashMeterSelected();
    }

    void Event_OnDashStop()
    {
        m_autoFill = m_filledEventFired = false;
        m_destinationTargetValue = 0;
        m_burnDownRate = RateWhenStopped;
    }

    void Event_OnZestuleCollected()
    {
        if (IsDashing)
            return;
        float share = WockleParameters.Instance.GetDashFillAmount();
        Value = Math.Min(Value + share, 1);
        Fill(share);
    }
}
