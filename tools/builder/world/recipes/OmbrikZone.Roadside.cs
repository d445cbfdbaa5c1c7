/*
 * Builds the roadside masts, the two overhead pieces and the road dressing of this zone by joining
 * painted shapes. LanternMast and BannerMast hang their load from the same Mast and Arm, while
 * Garland hands a taller Mast to Joinery.Garland, which copies it to both sides. Sizes are fixed
 * numbers that must agree with each other and with Overhead.FootX.
 */
using Farlane.Meshes;

namespace Farlane.World;

// What stands close by the road and spans it.
public static partial class OmbrikZone
{
    static Mesh Mast(float height) => Mesh.Join(
        Shapes.Cone(0.24f, height, 6, 0.15f).Paint(Night, Lacquer),
        Shapes.Lathe(6, new(0.7f, 0), new(0.2f, 0.3f), new(0, 0.8f)).Paint(Tile).At(0, height, 0));

    /// <summary>
    /// The beam is centred on x = 0.8, so it runs from -0.3, through the mast, to 1.9. What hangs
    /// from it must stay within that reach.
    /// </summary>
    static Mesh Arm(float height) => Shapes.Box(2.2f, 0.14f, 0.14f, 0.03f).Paint(Lacquer).At(0.8f, height, 0);

    static Mesh LanternMast(Colour paper)
        => Mesh.Join(Mast(7.6f), Arm(7), SmallLantern(paper).Scaled(1.5f).At(1.4f, 4.8f, 0).InRow(3, new(0, 1.05f, 0)));

    /// <summary>
    /// The cloth spans x from 0.45 to 1.75, inside the arm's end at 1.9, and ends at 3.8. Banner
    /// works out its sway from the depth below its origin, so it must be complete before At lifts
    /// it.
    /// </summary>
    static Mesh BannerMast(Colour cloth) => Mesh.Join(Mast(8), Arm(7.4f), Joinery.Banner(cloth, Cream, 1.3f, 3.6f).Glowing(0.6f).At(1.1f, 7.4f, 0));

    /// <summary>The market's gate: lacquered posts under a tiled roof, and a paper fish that swings.</summary>
    static Overhead Gate()
    {
        Mesh gate = Mesh.Join(
            Shapes.Cylinder(0.55f, 10, 8).Paint(Lacquer.Darker(0.2f), Lacquer.Lighter(0.15f)).At(Overhead.FootX, 0, 0).Mirrored(),
            Shapes.Box(16, 0.6f, 0.8f, 0.1f).Paint(Peach).Glowing(0.4f).At(0, 9.2f, 0),
            Shapes.Extrude(Outline.RoundedRectangle(17, 2.6f, 0.3f), 1.1f, 0.7f, 0.8f).Paint(Tile, Sky).Glowing(0.15f).At(0, 9.9f, 0),
            PaperLantern(Lantern).Scaled(1.7f).At(4.6f, 7.6f, 0).Mirrored());
        // The fish is lowered 1.3 within its own mesh because an ornament moves about its origin;
        // the pivot is the underside of the beam.
        return new Overhead(gate, new Ornament(PaperFish(Rose, Cream).At(0, -1.3f, 0), new(0, 9.2f, 0), Ornament.Motion.Swings));
    }

    static Overhead Garland()
    {
        Mesh Hanging(Colour paper) => PaperLantern(paper).At(0, -0.9f, 0);
        // The mast's 9.6 matches the height of the rope's ends. In the middle the rope sags to
        // 8.4, so a hanging may reach 1.5 down and still clear the 6.8 that an Overhead leaves
        // free. Nine places over three papers give each paper three.
        return new Overhead(Joinery.Garland(Mast(9.6f), Violet, 9, Hanging(Lantern), Hanging(Rose), Hanging(Peach)));
    }

    /// <summary>Rugs for sale, lamplight in the puddles, and small lights that show the lanes.</summary>
    static Underfoot OnTheRoad()
    {
        Colour cobbles = "#D8BCD8";
        Mesh Light(Colour paper) => Shapes.Lathe(6, new(0.05f, 0), new(0.1f, 0.1f), new(0, 0.2f)).Paint(paper, paper.Lighter(0.4f)).Glowing(0.85f);
        // The fruit is set 0.16 off centre before InCircle, which makes the ring; the last At then
        // moves basket and fruit together.
        Mesh basket = Ground.Cushion(0.34f, Lacquer, Wood, 0.9f).Append(Ground.Cushion(0.13f, Rose, Peach, 1.4f).At(0.16f, 0.24f, 0).InCircle(3)).At(0.8f, 0, 0);
        return new Underfoot(
            [
                Ground.Rug(Violet.Lighter(0.15f), Rose, Cream),
                Ground.Puddle(2, cobbles, "#E8A8C8").Glowing(0.08f),
                Ground.Drift(3, 70, Peach, Rose, Cream),
                Ground.Rug("#C886B8", Cream, Sky),
            ],
            [
                Light(Rose),
                Ground.Drift(2, 5, Peach, Rose, Cream).Scaled(0.3f, 1, 0.5f),
                Ground.Cushion(0.1f, Violet, Wood, 0.5f),
                Ground.Drift(5, 5, Cream, Rose).Scaled(0.3f, 1, 0.5f),
            ],
            [
                basket,
                Shapes.Box(0.1f, 0.5f, 0.1f, 0.02f).Paint(Violet).Append(Light(Rose).Scaled(2.6f).At(0, 0.5f, 0)).At(0.3f, 0, 0),
                Ground.Cushion(0.45f, Violet, Rose, 0.5f).At(0.9f, 0, 0),
                Ground.Drift(7, 9, Peach, Rose, Cream).Scaled(0.5f, 1, 0.7f),
            ]);
    }
}
