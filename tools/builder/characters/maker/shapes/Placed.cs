using System.Numerics;

namespace Farlane.Characters;

/// <summary>A shape with a place and a turn of its own.</summary>
public abstract class Placed(Vector3 centre, Quaternion? turn, Vector3 reach) : Shape
{
    readonly Quaternion m_back = Quaternion.Inverse(turn ?? Quaternion.Identity);
    readonly bool m_turned = turn is { } t && !t.IsIdentity;

    public override Box Bounds { get; } = Box.Around(centre, Reach(turn ?? Quaternion.Identity, reach));

    public sealed override float At(Vector3 p) =>
        Local(m_turned ? Vector3.Transform(p - centre, m_back) : p - centre);

    protected abstract float Local(Vector3 p);

    static Vector3 Reach(Quaternion turn, Vector3 r) =>
        Vector3.Abs(Vector3.Transform(Vector3.UnitX * r.X, turn)) +
        Vector3.Abs(Vector3.Transform(Vector3.UnitY * r.Y, turn)) +
        Vector3.Abs(Vector3.Transform(Vector3.UnitZ * r.Z, turn));
}
