namespace Farlane.Game;

/// <summary>A vehicle that goes with a bang.</summary>
public abstract class ExplodingCarAnimationControl : CarAnimationControl
{
    [Authored] ParticleSystem m_particlesExplosion = null!;

    protected override void Step()
    {
        base.Step();
        if (!m_particlesExplosion.IsPlaying)
            activeParticle(false);
    }

    protected void activeParticle(bool isActive)
    {
        m_particlesExplosion.Object.Active = isActive;
        if (isActive)
            m_particlesExplosion.Play();
    }
}
