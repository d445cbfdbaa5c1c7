namespace Farlane.Game;

/// <summary>Places mines, thorns and walls. Each zone has templates of its own, and only one zone's are loaded at a time.</summary>
public sealed class ObstacleGenerator : HazardGenerator
{
    int m_zoneIndex = TrackDatabase.NoZone;

    /// <summary>One for each zone, in the order of the zones.</summary>
    public SpawnPoolDynamic[] PoolDynamic => field ??= Object.GetAll<SpawnPoolDynamic>().ToArray();

    public override ObjectPool? Pool => LoadedZone?.Pool;

    SpawnPoolDynamic? LoadedZone => m_zoneIndex >= 0 && m_zoneIndex < PoolDynamic.Length ? PoolDynamic[m_zoneIndex] : null;

    public static void RemoveAllSpawnPoolDynamic()
    {
        foreach (SpawnPoolDynamic pool in Scenes.Find<ObstacleGenerator>()?.PoolDynamic ?? [])
            pool.Destroy();
    }

    /// <summary>Takes everything back and changes to the zone's templates.</summary>
    public IEnumerator OnStartGeneration(int newZoneIndex, bool isCoroutine)
    {
        OnStartGeneration();
        if (m_zoneIndex == newZoneIndex)
            yield break;
        if (LoadedZone is { } old && CoroutineUtils.LaunchFunction(this, old.Unload(), isCoroutine) is { IsRunning: true } unloading)
            yield return unloading;
        m_zoneIndex = newZoneIndex;
        if (LoadedZone is { } next && CoroutineUtils.LaunchFunction(this, next.Load(), isCoroutine) is { IsRunning: true } loading)
            yield return loading;
    }

    public SceneObject GenerateObstacle(SceneObject template, LightweightTransform transform, Track track, Spline spline)
        => GenerateSpawnable(template, transform, track, spline);
}
