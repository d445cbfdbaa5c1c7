namespace Farlane.Game;

/// <summary>Holds the database that tracks are built from.</summary>
public sealed class TrackDatabaseAccessor : MonoSingleton<TrackDatabaseAccessor>
{
    public TrackDatabase Database
    {
        get => field ??= TrackDatabase.Load();
        set;
    }

    /// <summary>The boss that was loaded last belongs to the live event.</summary>
    public bool isBossEvent { get; set; }

    /// <summary>
    /// Any zone that a spring may lead to but the current one and the one that another spring has taken; that one, or else the
    /// current one, when there is no other.
    /// </summary>
    public static int PickNewDestination(int currentZoneIndex, Random rng, TrackGenerationParameters? generationParams = null, int taken = TrackDatabase.NoZone)
    {
        IReadOnlyList<TrackDatabase.ZoneInfo> zones = Instance.Database.Zones;
        int[] left = [.. Enumerable.Range(0, zones.Count).Where(i => i != currentZoneIndex && i != taken && zones[i] is { IsAvailable: true, IsBossZone: false })];
        if (left.Length > 0)
            return left[rng.Next(left.Length)];
        return taken == TrackDatabase.NoZone ? currentZoneIndex : taken;
    }
}
