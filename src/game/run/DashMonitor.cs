namespace Farlane.Game;

/// <summary>Stands in: the dash, which runs only when it is switched on by hand.</summary>
public sealed class DashMonitor : MonoSingleton<DashMonitor>
{
    bool m_isDashing;

    public bool isDashing() => m_isDashing;
    public bool isDashNearlyFinished() => false;
    public void preventExit() { }
    public void permitExit() { }
}
