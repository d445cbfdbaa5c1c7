namespace Farlane.Game;

/// <summary>Stands in: something on the road that hurts.</summary>
public class Hazard : SpawnableObject
{
    public CollisionResolver? CollisionResolver { get; set; }
}
