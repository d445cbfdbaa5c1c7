namespace Farlane.Game;

/// <summary>Takes a pooled effect back to its pool when it has played.</summary>
public sealed class ParticleDespawn : Component
{
    ParticleSystem m_myParticle = null!;
    ObjectPool? m_currentSpawn;

    public void InitParticle(ObjectPool pool)
    {
        m_currentSpawn = pool;
        m_myParticle.Play();
    }

    protected override void Wake() => m_myParticle = Need<ParticleSystem>();

    protected override void Step()
    {
        if (m_myParticle.IsPlaying || m_currentSpawn is not { } pool)
            return;
        m_currentSpawn = null;
        pool.Despawn(Object);
    }

    protected override void OnDisabled() => m_currentSpawn = null;
}
