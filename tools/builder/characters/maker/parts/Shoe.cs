using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

sealed class Shoe(Figure figure, Line line, float side) : Part(figure, line)
{
    static readonly Half s_aboveGround = new(V(0, .002f, 0), -Vector3.UnitY);

    /// <summary>Uppers end above the sole, or both would fight for the same plane.</summary>
    static readonly Half s_aboveSole = new(V(0, .016f, 0), -Vector3.UnitY);

    readonly Bone m_bone = Of(side, Bone.FootL, Bone.FootR);
    readonly Vector3 m_colour = line.Colour(0, figure.Accent);
    readonly Vector3 m_sole = line.Colour(1, White);
    readonly Vector3 m_trim = line.Colour(2, line.Colour(1, White));
    readonly float m_size = figure.Anatomy.Build.Foot;
    readonly float m_x = figure.Anatomy.Heel(side).X + side * .008f;

    public override void Make()
    {
        Action make = Line.Style switch
        {
            "bird" => BirdsFoot,
            "paw" => Paw,
            "hoof" => Hoof,
            "flipper" => Flipper,
            "boot" => Boot,
            "metal" => Metal,
            "wheel" => Wheels,
            _ => Runner,
        };
        make();
    }

    /// <summary>Seen from below at every step: there it takes the colour of the shoe and has a tread, or it would outshine the runner.</summary>
    Solid Sole()
    {
        Solid sole = Put(new Solid(m_sole, m_bone) { Cell = .017f });
        Vector3 below = Darker(Vector3.Lerp(m_sole, m_colour, .6f));
        sole.Paint(new Slab(V(m_x, 0, .04f * m_size), V(.2f, .009f, .3f), .001f), below);
        foreach (float z in (float[])[-.06f, 0, .06f, .12f])
            sole.Paint(new Slab(V(m_x, 0, z * m_size), V(.2f, .008f, .013f * m_size), .001f), Darker(below));
        return sole;
    }

    Solid Upper() => Put(new Solid(m_colour, m_bone) { Cell = .017f, Gloss = .35f });

    void BirdsFoot()
    {
        Solid foot = Put(new Solid(m_colour, m_bone) { Cell = .015f });
        foreach (float toe in (float[])[-32, 0, 32, 180])
        {
            var way = Heading(toe + side * 8);
            float length = toe == 180 ? .08f : .17f;
            foot.Add(new Tube([V(m_x, .06f, 0), V(m_x, .03f, 0) + way * .05f * m_size, V(m_x, .022f, 0) + way * length * m_size],
                [.026f, .026f, .022f * m_size]), .02f);
        }
    }

    void Paw()
    {
        Solid paw = Upper().Add(new Egg(V(m_x, .05f, .045f * m_size), V(.068f, .062f, .125f) * m_size));
        foreach (int toe in (int[])[-1, 0, 1])
        {
            var tip = V(m_x + toe * .038f * m_size, .035f, .145f * m_size - MathF.Abs(toe) * .012f);
            paw.Add(new Egg(tip, V(.025f, .032f, .032f) * m_size), .012f);
        }
        paw.Keep(s_aboveGround, .01f);
    }

    void Hoof() => Upper()
        .Add(new Drum(V(m_x, .045f, .03f), .085f * m_size, .06f * m_size, .044f, .014f, null, 1.25f))
        .Cut(new Slab(V(m_x, .02f, .14f * m_size), V(.007f, .05f, .05f), .004f), .01f);

    void Flipper() => Upper()
        .Add(new Egg(V(m_x, .045f, 0), V(.055f, .05f, .07f) * m_size))
        .Add(new Slab(V(m_x + side * .015f, .022f, .12f * m_size), V(.085f * m_size, .02f, .11f * m_size), .018f, Turn(0, side * 10)), .06f)
        .Keep(s_aboveGround, .01f);

    void Boot()
    {
        // Wide enough for a trouser leg inside.
        float shaft = MathF.Max(.062f * m_size, Build.Leg + .026f);
        Upper().Add(new Egg(V(m_x, .07f, .05f * m_size), V(.07f, .07f, .125f) * m_size))
            .Add(new Drum(V(m_x, .115f, -.005f), shaft, shaft * 1.05f, .085f, .02f), .05f)
            .Keep(s_aboveSole);
        Put(new Solid(m_trim, m_bone) { Cell = .015f }).Add(new Hoop(V(m_x, .195f, -.005f), shaft, .02f));
        Sole().Add(new Drum(V(m_x, .016f, .04f * m_size), .076f * m_size, .073f * m_size, .017f, .008f, null, 1.95f));
        if (Line.Has("bells"))
            Put(new Solid(Gold, m_bone) { Cell = .013f, Gloss = .9f }).Add(new Egg(V(m_x, .165f, shaft + .025f), new(.034f)))
                .Paint(new Slab(V(m_x, .158f, shaft + .06f), V(.022f, .006f, .03f), .002f), Ink);
    }

    void Metal()
    {
        Put(new Solid(m_colour, m_bone) { Gloss = .7f })
            .Add(new Slab(V(m_x, .06f, .04f * m_size), V(.07f * m_size, .055f, .13f * m_size), .035f))
            .Keep(s_aboveGround);
        Put(new Solid(m_trim, m_bone) { Gloss = .7f }).Add(new Slab(V(m_x, .03f, .15f * m_size), V(.074f * m_size, .03f, .035f), .018f));
    }

    void Wheels()
    {
        Upper().Add(new Egg(V(m_x, .1f, .03f * m_size), V(.06f, .055f, .11f) * m_size))
            .Add(new Drum(V(m_x, .14f, 0), .055f, .06f, .06f, .015f), .04f);
        foreach (float z in (float[])[-.05f, .09f])
            Put(new Solid(m_sole, m_bone) { Gloss = .6f, Glow = .5f }).Add(new Hoop(V(m_x, .038f, z * m_size), .024f, .017f, Turn(0, 0, 90)));
    }

    /// <summary>Tall tongue, thick pale sole turned up at both ends, a stripe that flashes at each step.</summary>
    void Runner()
    {
        Upper().Add(new Egg(V(m_x, .062f, .065f * m_size), V(.066f, .062f, .115f) * m_size))
            .Add(new Egg(V(m_x, .085f, -.02f), V(.06f, .075f, .072f) * m_size), .05f)
            .Keep(s_aboveSole)
            .Paint(new Slab(V(m_x, .1f, .015f), V(.2f, .2f, .018f), .002f, Turn(-28)), m_trim)
            .Paint(new Egg(V(m_x, .04f, .19f * m_size), V(.08f, .07f, .075f) * m_size), m_trim);
        Sole().Add(new Egg(V(m_x, .012f, .045f * m_size), V(.076f, .046f, .152f) * m_size))
            .Keep(new Half(V(m_x, .03f, 0), V(0, 1, -.06f)), .012f)
            .Keep(s_aboveGround, .008f);
        Put(new Solid(Line.Colour(3, White), m_bone) { Cell = .015f }).Add(new Hoop(V(m_x, .142f, -.012f), Build.Leg * .84f, .019f));
    }
}
