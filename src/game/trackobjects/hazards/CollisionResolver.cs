namespace Farlane.Game;

/// <summary>The rule by which one kind of hazard turns a contact into an outcome.</summary>
public abstract class CollisionResolver(CollisionResolver.ResolutionType defaultResolution)
{
    public enum ResolutionType
    {
        Nothing,
        KestroDeath,

        /// <summary>The hazard is destroyed, enemy or not.</summary>
        EnemyDeath,
        KestroStumble,
        KestroKnockedLeft,
        KestroKnockedRight,
        KestroDieForwards,
    }

    /// <summary>The last outcome.</summary>
    public ResolutionType Resolution { get; set; } = defaultResolution;

    public ResolutionType Resolve(MotionState? state, bool heldRings, bool ghosted)
    {
        ProcessMotionState(state, heldRings, ghosted);
        return Resolution;
    }

    /// <summary>Sets <see cref="Resolution"/>.</summary>
    public virtual void ProcessMotionState(MotionState? state, bool heldRings, bool ghosted)
    {
    }
}
