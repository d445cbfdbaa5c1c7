using System.Numerics;
using Farlane.Meshes;

namespace Farlane.World;

/// <summary>The one big eye that all keepers have, below a lid that frowns.</summary>
static class KeeperFace
{
    /// <summary>It looks about, and grows when it is about to strike.</summary>
    public static KeeperPiece Eye(float radius, Vector3 place, float yaw = 0) => new(Ball().Scaled(radius).Turned(yaw), place, LookIn);

    /// <summary>Blinks, and opens wide when the eye grows.</summary>
    public static KeeperPiece Lid(float radius, Vector3 place, Colour paint, float yaw = 0)
        => new(Hood().Scaled(radius * 1.14f).Paint(paint).BakeShade(0.4f, 0.5f, false).Turned(yaw), place, (act, t) =>
        {
            float closed = act == Act.Attack ? -20 * MathF.Sin(MathF.Min(t * 3.5f, MathF.PI)) : 70 * MathF.Pow(MathF.Max(MathF.Sin(t * MathF.PI + 0.5f), 0), 60);
            return LookIn(act, t) with { Pitch = yaw == 0 ? closed : -closed };
        });

    static Pull LookIn(Act act, float t) => act switch
    {
        Act.Attack => new(Growth: new(0.25f * MathF.Sin(MathF.Min(t * 3.5f, MathF.PI)))),
        Act.Left => new(Yaw: -14),
        Act.Right => new(Yaw: 14),
        _ => new(Yaw: 10 * MathF.Sin(t * 1.7f)),
    };

    /// <summary>White enamel of radius 1, a glowing amber iris, a brass rim. Looks forward.</summary>
    public static Mesh Ball() => Mesh.Join(
        Shapes.Lathe(12, new(1.22f, 0), new(1.26f, 0.2f), new(1, 0.36f)).Paint(Signal.Brass),
        Shapes.Lathe(12, new(1, 0.26f), new(0.72f, 0.58f), new(0, 0.72f)).Paint("#FFFDF2").Glowing(0.55f),
        Shapes.Lathe(10, new(0.52f, 0.6f), new(0.48f, 0.80f), new(0, 0.81f)).Paint("#FF9A2E").Glowing(0.9f),
        Shapes.Lathe(8, new(0.28f, 0.8f), new(0.25f, 0.86f), new(0, 0.87f)).Paint(Signal.Ink).Glowing(0.51f),
        Shapes.Lathe(4, new(0.12f, 0), new(0, 0.02f)).Paint(Colour.White).Glowing().At(0.16f, 0.88f, -0.16f)).Turned(0, 90);

    /// <summary>A piece of a hollow ball of radius 1 about the x axis, from behind the eye to a thick brow, which is lowest in the middle.</summary>
    public static Mesh Hood()
    {
        const int Columns = 6, Corners = 6;
        const float Back = 130;
        var hood = new Mesh();
        for (int column = 0; column <= Columns; column++)
        {
            float across = 2f * column / Columns - 1, brow = float.Lerp(20, 84, MathF.Abs(across));
            (float side, float reach) = MathF.SinCos(float.DegreesToRadians(across * 64));
            Vector3 Away(float height)
            {
                (float up, float forward) = MathF.SinCos(float.DegreesToRadians(height));
                return new(side, reach * up, reach * forward);
            }
            hood.Add(Away(brow) * 0.85f, Away(brow - 90));
            hood.Add(Away(brow), Away(brow - 90));
            foreach (float share in (ReadOnlySpan<float>)[0, 0.4f, 0.7f, 1])
                hood.Add(Away(float.Lerp(brow, Back, share)), Away(float.Lerp(brow, Back, share)));
        }
        for (int corner = 0; corner < Columns * Corners; corner++)
            if (corner % Corners is not (1 or Corners - 1))
                hood.Quad(corner, corner + 1, corner + Corners + 1, corner + Corners);
        return hood;
    }
}
