using System.Numerics;

namespace Farlane.Characters;

public sealed class Slab(Vector3 centre, Vector3 half, float round, Quaternion? turn = null) : Placed(centre, turn, half)
{
    readonly Vector3 m_half = half;

    protected override float Local(Vector3 p)
    {
        var q = Vector3.Abs(p) - m_half + new Vector3(round);
        return Vector3.Max(q, Vector3.Zero).Length() + MathF.Min(MathF.Max(q.X, MathF.Max(q.Y, q.Z)), 0) - round;
    }
}
