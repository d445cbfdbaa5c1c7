using System.Numerics;

namespace Farlane.Characters;

/// <summary>The first shape without the second; for paint masks.</summary>
public sealed class Bitten(Shape a, Shape b) : Shape
{
    public override Box Bounds => a.Bounds;

    public override float At(Vector3 p) => MathF.Max(a.At(p), -b.At(p));
}
