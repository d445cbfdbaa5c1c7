namespace Farlane.Game;

/// <summary>Stands in: plays the effects on the runner.</summary>
public sealed class KestroRenderManager : Component
{
    public void playRingStreakParticles() => Kestro.ParticleController?.m_RingStreakParticles?.Play();

    public void playVKRCollectedParticles() => Kestro.ParticleController?.m_VKRGetParticles?.Play();

    public void playGCCCollectedParticles() => Kestro.ParticleController?.m_GCCGetParticles?.Play();
}
