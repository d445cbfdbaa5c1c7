namespace Farlane.Game;

/// <summary>Stands in: what touching a hazard does.</summary>
public abstract class CollisionResolver
{
    public enum ResolutionType
    {
        Nothing,
        KestroDeath,
        EnemyDeath,
        KestroStumble,
        KestroKnockedLeft,
        KestroKnockedRight,
        KestroDieForwards,
    }

    public ResolutionType Resolve(MotionState state, bool heldRings, bool ghosted) => ResolutionType.KestroDeath;
}
