namespace Farlane.Game;

/// <summary>Stands in: the queue of events for the log host.</summary>
public sealed class Analytics
{
    public static void Track(string key, Dictionary<string, string> data)
    {
    }
}
