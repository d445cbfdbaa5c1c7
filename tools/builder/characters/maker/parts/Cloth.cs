using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

/// <summary>What is worn on the body.</summary>
abstract class Cloth(Figure figure, Line line) : Part(figure, line)
{
    protected static readonly Bone[] Trunk = [Bone.Pelvis, Bone.Spine, Bone.Chest];
    protected static readonly Bone[] Flying = [Bone.Scarf1, Bone.Scarf2, Bone.Scarf3, Bone.Scarf4];

    protected Vector3 Colour { get; } = line.Colour(0, figure.Accent);
    protected Vector3 Trim { get; } = line.Colour(1, Lighter(line.Colour(0, figure.Accent)));

    /// <summary>How far a garment stands off the body.</summary>
    protected float Loose { get; } = .016f * line.Number("loose");

    protected float Waist => Height(.16f);

    /// <summary>A badge on the back, where the player looks at it for hours.</summary>
    protected void PaintEmblem(Solid cloth)
    {
        var at = V(0, Height(.58f), -Build.Chest);
        float s = .055f * (Build.Chest / .13f);
        Shape OnBack(Shape flat) => new Overlap(new Stencil(flat, at.Z), new Half(V(0, 0, -.02f), Vector3.UnitZ));
        Shape Disc(float radius) => new Egg(at, V(s * radius, s * radius, .3f));

        if (Line.Has("disc"))
            cloth.Paint(OnBack(Disc(1)), Trim);
        if (Line.Has("ring"))
            cloth.Paint(new Bitten(OnBack(Disc(1.1f)), new Egg(at, V(s * .6f, s * .6f, .5f))), Trim);
        if (Line.Has("bolt"))
            foreach (float half in (float[])[1, -1])
                cloth.Paint(OnBack(new Slab(at + V(half * s * .22f, half * s * .5f, 0), V(s * .3f, s * .7f, .3f), .001f, Turn(0, 0, -22))), Trim);
        if (Line.Has("star"))
            for (int i = 0; i < 5; i++)
                cloth.Paint(OnBack(new Tube([at, at + Clock(i * 72) * s * 1.5f], [s * .56f, s * .03f])), Trim);
        if (Line.Has("number"))
            cloth.Paint(OnBack(Disc(1.25f)), White)
                .Paint(OnBack(new Slab(at, V(s * .2f, s * .75f, .3f), .001f, Turn(0, 0, -8))), Ink);
    }
}
