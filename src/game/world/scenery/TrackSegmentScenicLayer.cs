namespace Farlane.Game;

/// <summary>Scenery that a segment carries now and then: the zone's gate or garland.</summary>
public sealed class TrackSegmentScenicLayer : Component
{
    ObjectPool? m_scenicsPool;

    [Authored] public List<string> OptionalScenicNames { get; set; } = [];
    [Authored] public float PercentSpawnScenic { get; set; } = 10;

    public Transform? ScenicInstance { get; private set; }

    public bool AllowScenicDisplay() => Chance.Between(1, 100) <= PercentSpawnScenic;

    /// <summary>The name of a layer, or null when this time there shall be none.</summary>
    public string? GetLayer() => OptionalScenicNames.Count > 0 && AllowScenicDisplay() ? OptionalScenicNames[Chance.Below(OptionalScenicNames.Count)] : null;

    public void InstanceScenicLayer(ObjectPool pool, SceneObject template)
    {
        ReturnScenicLayer();
        SceneObject instance = pool.Spawn(template, Transform.Position, Transform.Rotation);
        instance.MoveTo(Object);
        (m_scenicsPool, ScenicInstance) = (pool, instance.Transform);
        Need<TrackSegment>().SetGameplayEnabledOn(ScenicInstance);
    }

    public void ReturnScenicLayer()
    {
        if (ScenicInstance.Exists)
            m_scenicsPool!.Despawn(ScenicInstance.Object);
        ScenicInstance = null;
    }
}
