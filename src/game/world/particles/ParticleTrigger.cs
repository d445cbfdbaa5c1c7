namespace Farlane.Game;

/// <summary>Switches its object off at the start; from then on its particle system plays whenever the object is on.</summary>
public sealed class ParticleTrigger : Component
{
    [Authored] bool m_clearOnPlay;
    [Authored] bool m_disableOnStop;

    ParticleSystem? m_particleSystem;

    protected override void Start()
    {
        m_particleSystem = Get<ParticleSystem>();
        ParticleControllerScript.ResetParticle(m_particleSystem, isActive: false);
    }

    protected override void OnEnabled()
    {
        if (m_clearOnPlay)
            m_particleSystem?.Clear();
        m_particleSystem?.Play();
    }

    protected override void OnDisabled()
    {
        m_particleSystem?.Stop();
        if (m_disableOnStop)
            m_particleSystem?.Object.Active = false;
    }
}
