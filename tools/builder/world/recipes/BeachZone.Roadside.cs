/*
 * Builds the beach's meshes that stand beside the road, span it or lie on it. Small builders feed
 * larger ones: PalmLeaf goes eight times into Palm, and Mast carries SailMast, Gate and Garland.
 * Parts are shaped round the origin, then turned and moved into place, so the order of chained
 * calls matters. Gate and Garland pair a rig with an ornament that has its own motion, while
 * OnTheRoad returns three lists of things for the floor.
 */
using System.Numerics;
using Farlane.Meshes;

namespace Farlane.World;

// What stands close by the road and spans it.
public static partial class BeachZone
{
    static readonly Colour Frond = "#2E9A68", FrondTip = "#A6DC62";

    /// <param name="lean">How far its crown stands over towards the road.</param>
    static Mesh Palm(float lean, float height)
    {
        Vector3[] trunk = Outline.Curve(5, new(0, 0, 0), new(lean * 0.15f, height * 0.5f, 0), new(lean, height, 0));
        Mesh palm = Shapes.Tube(trunk, t => 0.34f - 0.14f * t, 6).Paint(WoodShade, Wood);
        // Odd leaves are tipped by 22 degrees, which gives the crown two tiers. A leaf's root lies
        // at the origin, so tipping, then spinning, then moving keeps the roots together at the
        // trunk's end. Height also turns the crown: at 6 it starts from 120 degrees.
        for (int i = 0; i < 8; i++)
            palm.Append(PalmLeaf().Turned(0, i % 2 * -22).Turned(i * 45 + height * 20).At(lean, height, 0));
        return palm.Append(Shapes.Ball(0.42f, 6).Paint(WoodShade).At(lean, height - 0.6f, 0)).Swaying(1);
    }

    /// <summary>Folded along its rib, so that it shows from the side too.</summary>
    static Mesh PalmLeaf()
    {
        (float Out, float Up, float Width)[] cuts = [(0, 0, 0.05f), (1.1f, 0.55f, 0.55f), (2.2f, 0.35f, 0.5f), (3.1f, -0.7f, 0)];
        var half = new Mesh();
        // Each pass joins two neighbouring cuts, so four cuts give three sheets. The edge hangs
        // 0.7 of the width below the rib: at 1.1 out, the rib is at 0.55 and the edge at 0.165.
        // The last width of 0 closes the leaf in a point.
        for (int i = 0; i + 1 < cuts.Length; i++)
        {
            var (from, to) = (cuts[i], cuts[i + 1]);
            half.Append(Shapes.Sheet(
                new(0, from.Up, from.Out),
                new(from.Width, from.Up - from.Width * 0.7f, from.Out),
                new(to.Width, to.Up - to.Width * 0.7f, to.Out),
                new(0, to.Up, to.Out)));
        }
        // The 3.1 repeats the last cut's Out and must follow it, or the tip misses its full
        // colour. Mirroring last gives both halves the same paint and glow.
        return half.Change((ref Vertex vertex) => vertex.Colour = Frond.Towards(FrondTip, vertex.Position.Z / 3.1f)).Glowing(0.25f).Mirrored();
    }

    /// <summary>
    /// The band's radius of 0.32 exceeds the 0.28 of the mast's foot, so the wood does not cover
    /// it.
    /// </summary>
    static Mesh Mast(float height) => Mesh.Join(
        Shapes.Cone(0.28f, height, 7, 0.15f).Paint(WoodShade, Wood),
        Shapes.Lathe(7, new(0.32f, 1.2f), new(0.32f, 1.8f)).Paint(White),
        Shapes.Ball(0.3f, 6).Paint(Navy).At(0, height - 0.1f, 0));

    static Mesh SailMast(Colour cloth) => Mesh.Join(
        Mast(8.6f),
        Shapes.Box(2.6f, 0.14f, 0.14f, 0.03f).Paint(Wood).At(0.9f, 7.7f, 0),
        Joinery.Banner(cloth, White, 1.7f, 3.4f).At(1.25f, 7.7f, 0));

    /// <summary>Two masts with a striped sail between them, and a helm on the yard.</summary>
    static Overhead Gate()
    {
        const int Stripes = 9;
        const float Stripe = 1.5f;
        Mesh rig = Mesh.Join(
            Mast(12.5f).Scaled(1.4f, 1, 1.4f).At(Overhead.FootX, 0, 0).Mirrored(),
            Shapes.Cylinder(0.9f, 0.8f, 8, 0.1f).Paint(Navy).At(Overhead.FootX, 10.8f, 0).Mirrored(),
            Shapes.Box(17, 0.4f, 0.4f, 0.1f).Paint(Wood).At(0, 10, 0));
        for (int i = 0; i < Stripes; i++)
        {
            // Halving as a float centres the odd number of stripes: stripe 4 runs from -0.75 to
            // 0.75, and the whole sail from -6.75 to 6.75.
            float left = (i - Stripes / 2f) * Stripe, right = left + Stripe;
            // The foot hangs at 8.3 in the middle and rises no higher: at 6.75 it is down to about
            // 6.93. Neighbours share the same foot point, so no gap opens.
            Vector3 Foot(float x) => new(x, 8.3f - x * x * 0.03f, -0.9f);
            Mesh cloth = Shapes.Sheet(new(left, 10, 0), new(right, 10, 0), Foot(right), Foot(left)).Paint(i % 2 == 0 ? Navy.Lighter(0.15f) : White);
            // The top edge has z = 0 and stays stiff on the yard; the foot at -0.9 gets a sway of
            // 0.9.
            rig.Append(cloth.Glowing(0.25f).Change((ref Vertex vertex) => vertex.Sway = -vertex.Position.Z));
        }
        return new Overhead(rig, new Ornament(Flight().Heart.Scaled(0.36f), new(0, 10.4f, -1), Ornament.Motion.Wheels));
    }

    /// <summary>Signal flags, and gulls that circle above them.</summary>
    static Overhead Garland() => new(
        Joinery.Garland(Mast(9.8f), White, 11, Joinery.Banner(Navy, White, 0.95f, 1.3f), Joinery.Bunting(White), Joinery.Banner(Peach, White, 0.95f, 1.3f), Joinery.Bunting(Sky)),
        new Ornament(HighSky.PaperBird(White, Navy).Scaled(1.5f), new(0, 11, 0), Ornament.Motion.Circles));

    /// <summary>Sand blown over the boards, towels left to dry, shells and starfish.</summary>
    static Underfoot OnTheRoad()
    {
        Colour boards = "#EFC896", sand = "#FBE6B4", reed = "#A9B860";
        Mesh Towel(Colour stripe) => Ground.Cloth(
            Ground.Fringe(1.5f, 2.2f, White),
            Ground.Tile(1.5f, 2.2f, White),
            Ground.Tile(1.48f, 0.18f, stripe).InRow(6, Vector3.UnitZ * 0.35f));
        // Raised by 0.012 to clear a patch, whose two layers lie at 0.006 and 0.008.
        Mesh Starfish(float size) => Ground.Star(size, size * 0.42f, 5, "#F9A98C").Append(Ground.Star(size * 0.6f, size * 0.2f, 5, "#FFD9C4").At(0, 0.006f, 0)).At(0, 0.012f, 0);
        var shell = new Mesh();
        for (int rib = -2; rib <= 2; rib++)
            shell.Append(Shapes.Triangle(0.13f).Scaled(0.5f, 1, -1).At(0, 0, 0.1f).Turned(rib * 32).Paint(rib % 2 == 0 ? "#FFD9CC" : White));
        // The result is not assigned: these calls change the shell itself. That is why the larger
        // shell below starts from a copy, which inherits this tilt.
        shell.Turned(0, -20).At(0, 0.04f, 0);
        Mesh dune = Ground.Patch(1, sand, boards, 1.3f).Append(Starfish(0.36f).At(0.3f, 0, 0.4f)).Append(Starfish(0.24f).At(-0.4f, 0, -0.5f));
        return new Underfoot(
            [
                dune,
                Towel(Sky),
                Ground.Patch(3, sand, boards, 1.35f).Append(Ground.Patch(8, sand, boards, 0.6f).At(0.6f, 0.004f, 1.4f)),
                Ground.Puddle(4, boards, "#A8DDF0"),
                Towel("#F7B6C0"),
            ],
            [
                Ground.Cushion(0.1f, "#B08A84", "#F2DCC4", 0.6f).Append(Ground.Cushion(0.07f, "#B08A84", "#E8CDB4", 0.6f).At(0.14f, 0, 0.12f)),
                Nature.GrassTuft(2, reed, "#EEE7A0", 0.24f, 4),
                shell,
                Ground.Cushion(0.08f, "#D8B8A8", White, 0.7f),
                Starfish(0.16f),
            ],
            [
                Ground.Heap(6, sand, Wood, 0.7f, 0.36f, 9).Scaled(1, 1, 1.7f).At(1.2f, 0, 0).Append(Nature.GrassTuft(1, reed, "#EEE7A0", 0.7f, 5).At(0.8f, 0.25f, 0)),
                Nature.GrassTuft(2, reed, "#F4EAB0", 0.85f, 6).Turned(0, 0, 16).At(0.85f, 0, 0),
                shell.Copy().Scaled(1.8f).At(-0.2f, 0, 0),
                Nature.GrassTuft(3, reed, "#EEE7A0", 0.5f, 5).At(0.7f, 0, 0),
            ]);
    }
}
