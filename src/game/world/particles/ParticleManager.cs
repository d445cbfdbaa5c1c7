namespace Farlane.Game;

/// <summary>Plays effects from pools of copies, one pool a template. A copy is free while its object is off.</summary>
public sealed class ParticleManager : MonoSingleton<ParticleManager>
{
    readonly Dictionary<int, List<ParticleConfig>> m_pools = new(5);
    readonly List<ParticleConfig> m_playing = new(128);

    [Authored] List<ParticleConfig> m_listPrepareWhenInit = [];

    public enum DurationConfig
    {
        /// <summary>As long as the effect lasts.</summary>
        ParentDuraion,
        CustomDuration,

        /// <summary>Until its root system no longer plays.</summary>
        IsMainPlaying,

        /// <summary>Until somebody stops it.</summary>
        Infinity,
    }

    public ParticleConfig PlayParticle(ParticleConfig particleConfig, Vector3 worldPostion)
        => PlayParticle(particleConfig, worldPostion, particleConfig.Transform.LocalRotation);

    public ParticleConfig PlayParticle(ParticleConfig particleConfig, Vector3 worldPostion, Quaternion rotation)
        => PlayParticle(particleConfig, worldPostion, rotation, particleConfig.ParentParticleSystem.Extent);

    /// <param name="localScale">Stretches the room in which particles start, not the particles.</param>
    public ParticleConfig PlayParticle(ParticleConfig particleConfig, Vector3 worldPostion, Quaternion rotation, Vector3 localScale)
    {
        ParticleConfig copy = GetFreeParticle(particleConfig);
        copy.Transform.Place(worldPostion, rotation);
        copy.ParentParticleSystem.Extent = localScale;
        return Play(copy);
    }

    public ParticleConfig PlayParticleFollow(ParticleConfig particleConfig, Transform followTransform, bool isRotateFollow)
        => Play(GetFreeParticle(particleConfig), followTransform, isRotateFollow);

    /// <summary>Plays this very object where it is: the way for effects on pages.</summary>
    public void PlayParticleWithoutPool(ParticleConfig particleConfig) => Play(particleConfig);

    public ParticleConfig GetFreeParticle(ParticleConfig particleConfig) => GetFreeParticle(GetListPool(particleConfig), particleConfig);

    public ParticleConfig GetFreeParticle(List<ParticleConfig> pool, ParticleConfig template)
    {
        foreach (ParticleConfig copy in pool)
            if (copy.Exists && !copy.Object.Active)
                return copy;
        return AddCopy(pool, template);
    }

    public List<ParticleConfig> GetListPool(ParticleConfig? template)
    {
        if (template is null)
            return [];
        if (!m_pools.TryGetValue(template.Object.Id, out List<ParticleConfig>? pool))
            m_pools[template.Object.Id] = pool = [];
        return pool;
    }

    /// <summary>Tops the pool up to so many copies.</summary>
    public void AddParticleToPool(ParticleConfig template, int numCached)
    {
        List<ParticleConfig> pool = GetListPool(template);
        while (pool.Count < numCached)
            AddCopy(pool, template);
    }

    public void RemoveParticleFamily(ParticleConfig? template)
    {
        if (template is not null)
            RemoveParticleFamily(template.Object.Id);
    }

    public void RemoveParticleFamily(int instanceId)
    {
        if (!m_pools.Remove(instanceId, out List<ParticleConfig>? pool))
            return;
        foreach (ParticleConfig copy in pool)
        {
            copy.StopPlaying();
            copy.Object.Destroy();
        }
    }

    internal void Forget(ParticleConfig stopped) => m_playing.Remove(stopped);

    protected override void Wake()
    {
        if (Instance.Exists)
        {
            Destroy();
            return;
        }
        base.Wake();
        Object.OutliveScenes();
    }

    protected override void Start()
    {
        foreach (ParticleConfig template in m_listPrepareWhenInit)
            AddParticleToPool(template, GetListPool(template).Count + template.ObjectPrepare);
    }

    // Late, so that an aura stands where its enemy has just gone.
    protected override void LateStep()
    {
        for (int i = m_playing.Count - 1; i >= 0; i--)
        {
            ParticleConfig copy = m_playing[i];
            if (!copy.Exists)
                m_playing.RemoveAt(i);
            else if (copy.IsOver)
                copy.StopPlaying();
            else
                copy.Continue();
        }
    }

    ParticleConfig Play(ParticleConfig copy, Transform? followed = null, bool followsRotation = false)
    {
        copy.Begin(followed, followsRotation);
        if (copy.IsOver)
            copy.StopPlaying();
        else if (!m_playing.Contains(copy))
            m_playing.Add(copy);
        return copy;
    }

    ParticleConfig AddCopy(List<ParticleConfig> pool, ParticleConfig template)
    {
        SceneObject copy = template.Object.Copy(Object);
        copy.Active = false;
        pool.Add(copy.Need<ParticleConfig>());
        return pool[^1];
    }
}
