/*
 * Measures the signed distance from a point to a rhombus plate with rounded edges, negative
 * inside.
 */
using System.Numerics;

namespace Farlane.Characters;

/// <summary>A lozenge with thickness along z: eyes, gems, stars with four points.</summary>
public sealed class Lozenge(Vector3 centre, Vector3 radii, float round, Quaternion? turn = null) : Placed(centre, turn, radii)
{
    readonly Vector3 m_half = radii;

    protected override float Local(Vector3 p)
    {
        float slant = MathF.Sqrt(m_half.X * m_half.X + m_half.Y * m_half.Y);
        // Distance to the slanted edge: radii 3 and 4 give -2.4 at the centre and 0 at the corner
        // x = 3.
        float side = (MathF.Abs(p.X) * m_half.Y + MathF.Abs(p.Y) * m_half.X - m_half.X * m_half.Y) / slant;
        var q = new Vector2(side + round, MathF.Abs(p.Z) - m_half.Z + round);
        return Vector2.Max(q, Vector2.Zero).Length() + MathF.Min(MathF.Max(q.X, q.Y), 0) - round;
    }
}
