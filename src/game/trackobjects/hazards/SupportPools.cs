namespace Farlane.Game;

/// <summary>The pools from which hazards take debris and effects, by the names of their objects. A scene may lack any of them.</summary>
static class SupportPools
{
    static readonly Dictionary<string, ObjectPool?> s_found = [];

    /// <summary>Nothing comes from it, but without it no enemy is thrown.</summary>
    public static ObjectPool? EnemyChunks => Named("EnemySupportChunks");
    public static ObjectPool? SmashEffects => Named("EnemySupportEffects");
    public static ObjectPool? VanishEffects => Named("ParticlesEnemy");
    public static ObjectPool? Debris => Named("ObstaclesSupport");

    static ObjectPool? Named(string name)
    {
        ObjectPool? known = s_found.GetValueOrDefault(name);
        return known.Exists ? known : s_found[name] = Scenes.Find(name)?.Get<ObjectPool>();
    }
}
