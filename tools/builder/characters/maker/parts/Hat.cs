/*
 * Builds headgear, from caps and crowns to bows and goggles, by the style word of the line. Make
 * picks a builder and hands words it doesn't know to Helmet. Hats with a tilt place their pieces
 * through Up, Disc, Pot, Dome and Ribbon, which share the seat and the backward lean; the rest
 * measure straight from the head. What sways is put on the crest bones, which the builder first
 * lays along the piece, while Rigid makes the pieces that don't.
 */
using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

/// <summary>What sits on the head or is tied around it.</summary>
sealed class Hat(Figure figure, Line line) : Headgear(figure, line)
{
    /// <summary>
    /// The green of a flower in the hair, and of a potted one whose line gives no fourth colour.
    /// </summary>
    static readonly Vector3 s_leaf = V(.35f, .67f, .27f);

    /// <summary>Hats sit a little back, so that the face stays open.</summary>
    static readonly Quaternion s_tilt = Turn(-9);

    /// <summary>
    /// The origin of whatever is placed through Up. On a frog it is lower and further back, so
    /// moving it shifts those hats as a whole.
    /// </summary>
    Vector3 Seat => Figure.IsFrog ? H(0, .5f, -.3f) : H(0, .62f, -.05f);

    public override void Make()
    {
        // The helmet is constructed only when no other word matches, and its Make runs below like
        // the other builders. So a misspelt style is not refused here but passed on with the line.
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
            "pot" => FlowerPot,
            "tree" => FirTree,
            "party" => PartyHat,
            "lid" => Lid,
            "flower" => FlowerInHair,
            "bow" => Bow,
            "band" => HeadBand,
            "phones" => Headphones,
            "goggles" => Goggles,
            "aerial" => Aerial,
            "chimney" => Chimney,
            "moon" => Moon,
            "plaster" => Plaster,
            "sticks" => DrumSticks,
            _ => new Helmet(Figure, Line).Make,
        };
        make();
    }

    /// <summary>A point on the hat, in head radii from where it sits.</summary>
    Vector3 Up(float x, float y, float z) => Seat + Vector3.Transform(V(x, y, z) * R * Size, s_tilt);

    /// <summary>What bends in the wind.</summary>
    Solid Floppy(Vector3 colour, float cell) => Put(new Solid(colour, Bone.Head, Bone.Top1, Bone.Top2) { Cell = cell });

    /// <summary>A strap around the whole head, at one height in front and another behind.</summary>
    void Strap(Vector3 colour, float front, float behind, float wide, float rise = 0)
    {
        // The cosine eases the height from front to back and home again: with 34 and 24 it is 34
        // at i = 0, 29 a quarter of the way round and 24 at i = 9. The .02 sinks the strap a
        // little into the surface.
        Vector3 At(int i) => OnHead(i * 20, front + (behind - front) * (1 - MathF.Cos(i * MathF.PI / 9)) / 2, rise - .02f);
        // Nineteen points at 20 degrees make 360, so the last falls on the first and the strap
        // closes.
        Vector3[] around = [.. Enumerable.Range(0, 19).Select(At)];
        Rigid(colour, .3f, .013f).Add(new Tube(around, [.. around.Select(_ => wide * R)]));
    }

    /// <summary>A flat round piece, such as a brim.</summary>
    Drum Disc(float y, float bottom, float top, float half, float round)
        => new(Up(0, y, 0), bottom * R * Size, top * R * Size, half * R, round, s_tilt);

    /// <summary>A crown whose height grows with the hat, too.</summary>
    Drum Pot(float y, float bottom, float top, float half, float round)
        => new(Up(0, y, 0), bottom * R * Size, top * R * Size, half * R * Size, round, s_tilt);

    Egg Dome(float y, float wide, float tall) => new(Up(0, y, 0), V(wide, tall, wide) * R * Size, s_tilt);

    /// <summary>A mask for a band around the hat.</summary>
    Slab Ribbon(float y, float half) => new(Up(0, y, 0), V(2, half, 2) * R, .001f, s_tilt);

    /// <summary>A bow for whoever runs behind. Its ends sway, but never as far as into the hat.</summary>
    void BowBehind(Vector3 colour, Vector3 knot, Vector3 fold, Vector3 end)
    {
        // Only the loose ends follow this bone. The loops and the knot are rigid, so the bow stays
        // fixed to the hat.
        Skeleton.Set(Bone.Top1, knot, end);
        // At right angles to both the run of the ribbon and the sideways axis, so the ends lie
        // flat towards whoever is behind. It needs an end that is not straight to the side of the
        // knot.
        var flat = Vector3.Normalize(Vector3.Cross(end - knot, Vector3.UnitX));
        foreach (float side in Sides)
        {
            Vector3 aside = V(side * R, 0, 0);
            Rigid(colour, .35f, .013f).Add(new Tube([knot, knot + aside * .34f + V(0, .06f * R, 0)], [.06f * R, .17f * R], Vector3.UnitZ, .5f));
            Put(new Solid(colour, Bone.Top1) { Cell = .013f, Gloss = .35f, Hold = .8f })
                .Add(new Tube([knot, fold + aside * .13f, end + aside * .24f], [.06f * R, .1f * R, .13f * R], flat, .35f));
        }
        // The bead covers the point where loops and ends meet.
        Rigid(Darker(colour, .85f), .35f, .012f).Add(new Egg(knot, new(.1f * R)));
    }

    /// <summary>Only what is in front of the brow.</summary>
    Half BeforeBrow() => new(H(0, .4f, .6f), V(0, 0, -1));

    void Cap()
    {
        Shell(Colour, .13f, .36f).Paint(Stripe(.05f), Trim);
        // The egg reaches back into the forehead; the half keeps only what lies in front of .6 as
        // the peak.
        Rigid(Trim).Add(new Egg(H(0, .48f, .98f), V(.68f, .09f, .55f) * R, Turn(12))).Keep(BeforeBrow(), .02f);
        Rigid(Trim, .2f, .012f).Add(new Egg(H(0, 1.08f, -.06f), new(.1f * R)));
    }

    void Beanie()
    {
        // The bobble is centred on the last point, where the chain of the second bone ends, and so
        // swings with its tip.
        Vector3[] top = [H(0, 1f, -.1f), H(0, 1.13f, -.12f), H(0, 1.28f, -.14f)];
        KnittedCap();
        Skeleton.SetChain(top, Bone.Top1, Bone.Top2);
        Bobble(top[2], .3f);
    }

    void StockingCap()
    {
        // The same points lead the bones and the cloth, so the cap bends where the joints are. The
        // bobble of .25 hides the end of the tube, which is .12 thick.
        Vector3[] top = [H(0, .86f, -.12f), H(.3f, 1.36f, -.45f), H(.78f, 1.28f, -.95f)];
        KnittedCap();
        Skeleton.SetChain(top, Bone.Top1, Bone.Top2);
        Floppy(Colour, .019f).Add(new Tube(top, [.68f * R, .36f * R, .12f * R]));
        Bobble(top[2], .25f);
    }

    void KnittedCap()
    {
        Shell(Colour, .14f, .3f);
        // The turned-up edge: a thicker copy of the skull, of which a tilted slab keeps only a
        // band around the brow.
        Rigid(Trim).Add(new Padded(Figure.Skull, .21f * R))
            .Keep(new Slab(H(0, .42f, -.1f), V(2, .15f, 2) * R, .05f * R, Turn(-15.6f)), .05f * R);
    }

    /// <summary>
    /// Rides on the second crest bone, so the caller has to lay the chain with its end at this
    /// point.
    /// </summary>
    void Bobble(Vector3 at, float radius) => Put(new Solid(Third, Bone.Top2) { Cell = .017f }).Add(new Egg(at, new(radius * R)));

    void TopHat()
    {
        Rigid(Colour, .35f).Add(Disc(.1f, 1.02f, .98f, .055f, .04f * R));
        // At size 1 the crown reaches from .06 to 1.18 and the brim from .045 to .155, so the two
        // overlap and no slit shows.
        Rigid(Colour, .35f).Add(Pot(.62f, .62f, .74f, .56f, .05f * R)).Paint(Ribbon(.3f, .12f), Trim);
        // The wall is about .65 wide at the height of the knot, which sits at .72 and so rests
        // against the outside.
        BowBehind(Trim, Up(0, .32f, -.72f), Up(0, .36f, -1.04f), Up(0, .08f, -1.36f));
    }

    void Bowler()
    {
        Rigid(Colour, .35f).Add(Disc(.1f, .92f, .97f, .05f, .04f * R));
        // The dome is an egg that would go down to -.25. The half keeps what is above .1, where
        // the brim is.
        Rigid(Colour, .35f).Add(Dome(.3f, .68f, .55f)).Keep(new Half(Up(0, .1f, 0), -Vector3.UnitY)).Paint(Ribbon(.2f, .09f), Trim);
        // A letter behind the ribbon, sealed.
        Rigid(White, .05f, .014f).Add(new Slab(Up(.12f, .42f, -.68f), V(.3f, .22f, .03f) * R, .02f * R, Turn(18, 0, 14)));
        // The seal lies .04 further out than the middle of the letter, so that it shows on top.
        Rigid(Third, .4f, .011f).Add(new Egg(Up(.12f, .46f, -.72f), V(.07f, .07f, .04f) * R, Turn(18)));
    }

    void BroadBrim()
    {
        Rigid(Colour).Add(Disc(.06f, 1.42f, 1.36f, .06f, .05f * R));
        Rigid(Colour).Add(Dome(.2f, .76f, .58f)).Keep(new Half(Up(0, .05f, 0), -Vector3.UnitY)).Paint(Ribbon(.2f, .11f), Trim);
        // The ends pass over the brim at .38 and come down at 1.82, beyond its edge at 1.42.
        BowBehind(Trim, Up(0, .26f, -.82f), Up(0, .38f, -1.36f), Up(0, .06f, -1.82f));
    }

    void WitchHat()
    {
        Vector3[] point = [Up(0, .1f, 0), Up(.05f, .8f, -.05f), Up(.28f, 1.35f, -.3f), Up(.7f, 1.45f, -.6f)];
        // The bones begin at the second point, so the wide foot of the cone stays with the head
        // and only the upper part flops.
        Skeleton.SetChain([point[1], point[2], point[3]], Bone.Top1, Bone.Top2);
        Rigid(Colour).Add(Disc(.1f, 1.45f, 1.38f, .055f, .045f * R));
        // The half cuts off whatever the thick tube reaches below its first point, which would
        // otherwise stick out under the brim.
        Floppy(Colour, .019f)
            .Add(new Tube(point, [.78f * R, .46f * R, .24f * R, .05f * R]))
            .Keep(new Half(point[0], -Vector3.UnitY))
            .Paint(Ribbon(.26f, .13f), Trim);
        Rigid(Third, .8f, .012f).Add(new Slab(Up(0, .27f, .76f), V(.17f, .15f, .06f) * R, .02f * R, s_tilt));
    }

    /// <summary>A wide cup that three cuts leave triangular, one corner in front.</summary>
    void Tricorn()
    {
        Solid brim = Rigid(Colour).Add(Pot(.32f, .8f, 1.5f, .36f, .05f * R));
        // It is never put on the figure: it serves only as the tool that hollows the brim.
        Solid hollow = new Solid(Colour).Add(Pot(.46f, .7f, 1.38f, .36f, .01f));
        foreach (float side in (float[])[0, 120, 240])
        {
            // The first direction points backwards and the others are 120 degrees on, so the three
            // flat sides leave a corner opposite the back one, in front.
            var way = Vector3.Transform(V(0, 0, -1), Turn(0, side));
            var outward = Vector3.Transform(way - V(0, .2f, 0), s_tilt);
            // The brim is cut at .94 and the hollow at .82, which leaves a wall about .12 thick on
            // the flat sides.
            brim.Keep(new Half(Up(way.X * .94f, .3f, way.Z * .94f), outward), .1f * R);
            hollow.Keep(new Half(Up(way.X * .82f, .3f, way.Z * .82f), outward), .1f * R);
        }
        // The hollow is subtracted after the loop, when it has its three flat sides too; earlier
        // it would still be round and break through the wall. The paint then takes only the edge
        // above .56.
        brim.Cut(hollow).Paint(new Half(Up(0, .56f, 0), Vector3.Transform(-Vector3.UnitY, s_tilt)), Trim);
        Rigid(Colour).Add(Dome(.22f, .74f, .55f));
        // The mark on the back flap: a crossed pair of oars.
        foreach (float side in Sides)
            Rigid(Third, .2f, .011f).Add(new Tube(Up(-side * .26f, .22f, -.98f), Up(side * .26f, .5f, -1f), .045f * R, .065f * R));
    }

    void CaptainsCap()
    {
        Rigid(Ink, .8f).Add(new Egg(H(0, .67f, .92f), V(.7f, .08f, .5f) * R, Turn(22))).Keep(BeforeBrow(), .02f);
        Rigid(Trim, .5f).Add(Disc(.12f, .86f, .9f, .16f, .05f * R));
        // The top flares from .88 to 1.16. At size 1 its upper face is at .42 + .17 = .59, which
        // is where the piping and the button sit.
        Rigid(Colour).Add(new Drum(Up(0, .42f, -.02f), .88f * R * Size, 1.16f * R * Size, .17f * R, .1f * R, s_tilt))
            .Paint(new Hoop(Up(0, .59f, -.02f), .82f * R * Size, .05f * R, s_tilt), Trim);
        Rigid(Third, .8f, .012f).Add(new Egg(Up(0, .59f, -.02f), V(.16f, .07f, .16f) * R, s_tilt));
        Rigid(Third, .8f, .012f).Add(new Hoop(Up(0, .36f, .98f), .13f * R, .05f * R, Turn(80)));
    }

    void Crown()
    {
        // The inner pot runs from .05 to .85 and the outer from 0 to .6, so the cut opens the top,
        // leaves a thin floor and makes a wall of .08.
        Solid crown = Rigid(Colour, .85f).Add(Pot(.3f, .56f, .68f, .3f, .02f * R)).Cut(Pot(.45f, .48f, .6f, .4f, .01f));
        for (int i = 0; i < 6; i++)
        {
            var way = Heading(i * 60);
            // Six bites out of the rim, 60 degrees apart, leave the points of the crown between
            // them. A jewel sits under the middle of each bite.
            crown.Cut(new Egg(Up(way.X * .64f, .64f, way.Z * .64f), new(.2f * R * Size)));
            Rigid(Trim, .9f, .011f).Add(new Egg(Up(way.X * .64f, .24f, way.Z * .64f), new(.075f * R)));
        }
    }

    void FlowerPot()
    {
        Rigid(Colour).Add(Pot(.42f, .5f, .68f, .4f, .03f * R));
        Rigid(Lighter(Colour, .12f)).Add(Pot(.72f, .76f, .79f, .14f, .04f * R));
        Rigid(V(.3f, .2f, .14f)).Add(Dome(.84f, .66f, .12f));
        // The root is inside the soil, whose dome is centred at .84 and .12 high, so the stem
        // seems to grow from it.
        Flower(Up(0, .86f, 0), Trim, Third, Line.Colour(3, s_leaf), Size);
    }

    /// <summary>A fir in its pot: three skirts of green, baubles and a star on top.</summary>
    void FirTree()
    {
        Rigid(Trim, .3f).Add(Pot(.2f, .42f, .52f, .26f, .03f * R));
        Skeleton.SetChain([Up(0, .5f, 0), Up(0, 1.2f, 0), Up(0, 1.95f, 0)], Bone.Top1, Bone.Top2);
        for (int tier = 0; tier < 3; tier++)
        {
            // The lower two skirts move with the first bone, the highest with the second, as does
            // the star. Baubles use the bone of their own skirt and stay attached to it.
            var bone = tier == 2 ? Bone.Top2 : Bone.Top1;
            Put(new Solid(Colour, bone) { Cell = .018f })
                .Add(new Drum(Up(0, .78f + tier * .42f, 0), (.95f - tier * .22f) * R * Size, .16f * R, .34f * R * Size, .05f * R, s_tilt));
            for (int i = 0; i < 5; i++)
            {
                // Baubles are 72 degrees apart and a tier is turned by half of that, 36, so they
                // hang between those of the tier below.
                var way = Heading(i * 72 + tier * 36);
                // This follows the slope of the skirt: on the lowest tier the cone is about .81
                // wide at the height of the baubles.
                float radius = .82f - tier * .2f;
                Put(new Solid(i % 2 == 0 ? Trim : Third, bone) { Cell = .012f, Gloss = .9f })
                    .Add(new Egg(Up(way.X * radius, .56f + tier * .42f, way.Z * radius), new(.1f * R * Size)));
            }
        }
        Put(new Solid(Third, Bone.Top2) { Cell = .013f, Gloss = .9f, Glow = .4f })
            .Add(new Egg(Up(0, 2.02f, 0), V(.2f, .22f, .2f) * R * Size));
    }

    void PartyHat()
    {
        var tip = Up(0, 1.35f, 0);
        // The last point is just above the tip, because the second bone needs an end as well. The
        // cone is rigid and only the bobble moves, on the first bone.
        Skeleton.SetChain([Up(0, .75f, 0), tip, tip + V(0, .05f, 0)], Bone.Top1, Bone.Top2);
        Solid cone = Rigid(Colour, .5f).Add(new Drum(Up(0, .72f, 0), .6f * R * Size, .06f * R, .62f * R * Size, .02f * R, s_tilt));
        // Stripes at .34, .72 and 1.1. The product applies the slant of 20 degrees first and the
        // tilt of the hat after it.
        for (int i = 0; i < 3; i++)
            cone.Paint(new Slab(Up(0, .34f + i * .38f, 0), V(2, .08f, 2) * R, .001f, s_tilt * Turn(0, 0, 20)), Trim);
        Put(new Solid(Third, Bone.Top1) { Cell = .015f }).Add(new Egg(tip, new(.2f * R * Size)));
    }

    void Lid()
    {
        // The painted band cuts through the middle of the egg, at the same height of .72.
        Rigid(Colour, .9f).Add(new Egg(H(0, .72f, 0), V(.8f, .34f, .8f) * R)).Paint(new Slab(H(0, .72f, 0), V(2, .07f, 2) * R, .001f), Trim);
        Rigid(Trim, .9f).Add(new Egg(H(0, 1.15f, 0), new(.2f * R)));
    }

    void FlowerInHair() => Flower(OnHead(150, 52, -.02f), Colour, Trim, s_leaf, Size * .9f);

    void Bow()
    {
        // Both loops start at one point and widen outward, from .1 to .32. Size changes their
        // thickness but not where they end. The half paints the part beyond about .56.
        foreach (float side in Sides)
            Rigid(Colour, .35f)
                .Add(new Tube([H(0, .98f, -.15f), H(side * .5f, 1.16f, -.2f)], [.1f * R * Size, .32f * R * Size], Vector3.UnitZ, .5f))
                .Paint(new Half(H(side * .56f, 1.1f, -.2f), V(-side, -.2f, 0)), Trim);
        Rigid(Trim, .35f, .013f).Add(new Egg(H(0, .98f, -.16f), new(.16f * R * Size)));
    }

    void HeadBand()
    {
        Strap(Colour, 34, 24, .1f);
        // Half as wide as the first strap but raised by .075, so it shows as a stripe along its
        // middle.
        Strap(Trim, 34, 24, .05f, .075f);
        BowBehind(Colour, OnHead(180, 24, .08f), OnHead(180, 0, .2f), OnHead(180, -22, .42f));
    }

    void Headphones()
    {
        // Of the upright ring only the arch above .1 is kept; the cups at the sides cover its two
        // ends.
        Rigid(Colour, .6f).Add(new Hoop(H(0, .1f, -.04f), 1.1f * R, .09f * R, Turn(90))).Keep(new Half(H(0, .1f, 0), -Vector3.UnitY));
        foreach (float side in Sides)
            Rigid(Trim, .6f).Add(new Drum(H(side * 1.05f, .06f, -.04f), .36f * R, .3f * R, .15f * R, .05f * R, Turn(0, 0, -side * 90)));
    }

    void Goggles()
    {
        Strap(Colour, 40, 6, .105f);
        // The buckle sits at 6 degrees, where the strap passes behind. The inner slab is deeper
        // than the outer, so the window goes right through.
        Rigid(Trim, .9f, .012f).Add(new Slab(OnHead(180, 6, .08f), V(.2f, .16f, .07f) * R, .05f * R, Turn(6)))
            .Cut(new Slab(OnHead(180, 6, .12f), V(.11f, .07f, .2f) * R, .02f * R, Turn(6)));
        foreach (float side in Sides)
        {
            var facing = Turn(46, side * 22);
            // At 42 degrees the rims rest above the eyes, near the 40 at which the strap passes in
            // front.
            Rigid(Trim, .9f, .014f).Add(new Hoop(OnHead(side * 24, 42, .07f), .25f * R, .08f * R, facing));
            Rigid(Third, 1, .014f).Add(new Egg(OnHead(side * 24, 42, .06f), V(.24f, .12f, .24f) * R, facing));
        }
    }

    void Aerial()
    {
        Skeleton.SetChain([H(0, .8f, 0), H(.04f, 1.2f, -.05f), H(.08f, 1.6f, -.1f)], Bone.Top1, Bone.Top2);
        // Size lifts only the end of the wire, and the lamp goes up with it: at 1 they are at 1.6
        // and 1.66, so the lamp encloses the end.
        Put(new Solid(Trim, Bone.Top1, Bone.Top2) { Cell = .011f, Gloss = .8f })
            .Add(new Tube([H(0, .7f, 0), H(.04f, 1.2f, -.05f), H(.08f, 1.6f * Size, -.1f)], [.07f * R, .05f * R, .05f * R]));
        Put(new Solid(Colour, Bone.Top2) { Cell = .013f, Gloss = .9f, Glow = .8f }).Add(new Egg(H(.08f, 1.66f * Size, -.1f), new(.17f * R)));
    }

    void Chimney()
    {
        Rigid(Colour, .5f).Add(new Drum(H(0, 1.08f, -.2f), .3f * R, .3f * R, .45f * R * Size, .04f * R));
        // The rim is centred on the top of the stack, 1.08 plus its half height, and so follows it
        // when size changes.
        Rigid(Trim, .8f).Add(new Drum(H(0, 1.08f + .45f * Size, -.2f), .42f * R, .42f * R, .09f * R, .04f * R));
        Skeleton.SetChain([H(0, 1.5f, -.2f), H(0, 1.8f, -.25f), H(0, 2.1f, -.35f)], Bone.Top1, Bone.Top2);
        // The three puffs melt into one cloud because they share a solid and a blend. It hangs on
        // both bones, so it bends as it drifts back.
        Put(new Solid(Third, Bone.Top1, Bone.Top2) { Cell = .018f })
            .Add(new Egg(H(0, 1.72f, -.22f), new(.24f * R)))
            .Add(new Egg(H(.1f, 1.98f, -.4f), new(.3f * R)), .1f * R)
            .Add(new Egg(H(-.05f, 2.22f, -.62f), new(.22f * R)), .1f * R);
    }

    void Moon() => Put(new Solid(Colour, Bone.Head) { Cell = .018f, Gloss = .4f, Glow = .45f })
        .Add(new Drum(H(0, .66f, -1.12f), 1.3f * R * Size, 1.3f * R * Size, .13f * R, .1f * R, Turn(90)))
        .Cut(new Drum(H(.46f, 1.02f, -1.12f), 1f * R * Size, .92f * R * Size, .4f * R, .01f, Turn(90)), .04f * R);

    /// <summary>Two strips crosswise on the back of the head.</summary>
    void Plaster()
    {
        // The strips have different padding, .05 and .08, so one clearly lies over the other where
        // they cross. The sign of side swaps the ends and gives the two diagonals, which meet at
        // 186 and 50, the middle of the painted pad.
        foreach (float side in Sides)
            Rigid(Colour, .1f, .013f).Add(new Padded(Figure.Skull, Of(side, .05f, .08f) * R))
                .Keep(new Tube(OnHead(186 - side * 20, 64), OnHead(186 + side * 20, 36), .13f * R, .13f * R))
                .Paint(new Egg(OnHead(186, 50), new(.15f * R)), Trim);
    }

    /// <summary>Tucked into a thick mop.</summary>
    void DrumSticks()
    {
        foreach (float side in Sides)
        {
            // The sticks cross because grip and bead lie on opposite sides. The beads differ by
            // .08 in depth, which keeps one stick behind the other.
            Vector3 grip = H(-side * .6f, .42f, -1.26f), bead = H(side * .46f, .84f, Of(side, -1.06f, -1.14f));
            Rigid(Colour, .4f, .012f).Add(new Tube(grip, bead, .09f * R, .045f * R)).Add(new Egg(bead, new(.085f * R)), .02f * R)
                .Paint(new Egg(grip, new(.42f * R)), Trim);
        }
    }

    void Flower(Vector3 root, Vector3 petal, Vector3 heart, Vector3 green, float size)
    {
        // Part of the stem doesn't shrink with the flower: at size 1 it is .64 tall, at .9 still
        // .606.
        var up = root + V(.01f, (.3f + .34f * size) * R, -.01f);
        // The joint is halfway up, so the leaf moves with the lower bone and the blossom with the
        // upper.
        Skeleton.SetChain([root, Vector3.Lerp(root, up, .5f), up], Bone.Top1, Bone.Top2);
        Put(new Solid(green, Bone.Top1, Bone.Top2) { Cell = .012f }).Add(new Tube(root, up, .075f * R, .06f * R));
        Put(new Solid(green, Bone.Top1) { Cell = .014f })
            .Add(new Tube([root + V(0, .14f * R, 0), root + V(.34f, .34f, 0) * R * size, root + V(.6f, .3f, -.02f) * R * size],
                [.04f * R, .15f * R * size, .02f * R], Vector3.Normalize(V(-.4f, 1, .3f)), .4f));
        // Six petals, 60 degrees apart, are turned by the angle at which they stand so that they
        // point outward.
        for (int i = 0; i < 6; i++)
            Put(new Solid(petal, Bone.Top2) { Cell = .014f })
                .Add(new Egg(up + Clock(i * 60) * .29f * R * size, V(.19f, .2f, .1f) * R * size, Turn(0, 0, i * 60)));
        // Petals reach in to .29 - .2 = .09 from the middle, and the heart, .17 wide, covers their
        // inner ends.
        Put(new Solid(heart, Bone.Top2) { Cell = .013f }).Add(new Egg(up, V(.17f, .17f, .15f) * R * size));
    }
}
