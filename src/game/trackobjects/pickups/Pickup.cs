namespace Farlane.Game;

/// <summary>Stands in: something that the runner collects by touching it.</summary>
public abstract class Pickup : SpawnableObject
{
    public abstract void notifyCollection();
}
