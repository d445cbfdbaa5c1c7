namespace Farlane.Game;

/// <summary>A plate of thorns. Whoever runs into it falls forwards; it breaks only in a dash.</summary>
public sealed class ObstacleLurvo : Obstacle
{
    [Authored] ParticleSystem? m_dashingDeathParticleFX;

    public override void OnDeath(object[] onDeathParams)
    {
        if (HazardDeath.Of(onDeathParams) is { IsCleared: false } death)
            FireDashingParticleFX(m_dashingDeathParticleFX, death.Runner);
        DestroySelf();
    }

    protected override void Wake() => CollisionResolver = new ObstacleLurvoCollisionResolver();

    public sealed class ObstacleLurvoCollisionResolver() : SmallObstacleResolver(ResolutionType.KestroDieForwards);
}
