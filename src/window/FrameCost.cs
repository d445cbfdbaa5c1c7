namespace Farlane.Window;

/// <summary>What a picture asked of the GPU.</summary>
public readonly record struct FrameCost(int Draws, int Triangles)
{
    public static FrameCost operator +(FrameCost a, FrameCost b) => new(a.Draws + b.Draws, a.Triangles + b.Triangles);
}
