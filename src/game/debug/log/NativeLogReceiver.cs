namespace Farlane.Game;

/// <summary>The receiver of the platform's log lines. It drops them: they reach the engine's log by themselves.</summary>
public sealed class NativeLogReceiver : Component
{
    public void NativeLogToDebugMenu(string msg)
    {
    }
}
