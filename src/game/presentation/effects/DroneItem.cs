namespace Farlane.Game;

/// <summary>Stands in: the drone that carries the magnet.</summary>
public sealed class DroneItem : Component
{
    public bool IsPause => false;
}
