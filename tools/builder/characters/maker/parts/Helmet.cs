/*
 * Makes one hat that covers the head, picked by the style of the recipe line; an unknown style
 * throws. The racing, leather, hood and mask styles pad the figure's own skull and so follow its
 * shape. The others are built from fixed measures in head radii, and of these only the parcel has
 * a variant for frogs. A hat is a few solids, one for each material, and flat trim is painted on.
 * Paint, cuts and keeps are chained in a deliberate order.
 */
using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

/// <summary>Headgear that covers the whole head.</summary>
sealed class Helmet(Figure figure, Line line) : Headgear(figure, line)
{
    public override void Make()
    {
        Action make = Line.Style switch
        {
            "helmet" => RacingHelmet,
            "leather" => LeatherHelmet,
            "knight" => KnightsHelmet,
            "diver" => DiversHelmet,
            "pumpkin" => Pumpkin,
            "box" => Parcel,
            "acorn" => Acorn,
            "hood" => Hood,
            "mask" => WrestlersMask,
            _ => throw Line.Wrong($"no hat called '{Line.Style}'"),
        };
        make();
    }

    void RacingHelmet()
    {
        // The wide stripe is painted first and the narrow one over it, which leaves a .13 border
        // of trim on either side. In the other order the wide stripe would hide the narrow one.
        Shell(Colour, .17f, .1f, .8f).Paint(Stripe(.2f), Trim).Paint(Stripe(.07f), Third);
        // The visor is a second, thicker padding of the skull, kept only inside a tilted slab. At
        // .2 against the shell's .17 it stands .03 proud; with equal values the two surfaces would
        // coincide.
        Rigid(V(.16f, .2f, .3f), 1).Add(new Padded(Figure.Skull, .2f * R))
            .Keep(new Slab(H(0, .72f, .8f), V(.8f, .17f, .7f) * R, .05f * R, Turn(-30)), .03f * R);
        Rigid(Trim, .6f).Add(new Slab(H(0, .98f, -.66f), V(.1f, .22f, .42f) * R, .06f * R, Turn(35)));
    }

    void LeatherHelmet()
    {
        Shell(Colour, .13f, .2f, .3f).Paint(Stripe(.11f), Trim);
        foreach (float side in Sides)
        {
            // Ring and glass share this turn so that they lie in one plane. The glass is .2 wide
            // and the ring's inner edge is at .22 - .065 = .155, so no gap shows between them.
            var facing = Turn(46, side * 22);
            Rigid(Colour, .3f).Add(new Egg(H(side * .96f, -.08f, .02f), V(.15f, .42f, .34f) * R));
            Rigid(Trim, .9f).Add(new Hoop(OnHead(side * 24, 44, .13f), .22f * R, .065f * R, facing));
            Rigid(Third, 1, .013f).Add(new Egg(OnHead(side * 24, 44, .12f), V(.2f, .09f, .2f) * R, facing));
        }
        // The strap is made like a visor: padding of .16 over the shell's .13, kept only within a
        // thin tilted slab, so it follows the skull.
        Rigid(Darker(Colour)).Add(new Padded(Figure.Skull, .16f * R))
            .Keep(new Slab(H(0, .5f, -.2f), V(2, .07f, 2) * R, .01f, Turn(-24)), .02f * R);
    }

    void KnightsHelmet()
    {
        // The dark eye slit is painted last so that it interrupts the upright band of trim. The
        // glowing eyes below sit at the same height, .16, to lie inside it.
        Rigid(Colour, .85f).Add(new Drum(H(0, .06f, 0), 1.02f * R, .96f * R, 1.02f * R, .2f * R))
            .Paint(new Slab(H(0, 0, 0), V(.085f, 2, 2) * R, .001f), Trim)
            .Paint(new Slab(H(0, -.78f, 0), V(2, .1f, 2) * R, .001f), Trim)
            .Paint(new Slab(H(0, .16f, .9f), V(.78f, .11f, .9f) * R, .02f * R), V(.07f, .07f, .12f));
        foreach (float side in Sides)
            Rigid(Third, 1, .011f).Add(new Egg(H(side * .36f, .16f, .91f), V(.15f, .095f, .1f) * R)).Glow = 1;
        Vector3[] plume = [H(0, 1.02f, .1f), H(0, 1.5f, -.25f), H(0, 1.3f, -.95f), H(0, .65f, -1.4f)];
        // Two bones take three joints, so the third plume point is left out of the chain. The tube
        // still runs through all four points, and its list of radii must have as many entries.
        Skeleton.SetChain([plume[0], plume[1], plume[3]], Bone.Top1, Bone.Top2);
        Put(new Solid(Line.Colour(3, V(.85f, .2f, .2f)), Bone.Top1, Bone.Top2) { Cell = .018f })
            .Add(new Tube(plume, [.13f * R, .3f * R, .32f * R, .06f * R], Vector3.UnitX, .7f));
    }

    void DiversHelmet()
    {
        Rigid(Colour, .85f).Add(new Egg(H(0, .04f, 0), new(1.2f * R)))
            .Cut(new Drum(H(0, .02f, 1.1f), .66f * R, .66f * R, .42f * R, .02f, Turn(90)), .02f)
            .Paint(new Slab(H(0, 0, 0), V(.07f, 2, 2) * R, .001f), Trim);
        // This ring hides the edge of the window, which is cut with a radius of .66: its tube
        // covers from .59 to .81.
        Rigid(Trim, .85f).Add(new Hoop(H(0, .02f, .98f), .7f * R, .11f * R, Turn(90)));
        Rigid(Trim, .85f).Add(new Hoop(H(0, -.9f, 0), .86f * R, .15f * R));
        foreach (float side in Sides)
            Rigid(Trim, .85f).Add(new Hoop(H(side * 1.12f, .1f, 0), .32f * R, .09f * R, Turn(0, 0, 90)));
        Rigid(Third, .9f).Add(new Egg(H(0, .12f, -1.12f), V(.4f, .4f, .14f) * R));
    }

    void Pumpkin()
    {
        Solid pumpkin = Rigid(Colour, .3f);
        for (int i = 0; i < 9; i++)
        {
            // Nine lobes at 40 degrees close the circle. The start at 20 puts lobes at 340 and 20,
            // so a groove and not a lobe falls on heading 0.
            var way = Heading(i * 40 + 20);
            pumpkin.Add(new Egg(H(way.X * .46f, .66f, way.Z * .46f - .05f), V(.58f, .62f, .58f) * R), .03f * R);
        }
        // The trim comes after the loop so that it cuts all nine lobes along one slanted edge.
        pumpkin.Keep(new Half(H(0, .36f, 0), V(0, -1, .2f)), .06f * R);
        Rigid(Trim).Add(new Tube([H(0, 1.12f, -.05f), H(.05f, 1.4f, -.08f), H(.2f, 1.55f, -.1f)], [.17f * R, .11f * R, .12f * R]));
    }

    /// <summary>A parcel worn as armour; tape, a tab that stands up and a drawn star. A frog's eyes need a higher one.</summary>
    void Parcel()
    {
        Solid box = Rigid(Colour, .05f, .021f);
        if (Figure.IsFrog)
            box.Add(new Slab(H(0, .34f, -.06f), V(1.2f, 1, 1.08f) * R, .05f * R))
                .Cut(new Slab(H(0, .16f, 1f), V(.9f, .85f, .9f) * R, .08f * R));
        else
            box.Add(new Slab(H(0, .2f, -.06f), V(1.14f, .92f, 1.08f) * R, .05f * R))
                .Cut(new Slab(H(0, -.15f, 1f), V(.9f, .62f, .9f) * R, .08f * R));
        // This hollows the box for either variant. The hollow reaches from -1.05 to .45, below the
        // box's lower edge at -.72 (-.66 for a frog), so the box is open underneath and keeps a
        // thick top.
        box.Cut(new Slab(H(0, -.3f, 0), V(1.05f, .75f, 1f) * R, .02f))
            .Paint(new Slab(H(0, .9f, 0), V(.13f, .6f, 2) * R, .001f), Trim);
        for (int i = 0; i < 5; i++)
        {
            // The angle is a fifth of a full turn in radians. Point 0 is straight up at .2 + .52 =
            // .72, and each spoke tapers from the shared centre to its point.
            var point = H(.52f * MathF.Sin(i * 1.2566f), .2f + .52f * MathF.Cos(i * 1.2566f), -1.1f);
            box.Paint(new Tube([H(0, .2f, -1.1f), point], [.2f * R, .02f * R], Vector3.UnitZ, .4f), Third);
        }
        foreach (float side in Sides)
            Rigid(Darker(Colour, .88f), .05f)
                .Add(new Slab(H(side * 1.12f, 1.36f, -.06f), V(.05f, .32f, .8f) * R, .02f * R, Turn(0, 0, side * -24)));
    }

    void Acorn()
    {
        Solid nut = Rigid(Colour).Add(new Egg(H(0, .42f, -.03f), V(1.2f, .82f, 1.18f) * R))
            .Keep(new Half(H(0, .24f, 0), V(0, -1, .16f)), .12f * R);
        for (int ring = 0; ring < 3; ring++)
        {
            // The rings have 12, 9 and 6 scales at radii 1.1, .83 and .56, fewer as the cap
            // narrows.
            int scales = 12 - ring * 3;
            float radius = 1.1f - ring * .27f;
            for (int i = 0; i < scales; i++)
            {
                // Each ring is turned by half a step more than the one below. Ring 1 starts at 20
                // degrees, between its neighbours' scales; ring 2 is turned by a whole step of 60.
                var way = Heading((i + ring * .5f) * 360f / scales);
                nut.Paint(new Egg(H(way.X * radius, .46f + ring * .3f, way.Z * radius - .03f), V(.17f, .12f, .17f) * R), Trim);
            }
        }
        Rigid(Third).Add(new Tube([H(0, 1.15f, -.04f), H(.04f, 1.46f, -.08f), H(.16f, 1.62f, -.12f)], [.13f * R, .09f * R, .11f * R]));
    }

    /// <summary>With a third colour it has been mended.</summary>
    void Hood()
    {
        // The cut and the larger trim paint share this centre, so a coloured rim is left around
        // the face. Size only moves the hood's tip: at 1 it lies 1.25 radii back, at a frog's .66
        // only .825.
        var opening = H(0, -.04f, 1.04f);
        Solid hood = Put(new Solid(Colour, Bone.Chest, Bone.Head) { Cell = .02f }).Add(new Padded(Figure.Skull, .13f * R))
            .Add(new Tube([H(0, .5f, -.6f), H(0, .62f, -1.25f * Size)], [.6f * R, .1f * R]), .25f * R)
            .Add(new Egg(H(0, -.72f, -.1f), V(.98f, .45f, .9f) * R), .12f * R)
            .Cut(new Egg(opening, V(.8f, .84f, .95f) * R), .06f * R)
            .Paint(new Egg(opening, V(.95f, .99f, 1.05f) * R), Trim);
        // Third falls back to Trim when the recipe gives no third colour, so equal colours mean no
        // patch.
        if (Third != Trim)
            hood.Paint(new Slab(OnHead(212, 50), V(.26f, .26f, .5f) * R, .05f * R, Turn(-50, 212, 14)), Third);
    }

    /// <summary>The whole head in cloth, flashes around the eyes, laces behind.</summary>
    void WrestlersMask()
    {
        Solid mask = Shell(Colour, .06f, -1.2f, .4f).Cut(new Egg(H(0, -.5f, 1.15f), V(.5f, .42f, .7f) * R), .03f * R);
        foreach (float side in Sides)
            mask.Cut(new Egg(H(side * .42f, .1f, 1), V(.33f, .34f, .6f) * R), .02f * R)
                .Paint(new Egg(H(side * .5f, .16f, .9f), V(.55f, .5f, .7f) * R, Turn(0, 0, side * 25)), Trim);
        mask.Paint(new Slab(H(0, .6f, 0), V(.17f, 2, 2) * R, .06f * R), Trim);
        // Each lace crosses the back of the head, heading 180, and drops 10 degrees on the way: 30
        // to 20, then 10 to 0, down to -30 to -40.
        for (int i = 0; i < 4; i++)
            Rigid(Third, .3f, .011f).Add(new Tube(OnHead(172, 30 - i * 20, .09f), OnHead(188, 20 - i * 20, .09f), .045f * R, .045f * R));
    }
}
