/*
 * Builds the Shape that one recipe line asks for, placed on its piece. AddShape calls Form for
 * each open piece, copy and mirror image; Form mirrors x, scales by the head where needed, then
 * turns the copy about the piece's pivot. The pivot must be final by then, and Open sees to that
 * with the same Place. A number missing from "size" runs off the array, which ReadFile reports as
 * a RecipeError.
 */
using System.Numerics;

namespace Farlane.Characters;

// The shapes that a line of a recipe can ask for.
public sealed partial class Machine
{
    static Vector3 AxisOf(Line line) => line.Has("x") ? Vector3.UnitX : line.Has("y") ? Vector3.UnitY : Vector3.UnitZ;

    /// <summary>
    /// Relies on the order of the Bone enum from Head to EarR2. A piece without a bone is judged by
    /// its parents.
    /// </summary>
    static bool IsOnHead(Piece piece) => piece.Bone is >= Bone.Head and <= Bone.EarR2 || piece.Parent != null && IsOnHead(piece.Parent);

    /// <summary>
    /// On the head, places count in head radii from its centre: with radius .2, "at .5 0 1" is .1
    /// sideways and .2 forward. Without numbers it is the centre itself.
    /// </summary>
    Vector3 Place(float[] at, int first, float side, Piece piece)
    {
        var place = at.Length == 0 ? Vector3.Zero : new Vector3(at[first] * side, at[first + 1], at[first + 2]);
        return IsOnHead(piece) ? m_rider!.Anatomy.HeadCentre + place * m_rider.Anatomy.HeadRadius : place;
    }

    /// <param name="side">-1 gives the mirror image.</param>
    /// <param name="copy">Which of the copies set around the piece's joint.</param>
    Shape Form(Line line, Piece piece, float side, int copy)
    {
        float unit = IsOnHead(piece) ? m_rider!.Anatomy.HeadRadius : 1;
        float[] at = line.Numbers("at");
        float[] size = [.. line.Numbers("size").Select(length => length * unit)];
        float[] turn = line.Numbers("turn");
        var step = Quaternion.Identity;
        // With "around 4", copy 1 is turned by a quarter and copy 2 by a half.
        if (copy > 0)
            step = Quaternion.CreateFromAxisAngle(AxisOf(line), MathF.Tau * copy / line.Number("around"));
        Vector3 Moved(Vector3 p) => piece.Pivot + Vector3.Transform(p - piece.Pivot, step);
        // The numbers are degrees about x, y and z. A mirror image in x keeps the first and
        // negates the other two. The copy's step comes after the shape's own turn.
        var facing = step * (turn.Length == 3
            ? Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(turn[1] * side), float.DegreesToRadians(turn[0]), float.DegreesToRadians(turn[2] * side))
            : Quaternion.Identity);
        var centre = Moved(Place(at, 0, side, piece));
        float Size(int i, float otherwise) => i < size.Length ? size[i] : otherwise;
        float round = line.Number("round", .02f) * unit;
        switch (line.Word)
        {
            case "egg":
                return new Egg(centre, new(size[0], Size(1, size[0]), Size(2, size[0])), facing);
            case "slab":
                // The rounding may not exceed the smallest radius: the usual .02 becomes .01 on a
                // slab .01 thick.
                return new Slab(centre, new(size[0], size[1], size[2]), MathF.Min(round, MathF.Min(size[0], MathF.Min(size[1], size[2]))), facing);
            case "lozenge":
                return new Lozenge(centre, new(size[0], size[1], size[2]), MathF.Min(round, size[2]), facing);
            case "drum":
                return new Drum(centre, size[0], size[1], size[2], MathF.Min(round, size[2] * .9f), facing, line.Number("oval"));
            case "hoop":
                return new Hoop(centre, size[0], size[1], facing, line.Number("oval"), line.Number("tall"));
            case "half":
                float[] away = line.Numbers("away");
                // A direction, so it is mirrored and turned with the copy, but neither moved nor
                // scaled.
                return new Half(centre, Vector3.Transform(new(away[0] * side, away[1], away[2]), step));
            case "grin":
                // A grin takes no facing: "turn" does nothing to it, and a copy only shifts its
                // middle.
                var grin = new Grin(centre, size[0], size[1], size[2]);
                return line.Has("below") ? grin.Below : grin;
            case "tube":
                // Four numbers a point, x y z and radius, so eight numbers make two points.
                var points = new Vector3[at.Length / 4];
                var radii = new float[points.Length];
                for (int i = 0; i < points.Length; i++)
                    (points[i], radii[i]) = (Moved(Place(at, i * 4, side, piece)), at[i * 4 + 3] * unit);
                float[] flat = line.Numbers("flat");
                return flat.Length == 4
                    ? new Tube(points, radii, Vector3.Normalize(Vector3.Transform(new(flat[1] * side, flat[2], flat[3]), step)), flat[0])
                    : new Tube(points, radii);
            default:
                throw line.Wrong($"no shape '{line.Word}'");
        }
    }
}
