namespace Farlane.Game;

/// <summary>Stands in: the double score, which does nothing.</summary>
public sealed class X2PickupMonitor : MonoSingleton<X2PickupMonitor>
{
    public int SpawnChance => 30;

    public void Activate() { }
}
