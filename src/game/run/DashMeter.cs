namespace Farlane.Game;

/// <summary>Stands in: the meter that rings fill for a dash.</summary>
public sealed class DashMeter : MonoSingleton<DashMeter>
{
    public bool IsDashing => false;
    public bool isActionSetPiece { get; set; }
}
