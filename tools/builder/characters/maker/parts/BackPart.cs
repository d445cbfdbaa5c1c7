using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

/// <summary>What a figure carries behind: the player looks at it all day, so it is big and says who this is.</summary>
sealed class BackPart(Figure figure, Line line) : Part(figure, line)
{
    readonly Vector3 m_colour = line.Colour(0, V(.55f, .34f, .2f));
    readonly Vector3 m_trim = line.Colour(1, Gold);
    readonly Vector3 m_third = line.Colour(2, line.Colour(1, Gold));
    readonly float m_size = line.Number("size");
    readonly float m_deep = figure.Depth(figure.Anatomy.Height(.55f), -1);

    public override void Make()
    {
        Action make = Line.Style switch
        {
            "none" => Nothing,
            "satchel" => Satchel,
            "pack" => Backpack,
            "shell" => Shell,
            "key" => WindUpKey,
            "wings" => Wings,
            "sack" => Sack,
            "tank" => Tanks,
            "jets" => Jets,
            "kite" => Kite,
            "drum" => BigDrum,
            "can" => WateringCan,
            "fin" => Fin,
            "spikes" => Spikes,
            "anchor" => Anchor,
            "rocket" => Rocket,
            "handle" => CupHandle,
            _ => throw Line.Wrong($"nothing called '{Line.Style}' to carry"),
        };
        make();
    }

    /// <summary>A point in metres from between the shoulder blades; z leads backwards.</summary>
    Vector3 B(float x, float y, float z) => V(x * m_size, Height(.55f) + y * m_size, -m_deep - .02f - z * m_size);

    Solid Start(Vector3 colour, float gloss = .2f, float cell = .017f) => Put(new Solid(colour, Bone.Chest) { Cell = cell, Gloss = gloss });

    void Straps(Vector3 colour)
    {
        foreach (float side in Sides)
            Put(new Solid(colour, Bone.Spine, Bone.Chest) { Cell = .014f }).Add(new Padded(Figure.Torso, .03f))
                .Keep(new Slab(V(side * Build.Chest * .6f, Height(.6f), 0), V(.019f, Build.Torso * .5f, .6f), .003f), .008f);
    }

    /// <summary>Behind the hip: in the player's sight and out of the way of the swinging arm.</summary>
    void Satchel()
    {
        var turned = Turn(0, 58);
        var middle = V(0, Height(.04f), 0) + Vector3.Transform(V(Build.Hips * .45f + Build.Belly * .55f + .045f, 0, 0), turned);
        Vector3 Bag(float x, float y, float z) => middle + Vector3.Transform(V(x, y, z) * m_size, turned);
        Skeleton.Set(Bone.Bag, Bag(0, .12f, 0), middle);
        Put(new Solid(m_colour, Bone.Bag) { Cell = .016f, Gloss = .35f }).Add(new Slab(middle, V(.042f, .078f, .105f) * m_size, .024f, turned));
        Put(new Solid(Darker(m_colour, .82f), Bone.Bag) { Cell = .014f, Gloss = .35f })
            .Add(new Slab(Bag(.01f, .028f, 0), V(.043f, .056f, .11f) * m_size, .02f, turned));
        Put(new Solid(m_trim, Bone.Bag) { Cell = .011f, Gloss = .9f })
            .Add(new Slab(Bag(.056f, -.012f, 0), V(.01f, .022f, .02f) * m_size, .007f, turned));
        Put(new Solid(White, Bone.Bag) { Cell = .012f })
            .Add(new Slab(Bag(-.005f, .085f, -.02f), V(.012f, .045f, .06f) * m_size, .004f, turned * Turn(12)));
        Put(new Solid(Darker(m_colour, .75f), Bone.Pelvis, Bone.Spine, Bone.Chest) { Cell = .014f }).Add(new Padded(Figure.Torso, .028f))
            .Keep(new Slab(V(0, Height(.53f), 0), V(.018f, 1, 1), .003f, Turn(0, 0, 38)), .008f)
            .Keep(new Half(V(0, Height(.1f), 0), -Vector3.UnitY), .01f);
    }

    void Backpack()
    {
        Start(m_colour).Add(new Slab(B(0, -.02f, .075f), V(.115f, .135f, .075f) * m_size, .045f))
            .Paint(new Slab(B(0, .07f, .09f), V(.2f, .07f, .2f) * m_size, .01f), Lighter(m_colour, .15f));
        Start(m_trim).Add(new Tube(B(-.12f, .145f, .07f), B(.12f, .145f, .07f), .043f * m_size, .043f * m_size));
        Start(m_third, .8f, .012f).Add(new Slab(B(0, -.04f, .15f), V(.05f, .035f, .018f) * m_size, .012f));
        Straps(Darker(m_colour));
    }

    void Shell()
    {
        Solid shell = Start(m_colour, .45f, .019f).Add(new Egg(B(0, -.06f, .015f), V(.2f, .235f, .145f) * m_size))
            .Keep(new Half(B(0, 0, -.03f), V(0, 0, 1)), .02f)
            .Paint(new Egg(B(0, -.05f, .14f), V(.07f, .078f, .08f) * m_size), m_trim);
        for (int i = 0; i < 6; i++)
        {
            var way = Clock(i * 60 + 30);
            shell.Paint(new Egg(B(way.X * .118f, -.05f + way.Y * .138f, .1f), V(.05f, .056f, .09f) * m_size), m_trim);
        }
        Start(m_third, .3f).Add(new Hoop(B(0, -.06f, -.005f), .195f * m_size, .026f * m_size, Turn(90), 1.16f));
    }

    void WindUpKey()
    {
        Start(m_trim, .9f, .012f).Add(new Tube(B(0, 0, -.02f), B(0, 0, .14f), .022f * m_size, .022f * m_size));
        foreach (float side in Sides)
            Start(m_trim, .9f, .012f).Add(new Hoop(B(side * .085f, 0, .15f), .06f * m_size, .024f * m_size, Turn(90)));
    }

    void Wings()
    {
        foreach (float side in Sides)
            for (int i = 0; i < 3; i++)
            {
                Vector3[] feather =
                [
                    B(side * .03f, .05f, 0),
                    B(side * (.15f - i * .01f), .16f - i * .09f, .06f),
                    B(side * (.29f - i * .05f), .24f - i * .16f, .09f),
                ];
                Start(i == 1 ? m_trim : m_colour, .3f, .015f)
                    .Add(new Tube(feather, [.03f * m_size, .055f * m_size, .018f * m_size], Vector3.Normalize(V(side * .3f, 0, 1)), .3f));
            }
    }

    void Sack()
    {
        Start(m_colour, .1f, .02f).Add(new Egg(B(.03f, .0f, .15f), V(.2f, .21f, .17f) * m_size))
            .Add(new Tube(B(.0f, .17f, .1f), B(-.02f, .3f, .05f), .085f * m_size, .06f * m_size), .06f)
            .Paint(new Slab(B(.05f, .03f, .3f), V(.062f, .062f, .12f) * m_size, .01f, Turn(0, 0, 9)), m_third);
        Start(m_trim).Add(new Hoop(B(-.01f, .215f, .08f), .066f * m_size, .022f * m_size, Turn(-15)));
    }

    void Tanks()
    {
        foreach (float side in Sides)
            Start(m_colour, .8f).Add(new Tube(B(side * .062f, -.1f, .07f), B(side * .062f, .09f, .07f), .058f * m_size, .058f * m_size))
                .Paint(new Half(B(0, .09f, 0), -Vector3.UnitY), m_trim)
                .Paint(new Slab(B(0, -.05f, 0), V(1, .018f, 1), .001f), m_trim);
        Straps(Ink);
    }

    void Jets()
    {
        foreach (float side in Sides)
        {
            Start(m_colour, .7f).Add(new Tube(B(side * .078f, -.08f, .07f), B(side * .078f, .1f, .06f), .058f * m_size, .045f * m_size));
            Start(m_trim, .7f).Add(new Drum(B(side * .078f, -.155f, .075f), .062f * m_size, .045f * m_size, .035f * m_size, .01f));
            Put(new Solid(m_third, Bone.Chest) { Glow = 1, Cell = .013f })
                .Add(new Egg(B(side * .078f, -.185f, .075f), V(.042f, .05f, .042f) * m_size));
        }
        Straps(Ink);
    }

    void Kite()
    {
        Half upper = new(B(0, .05f, 0), -Vector3.UnitY), lower = new(B(0, .05f, 0), Vector3.UnitY);
        Half left = new(B(0, 0, 0), Vector3.UnitX), right = new(B(0, 0, 0), -Vector3.UnitX);
        Start(m_colour, .2f, .015f).Add(new Slab(B(0, .05f, .05f), V(.155f, .155f, .012f) * m_size, .01f, Turn(10, 0, 45)))
            .Paint(left, m_trim)
            .Paint(new Overlap(lower, right), m_third)
            .Paint(new Overlap(upper, left), m_third);
    }

    void BigDrum()
    {
        Start(m_colour, .4f).Add(new Drum(B(0, -.02f, .1f), .17f * m_size, .17f * m_size, .1f * m_size, .02f, Turn(90)));
        foreach (float z in (float[])[.015f, .19f])
            Start(m_trim, .8f).Add(new Hoop(B(0, -.02f, z), .17f * m_size, .018f, Turn(90)));
        Start(White).Add(new Drum(B(0, -.02f, .194f), .155f * m_size, .155f * m_size, .012f, .006f, Turn(90)))
            .Paint(new Egg(B(0, -.02f, .2f), V(.07f, .07f, .1f) * m_size), m_third);
    }

    void WateringCan()
    {
        Start(m_colour, .6f).Add(new Drum(B(0, -.03f, .1f), .1f * m_size, .09f * m_size, .1f * m_size, .015f))
            .Paint(new Slab(B(0, -.03f, 0), V(1, .02f, 1), .001f), m_trim);
        Start(m_colour, .6f, .013f).Add(new Tube(B(.08f, -.08f, .1f), B(.2f, .09f, .11f), .024f * m_size, .018f * m_size));
        Start(m_trim, .6f, .013f).Add(new Drum(B(.215f, .11f, .112f), .022f * m_size, .045f * m_size, .018f * m_size, .006f, Turn(0, 0, -40)));
        Start(m_trim, .6f, .012f).Add(new Hoop(B(-.08f, -.02f, .1f), .06f * m_size, .014f, Turn(90)));
    }

    void Fin() => Start(m_colour, .4f)
        .Add(new Tube([B(0, -.1f, -.02f), B(0, .04f, .1f), B(0, .14f, .24f)], [.1f * m_size, .1f * m_size, .02f], Vector3.UnitX, .3f))
        .Paint(new Egg(B(0, .14f, .24f), new(.1f * m_size)), m_trim);

    void Spikes()
    {
        for (int i = 0; i < 4; i++)
            Put(new Solid(i % 2 == 0 ? m_colour : m_trim, i < 2 ? Bone.Chest : Bone.Spine) { Cell = .015f })
                .Add(new Tube(B(0, .15f - i * .1f, -.02f), B(0, .2f - i * .1f, .13f - MathF.Abs(i - 1) * .02f), .058f * m_size, .01f));
    }

    void Anchor()
    {
        Vector3[] flukes = [B(-.14f, -.05f, .05f), B(-.09f, -.135f, .05f), B(0, -.165f, .05f), B(.09f, -.135f, .05f), B(.14f, -.05f, .05f)];
        Start(m_colour, .7f)
            .Add(new Tube(B(0, .14f, .04f), B(0, -.15f, .05f), .024f * m_size, .028f * m_size))
            .Add(new Tube(B(-.075f, .09f, .04f), B(.075f, .09f, .04f), .02f * m_size, .02f * m_size))
            .Add(new Tube(flukes, [.01f, .028f * m_size, .03f * m_size, .028f * m_size, .01f]), .01f);
        Start(m_trim, .8f, .012f).Add(new Hoop(B(0, .175f, .04f), .038f * m_size, .014f, Turn(90)));
    }

    void Rocket()
    {
        Solid tube = Start(m_colour, .5f).Add(new Tube(B(0, -.1f, .07f), B(0, .14f, .07f), .066f * m_size, .066f * m_size));
        foreach (float y in (float[])[0, .09f, -.09f])
            tube.Paint(new Slab(B(0, y, 0), V(1, .02f, 1), .001f, Turn(0, 0, 28)), m_trim);
        Start(m_third, .5f).Add(new Drum(B(0, .25f, .07f), .088f * m_size, .012f, .07f * m_size, .008f));
        Start(V(.55f, .38f, .22f)).Add(new Tube(B(.0f, -.12f, .03f), B(0, -.34f, .03f), .012f, .012f));
    }

    /// <summary>For those who are crockery.</summary>
    void CupHandle() => Start(m_colour, .9f).Add(new Hoop(B(0, .05f, .05f), .13f * m_size, .032f * m_size, Turn(0, 0, 90)));
}
