/*
 * Builds balloon poles, pinwheels, lollipops, two overhead pieces and the road dressing of this
 * zone. Joinery supplies the banded poles, the arch's curve and the garland's rope; ToyBalloon is
 * the part that the pole, the gate and the garland's masts share. What moves by itself is kept out
 * of the fixed mesh: as Turning on a Prop, or as an Ornament on an Overhead.
 */
using System.Numerics;
using Farlane.Meshes;

namespace Farlane.World;

// What stands close by the road and spans it.
public static partial class PendryZone
{
    static readonly Colour Berry = "#F078B0", Grape = "#8E74E0";

    /// <summary>
    /// The balloon stands on its origin, not around it. At radius 0.9 it is 2 * 0.9 * 1.15 = 2.07
    /// high, so callers place its underside.
    /// </summary>
    static Mesh ToyBalloon(Colour skin, float radius) => Shapes.Ball(radius, 8).Scaled(1, 1.15f, 1).Paint(skin.Darker(0.15f), skin.Lighter(0.15f)).Glowing(0.25f);

    static Mesh BalloonPole(Colour one, Colour two, Colour three) => Mesh.Join(
        Joinery.BandedPole(Berry, Cream, 5.4f, 0.17f, 7),
        ToyBalloon(one, 1).At(0.8f, 5.2f, 0),
        ToyBalloon(two, 0.9f).At(-0.8f, 5.4f, 0.2f),
        ToyBalloon(three, 1.05f).At(0, 6.6f, -0.1f)).Swaying(1);

    static Prop Pinwheel(Colour one, Colour two)
    {
        // The last two corners coincide, which makes the sheet a triangle. Its outer corner is
        // bent 0.4 towards -z.
        Mesh Vane(Colour paper) => Shapes.Sheet(new(0, 0, 0), new(0, 1.9f, 0), new(1.15f, 1.15f, -0.4f), new(1.15f, 1.15f, -0.4f)).Paint(paper).Glowing(0.3f);
        // The second set starts at 60 degrees, halfway between the first three vanes, so the two
        // colours alternate. The ball is lowered by its radius to centre it on the axis that the
        // wheel turns about.
        Mesh wheel = Mesh.Join(Vane(one).AroundZ(3), Vane(two).AroundZ(3, 60), Shapes.Ball(0.24f, 6).Paint(Grape).At(0, -0.24f, -0.2f));
        // Prop measures only the pole, about 6.6, and would take a sixteenth of that, 0.41, as its
        // detail; 0.2 keeps the coarser copies finer. The hub lies 0.3 in front, clear of the
        // pole's radius of 0.17.
        return new Prop(Joinery.BandedPole(Grape, Cream, 6.6f, 0.17f, 8), 0.2f) { Turning = (wheel, new(0, 6.4f, -0.3f), 0.5f) };
    }

    static Mesh Lollipop(Colour sugar)
    {
        Mesh sweet = Joinery.BandedPole(Cream, Cream, 5.2f, 0.16f, 1);
        for (int i = 0; i < 4; i++)
        {
            // Each smaller disc is 0.12 thicker, so it stands 0.06 proud of the one around it on
            // both faces and the rings show from either side.
            float thickness = 0.4f + 0.12f * i;
            Mesh disc = Shapes.Cylinder(1.6f - 0.38f * i, thickness, 12, 0.06f).At(0, -thickness / 2, 0).Turned(0, -90);
            sweet.Append(disc.Paint(i % 2 == 0 ? sugar.Darker(0.08f) : Cream).Glowing(0.2f).At(0, 6.4f, 0));
        }
        return sweet;
    }

    /// <summary>An arch of balloons under a great one that breathes.</summary>
    static Overhead Gate()
    {
        Colour[] skins = [Berry, Butter, Blue, Mint, Grape];
        Mesh arch = Joinery.BandedPole(Berry, Cream, 4.6f, 0.4f, 6).At(Overhead.FootX, 0, 0).Mirrored();
        for (int i = -7; i <= 7; i++)
        {
            // At the feet the curve is at height 5, so those balloons start at 4.1 and hide the
            // tops of the 4.6 posts. In the middle it reaches 5 + 4.4 = 9.4.
            Vector3 place = Joinery.OnArch(i / 7f, rise: 4.4f);
            // Math.Abs gives both halves the same colours and keeps the index valid, as the
            // remainder of a negative number is negative in C#. Taking off the radius brings the
            // balloon's middle close to the curve.
            arch.Append(ToyBalloon(skins[Math.Abs(i) % skins.Length], 0.9f).At(place.X, place.Y - 0.9f, 0));
        }
        Mesh great = Segments(10, Berry, Cream, new(0.2f, 0), new(1.2f, 0.9f), new(1.7f, 2), new(1.5f, 3), new(0.02f, 3.8f)).Glowing(0.25f);
        return new Overhead(arch, new Ornament(great, new(0, 10.3f, 0), Ornament.Motion.Breathes));
    }

    /// <summary>Bunting and bulbs, and kites that circle above them.</summary>
    static Overhead Garland()
    {
        Mesh mast = Joinery.BandedPole(Blue, Cream, 9.6f, 0.22f, 10).Append(ToyBalloon(Butter, 0.6f).At(0, 9.4f, 0));
        Mesh bulb = Bulb(0.3f).At(0, -0.6f, 0);
        // The bulb is listed twice so that one follows each flag: of 15 places, the even ones take
        // flags and the seven odd ones bulbs, with a bulb in the middle.
        return new Overhead(
            Joinery.Garland(mast, Grape, 15, Joinery.Bunting(Berry), bulb, Joinery.Bunting(Blue), bulb),
            new Ornament(DiamondKite(Berry, Butter, Blue).Scaled(0.25f), new(0, 11.5f, 0), Ornament.Motion.Circles));
    }

    /// <summary>Carpets, confetti and chalk, as on the morning after.</summary>
    static Underfoot OnTheRoad()
    {
        Mesh Sweet(Colour sugar) => Ground.Layers(
            Ground.Disc(1.25f, sugar, 22), Ground.Disc(1.02f, Cream, 20), Ground.Disc(0.78f, sugar, 18), Ground.Disc(0.52f, Cream, 14), Ground.Star(0.42f, 0.2f, 5, sugar));
        Mesh Flowers(int seed, Colour petal) => Nature.GrassTuft(seed, "#6CC08A", "#B8EBC8", 0.2f, 4).Append(Ground.Heads(seed, petal, Butter));
        // Moves add up: the blue toy below ends at x = 0.5 + 0.25 = 0.75, and the yellow one at
        // height 0.15 + 0.3 = 0.45, on top of the others. Each call builds a new mesh, so moving
        // one leaves the rest alone.
        Mesh Toy(Colour skin) => Ground.Cushion(0.3f, skin.Darker(0.1f), skin.Lighter(0.2f), 1.5f).At(0.5f, 0.15f, 0);
        Mesh bulbs = Bulb(0.1f).At(0.22f, 0.2f, 0).InRow(3, Vector3.UnitZ * 0.5f);
        return new Underfoot(
            [
                Sweet("#F7A8CC"),
                Ground.Rug(Blue, Cream, Pink),
                Ground.Drift(3, 80, Pink, Butter, "#9CCBF7", Mint),
                Ground.Rug(Lilac, Cream, Mint),
                Sweet("#9CCBF7"),
            ],
            [Flowers(1, Pink), Flowers(2, "#FFFFFF"), Flowers(3, Lilac), Ground.Drift(4, 7, Pink, "#9CCBF7", Butter).Scaled(0.3f, 1, 0.5f)],
            [
                bulbs,
                bulbs,
                Nature.GrassTuft(1, "#6CC08A", "#B8EBC8", 0.5f, 5).Append(Ground.Heads(1, Pink, Butter, 6, 0.26f, 0.42f)).At(0.7f, 0, 0),
                Mesh.Join(Toy(Pink), Toy("#9CCBF7").At(0.25f, 0, 0.5f), Toy(Butter).At(0.3f, 0.3f, 0.2f)),
                Nature.GrassTuft(3, "#6CC08A", "#D2F2B0", 0.65f, 6).Append(Ground.Heads(3, "#FFFFFF", Lilac, 6, 0.3f, 0.5f)).Turned(0, 0, 14).At(0.85f, 0, 0),
            ]);
    }
}
