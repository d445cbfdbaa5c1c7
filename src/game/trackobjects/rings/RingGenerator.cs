namespace Farlane.Game;

/// <summary>Stands in: the pool of ring sequences.</summary>
public sealed class RingGenerator : Component
{
    [Authored] public float RingHeightOffset { get; set; } = 0.8f;

    public RingSequence? GetFreeSequence() => new();

    public void ClearAllRings()
    {
    }
}
