namespace Farlane.Game;

/// <summary>Stands in: the rings that the runner holds.</summary>
public sealed class RingStorage : Component
{
    public static int HeldRings { get; set; }
}
