using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

sealed class Hat(Figure figure, Line line) : Part(figure, line)
{
    static readonly Vector3 s_leaf = V(.35f, .67f, .27f);

    /// <summary>Hats sit a little back, so that the face stays open.</summary>
    static readonly Quaternion s_tilt = Turn(-9);

    readonly Vector3 m_colour = line.Colour(0, figure.Accent);
    readonly Vector3 m_trim = line.Colour(1, White);
    readonly Vector3 m_third = line.Colour(2, line.Colour(1, White));

    /// <summary>Between a frog's eyes there is room for a small hat only.</summary>
    readonly float m_size = line.Number("size") * (figure.IsFrog ? .66f : 1);

    Vector3 Seat => Figure.IsFrog ? H(0, .5f, -.3f) : H(0, .62f, -.05f);

    public override void Make()
    {
        Action make = Line.Style switch
        {
            "cap" => Cap,
            "beanie" => Beanie,
            "santa" or "nightcap" => StockingCap,
            "top" => TopHat,
            "bowler" => Bowler,
            "brim" => BroadBrim,
            "witch" => WitchHat,
            "tricorn" => Tricorn,
            "captain" => CaptainsCap,
            "crown" => Crown,
            "helmet" => Helmet,
            "leather" => LeatherHelmet,
            "knight" => KnightsHelmet,
            "diver" => DiversHelmet,
            "pot" => FlowerPot,
            "tree" => FirTree,
            "pumpkin" => Pumpkin,
            "box" => Parcel,
            "acorn" => Acorn,
            "party" => PartyHat,
            "hood" => Hood,
            "mask" => WrestlersMask,
            "lid" => Lid,
            "flower" => FlowerInHair,
            "bow" => Bow,
            "band" => HeadBand,
            "phones" => Headphones,
            "goggles" => Goggles,
            "aerial" => Aerial,
            "chimney" => Chimney,
            "moon" => Moon,
            _ => throw Line.Wrong($"no hat called '{Line.Style}'"),
        };
        make();
    }

    /// <summary>A point on the hat, in head radii from where it sits.</summary>
    Vector3 Up(float x, float y, float z) => Seat + Vector3.Transform(V(x, y, z) * R * m_size, s_tilt);

    Solid Rigid(Vector3 colour, float gloss = .2f, float cell = .018f) => Put(new Solid(colour, Bone.Head) { Cell = cell, Gloss = gloss });

    /// <summary>What bends in the wind.</summary>
    Solid Floppy(Vector3 colour, float cell) => Put(new Solid(colour, Bone.Head, Bone.Top1, Bone.Top2) { Cell = cell });

    /// <summary>Covers the skull down to a height.</summary>
    Solid Shell(Vector3 colour, float rise, float low, float gloss = .2f) => Rigid(colour, gloss)
        .Add(new Padded(Figure.Skull, rise * R))
        .Keep(new Half(H(0, low, -.1f), V(0, -1, .28f)), .08f * R);

    /// <summary>A strap around the whole head, at one height in front and another behind.</summary>
    void Strap(Vector3 colour, float front, float behind, float wide, float rise = 0)
    {
        Vector3 At(int i) => OnHead(i * 20, front + (behind - front) * (1 - MathF.Cos(i * MathF.PI / 9)) / 2, rise - .02f);
        Vector3[] around = [.. Enumerable.Range(0, 19).Select(At)];
        Rigid(colour, .3f, .013f).Add(new Tube(around, [.. around.Select(_ => wide * R)]));
    }

    /// <summary>A flat round piece, such as a brim.</summary>
    Drum Disc(float y, float bottom, float top, float half, float round)
        => new(Up(0, y, 0), bottom * R * m_size, top * R * m_size, half * R, round, s_tilt);

    /// <summary>A crown whose height grows with the hat, too.</summary>
    Drum Pot(float y, float bottom, float top, float half, float round)
        => new(Up(0, y, 0), bottom * R * m_size, top * R * m_size, half * R * m_size, round, s_tilt);

    Egg Dome(float y, float wide, float tall) => new(Up(0, y, 0), V(wide, tall, wide) * R * m_size, s_tilt);

    /// <summary>A mask for a band around the hat.</summary>
    Slab Ribbon(float y, float half) => new(Up(0, y, 0), V(2, half, 2) * R, .001f, s_tilt);

    /// <summary>A mask for a stripe from the brow to the nape.</summary>
    Slab Stripe(float half) => new(H(0, 1, -.4f), V(half, 2, 2) * R, .001f);

    /// <summary>Only what is in front of the brow.</summary>
    Half BeforeBrow() => new(H(0, .4f, .6f), V(0, 0, -1));

    void Cap()
    {
        Shell(m_colour, .13f, .36f).Paint(Stripe(.05f), m_trim);
        Rigid(m_trim).Add(new Egg(H(0, .48f, .98f), V(.68f, .09f, .55f) * R, Turn(12))).Keep(BeforeBrow(), .02f);
        Rigid(m_trim, .2f, .012f).Add(new Egg(H(0, 1.08f, -.06f), new(.1f * R)));
    }

    void Beanie()
    {
        Vector3[] top = [H(0, 1f, -.1f), H(0, 1.13f, -.12f), H(0, 1.28f, -.14f)];
        KnittedCap();
        Skeleton.SetChain(top, Bone.Top1, Bone.Top2);
        Bobble(top[2], .3f);
    }

    void StockingCap()
    {
        Vector3[] top = [H(0, .86f, -.12f), H(.3f, 1.36f, -.45f), H(.78f, 1.28f, -.95f)];
        KnittedCap();
        Skeleton.SetChain(top, Bone.Top1, Bone.Top2);
        Floppy(m_colour, .019f).Add(new Tube(top, [.68f * R, .36f * R, .12f * R]));
        Bobble(top[2], .25f);
    }

    void KnittedCap()
    {
        Shell(m_colour, .14f, .3f);
        Rigid(m_trim).Add(new Padded(Figure.Skull, .21f * R))
            .Keep(new Slab(H(0, .42f, -.1f), V(2, .15f, 2) * R, .05f * R, Turn(-15.6f)), .05f * R);
    }

    void Bobble(Vector3 at, float radius) => Put(new Solid(m_third, Bone.Top2) { Cell = .017f }).Add(new Egg(at, new(radius * R)));

    void TopHat()
    {
        Rigid(m_colour, .35f).Add(Disc(.1f, 1.02f, .98f, .055f, .04f * R));
        Rigid(m_colour, .35f).Add(Pot(.62f, .62f, .74f, .56f, .05f * R)).Paint(Ribbon(.3f, .12f), m_trim);
    }

    void Bowler()
    {
        Rigid(m_colour, .35f).Add(Disc(.1f, .92f, .97f, .05f, .04f * R));
        Rigid(m_colour, .35f).Add(Dome(.3f, .68f, .55f)).Keep(new Half(Up(0, .1f, 0), -Vector3.UnitY)).Paint(Ribbon(.2f, .09f), m_trim);
    }

    void BroadBrim()
    {
        Rigid(m_colour).Add(Disc(.06f, 1.42f, 1.36f, .06f, .05f * R));
        Rigid(m_colour).Add(Dome(.2f, .76f, .58f)).Keep(new Half(Up(0, .05f, 0), -Vector3.UnitY)).Paint(Ribbon(.2f, .11f), m_trim);
    }

    void WitchHat()
    {
        Vector3[] point = [Up(0, .1f, 0), Up(.05f, .8f, -.05f), Up(.28f, 1.35f, -.3f), Up(.7f, 1.45f, -.6f)];
        Skeleton.SetChain([point[1], point[2], point[3]], Bone.Top1, Bone.Top2);
        Rigid(m_colour).Add(Disc(.1f, 1.45f, 1.38f, .055f, .045f * R));
        Floppy(m_colour, .019f)
            .Add(new Tube(point, [.78f * R, .46f * R, .24f * R, .05f * R]))
            .Keep(new Half(point[0], -Vector3.UnitY))
            .Paint(Ribbon(.26f, .13f), m_trim);
        Rigid(m_third, .8f, .012f).Add(new Slab(Up(0, .27f, .76f), V(.17f, .15f, .06f) * R, .02f * R, s_tilt));
    }

    /// <summary>A wide cup that three cuts leave triangular, one corner in front.</summary>
    void Tricorn()
    {
        Solid brim = Rigid(m_colour).Add(Pot(.32f, .8f, 1.5f, .36f, .05f * R));
        Solid hollow = new Solid(m_colour).Add(Pot(.46f, .7f, 1.38f, .36f, .01f));
        foreach (float side in (float[])[0, 120, 240])
        {
            var way = Vector3.Transform(V(0, 0, -1), Turn(0, side));
            var outward = Vector3.Transform(way - V(0, .2f, 0), s_tilt);
            brim.Keep(new Half(Up(way.X * .94f, .3f, way.Z * .94f), outward), .1f * R);
            hollow.Keep(new Half(Up(way.X * .82f, .3f, way.Z * .82f), outward), .1f * R);
        }
        brim.Cut(hollow).Paint(new Half(Up(0, .56f, 0), Vector3.Transform(-Vector3.UnitY, s_tilt)), m_trim);
        Rigid(m_colour).Add(Dome(.22f, .74f, .55f));
        // The mark on the back flap: a crossed pair of oars.
        foreach (float side in Sides)
            Rigid(m_third, .2f, .011f).Add(new Tube(Up(-side * .26f, .22f, -.98f), Up(side * .26f, .5f, -1f), .045f * R, .065f * R));
    }

    void CaptainsCap()
    {
        Rigid(Ink, .8f).Add(new Egg(H(0, .67f, .92f), V(.7f, .08f, .5f) * R, Turn(22))).Keep(BeforeBrow(), .02f);
        Rigid(m_trim, .5f).Add(Disc(.12f, .86f, .9f, .16f, .05f * R));
        Rigid(m_colour).Add(new Drum(Up(0, .42f, -.02f), .88f * R * m_size, 1.16f * R * m_size, .17f * R, .1f * R, s_tilt));
        Rigid(m_third, .8f, .012f).Add(new Hoop(Up(0, .36f, .98f), .13f * R, .05f * R, Turn(80)));
    }

    void Crown()
    {
        Solid crown = Rigid(m_colour, .85f).Add(Pot(.3f, .56f, .68f, .3f, .02f * R)).Cut(Pot(.45f, .48f, .6f, .4f, .01f));
        for (int i = 0; i < 6; i++)
        {
            var way = Heading(i * 60);
            crown.Cut(new Egg(Up(way.X * .64f, .64f, way.Z * .64f), new(.2f * R * m_size)));
            Rigid(m_trim, .9f, .011f).Add(new Egg(Up(way.X * .64f, .24f, way.Z * .64f), new(.075f * R)));
        }
    }

    void Helmet()
    {
        Shell(m_colour, .17f, .1f, .8f).Paint(Stripe(.2f), m_trim).Paint(Stripe(.07f), m_third);
        Rigid(V(.16f, .2f, .3f), 1).Add(new Padded(Figure.Skull, .2f * R))
            .Keep(new Slab(H(0, .72f, .8f), V(.8f, .17f, .7f) * R, .05f * R, Turn(-30)), .03f * R);
        Rigid(m_trim, .6f).Add(new Slab(H(0, .98f, -.66f), V(.1f, .22f, .42f) * R, .06f * R, Turn(35)));
    }

    void LeatherHelmet()
    {
        Shell(m_colour, .13f, .2f, .3f);
        foreach (float side in Sides)
        {
            var facing = Turn(46, side * 22);
            Rigid(m_colour, .3f).Add(new Egg(H(side * .96f, -.08f, .02f), V(.15f, .42f, .34f) * R));
            Rigid(m_trim, .9f).Add(new Hoop(OnHead(side * 24, 44, .13f), .22f * R, .065f * R, facing));
            Rigid(m_third, 1, .013f).Add(new Egg(OnHead(side * 24, 44, .12f), V(.2f, .09f, .2f) * R, facing));
        }
        Rigid(Darker(m_colour)).Add(new Padded(Figure.Skull, .16f * R))
            .Keep(new Slab(H(0, .5f, -.2f), V(2, .07f, 2) * R, .01f, Turn(-24)), .02f * R);
    }

    void KnightsHelmet()
    {
        Rigid(m_colour, .85f).Add(new Drum(H(0, .06f, 0), 1.02f * R, .96f * R, 1.02f * R, .2f * R))
            .Paint(new Slab(H(0, 0, 0), V(.085f, 2, 2) * R, .001f), m_trim)
            .Paint(new Slab(H(0, -.78f, 0), V(2, .1f, 2) * R, .001f), m_trim)
            .Paint(new Slab(H(0, .16f, .9f), V(.78f, .11f, .9f) * R, .02f * R), V(.07f, .07f, .12f));
        foreach (float side in Sides)
            Rigid(m_third, 1, .011f).Add(new Egg(H(side * .36f, .16f, .91f), V(.15f, .095f, .1f) * R)).Glow = 1;
        Vector3[] plume = [H(0, 1.02f, .1f), H(0, 1.5f, -.25f), H(0, 1.3f, -.95f), H(0, .65f, -1.4f)];
        Skeleton.SetChain([plume[0], plume[1], plume[3]], Bone.Top1, Bone.Top2);
        Put(new Solid(Line.Colour(3, V(.85f, .2f, .2f)), Bone.Top1, Bone.Top2) { Cell = .018f })
            .Add(new Tube(plume, [.13f * R, .3f * R, .32f * R, .06f * R], Vector3.UnitX, .7f));
    }

    void DiversHelmet()
    {
        Rigid(m_colour, .85f).Add(new Egg(H(0, .04f, 0), new(1.2f * R)))
            .Cut(new Drum(H(0, .02f, 1.1f), .66f * R, .66f * R, .42f * R, .02f, Turn(90)), .02f)
            .Paint(new Slab(H(0, 0, 0), V(.07f, 2, 2) * R, .001f), m_trim);
        Rigid(m_trim, .85f).Add(new Hoop(H(0, .02f, .98f), .7f * R, .11f * R, Turn(90)));
        Rigid(m_trim, .85f).Add(new Hoop(H(0, -.9f, 0), .86f * R, .15f * R));
        foreach (float side in Sides)
            Rigid(m_trim, .85f).Add(new Hoop(H(side * 1.12f, .1f, 0), .32f * R, .09f * R, Turn(0, 0, 90)));
        Rigid(m_third, .9f).Add(new Egg(H(0, .12f, -1.12f), V(.4f, .4f, .14f) * R));
    }

    void FlowerPot()
    {
        Rigid(m_colour).Add(Pot(.42f, .5f, .68f, .4f, .03f * R));
        Rigid(Lighter(m_colour, .12f)).Add(Pot(.72f, .76f, .79f, .14f, .04f * R));
        Rigid(V(.3f, .2f, .14f)).Add(Dome(.84f, .66f, .12f));
        Flower(Up(0, .86f, 0), m_trim, m_third, Line.Colour(3, s_leaf), m_size);
    }

    /// <summary>A fir in its pot: three skirts of green, baubles and a star on top.</summary>
    void FirTree()
    {
        Rigid(m_trim, .3f).Add(Pot(.2f, .42f, .52f, .26f, .03f * R));
        Skeleton.SetChain([Up(0, .5f, 0), Up(0, 1.2f, 0), Up(0, 1.95f, 0)], Bone.Top1, Bone.Top2);
        for (int tier = 0; tier < 3; tier++)
        {
            var bone = tier == 2 ? Bone.Top2 : Bone.Top1;
            Put(new Solid(m_colour, bone) { Cell = .018f })
                .Add(new Drum(Up(0, .78f + tier * .42f, 0), (.95f - tier * .22f) * R * m_size, .16f * R, .34f * R * m_size, .05f * R, s_tilt));
            for (int i = 0; i < 5; i++)
            {
                var way = Heading(i * 72 + tier * 36);
                float radius = .82f - tier * .2f;
                Put(new Solid(i % 2 == 0 ? m_trim : m_third, bone) { Cell = .012f, Gloss = .9f })
                    .Add(new Egg(Up(way.X * radius, .56f + tier * .42f, way.Z * radius), new(.1f * R * m_size)));
            }
        }
        Put(new Solid(m_third, Bone.Top2) { Cell = .013f, Gloss = .9f, Glow = .4f })
            .Add(new Egg(Up(0, 2.02f, 0), V(.2f, .22f, .2f) * R * m_size));
    }

    void Pumpkin()
    {
        Solid pumpkin = Rigid(m_colour, .3f);
        for (int i = 0; i < 9; i++)
        {
            var way = Heading(i * 40 + 20);
            pumpkin.Add(new Egg(H(way.X * .46f, .66f, way.Z * .46f - .05f), V(.58f, .62f, .58f) * R), .03f * R);
        }
        pumpkin.Keep(new Half(H(0, .36f, 0), V(0, -1, .2f)), .06f * R);
        Rigid(m_trim).Add(new Tube([H(0, 1.12f, -.05f), H(.05f, 1.4f, -.08f), H(.2f, 1.55f, -.1f)], [.17f * R, .11f * R, .12f * R]));
    }

    /// <summary>A parcel worn as armour; tape, a tab that stands up and a drawn star. A frog's eyes need a higher one.</summary>
    void Parcel()
    {
        Solid box = Rigid(m_colour, .05f, .021f);
        if (Figure.IsFrog)
            box.Add(new Slab(H(0, .34f, -.06f), V(1.2f, 1, 1.08f) * R, .05f * R))
                .Cut(new Slab(H(0, .16f, 1f), V(.9f, .85f, .9f) * R, .08f * R));
        else
            box.Add(new Slab(H(0, .2f, -.06f), V(1.14f, .92f, 1.08f) * R, .05f * R))
                .Cut(new Slab(H(0, -.15f, 1f), V(.9f, .62f, .9f) * R, .08f * R));
        box.Cut(new Slab(H(0, -.3f, 0), V(1.05f, .75f, 1f) * R, .02f))
            .Paint(new Slab(H(0, .9f, 0), V(.13f, .6f, 2) * R, .001f), m_trim);
        for (int i = 0; i < 5; i++)
        {
            var point = H(.52f * MathF.Sin(i * 1.2566f), .2f + .52f * MathF.Cos(i * 1.2566f), -1.1f);
            box.Paint(new Tube([H(0, .2f, -1.1f), point], [.2f * R, .02f * R], Vector3.UnitZ, .4f), m_third);
        }
        foreach (float side in Sides)
            Rigid(Darker(m_colour, .88f), .05f)
                .Add(new Slab(H(side * 1.12f, 1.36f, -.06f), V(.05f, .32f, .8f) * R, .02f * R, Turn(0, 0, side * -24)));
    }

    void Acorn()
    {
        Solid nut = Rigid(m_colour).Add(new Egg(H(0, .42f, -.03f), V(1.2f, .82f, 1.18f) * R))
            .Keep(new Half(H(0, .24f, 0), V(0, -1, .16f)), .12f * R);
        for (int ring = 0; ring < 3; ring++)
        {
            int scales = 12 - ring * 3;
            float radius = 1.1f - ring * .27f;
            for (int i = 0; i < scales; i++)
            {
                var way = Heading((i + ring * .5f) * 360f / scales);
                nut.Paint(new Egg(H(way.X * radius, .46f + ring * .3f, way.Z * radius - .03f), V(.17f, .12f, .17f) * R), m_trim);
            }
        }
        Rigid(m_third).Add(new Tube([H(0, 1.15f, -.04f), H(.04f, 1.46f, -.08f), H(.16f, 1.62f, -.12f)], [.13f * R, .09f * R, .11f * R]));
    }

    void PartyHat()
    {
        var tip = Up(0, 1.35f, 0);
        Skeleton.SetChain([Up(0, .75f, 0), tip, tip + V(0, .05f, 0)], Bone.Top1, Bone.Top2);
        Solid cone = Rigid(m_colour, .5f).Add(new Drum(Up(0, .72f, 0), .6f * R * m_size, .06f * R, .62f * R * m_size, .02f * R, s_tilt));
        for (int i = 0; i < 3; i++)
            cone.Paint(new Slab(Up(0, .34f + i * .38f, 0), V(2, .08f, 2) * R, .001f, s_tilt * Turn(0, 0, 20)), m_trim);
        Put(new Solid(m_third, Bone.Top1) { Cell = .015f }).Add(new Egg(tip, new(.2f * R * m_size)));
    }

    void Hood()
    {
        var opening = H(0, -.04f, 1.04f);
        Put(new Solid(m_colour, Bone.Chest, Bone.Head) { Cell = .02f }).Add(new Padded(Figure.Skull, .13f * R))
            .Add(new Tube([H(0, .5f, -.6f), H(0, .62f, -1.25f * m_size)], [.6f * R, .1f * R]), .25f * R)
            .Add(new Egg(H(0, -.72f, -.1f), V(.98f, .45f, .9f) * R), .12f * R)
            .Cut(new Egg(opening, V(.8f, .84f, .95f) * R), .06f * R)
            .Paint(new Egg(opening, V(.95f, .99f, 1.05f) * R), m_trim);
    }

    /// <summary>The whole head in cloth, flashes around the eyes, laces behind.</summary>
    void WrestlersMask()
    {
        Solid mask = Shell(m_colour, .06f, -1.2f, .4f).Cut(new Egg(H(0, -.5f, 1.15f), V(.5f, .42f, .7f) * R), .03f * R);
        foreach (float side in Sides)
            mask.Cut(new Egg(H(side * .42f, .1f, 1), V(.33f, .34f, .6f) * R), .02f * R)
                .Paint(new Egg(H(side * .5f, .16f, .9f), V(.55f, .5f, .7f) * R, Turn(0, 0, side * 25)), m_trim);
        mask.Paint(new Slab(H(0, .6f, 0), V(.17f, 2, 2) * R, .06f * R), m_trim);
        for (int i = 0; i < 4; i++)
            Rigid(m_third, .3f, .011f).Add(new Tube(OnHead(172, 30 - i * 20, .09f), OnHead(188, 20 - i * 20, .09f), .045f * R, .045f * R));
    }

    void Lid()
    {
        Rigid(m_colour, .9f).Add(new Egg(H(0, .72f, 0), V(.8f, .34f, .8f) * R)).Paint(new Slab(H(0, .72f, 0), V(2, .07f, 2) * R, .001f), m_trim);
        Rigid(m_trim, .9f).Add(new Egg(H(0, 1.15f, 0), new(.2f * R)));
    }

    void FlowerInHair() => Flower(OnHead(150, 52, -.02f), m_colour, m_trim, s_leaf, m_size * .9f);

    void Bow()
    {
        foreach (float side in Sides)
            Rigid(m_colour, .35f)
                .Add(new Tube([H(0, .98f, -.15f), H(side * .5f, 1.16f, -.2f)], [.1f * R * m_size, .32f * R * m_size], Vector3.UnitZ, .5f))
                .Paint(new Half(H(side * .56f, 1.1f, -.2f), V(-side, -.2f, 0)), m_trim);
        Rigid(m_trim, .35f, .013f).Add(new Egg(H(0, .98f, -.16f), new(.16f * R * m_size)));
    }

    void HeadBand()
    {
        Strap(m_colour, 34, 24, .1f);
        Strap(m_trim, 34, 24, .05f, .075f);
    }

    void Headphones()
    {
        Rigid(m_colour, .6f).Add(new Hoop(H(0, .1f, -.04f), 1.1f * R, .09f * R, Turn(90))).Keep(new Half(H(0, .1f, 0), -Vector3.UnitY));
        foreach (float side in Sides)
            Rigid(m_trim, .6f).Add(new Drum(H(side * 1.05f, .06f, -.04f), .36f * R, .3f * R, .15f * R, .05f * R, Turn(0, 0, -side * 90)));
    }

    void Goggles()
    {
        Strap(m_colour, 40, 16, .105f);
        foreach (float side in Sides)
        {
            var facing = Turn(46, side * 22);
            Rigid(m_trim, .9f, .014f).Add(new Hoop(OnHead(side * 24, 42, .07f), .25f * R, .08f * R, facing));
            Rigid(m_third, 1, .014f).Add(new Egg(OnHead(side * 24, 42, .06f), V(.24f, .12f, .24f) * R, facing));
        }
    }

    void Aerial()
    {
        Skeleton.SetChain([H(0, .8f, 0), H(.04f, 1.2f, -.05f), H(.08f, 1.6f, -.1f)], Bone.Top1, Bone.Top2);
        Put(new Solid(m_trim, Bone.Top1, Bone.Top2) { Cell = .011f, Gloss = .8f })
            .Add(new Tube([H(0, .7f, 0), H(.04f, 1.2f, -.05f), H(.08f, 1.6f * m_size, -.1f)], [.07f * R, .05f * R, .05f * R]));
        Put(new Solid(m_colour, Bone.Top2) { Cell = .013f, Gloss = .9f, Glow = .8f }).Add(new Egg(H(.08f, 1.66f * m_size, -.1f), new(.17f * R)));
    }

    void Chimney()
    {
        Rigid(m_colour, .5f).Add(new Drum(H(0, 1.08f, -.2f), .3f * R, .3f * R, .45f * R * m_size, .04f * R));
        Rigid(m_trim, .8f).Add(new Drum(H(0, 1.08f + .45f * m_size, -.2f), .42f * R, .42f * R, .09f * R, .04f * R));
        Skeleton.SetChain([H(0, 1.5f, -.2f), H(0, 1.8f, -.25f), H(0, 2.1f, -.35f)], Bone.Top1, Bone.Top2);
        Put(new Solid(m_third, Bone.Top1, Bone.Top2) { Cell = .018f })
            .Add(new Egg(H(0, 1.72f, -.22f), new(.24f * R)))
            .Add(new Egg(H(.1f, 1.98f, -.4f), new(.3f * R)), .1f * R)
            .Add(new Egg(H(-.05f, 2.22f, -.62f), new(.22f * R)), .1f * R);
    }

    void Moon() => Put(new Solid(m_colour, Bone.Head) { Cell = .018f, Gloss = .4f, Glow = .45f })
        .Add(new Drum(H(0, .66f, -1.12f), 1.3f * R * m_size, 1.3f * R * m_size, .13f * R, .1f * R, Turn(90)))
        .Cut(new Drum(H(.46f, 1.02f, -1.12f), 1f * R * m_size, .92f * R * m_size, .4f * R, .01f, Turn(90)), .04f * R);

    void Flower(Vector3 root, Vector3 petal, Vector3 heart, Vector3 green, float size)
    {
        var up = root + V(.01f, (.3f + .34f * size) * R, -.01f);
        Skeleton.SetChain([root, Vector3.Lerp(root, up, .5f), up], Bone.Top1, Bone.Top2);
        Put(new Solid(green, Bone.Top1, Bone.Top2) { Cell = .012f }).Add(new Tube(root, up, .075f * R, .06f * R));
        Put(new Solid(green, Bone.Top1) { Cell = .014f })
            .Add(new Tube([root + V(0, .14f * R, 0), root + V(.34f, .34f, 0) * R * size, root + V(.6f, .3f, -.02f) * R * size],
                [.04f * R, .15f * R * size, .02f * R], Vector3.Normalize(V(-.4f, 1, .3f)), .4f));
        for (int i = 0; i < 6; i++)
            Put(new Solid(petal, Bone.Top2) { Cell = .014f })
                .Add(new Egg(up + Clock(i * 60) * .29f * R * size, V(.19f, .2f, .1f) * R * size, Turn(0, 0, i * 60)));
        Put(new Solid(heart, Bone.Top2) { Cell = .013f }).Add(new Egg(up, V(.17f, .17f, .15f) * R * size));
    }
}
