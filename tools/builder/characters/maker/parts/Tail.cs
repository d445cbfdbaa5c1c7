using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

sealed class Tail(Figure figure, Line line) : Part(figure, line)
{
    static readonly Bone[] s_bones = [Bone.Tail1, Bone.Tail2, Bone.Tail3];

    readonly Vector3 m_colour = line.Colour(0, figure.Fur);
    readonly Vector3 m_tip = line.Colour(1, figure.SecondFur);
    readonly float m_size = line.Number("size");

    public override void Make()
    {
        Action make = Line.Style switch
        {
            "brush" => Brush,
            "puff" => Puff,
            "thin" => Thin,
            "thick" => Thick,
            "ringed" => Ringed,
            "fin" => Fin,
            "flat" => Flat,
            "feathers" => Feathers,
            _ => throw Line.Wrong($"no tail called '{Line.Style}'"),
        };
        make();
    }

    /// <summary>A point in metres from the tail's root; z leads backwards.</summary>
    Vector3 T(float x, float y, float z) => V(x, Height(.06f) + y * m_size, -Build.Hips * .72f - z * m_size);

    /// <summary>Lays the bones along the tail.</summary>
    Vector3[] Along(params Vector3[] points)
    {
        Skeleton.SetChain(points, s_bones);
        return points;
    }

    Solid Start(float cell = .018f) => Put(new Solid(m_colour, s_bones) { Cell = cell });

    void Brush()
    {
        var p = Along(T(0, 0, 0), T(0, -.02f, .14f), T(.02f, .07f, .28f), T(.03f, .25f, .37f));
        Start().Add(new Tube(p, [.035f * m_size, .085f * m_size, .105f * m_size, .02f * m_size]))
            .Paint(new Half(T(0, .09f, .3f), V(0, -1, .6f)), m_tip);
    }

    void Puff()
    {
        Along(T(0, .02f, 0), T(0, .04f, .05f), T(0, .06f, .08f), T(0, .07f, .1f));
        Put(new Solid(m_tip, Bone.Tail1)).Add(new Egg(T(0, .05f, .06f), new(.075f * m_size)));
    }

    void Thin()
    {
        var p = Along(T(0, 0, 0), T(0, -.09f, .15f), T(0, -.12f, .3f), T(.02f, -.04f, .43f));
        Start(.014f).Add(new Tube(p, [.03f, .024f, .022f, .018f]));
        Put(new Solid(m_tip, Bone.Tail3) { Cell = .014f }).Add(new Egg(p[3], V(.04f, .055f, .04f) * m_size));
    }

    void Thick()
    {
        var p = Along(T(0, -.01f, -.02f), T(0, -.11f, .15f), T(0, -.15f, .32f), T(0, -.08f, .48f));
        Start().Add(new Tube(p, [.11f * m_size, .085f * m_size, .055f * m_size, .015f]))
            .Paint(new Half(p[2] + V(0, 0, -.02f), V(0, -.4f, 1)), m_tip);
        if (!Line.Has("spikes"))
            return;
        for (int i = 0; i < 4; i++)
        {
            var at = Vector3.Lerp(p[i / 2], p[i / 2 + 1], i % 2 * .5f + .3f);
            Put(new Solid(m_tip, s_bones[i / 2]) { Cell = .013f })
                .Add(new Tube(at + V(0, .04f, 0) * m_size, at + V(0, .15f - .02f * i, -.03f) * m_size, .045f * m_size, .008f));
        }
    }

    void Ringed()
    {
        var p = Along(T(0, 0, 0), T(0, 0, .14f), T(.01f, .1f, .26f), T(.02f, .27f, .3f));
        Solid tail = Start().Add(new Tube(p, [.04f, .065f * m_size, .07f * m_size, .05f * m_size]));
        for (int i = 0; i < 3; i++)
            tail.Paint(new Slab(Vector3.Lerp(p[i], p[i + 1], .75f), V(.3f, .024f, .3f), .001f, UpTo(p[i + 1] - p[i])), m_tip);
    }

    void Fin()
    {
        var p = Along(T(0, -.02f, -.02f), T(0, -.05f, .14f), T(0, -.01f, .28f), T(0, .06f, .4f));
        Start().Add(new Tube(p, [.09f * m_size, .07f * m_size, .045f * m_size, .02f]));
        foreach (float side in Sides)
        {
            Vector3[] fluke = [p[3] - V(0, .02f, -.03f), p[3] + V(side * .1f, .05f, -.07f) * m_size, p[3] + V(side * .19f, .12f, -.1f) * m_size];
            Put(new Solid(m_tip, Bone.Tail3) { Cell = .016f })
                .Add(new Tube(fluke, [.03f, .052f * m_size, .014f], Vector3.Normalize(V(0, .6f, .8f)), .35f));
        }
    }

    void Flat()
    {
        var p = Along(T(0, -.03f, -.02f), T(0, -.07f, .12f), T(0, -.06f, .26f), T(0, -.02f, .4f));
        Start().Add(new Tube(p, [.05f, .1f * m_size, .13f * m_size, .09f * m_size], Vector3.Normalize(V(0, 1, .2f)), .3f));
    }

    /// <summary>A fan that stands up, for whoever runs behind.</summary>
    void Feathers()
    {
        Along(T(0, .01f, 0), T(0, .07f, .07f), T(0, .16f, .13f), T(0, .27f, .19f));
        var root = T(0, 0, 0);
        foreach (int i in (int[])[-2, 2, -1, 1, 0])
        {
            var (colour, other) = i % 2 == 0 ? (m_tip, m_colour) : (m_colour, m_tip);
            var end = T(i * .1f, .3f - i * i * .03f, .17f - MathF.Abs(i) * .014f);
            Put(new Solid(colour, Bone.Tail1, Bone.Tail2) { Cell = .015f })
                .Add(new Tube([T(0, 0, -.02f), Vector3.Lerp(root, end, .6f), end],
                    [.03f, .066f * m_size, .045f * m_size], Vector3.Normalize(V(i * .12f, .5f, -1)), .24f))
                .Paint(new Half(Vector3.Lerp(root, end, .86f), root - end), Line.Colour(2, other));
        }
    }
}
