/*
 * Subscribes to Log.Written only while the component is enabled, and routes each line by its
 * weight to one of three DebugLogOnDevice methods. Any weight other than Error or Warning becomes
 * a plain message.
 */
namespace Farlane.Game;

/// <summary>Copies the engine's log into <see cref="DebugLogOnDevice"/>.</summary>
public sealed class DebugLogFeed : Component
{
    protected override void OnEnabled() => Log.Written += Copy;

    protected override void OnDisabled() => Log.Written -= Copy;

    static void Copy(LogLine line)
    {
        if (line.How == LogLine.Weight.Error)
            DebugLogOnDevice.LogError(line.Text);
        else if (line.How == LogLine.Weight.Warning)
            DebugLogOnDevice.LogWarning(line.Text);
        else
            DebugLogOnDevice.LogMessage(line.Text);
    }
}
