namespace Farlane.Game;

/// <summary>Stands in: a power-up on the road.</summary>
public abstract class Powerup : Pickup
{
    public TrackEntity.Kind PowerupType { get; set; }
}
