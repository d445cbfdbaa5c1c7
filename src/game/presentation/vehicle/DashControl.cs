namespace Farlane.Game;

/// <summary>The gate through which a dash of the dash meter enters and leaves the presentation, once each.</summary>
public sealed class DashControl : ApiSingleton<DashControl>
{
    public event Action? OnEnterDashMeter;
    public event Action? OnExitDashMeter;

    public bool isDashing { get; private set; }

    public void Init()
    {
        EventDispatch.RegisterInterest("OnNewGameStarted", this);
        EventDispatch.RegisterInterest("OnKestroDeath", this);
    }

    /// <summary>False when a dash is on already.</summary>
    public bool EnterDashMeter()
    {
        if (isDashing)
            return false;
        isDashing = true;
        CharacterAnimationControl.Instance.ExcuteDashMeter();
        OnEnterDashMeter?.Invoke();
        return true;
    }

    public void ExitDashMeter()
    {
        if (!isDashing)
            return;
        isDashing = false;
        CharacterAnimationControl.Instance.DashMeterNearFinish();
        OnExitDashMeter?.Invoke();
    }

    void Event_OnNewGameStarted() => isDashing = false;

    void Event_OnKestroDeath() => isDashing = false;
}
