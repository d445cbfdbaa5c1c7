using System.Numerics;

namespace Farlane.Characters;

/// <summary>A ring around its own y axis.</summary>
public sealed class Hoop(Vector3 centre, float radius, float thick, Quaternion? turn = null, float oval = 1, float tall = 1)
    : Placed(centre, turn, new(radius + thick, thick * tall, (radius + thick) * MathF.Max(1, oval)))
{
    protected override float Local(Vector3 p)
    {
        float across = MathF.Sqrt(p.X * p.X + p.Z * p.Z / (oval * oval)) - radius, up = p.Y / tall;
        return MathF.Sqrt(across * across + up * up) - thick;
    }
}
