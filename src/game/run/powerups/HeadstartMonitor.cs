using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

/// <summary>The head start: a ride from the stock at the start of a run, or a short free one after a revive.</summary>
public sealed class HeadstartMonitor : RideMonitor<HeadstartMonitor>
{
    [Authored] float m_nearlyFinishedDuration = 0.6f;
    [Authored] float m_reviveHeadStartDuration = 1;

    float[] m_headstartLevels = [];
    float m_superHeadStartDuration, m_timer;
    bool m_isHeadstarting, m_superHeadstart;
    Request m_request;

    enum Request { None, Plain, Super, Revive }

    /// <summary>A revive's ride counts from the revive: the runner may stand at a wall, and contacts come before this monitor's step.</summary>
    public bool isHeadstarting() => m_isHeadstarting || m_request == Request.Revive;

    public bool isHeadstartNearlyFinished() => m_isHeadstarting && m_timer < m_nearlyFinishedDuration;

    /// <summary>Still tells of a head start that is over.</summary>
    public bool isSuperHeadstart() => m_superHeadstart;

    protected override void Start()
    {
        base.Start();
        UpgradeEffects effects = UpgradeEffects.Read();
        m_headstartLevels = effects.SecondsOf(PowerUps.Type.HeadStart);
        m_superHeadStartDuration = effects.SuperHeadStartSeconds;
        EventDispatch.RegisterInterests(this, "HeadStartActivated", "ReviveHeadStartActivated");
    }

    protected override void Step()
    {
        if (!IsRunOn)
            return;
        if (m_isHeadstarting)
            Ride();
        else if (m_request == Request.Revive)
            Begin(m_reviveHeadStartDuration);
        else if (m_request != Request.None && CanBegin)
            BeginFromStock();
    }

    protected override void Clear()
    {
        m_isHeadstarting = m_superHeadstart = false;
        m_request = Request.None;
    }

    protected override void OnSpring()
    {
        // Revived at the springs he is in the air at once, and needs no ride.
        if (m_request == Request.Revive)
            m_request = Request.None;
        if (!m_isHeadstarting)
            return;
        CharacterAnimationControl.Instance.StopHeadStart();
        m_isHeadstarting = false;
    }

    void BeginFromStock()
    {
        Characters.Type courier = Carousel.FrontCharacter;
        PlayerStats.Count(PowerupsUsed_Total, PowerupsUsed_Session, PowerupsUsed_Run);
        if (m_request == Request.Super)
        {
            PowerUpsInventory.ModifyPowerUpStock(PowerUps.Type.SuperHeadStart, courier, -1, replaceInsteadOfAdding: false);
            PlayerStats.Count(SuperHeadstartsUsed_Total, SuperHeadstartsUsed_Session, SuperHeadstartsUsed_Run);
            Begin(m_superHeadStartDuration);
            return;
        }
        PowerUpsInventory.ModifyPowerUpStock(PowerUps.Type.HeadStart, courier, -1, replaceInsteadOfAdding: false);
        PlayerStats.Count(HeadstartsUsed_Total, HeadstartsUsed_Session, HeadstartsUsed_Run);
        Begin(UpgradeEffects.DurationAtLevel(m_headstartLevels, PowerUps.Type.HeadStart, courier));
    }

    void Begin(float seconds)
    {
        m_timer = seconds;
        m_isHeadstarting = true;
        m_superHeadstart = m_request == Request.Super;
        m_request = Request.None;
        CharacterAnimationControl.Instance.ExcuteHeadStart();
    }

    void Ride()
    {
        m_timer -= Time.Delta;
        if (!IsRunnerDead && (m_timer >= 0 || !CanEnd))
            return;
        m_isHeadstarting = false;
        EventDispatch.GenerateEvent("HeadStartFinished");

        // Leaving clears the road ahead and sets the runner on his feet, which a dead one must be spared.
        if (!IsRunnerDead)
            CharacterAnimationControl.Instance.ExitHeadStart();
    }

    void Ask(Request request)
    {
        if (!m_isHeadstarting)
            m_request = request;
    }

    void Event_HeadStartActivated(bool isSuper) => Ask(isSuper ? Request.Super : Request.Plain);

    void Event_ReviveHeadStartActivated() => Ask(Request.Revive);
}
