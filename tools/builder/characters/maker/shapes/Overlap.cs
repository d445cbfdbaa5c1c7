using System.Numerics;

namespace Farlane.Characters;

/// <summary>What two shapes have in common; for paint masks.</summary>
public sealed class Overlap(Shape a, Shape b) : Shape
{
    public override Box Bounds => new(Vector3.Max(a.Bounds.Min, b.Bounds.Min), Vector3.Min(a.Bounds.Max, b.Bounds.Max));

    public override float At(Vector3 p) => MathF.Max(a.At(p), b.At(p));
}
