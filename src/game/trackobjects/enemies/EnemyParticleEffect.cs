namespace Farlane.Game;

/// <summary>Holds the puff in which every enemy vanishes.</summary>
public sealed class EnemyParticleEffect : MonoSingleton<EnemyParticleEffect>
{
    [Authored] ParticleSystem? m_endEnemyParticle;

    public void PlayAt(Vector3 place)
    {
        if (m_endEnemyParticle is not null && SupportPools.VanishEffects is { } pool)
            pool.Spawn(m_endEnemyParticle.Object, place, Quaternion.Identity).Need<ParticleDespawn>().InitParticle(pool);
    }
}
