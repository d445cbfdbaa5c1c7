/*
 * Keeps values by name in four dictionaries, split by the type of the value; they start empty, so
 * a new record can be filled at once, while version is null until set.
 */
namespace Farlane.Game;

public sealed class PlayerStatsSave
{
    public Dictionary<string, int> m_trackedStats = [];
    public Dictionary<string, long> m_trackedLongStats = [];
    public Dictionary<string, float> m_trackedDistances = [];

    /// <summary>Seconds since 1970.</summary>
    public Dictionary<string, double> m_trackedDates = [];
    public string? version;
}
