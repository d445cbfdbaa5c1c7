namespace Farlane.Services;

/// <summary>Stands in: the servers and SDKs that the game talks to, on this machine. It keeps no state in statics.</summary>
public sealed class LocalServices(IPlatformBridge desktop)
{
    public IPlatformBridge Bridge => desktop;

    public bool IsRunning { get; private set; }

    public void Start() => IsRunning = true;

    public void Stop() => IsRunning = false;
}
