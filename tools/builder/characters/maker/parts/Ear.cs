using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

sealed class Ear(Figure figure, Line line, float side) : Part(figure, line)
{
    readonly Bone m_low = Of(side, Bone.EarL1, Bone.EarR1);
    readonly Bone m_high = Of(side, Bone.EarL2, Bone.EarR2);
    readonly Vector3 m_colour = line.Colour(0, figure.Skull.Colour);
    readonly Vector3 m_inner = line.Colour(1, figure.SecondFur);
    readonly Vector3 m_tip = line.Colour(2, line.Colour(0, figure.Skull.Colour));
    readonly float m_size = line.Number("size");

    public override void Make()
    {
        Action make = Line.Style switch
        {
            "long" => Long,
            "pointed" => Pointed,
            "round" => Round,
            "dish" => Dish,
            "floppy" => Floppy,
            "side" => Sideways,
            "bat" => Bat,
            "fronds" => Fronds,
            "fins" => Fins,
            _ => throw Line.Wrong($"no ears called '{Line.Style}'"),
        };
        make();
    }

    /// <summary>Lays both ear bones along the ear, whose points are told for the right side and in head radii.</summary>
    Vector3[] Along(params Vector3[] points)
    {
        Vector3[] placed = [.. points.Select(p => H(side * p.X, p.Y, p.Z))];
        for (int i = 1; i < placed.Length; i++)
            placed[i] = placed[0] + (placed[i] - placed[0]) * m_size;
        Skeleton.SetChain([placed[0], placed[placed.Length / 2], placed[^1]], m_low, m_high);
        return placed;
    }

    Solid Start(Vector3 colour, float gloss = .15f) => Put(new Solid(colour, m_low, m_high) { Cell = .015f, Gloss = gloss });

    void Long()
    {
        var p = Along(V(.4f, .72f, -.05f), V(.6f, 1.22f, -.09f), V(.76f, 1.76f, -.17f), V(.86f, 2.26f, -.34f));
        var face = Vector3.Normalize(V(side * .3f, .3f, 1));
        Vector3[] hollow = [p[0] + face * .1f * R, p[1] + face * .12f * R, p[2] + face * .12f * R, Vector3.Lerp(p[2], p[3], .4f) + face * .1f * R];
        Start(m_colour)
            .Add(new Tube(p, [.15f * R, .235f * R * m_size, .215f * R * m_size, .06f * R * m_size], face, .42f))
            .Paint(new Tube(hollow, [.1f * R, .17f * R * m_size, .14f * R * m_size, .03f * R]), m_inner)
            .Paint(new Egg(p[3], V(.42f, .5f, .5f) * R * m_size), m_tip);
    }

    void Pointed()
    {
        var p = Along(V(.55f, .62f, .02f), V(.66f, .98f, -.02f), V(.76f, 1.38f, -.1f));
        var face = Vector3.Normalize(V(side * .25f, .1f, 1));
        Vector3[] hollow = [p[0] + face * .2f * R, p[2] + face * .12f * R - V(0, .12f * R, 0)];
        Start(m_colour)
            .Add(new Tube(p, [.33f * R * m_size, .24f * R * m_size, .04f * R * m_size], face, .5f))
            .Paint(new Tube(hollow, [.22f * R * m_size, .03f * R]), m_inner)
            .Paint(new Egg(p[2], V(.24f, .28f, .3f) * R * m_size), m_tip);
    }

    void Round()
    {
        var p = Along(V(.62f, .6f, -.02f), V(.74f, .8f, -.03f), V(.86f, 1f, -.04f));
        Start(m_colour)
            .Add(new Egg(p[1], V(.34f, .34f, .13f) * R * m_size, Turn(0, side * 18, -side * 20)))
            .Paint(new Egg(p[1] + V(side * .02f, 0, .14f) * R, V(.22f, .22f, .12f) * R * m_size), m_inner);
    }

    void Dish()
    {
        var p = Along(V(.72f, .5f, -.05f), V(1f, .8f, -.06f), V(1.25f, 1.05f, -.06f));
        var facing = Turn(90, side * -12);
        Start(m_colour, .6f).Add(new Drum(p[1], .46f * R * m_size, .46f * R * m_size, .07f * R, .05f * R, facing));
        Start(m_inner, .6f).Add(new Drum(p[1] + V(0, 0, .05f) * R, .32f * R * m_size, .32f * R * m_size, .05f * R, .03f * R, facing));
    }

    void Floppy()
    {
        var p = Along(V(.7f, .6f, -.02f), V(1.08f, .56f, -.06f), V(1.26f, .12f, -.06f), V(1.2f, -.38f, 0));
        Start(m_colour)
            .Add(new Tube(p, [.16f * R, .22f * R * m_size, .27f * R * m_size, .2f * R * m_size], Vector3.Normalize(V(1, side * .5f, 0)), .45f))
            .Paint(new Egg(p[3], V(.4f, .34f, .4f) * R * m_size), m_tip);
    }

    void Sideways()
    {
        var p = Along(V(.8f, .28f, -.05f), V(1.15f, .3f, -.1f), V(1.5f, .2f, -.18f));
        Start(m_colour)
            .Add(new Tube(p, [.13f * R, .2f * R * m_size, .05f * R], Vector3.Normalize(V(0, .4f, 1)), .5f))
            .Paint(new Tube([p[0] + V(0, 0, .1f * R), p[2] + V(0, 0, .1f * R)], [.08f * R, .06f * R]), m_inner);
    }

    void Bat()
    {
        var p = Along(V(.5f, .6f, -.02f), V(.95f, 1.15f, -.1f), V(1.3f, 1.75f, -.2f));
        var face = Vector3.Normalize(V(side * .2f, 0, 1));
        Vector3[] hollow = [p[0] + face * .2f * R, p[1] + face * .23f * R, Vector3.Lerp(p[1], p[2], .6f) + face * .12f * R];
        Start(m_colour)
            .Add(new Tube(p, [.32f * R * m_size, .42f * R * m_size, .05f * R], face, .3f))
            .Cut(new Egg(p[2] + V(side * .42f, -.3f, 0) * R, V(.3f, .42f, .5f) * R), .05f * R)
            .Paint(new Tube(hollow, [.18f * R, .27f * R * m_size, .06f * R]), m_inner);
    }

    /// <summary>Feathery gills: three a side, the best thing about being an axolotl.</summary>
    void Fronds()
    {
        Along(V(.8f, .2f, -.15f), V(1.2f, .4f, -.25f), V(1.6f, .6f, -.4f));
        for (int i = 0; i < 3; i++)
        {
            float up = .62f - i * .42f;
            var root = H(side * .82f, up * .55f, -.12f);
            var tip = root + V(side * .72f, up * .8f, -.3f) * R * m_size;
            Solid frond = Start(m_colour)
                .Add(new Tube([root, Vector3.Lerp(root, tip, .55f) + V(0, .06f * R, 0), tip], [.1f * R, .12f * R, .09f * R]));
            for (int k = 1; k <= 3; k++)
                foreach (int way in (int[])[-1, 1])
                {
                    var at = Vector3.Lerp(root, tip, .2f + k * .24f);
                    frond.Add(new Tube(at, at + V(side * .1f, way * .2f, -.05f) * R * m_size, .065f * R, .05f * R), .04f * R);
                }
            frond.Paint(new Egg(tip, V(.3f, .34f, .4f) * R * m_size), m_inner);
        }
    }

    void Fins()
    {
        var p = Along(V(.8f, .1f, -.1f), V(1.2f, .25f, -.3f), V(1.55f, .45f, -.55f));
        Start(m_colour)
            .Add(new Tube(p, [.2f * R, .36f * R * m_size, .14f * R], Vector3.Normalize(V(.2f * side, 1, 0) + Vector3.UnitZ), .28f))
            .Paint(new Egg(p[2], V(.4f, .5f, .4f) * R), m_inner);
    }
}
