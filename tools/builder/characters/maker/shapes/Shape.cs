using System.Numerics;

namespace Farlane.Characters;

/// <summary>A body told by the distance to its surface: negative inside, positive outside, in metres.</summary>
public abstract class Shape
{
    public abstract Box Bounds { get; }

    public abstract float At(Vector3 p);

    /// <summary>The gradient: points away from the surface, of length 1 where distances are exact.</summary>
    public Vector3 Slope(Vector3 p)
    {
        const float e = .0012f;
        return new Vector3(
            At(p with { X = p.X + e }) - At(p with { X = p.X - e }),
            At(p with { Y = p.Y + e }) - At(p with { Y = p.Y - e }),
            At(p with { Z = p.Z + e }) - At(p with { Z = p.Z - e })) / (2 * e);
    }

    /// <summary>The smaller of two distances, with the crease between the two bodies filled by <paramref name="soft"/>.</summary>
    public static float Join(float a, float b, float soft)
    {
        if (soft <= 0)
            return MathF.Min(a, b);
        float h = MathF.Max(soft - MathF.Abs(a - b), 0) / soft;
        return MathF.Min(a, b) - h * h * soft * .25f;
    }
}
