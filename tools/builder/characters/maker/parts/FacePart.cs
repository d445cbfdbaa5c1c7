/*
 * Adds one feature to a face, chosen by the style word of the part's line. Make picks the builder
 * first and runs it afterwards, so an unknown word throws before anything is put on the figure.
 * The builders put solids on the head bone at points taken from OnHead; Blush alone adds no solid
 * and paints the skull instead.
 */
using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

/// <summary>What grows on a face, or is worn there.</summary>
sealed class FacePart(Figure figure, Line line) : Part(figure, line)
{
    readonly Vector3 m_colour = line.Colour(0, White);

    public override void Make()
    {
        Action make = Line.Style switch
        {
            "tusks" => Tusks,
            "whiskers" => Whiskers,
            "blush" => Blush,
            "glasses" => Glasses,
            "monocle" => () => Lens(1),
            "moustache" => Moustache,
            "eyepatch" => EyePatch,
            "visor" => Visor,
            "grille" => Grille,
            _ => throw Line.Wrong($"no face part called '{Line.Style}'"),
        };
        make();
    }

    void Tusks()
    {
        foreach (float side in Sides)
        {
            // Only the drop of the tip is multiplied by "size": at 2 it falls .52 instead of .26,
            // while root and bend stay put.
            Vector3[] tusk =
            [
                OnHead(side * 17, -24, -.08f),
                OnHead(side * 18, -34, .1f) - V(0, .04f, 0),
                OnHead(side * 15, -36, .12f) - V(0, .26f, 0) * R * Line.Number("size"),
            ];
            Put(new Solid(m_colour, Bone.Head) { Cell = .012f, Gloss = .6f }).Add(new Tube(tusk, [.1f * R, .095f * R, .03f * R]));
        }
    }

    void Whiskers()
    {
        foreach (float side in Sides)
            foreach (int i in (int[])[-1, 0, 1])
            {
                // Roots lie 4 degrees apart and tips 5, with .13 more lift per step, so the three
                // whiskers of a side fan out.
                var root = OnHead(side * 24, -20 + i * 4, -.01f);
                var tip = OnHead(side * 30, -18 + i * 5) + V(side * .5f, i * .13f, -.1f) * R;
                Put(new Solid(m_colour, Bone.Head) { Cell = .008f }).Add(new Tube(root, tip, .02f * R, .012f * R));
            }
    }

    void Blush()
    {
        foreach (float side in Sides)
            Figure.Skull.Paint(new Egg(OnHead(side * 42, -14), V(.19f, .14f, .3f) * R), m_colour);
    }

    void Glasses()
    {
        foreach (float side in Sides)
            Lens(side);
        Put(new Solid(m_colour, Bone.Head) { Cell = .01f, Gloss = .9f })
            .Add(new Tube(OnHead(-7, 9, .14f), OnHead(7, 9, .14f), .04f * R, .04f * R));
    }

    /// <summary>
    /// The sign of side mirrors both the place and the turn.
    /// </summary>
    void Lens(float side) => Put(new Solid(m_colour, Bone.Head) { Cell = .01f, Gloss = .9f })
        .Add(new Hoop(OnHead(side * 23, 6, .15f), .32f * R, .045f * R, Turn(90, side * 14)));

    void Moustache()
    {
        foreach (float side in Sides)
            Put(new Solid(m_colour, Bone.Head) { Cell = .013f })
                .Add(new Tube([OnHead(0, -18, .02f), OnHead(side * 16, -22, .06f), OnHead(side * 30, -12, .12f)], [.1f * R, .12f * R, .025f * R]));
    }

    void EyePatch()
    {
        Put(new Solid(m_colour, Bone.Head) { Cell = .013f }).Add(new Egg(OnHead(23, 6, .04f), V(.3f, .32f, .13f) * R, Turn(0, 18)));
        // The strap is a padded copy of the skull of which only a thin, slanted slice is kept, so
        // it follows the shape of the head.
        Put(new Solid(m_colour, Bone.Head) { Cell = .013f }).Add(new Padded(Figure.Skull, .035f * R))
            .Keep(new Slab(H(0, .22f, 0), V(2, .045f, 2) * R, .001f, Turn(0, 0, 24)), .01f);
    }

    /// <summary>
    /// The box is centred .8 forward with a half depth of .7, so it begins .1 in front of the
    /// middle and the back of the head stays bare.
    /// </summary>
    void Visor() => Put(new Solid(m_colour, Bone.Head) { Cell = .014f, Gloss = 1, Glow = .7f })
        .Add(new Padded(Figure.Skull, .04f * R))
        .Keep(new Slab(H(0, .1f, .8f), V(.74f, .26f, .7f) * R, .12f * R), .02f);

    void Grille()
    {
        Put(new Solid(Ink, Bone.Head) { Cell = .012f }).Add(new Slab(OnHead(0, -30, -.01f), V(.42f, .17f, .06f) * R, .05f * R));
        // Five bars from -.32 to .32 fit on the dark plate, whose half width is .42, with gaps of
        // .16 - .07 = .09.
        for (int i = -2; i <= 2; i++)
            Put(new Solid(m_colour, Bone.Head) { Cell = .011f, Gloss = .8f })
                .Add(new Slab(OnHead(0, -30, .03f) + V(i * .16f, 0, 0) * R, V(.035f, .16f, .05f) * R, .02f * R));
    }
}
