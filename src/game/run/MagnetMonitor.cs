namespace Farlane.Game;

/// <summary>Stands in: the magnet, which does nothing.</summary>
public sealed class MagnetMonitor : MonoSingleton<MagnetMonitor>
{
    public bool IsMagnetised { get; private set; }
    public int SpawnChance => 30;

    public void Activate() => IsMagnetised = true;
}
