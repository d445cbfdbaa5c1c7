namespace Farlane.Game;

/// <summary>Something on the road that can hurt. The runner tells it by messages how a contact ended, so that the components beside it hear it too.</summary>
public class Hazard : SpawnableObject
{
    /// <summary>Decides what a contact does. Null for enemies, which decide for themselves.</summary>
    public CollisionResolver? CollisionResolver { get; set; }

    /// <summary>It has killed the runner.</summary>
    public virtual void OnKestroKill(KestroSplineTracker kestroSplineTracker)
    {
    }

    public virtual void OnStumble(KestroSplineTracker kestroSplineTracker)
    {
    }

    /// <summary>It has been destroyed; <see cref="HazardDeath"/> reads the message.</summary>
    public virtual void OnDeath(object[] onDeathParams)
    {
    }
}
