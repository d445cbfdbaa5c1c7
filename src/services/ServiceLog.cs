namespace Farlane.Services;

/// <summary>The game's log, from any thread.</summary>
static class ServiceLog
{
    public static void Warning(string text) => Loop.Post(() => Log.Warning(text));

    public static void Error(string text) => Loop.Post(() => Log.Error(text));

    /// <summary>A busy, full or damaged disk is a warning; all else is a mistake of ours.</summary>
    public static void Fault(string where, Exception fault)
    {
        if (fault.IsFileFault() || Database.IsTrouble(fault))
            Warning($"{where}: {fault.Message}");
        else
            Error($"{where}: {fault}");
    }
}
