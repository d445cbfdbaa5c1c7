namespace Farlane.Game;

/// <summary>A vehicle that goes with a bang.</summary>
public abstract class ExplodingCarAnimationControl : CarAnimationControl
{
    [Authored] ParticleSystem m_particlesExplosion = null!;

    protected override void Step()
    {
        base.Step();
        if (!m_particlesExplosion.IsPlaying)
            m_particlesExplosion.Object.Active = false;
    }

    protected void Explode()
    {
        m_particlesExplosion.Object.Active = true;
        m_particlesExplosion.Play();
    }
}
