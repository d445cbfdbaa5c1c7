namespace Farlane.Game;

/// <summary>Stands in: the head start, which never comes.</summary>
public sealed class HeadstartMonitor : MonoSingleton<HeadstartMonitor>
{
    public bool isHeadstarting() => false;
    public bool isSuperHeadstart() => false;
    public void preventExit() { }
    public void permitExit() { }
}
