/*
 * Builds one head of hair, beard or ruff from egg and tube shapes, chosen by the style word of the
 * line. Make picks the builder and runs it; an unknown word throws before anything is built.
 * Braid, PonyTail, Buns and Short start from the close cap and add to it, the others stand alone.
 * Styles that move first lay a chain of bones through the same region as their shapes, then name
 * those bones in the solids.
 */
using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

/// <summary>Hangs on the crest bones above or, when it is long, on the scarf bones behind.</summary>
sealed class Hair(Figure figure, Line line) : Part(figure, line)
{
    /// <summary>
    /// Four bones take a chain of five points, one more than there are bones. Braid also uses this
    /// array as a lookup, segment by segment, so the order must run from nape to tip.
    /// </summary>
    static readonly Bone[] s_long = [Bone.Scarf1, Bone.Scarf2, Bone.Scarf3, Bone.Scarf4];

    readonly Vector3 m_colour = line.Colour(0, figure.Accent);
    /// <summary>
    /// Falls back to the first colour, so a line with one colour gives hair of one colour. The
    /// first colour is read from the line again because a field initialiser can't use m_colour.
    /// </summary>
    readonly Vector3 m_second = line.Colour(1, line.Colour(0, figure.Accent));
    readonly float m_size = line.Number("size");

    public override void Make()
    {
        Action make = Line.Style switch
        {
            "mop" => Mop,
            "pouf" => Pouf,
            "fluff" => Ruff,
            "braid" => Braid,
            "tail" => PonyTail,
            "buns" => Buns,
            "short" => Short,
            "crest" => Crest,
            "plume" => Plume,
            "sprout" => Sprout,
            "beard" => Beard,
            "cowlick" => Cowlick,
            _ => throw Line.Wrong($"no hair called '{Line.Style}'"),
        };
        make();
    }

    /// <summary>
    /// Two bones need three points: root, joint and tip.
    /// </summary>
    void TopBones(params Vector3[] points) => Skeleton.SetChain(points, Bone.Top1, Bone.Top2);

    /// <summary>Hair close on the skull, shorn above the face.</summary>
    void Cap() => Put(new Solid(m_colour, Bone.Head) { Cell = .018f, Gloss = .3f })
        .Add(new Padded(Figure.Skull, .1f * R))
        .Keep(new Egg(H(0, .2f, -.12f), V(1.2f, 1.1f, 1.2f) * R), .05f * R)
        .Cut(new Half(H(0, -.35f, -.5f), V(0, 1, .6f)), .1f * R)
        .Cut(new Egg(H(0, -.3f, 1f), V(.92f, .82f, .9f) * R), .08f * R)
        .Cut(new Half(H(0, .3f, .5f), V(0, .75f, -1)), .08f * R);

    /// <summary>They sweep from the parting to the temples and make a cap into hair.</summary>
    void Locks()
    {
        // Each lock runs from one angle at the parting to another at the temple, by way of their
        // mean: -8 and -46 pass through -27. The middle point is lifted most, so the lock bulges.
        foreach (var (from, to, wide) in new[] { (-8f, -46f, .2f), (-8f, 16f, .21f), (2f, 44f, .2f) })
            Put(new Solid(m_colour, Bone.Head) { Cell = .015f, Gloss = .3f })
                .Add(new Tube([OnHead(from, 62, .04f), OnHead((from + to) / 2, 48, .1f), OnHead(to, 26, .05f)], [.12f * R, wide * R, .04f * R]));
    }

    void Mop()
    {
        // The strands are added to this same solid with a blend, so that they grow out of the egg
        // without a seam.
        Solid mop = Put(new Solid(m_colour, Bone.Head) { Cell = .021f }).Add(new Egg(H(0, .42f, -.12f), V(1.06f, .74f, 1.05f) * R));
        for (int i = 0; i < 13; i++)
        {
            var way = Heading(i * 360f / 13);
            // Strands that point forward stop at .32, above the face. The others hang to -.32 or,
            // when i is odd, to -.54, which makes the edge ragged.
            float fall = way.Z > .6f ? .32f : -.32f - .22f * (i % 2);
            Vector3[] strand =
            [
                H(way.X * .62f, .62f, way.Z * .6f - .1f),
                H(way.X * 1.04f, .36f, way.Z * 1.02f - .08f),
                H(way.X * 1.1f, fall, way.Z * 1.08f - .05f),
            ];
            mop.Add(new Tube(strand, [.3f * R, .25f * R, .05f * R]), .1f * R);
        }
        // The normal of a half points away from the part it covers, so this colours what hangs
        // below -.1 and leaves the short front strands alone.
        mop.Paint(new Half(H(0, -.1f, 0), V(0, 1, 0)), m_second);
    }

    void Pouf()
    {
        TopBones(H(0, .75f, -.05f), H(0, 1.15f, -.05f), H(0, 1.6f, -.05f));
        Solid pouf = Put(new Solid(m_colour, Bone.Top1, Bone.Top2) { Cell = .02f })
            .Add(new Egg(H(0, 1.08f, -.02f), V(.62f, .5f, .6f) * R * m_size));
        for (int i = 0; i < 9; i++)
        {
            // A step of 2.4 radians is about 137.5 degrees, so successive puffs land far apart
            // around the middle. The height uses another step, 1.7, and swings by .35 times the
            // size.
            float x = .5f * m_size * MathF.Sin(i * 2.4f);
            float y = 1.05f + .5f * m_size * MathF.Cos(i * 1.7f) * .7f;
            float z = .48f * m_size * MathF.Cos(i * 2.4f);
            pouf.Add(new Egg(H(x, y, z), new(.27f * R * m_size)), .06f * R);
        }
        // Curls run down the nape as far as the shoulders.
        for (int i = 0; i < 8; i++)
        {
            // The division is between whole numbers on purpose of the pairs: i / 2 gives rows at
            // 48, 14, -20 and -54, and i % 2 puts the two curls of a row at -17 and 17. With a
            // fraction the rows would come apart.
            float down = 48 - i / 2 * 34, aside = i % 2 * 34 - 17;
            // The last pair, i = 6 and 7, belongs to the chest in the second colour, so it stays
            // on the shoulders when the head turns.
            Put(new Solid(i < 6 ? m_colour : m_second, i < 6 ? Bone.Head : Bone.Chest) { Cell = .018f })
                .Add(new Egg(OnHead(180 + aside, down, -.02f), V(.33f, .29f, .25f) * R * m_size));
        }
    }

    /// <summary>Soft points around neck and cheeks.</summary>
    void Ruff()
    {
        Solid ruff = Put(new Solid(m_colour, Bone.Chest, Bone.Head) { Cell = .021f });
        for (int i = 0; i < 14; i++)
        {
            // Fourteen is even, so the high and low points made by i % 2 still alternate where the
            // ring closes.
            var way = Heading(i * 360f / 14);
            // Lower in front, where the mouth is.
            float y = -.62f - .2f * MathF.Max(way.Z, 0);
            // Size pushes only the tips outward; their height and the two inner points don't
            // depend on it.
            Vector3[] point =
            [
                H(way.X * .5f, y, way.Z * .45f - .06f),
                H(way.X * 1.12f, y - .04f - .1f * (i % 2), way.Z * .96f - .08f),
                H(way.X * 1.36f * m_size, y - .36f, way.Z * 1.12f * m_size - .08f),
            ];
            ruff.Add(new Tube(point, [.32f * R, .29f * R, .04f * R]), .1f * R);
        }
        ruff.Paint(new Egg(H(0, -1f, 1.1f), V(.8f, .6f, .8f) * R), m_second);
    }

    void Braid()
    {
        Cap();
        Locks();
        var nape = H(0, .1f, -1f);
        // These offsets are not multiplied by the head's radius or by the size, so the braid's
        // length is the same on any head.
        Vector3[] braid = [nape, nape + V(0, -.07f, -.1f), nape + V(0, -.21f, -.13f), nape + V(0, -.35f, -.13f), nape + V(0, -.48f, -.11f)];
        Skeleton.SetChain(braid, s_long);
        for (int i = 0; i < 8; i++)
        {
            // The whole part of t is the segment and its bone, the rest is the place within it.
            // For i = 2, t is 1.07: just past the start of segment 1. The last t is 3.75; at 4 the
            // lookup of braid[t + 1] would run off the array.
            float t = i / 7f * 3.75f;
            var at = Vector3.Lerp(braid[(int)t], braid[(int)t + 1], t % 1);
            // A knot hangs on a single bone and leans 20 degrees left or right in turn, which
            // gives the plaited look. The half width shrinks from .078 to .057 before size.
            Put(new Solid(m_colour, s_long[(int)t]) { Cell = .018f, Gloss = .3f })
                .Add(new Egg(at, V(.078f - i * .003f, .052f, .062f) * m_size, Turn(0, 0, i % 2 * 40 - 20)));
        }
        Put(new Solid(m_second, Bone.Scarf4) { Cell = .014f }).Add(new Hoop(braid[4] + V(0, .045f, 0), .034f, .022f));
        Put(new Solid(m_colour, Bone.Scarf4) { Cell = .014f }).Add(new Tube(braid[4] + V(0, .02f, 0), braid[4] + V(0, -.08f, 0), .05f, .012f));
    }

    void PonyTail()
    {
        Cap();
        Locks();
        var knot = H(0, .72f, -.75f);
        Vector3[] tail = [knot, knot + V(0, .03f, -.15f), knot + V(0, -.08f, -.26f), knot + V(0, -.24f, -.3f), knot + V(0, -.4f, -.28f)];
        Skeleton.SetChain(tail, s_long);
        Put(new Solid(m_second, Bone.Head) { Cell = .014f }).Add(new Hoop(knot + V(0, .005f, -.02f), .045f, .026f, Turn(80)));
        // One solid spans the four bones, so it bends smoothly where the braid moves in pieces.
        // The five radii match the five points; size thickens only the middle three, so the root
        // still fits the ring. Below tail[3] the third colour is painted, or the first if there is
        // none.
        Put(new Solid(m_colour, s_long) { Cell = .018f, Gloss = .3f })
            .Add(new Tube(tail, [.05f, .085f * m_size, .1f * m_size, .075f * m_size, .015f]))
            .Paint(new Half(tail[3], Vector3.UnitY), Line.Colour(2, m_colour));
    }

    void Buns()
    {
        Cap();
        foreach (float side in Sides)
        {
            Put(new Solid(m_colour, Bone.Head) { Cell = .017f, Gloss = .3f })
                .Add(new Egg(H(side * .72f, .92f, -.25f), V(.4f, .38f, .4f) * R * m_size));
            // The ring sits between skull and bun and leans outward with it. Its size is fixed
            // while the bun's follows m_size.
            Put(new Solid(m_second, Bone.Head) { Cell = .013f })
                .Add(new Hoop(H(side * .58f, .74f, -.2f), .25f * R, .08f * R, Turn(0, 0, -side * 38)));
        }
    }

    void Short()
    {
        Cap();
        // Roots are .2 apart and tips .42, so the four tufts spread as they come forward.
        for (int i = 0; i < 4; i++)
            Put(new Solid(m_colour, Bone.Head) { Cell = .016f, Gloss = .3f })
                .Add(new Tube([H(-.3f + i * .2f, .92f, .1f), H(-.4f + i * .32f, 1.12f, .35f), H(-.5f + i * .42f, 1.0f, .72f)],
                    [.22f * R, .2f * R, .04f * R]));
    }

    /// <summary>Blades from brow to nape: a sail for lizards, a plume for birds.</summary>
    void Crest()
    {
        int count = (int)Line.Number("count", 5);
        TopBones(H(0, .8f, .1f), H(0, 1.25f, -.2f), H(0, 1.7f * m_size, -.6f));
        for (int i = 0; i < count; i++)
        {
            // With 5 blades the step is 22 degrees: 62, 84, 106, 128, 150. Past 90 the roots go
            // over the crown and down the back.
            float angle = 62 + i * (110f / count);
            var root = OnHead(0, angle, -.15f);
            var way = Vector3.Transform(Vector3.UnitZ, Turn(-angle - 16));
            // The second blade is the longest at .98; the first has .88, the third .68, and the
            // rest lose .1 apiece.
            float length = R * m_size * (i == 1 ? .98f : .88f - i * .1f);
            Put(new Solid(i % 2 == 0 ? m_colour : m_second, i < 2 ? Bone.Top1 : Bone.Head) { Cell = .015f })
                .Add(new Tube([root, root + way * length * .6f, root + way * length + V(0, 0, -.16f * R)],
                    [.17f * R, .16f * R * MathF.Sqrt(m_size), .03f * R], Vector3.UnitX, Line.Number("thin", .55f)));
        }
    }

    void Plume()
    {
        TopBones(H(0, .85f, .05f), H(.0f, 1.4f, -.05f), H(0, 1.85f * m_size, -.5f));
        foreach (int i in (int[])[-1, 0, 1])
        {
            // The outer feathers end .2 lower than the middle one and .5 to the side.
            Vector3[] feather = [H(i * .06f, .85f, .05f), H(i * .26f, 1.35f * m_size, -.02f), H(i * .5f, 1.75f * m_size - MathF.Abs(i) * .2f, -.35f)];
            Put(new Solid(m_colour, Bone.Top1, Bone.Top2) { Cell = .014f })
                .Add(new Tube(feather, [.05f * R, .07f * R, .17f * R * m_size]))
                .Paint(new Egg(feather[2], new(.24f * R * m_size)), m_second);
        }
    }

    void Sprout()
    {
        TopBones(H(0, .85f, 0), H(0, 1.25f, -.05f), H(.1f, 1.6f, -.1f));
        Put(new Solid(V(.45f, .3f, .18f), Bone.Top1) { Cell = .01f }).Add(new Tube(H(0, .85f, 0), H(.04f, 1.28f, -.04f), .07f * R, .05f * R));
        foreach (float side in Sides)
        {
            // The leaves start at 1.24, inside the stem that ends at 1.28, so no gap shows.
            Vector3[] leaf = [H(.04f, 1.24f, -.04f), H(.04f + side * .42f * m_size, 1.5f, -.08f), H(.04f + side * .88f * m_size, 1.46f, -.12f)];
            Put(new Solid(Of(side, m_colour, m_second), Bone.Top2) { Cell = .014f })
                .Add(new Tube(leaf, [.05f * R, .22f * R * m_size, .03f * R], Vector3.Normalize(V(-side * .35f, 1, .5f)), .35f));
        }
    }

    /// <summary>Three blades that stand up between the ears. The crest's bones whip at full speed, so they carry only half of it.</summary>
    void Cowlick()
    {
        Vector3 root = OnHead(180, 90, -.06f);
        // Blades and bone are both measured through P, so they grow together from the root.
        Vector3 P(float x, float y, float z) => root + V(x, y, z) * R * m_size;
        Skeleton.Set(Bone.Top1, root, P(0, .5f, -.4f));
        foreach (int i in (int[])[-1, 1, 0])
            Put(new Solid(i == 0 ? m_colour : m_second, Bone.Top1) { Cell = .013f, Hold = .5f })
                .Add(new Tube([P(i * .06f, 0, 0), P(i * .25f, .3f - .1f * i * i, -.1f), P(i * .4f, .55f - .2f * i * i, -.4f)],
                    [.13f * R * m_size, .17f * R * m_size, .025f * R]));
    }

    void Beard()
    {
        Solid beard = Put(new Solid(m_colour, Bone.Head) { Cell = .02f });
        for (int i = -3; i <= 3; i++)
        {
            // The square of i bends the row around the jaw: at 3 the first point is .54 further
            // back than in the middle. The tip rises by .45 there, and size lengthens only the
            // tips.
            Vector3[] strand =
            [
                H(i * .27f, -.42f, .72f - .06f * i * i),
                H(i * .25f, -.85f, .84f - .06f * i * i),
                H(i * .17f, -1.2f * m_size + .05f * i * i, .72f - .04f * i * i),
            ];
            beard.Add(new Tube(strand, [.24f * R, .23f * R, .05f * R]), .1f * R);
        }
        foreach (float side in Sides)
            Put(new Solid(m_colour, Bone.Head) { Cell = .015f })
                .Add(new Tube([OnHead(0, -17), OnHead(side * 17, -21, .03f), OnHead(side * 34, -14, .06f)], [.12f * R, .13f * R, .04f * R]));
    }
}
