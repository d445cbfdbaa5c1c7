namespace Farlane.Game;

/// <summary>Places enemies, gives neighbours one look, and lets the next golden one wear an aura.</summary>
public sealed class EnemyGenerator : HazardGenerator
{
    const int Preload = 5;

    [Authored] Material? m_goldenMaterial;

    Enemy? m_nearestGoldenEnemy;
    ParticleConfig? m_aura;

    /// <summary>Null when no template can be of that kind.</summary>
    public SceneObject? GenerateEnemy(
        TrackEntity.Kind enemyType, LightweightTransform atTransform, Track onTrack, Spline onSpline, Enemy.Direction headingTo, float trackDistance)
    {
        string look = EnemiesJustBefore(trackDistance).Find(enemy => enemy.PossibleEnemyTypes.HasFlag(enemyType))?.Object.Name.Split('(')[0] ?? "";
        SceneObject[] candidates = [.. Pool!.Templates.Where(template => template.Name.Contains(look) && template.Need<Enemy>().PossibleEnemyTypes.HasFlag(enemyType))];
        return candidates.Length == 0
            ? null
            : GenerateEnemy(enemyType, candidates[Chance.Below(candidates.Length)], atTransform, onTrack, onSpline, headingTo, trackDistance);
    }

    public SceneObject GenerateEnemy(
        TrackEntity.Kind enemyType, SceneObject template, LightweightTransform atTransform, Track onTrack, Spline onSpline, Enemy.Direction headingTo, float trackDistance)
    {
        Enemy enemy = Pool!.Spawn(template, atTransform.Location, atTransform.Orientation).Need<Enemy>();

        // The skin first: only the body that is shown hears the trigger of the opening animation.
        enemy.SetGoldenState(m_goldenMaterial);
        enemy.Place(ReturnToPool, onTrack, onSpline, headingTo, trackDistance, enemyType);
        OnNewSpawnable(enemy);
        foreach (Enemy neighbour in EnemiesJustBefore(trackDistance))
            enemy.GroupTogether(neighbour);
        return enemy.Object;
    }

    /// <summary>An enemy that is only looked at, for the scenery. Null when no template has the name.</summary>
    public Transform? GenerateEnemyObject(string? templateName)
        => Pool!.Templates.FirstOrDefault(template => template.Name == templateName) is { } template
            ? Pool.Spawn(template, template.Transform.Position, template.Transform.Rotation).Transform
            : null;

    public void DespwanEnemyObject(Transform obj)
    {
        if (Pool!.IsSpawned(obj.Object))
            DespawnInstance(obj);
    }

    /// <summary>A template that the pool has already keeps its preloaded copies.</summary>
    public void UpdatePools(IEnumerable<SceneObject> templates)
    {
        DespawnEverything();
        foreach (SceneObject old in Pool!.Templates.Except(templates).ToArray())
            Pool.Remove(old);
        foreach (SceneObject template in templates.Except(Pool.Templates).ToArray())
            Pool.Add(template, Preload);
    }

    /// <summary>The first on the road beyond the distance.</summary>
    public Enemy? GetNearestGoldenEnemy(float lowestDistance)
    {
        Enemy? nearest = null;
        foreach (SpawnableObject placed in ActiveSpawnables)
            if (placed is Enemy { Golden: true } enemy && enemy.TrackDistance > lowestDistance && !(nearest?.TrackDistance <= enemy.TrackDistance))
                nearest = enemy;
        return nearest;
    }

    protected override void Start()
    {
        base.Start();
        EventDispatch.RegisterInterest("OnNewGameStarted", this);
        EventDispatch.RegisterInterest("OnGameFinished", this);
        EventDispatch.RegisterInterest("DisableGameState", this);
    }

    protected override void Step()
    {
        if (GameState.GetMode() != GameState.Mode.Game)
            return;
        if (!Boosters.IsBoosterActive(PowerUps.Type.Booster_GoldenEnemy) || Kestro.Tracker is not { } runner)
            return;
        if (m_nearestGoldenEnemy is { Exists: true, IsPlaced: true, Golden: true } && m_nearestGoldenEnemy.TrackDistance > runner.TrackPosition)
            return;
        StopAura();
        m_nearestGoldenEnemy = GetNearestGoldenEnemy(runner.TrackPosition);
        if (m_nearestGoldenEnemy is not null && Kestro.ParticleController?.vessikAura is { } aura && ParticleManager.Instance.Exists)
            m_aura = ParticleManager.Instance.PlayParticleFollow(aura, m_nearestGoldenEnemy.Transform, isRotateFollow: false);
    }

    static List<Enemy> EnemiesJustBefore(float trackDistance)
        => TargetManager.instance() is { } targets ? targets.GetEnemiesInRange(trackDistance - targets.EnemyGroupingThreshold, trackDistance) : [];

    void StopAura()
    {
        m_aura?.StopPlaying();
        m_aura = null;
    }

    // The boosters are chosen after the first track has been laid.
    void Event_OnNewGameStarted()
    {
        foreach (SpawnableObject placed in ActiveSpawnables)
            (placed as Enemy)?.SetGoldenState(m_goldenMaterial);
        m_nearestGoldenEnemy = null;
    }

    void Event_OnGameFinished() => StopAura();

    void Event_DisableGameState() => StopAura();
}
