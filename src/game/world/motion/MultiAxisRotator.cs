namespace Farlane.Game;

/// <summary>Tumbles the effect on its object while that plays; weak machines go without.</summary>
public sealed class MultiAxisRotator : Component
{
    [Authored] float m_multiplier = 1;
    [Authored] Vector3 m_angleVelocity;

    ParticleSystem m_particles = null!;

    protected override void Wake() => m_particles = Need<ParticleSystem>();

    protected override void Step()
    {
        if (m_particles.IsPlaying && !FeatureSupport.IsLowEndDevice())
            Transform.Turn(Quaternion.Slerp(Quaternion.Identity, Maths.FromAngles(m_angleVelocity), Math.Min(1, Time.Delta * m_multiplier)));
    }
}
