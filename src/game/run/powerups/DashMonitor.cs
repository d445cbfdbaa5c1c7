using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

/// <summary>The dash: a ride that lasts while the dash meter burns.</summary>
public sealed class DashMonitor : RideMonitor<DashMonitor>
{
    bool m_isDashing, m_isNearlyFinished, m_dashEnableRequest, m_dashDisableRequest;

    public bool isDashing() => m_isDashing;

    public bool isDashNearlyFinished() => m_isNearlyFinished;

    public void resetAfterRestart() => Clear();

    protected override void Start()
    {
        base.Start();
        EventDispatch.RegisterInterests(this, "OnDashStarted", "OnDashFinishingSoon", "OnDashFinished", "OnDashStop");
    }

    protected override void Step()
    {
        if (!IsRunOn)
            return;
        if (m_isDashing && (IsRunnerDead || m_dashDisableRequest && CanEnd))
            Clear();
        else if (!m_isDashing && m_dashEnableRequest && CanBegin)
            Begin();
    }

    protected override void Clear()
    {
        m_isDashing = m_isNearlyFinished = m_dashEnableRequest = m_dashDisableRequest = false;
        DashControl.Api.ExitDashMeter();
    }

    protected override void OnSpring()
    {
        if (m_isDashing)
            Clear();
    }

    protected override void OnResurrected() => Clear();

    void Begin()
    {
        if (!IsSpringing)
        {
            DashControl.Api.EnterDashMeter();
            m_isDashing = true;
        }
        m_isNearlyFinished = m_dashEnableRequest = m_dashDisableRequest = false;
        PlayerStats.Count(DashUses_Total, DashUses_Session, DashUses_Run);
        PlayerStats.DashMeterFilled = false;
    }

    void Event_OnDashStarted(float value) => m_dashEnableRequest = true;

    void Event_OnDashFinishingSoon() => m_isNearlyFinished = true;

    // A dash that began only after its meter had burnt down would never be told to end.
    void Event_OnDashFinished()
    {
        m_dashEnableRequest = false;
        m_dashDisableRequest = true;
    }

    void Event_OnDashStop() => Event_OnDashFinished();
}
