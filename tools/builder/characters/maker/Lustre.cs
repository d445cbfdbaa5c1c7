using System.Numerics;

namespace Farlane.Characters;

/// <summary>
/// What the shader of the figures makes of a surface beside its gloss. Recipes need not say it: metal is whatever is polished and has
/// a metal's colour, so that gold on a coat stays embroidery.
/// </summary>
static class Lustre
{
    const float Fur = -1, Made = 1, Metal = 2;

    const float LeastPolish = .5f;

    /// <summary>How alike two colours are in all but their brightness.</summary>
    const float Likeness = .03f;

    /// <summary>In metres, from a face that stays as it is painted to the full finish behind it.</summary>
    const float FaceToNape = .09f;

    /// <summary>Slate, steel, silver, gold, brass and copper.</summary>
    static readonly Vector3[] s_metals =
    [
        new(.36f, .42f, .50f), new(.62f, .69f, .76f), new(.81f, .85f, .89f),
        new(.95f, .74f, .23f), new(.83f, .57f, .23f), new(.76f, .44f, .24f),
    ];

    public static float Of(Solid solid, Vector3 colour, Vector3 at)
    {
        float kind = solid.IsFur ? Fur : solid.Gloss >= LeastPolish && s_metals.Any(metal => AreAlike(metal, colour)) ? Metal : Made;
        return solid.Face is { } face ? kind * Math.Clamp(face.At(at) / FaceToNape, 0, 1) : kind;
    }

    static bool AreAlike(Vector3 a, Vector3 b) => Vector3.Distance(a / Brightest(a), b / Brightest(b)) < Likeness;

    static float Brightest(Vector3 colour) => MathF.Max(MathF.Max(colour.X, colour.Y), MathF.Max(colour.Z, .01f));
}
