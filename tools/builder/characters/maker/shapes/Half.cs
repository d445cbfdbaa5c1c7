using System.Numerics;

namespace Farlane.Characters;

/// <summary>Everything on the inner side of a plane; only for cutting and painting.</summary>
public sealed class Half(Vector3 point, Vector3 outward) : Shape
{
    readonly Vector3 m_out = Vector3.Normalize(outward);

    public override Box Bounds => new(new(-9), new(9));

    public override float At(Vector3 p) => Vector3.Dot(p - point, m_out);
}
