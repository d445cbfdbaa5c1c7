using System.Numerics;

namespace Farlane.Characters;

/// <summary>A flat shape pressed through everything along z, like a stencil; for paint masks.</summary>
public sealed class Stencil(Shape flat, float z) : Shape
{
    public override Box Bounds => flat.Bounds;

    public override float At(Vector3 p) => flat.At(p with { Z = z });
}
