/*
 * Checks for a fresh press of Space in each Step and then asks ParticleManager for both effects at
 * once, so holding the key does not repeat them.
 */
namespace Farlane.Game;

/// <summary>Space plays two pooled effects at the origin.</summary>
public sealed class AutoTestParticleManager : Component
{
    [Authored] ParticleConfig Partcile1 = null!;
    [Authored] ParticleConfig Partcile2 = null!;

    protected override void Step()
    {
        if (!Input.IsPressed(Key.Space))
            return;
        ParticleManager.Instance.PlayParticle(Partcile1, Vector3.Zero);
        ParticleManager.Instance.PlayParticle(Partcile2, Vector3.Zero);
    }
}
