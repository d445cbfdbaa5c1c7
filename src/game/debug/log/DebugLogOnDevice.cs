/*
 * Keeps up to MaxEntries formatted messages in one static list and raises Changed after each
 * insertion or clearing, so a listener that reads the log in its handler sees the new state.
 * GetLogList hands out the live list itself, not a snapshot, while GetMultilineLogString builds a
 * fresh text and leaves out the tip.
 */
namespace Farlane.Game;

/// <summary>The latest messages, newest first, for reading inside the game.</summary>
public static class DebugLogOnDevice
{
    public const int MaxEntries = 100;

    const string Tip = "[7777CC]Log messages will appear here only on development builds and only if code logs to the DebugLogOnDevice class.[-]";

    static readonly List<(string Time, string Message)> s_entries = [];

    public static event Action? Changed;

    /// <summary>A tip takes the place of an empty log.</summary>
    public static IReadOnlyList<(string Time, string Message)> GetLogList => s_entries.Count > 0 ? s_entries : [("Tip", Tip)];

    public static string GetMultilineLogString => string.Concat(s_entries.Select(entry => $"{entry.Time}: {entry.Message}\n"));

    public static void LogMessage(object message) => Insert("", message);

    public static void LogWarning(object message) => Insert("(W): ", message);

    public static void LogError(object message) => Insert("(!)_ERROR_: ", message);

    public static void ClearLog()
    {
        s_entries.Clear();
        Changed?.Invoke();
    }

    static void Insert(string prefix, object message)
    {
        s_entries.Insert(0, ($"{prefix}{Time.UtcNow.ToLocalTime():hh:mm:ss.fff}", $"{message}"));
        // Each call adds one entry, so removing one is enough: at 101 entries, index 100 holds the
        // oldest.
        if (s_entries.Count > MaxEntries)
            s_entries.RemoveAt(MaxEntries);
        Changed?.Invoke();
    }
}
