namespace Farlane.Game;

/// <summary>Puts objects from a pool on the road and takes them back when they destroy themselves or a new track begins.</summary>
public abstract class HazardGenerator : Component
{
    readonly List<SpawnableObject> m_activeSpawnables = [];

    bool m_usePhysicCollision = true;

    /// <summary>The pool on the generator's own object, unless a generator knows another.</summary>
    public virtual ObjectPool? Pool
    {
        get => field ??= Get<ObjectPool>();
        protected set;
    }

    /// <summary>In the order of their placing.</summary>
    public Listing<SpawnableObject> ActiveSpawnables => new(m_activeSpawnables);

    /// <summary>The callback to give to <see cref="SpawnableObject.Place(SpawnableObject.OnEvent)"/>.</summary>
    protected SpawnableObject.OnEvent ReturnToPool => field ??= OnSpawnableDestruction;

    public T? GenerateSpawnable<T>(LightweightTransform atTransform, Track onTrack, Spline onSpline)
        where T : SpawnableObject
        => GenerateSpawnable(typeof(T), atTransform, onTrack, onSpline)?.Get<T>();

    /// <summary>From the first template that has such a component; null when none has.</summary>
    public SceneObject? GenerateSpawnable(Type spawnableType, LightweightTransform atTransform, Track onTrack, Spline onSpline)
    {
        SceneObject? template = Pool?.Templates.FirstOrDefault(template => template.Components.Any(spawnableType.IsInstanceOfType));
        return template is null ? null : GenerateSpawnable(template, atTransform, onTrack, onSpline);
    }

    public SceneObject GenerateSpawnable(SceneObject template, LightweightTransform atTransform, Track onTrack, Spline onSpline)
    {
        SceneObject spawned = Pool!.Spawn(template, atTransform.Location, atTransform.Orientation * template.Transform.LocalRotation);
        SpawnableObject spawnable = spawned.Need<SpawnableObject>();
        spawnable.Place(ReturnToPool, onTrack, onSpline);
        OnNewSpawnable(spawnable);
        return spawned;
    }

    public void OnStartGeneration() => DespawnEverything();

    /// <summary>Nothing is asked to destroy itself; it is simply taken back, the newest first.</summary>
    public void DespawnEverything()
    {
        m_activeSpawnables.Clear();
        while (Pool is { Spawned: { Count: > 0 } spawned })
            DespawnInstance(spawned[^1].Transform);
    }

    public void DespawnInstance(Transform instance)
    {
        Pool?.Despawn(instance.Object);
        if (instance.Exists)
            instance.Object.MoveTo(Object, keepPose: false);
    }

    public void OnNewSpawnable(SpawnableObject newSpawnable)
    {
        m_activeSpawnables.Add(newSpawnable);
        DisableCollisionBoxes(newSpawnable);
    }

    public void OnSpawnableDestruction(SpawnableObject spawnable)
    {
        if (m_activeSpawnables.Remove(spawnable))
            DespawnInstance(spawnable.Transform);
    }

    /// <summary>On a machine too weak for solid collisions only the triggers stay.</summary>
    public void DisableCollisionBoxes(SpawnableObject newSpawnable)
    {
        if (m_usePhysicCollision)
            return;

        foreach (BoxCollider box in newSpawnable.Object.GetAll<BoxCollider>(Reach.Children))
            if (!box.IsTrigger)
                box.Enabled = false;
    }

    protected override void Start()
    {
        WorldCollector.MarkAsMovable(Object);
        m_usePhysicCollision = FeatureSupport.IsSupported("Physics Based Collision");
    }

    protected override void OnDestroyed() => m_activeSpawnables.Clear();
}
