using System.Numerics;

namespace Farlane.Characters;

/// <summary>A shape made thicker or thinner: how clothes get their cut.</summary>
public sealed class Padded(Shape inner, float by) : Shape
{
    public override Box Bounds => inner.Bounds.Grown(by);

    public override float At(Vector3 p) => inner.At(p) - by;
}
