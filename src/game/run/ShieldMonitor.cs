namespace Farlane.Game;

/// <summary>Stands in: the shield, which lasts until it has taken a hit.</summary>
public sealed class ShieldMonitor : MonoSingleton<ShieldMonitor>
{
    public bool IsShielded { get; private set; }
    public int SpawnChance => 30;

    public void Activate() => IsShielded = true;
    public void EndShielding() => IsShielded = false;
}
