using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

/// <summary>
/// A free piece for guests: "shape egg steel at .1 .4 -.2 size .1 .1 .1 on head turn 0 0 30".
/// Measured in head radii from the head's middle on the head, else in metres from the middle of the body.
/// </summary>
sealed class FreeShape(Figure figure, Line line) : Part(figure, line)
{
    public override void Make()
    {
        bool isOnHead = Line.Has("head");
        Vector3 at = Three("at"), size = Three("size") * (isOnHead ? R : 1);
        var bone = isOnHead ? Bone.Head : Line.Has("hips") ? Bone.Pelvis : Bone.Chest;
        var solid = new Solid(Line.Colour(0, Figure.Accent), bone)
        {
            Cell = Math.Clamp(size.Length() * .14f, .011f, .02f),
            Gloss = Line.Number("gloss", .3f),
            Glow = Line.Number("glow", 0),
        };
        Put(solid).Add(ShapeAt(isOnHead ? H(at.X, at.Y, at.Z) : V(at.X, Height(.5f) + at.Y, at.Z), size));
    }

    Shape ShapeAt(Vector3 centre, Vector3 half)
    {
        var facing = Line.Numbers("turn") is [var x, var y, var z] ? Turn(x, y, z) : Quaternion.Identity;
        float thin = MathF.Min(half.X, MathF.Min(half.Y, half.Z));
        return Line.Style switch
        {
            "egg" => new Egg(centre, half, facing),
            "slab" => new Slab(centre, half, thin * Line.Number("round", .5f), facing),
            "drum" => new Drum(centre, half.X, half.Z, half.Y, MathF.Min(thin * .3f, .02f), facing),
            "hoop" => new Hoop(centre, half.X, half.Y, facing),
            "horn" => new Tube(centre, centre + Vector3.Transform(Vector3.UnitY * half.Y, facing), half.X, half.Z),
            _ => throw Line.Wrong($"no shape '{Line.Style}'"),
        };
    }

    Vector3 Three(string name) => Line.Numbers(name) is [var x, var y, var z] ? V(x, y, z) : throw Line.Wrong($"'{name}' needs three numbers");
}
