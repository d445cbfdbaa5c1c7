using System.Numerics;

namespace Farlane.Characters;

/// <summary>A drum, cup or cone around its own y axis, with a rounded rim.</summary>
public sealed class Drum(Vector3 centre, float bottom, float top, float half, float round = .01f, Quaternion? turn = null, float oval = 1)
    : Placed(centre, turn, new(MathF.Max(bottom, top), half, MathF.Max(bottom, top) * MathF.Max(1, oval)))
{
    protected override float Local(Vector3 p)
    {
        float h = half - round, r1 = MathF.Max(bottom - round, 0), r2 = MathF.Max(top - round, 0);
        var q = new Vector2(MathF.Sqrt(p.X * p.X + p.Z * p.Z / (oval * oval)), p.Y);
        var edge = new Vector2(r2, h);
        var side = new Vector2(r2 - r1, 2 * h);
        var cap = new Vector2(q.X - MathF.Min(q.X, q.Y < 0 ? r1 : r2), MathF.Abs(q.Y) - h);
        var wall = q - edge + side * Math.Clamp(Vector2.Dot(edge - q, side) / side.LengthSquared(), 0, 1);
        float sign = wall.X < 0 && cap.Y < 0 ? -1 : 1;
        return sign * MathF.Sqrt(MathF.Min(cap.LengthSquared(), wall.LengthSquared())) - round;
    }
}
