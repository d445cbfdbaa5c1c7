/*
 * Builds the grassland's trees, wind pump, arches and road decoration from simple painted shapes.
 * Poplar and BlossomTree stack slices whose outlines come from a seed, while WindPump and Gate
 * both borrow Sails at different scales. Whatever moves by itself is handed over beside the fixed
 * mesh, as a prop's Turning or an overhead's ornament, and is not joined into it. OnTheRoad first
 * makes the pieces that need several steps, then sorts them with simpler ones into three lists.
 */
using System.Numerics;
using Farlane.Meshes;

namespace Farlane.World;

// What stands close by the road and spans it.
public static partial class GrassZone
{
    static readonly Colour Blossom = "#F49CB4", BlossomHigh = "#FFE0E4";

    static Mesh Poplar(int seed)
    {
        float[] radii = [0.95f, 1.35f, 1.3f, 1.05f, 0.65f];
        Mesh tree = Shapes.Cone(0.26f, 3.2f, 6, 0.18f).Paint(Trunk.Darker(0.2f), Trunk);
        // Slices are 1.4 high but only 1.35 apart, so each sinks 0.05 into the next and no gap
        // shows. The trunk's 3.2 likewise reaches into the first slice at 2.9. The 4f below is the
        // last index, so the top slice gets the full LeafHigh; another number of radii needs
        // another divisor.
        for (int i = 0; i < radii.Length; i++)
        {
            Colour leaf = Leaf.Towards(LeafHigh, i / 4f);
            tree.Append(Shapes.Extrude(Outline.Blob(radii[i], seed + i, 0.14f, 8), 1.4f, 0.4f, -0.25f).Paint(leaf.Darker(0.25f), leaf).At(0, 2.9f + 1.35f * i, 0));
        }
        return tree.Swaying(1);
    }

    /// <summary>It leans over the road.</summary>
    static Mesh BlossomTree(int seed)
    {
        Mesh tree = Shapes.Tube(Outline.Curve(4, new(0, 0, 0), new(-0.2f, 2.8f, 0), new(0.7f, 6.2f, 0)), t => 0.32f - 0.12f * t, 6).Paint(Trunk.Darker(0.2f), Trunk);
        // The radii shrink from 2.5 through 1.9 to 1.3, one unit apart in height. The trunk ends
        // at 6.2, inside the lowest slice, which spans 5.6 to 6.65.
        for (int i = 0; i < 3; i++)
        {
            Colour petals = Blossom.Towards(BlossomHigh, i / 2f);
            Mesh crown = Shapes.Extrude(Outline.Blob(2.5f - 0.6f * i, seed + i, 0.2f, 10), 1.05f, 0.4f, -0.5f).Paint(petals.Darker(0.12f), petals);
            tree.Append(crown.Glowing(0.22f).At(0.6f, 5.6f + i, 0));
        }
        return tree.Swaying(0.8f);
    }

    static Prop WindPump()
    {
        Mesh tower = Mesh.Join(
            Shapes.Lathe(6, new(0.62f, 0), new(0.34f, 6.2f)).Flat().Paint("#E9D9BE", "#FFF8EA"),
            Shapes.Cone(0.75f, 1.1f, 6).Flat().Paint(Cobalt.Darker(0.2f), Cobalt).At(0, 6.2f, 0));
        // The sails' hub stands at z = -0.75, clear of the tower, whose radius there is only about
        // 0.35.
        return new Prop(tower, 0.4f) { Turning = (Sails().Scaled(0.4f), new(0, 6, -0.75f), 0.35f) };
    }

    /// <summary>A hedge in bloom, grown into an arch, with a mill's sails on its crown.</summary>
    static Overhead Gate()
    {
        // Mirrored before the loop, because the loop itself covers both sides from -6 to 6;
        // mirroring afterwards would double the arch.
        Mesh hedge = Shapes.Box(1.3f, 5.2f, 1.3f, 0.14f).Paint(Stone.Darker(0.2f), Stone).At(Overhead.FootX, 0, 0).Mirrored();
        for (int i = -6; i <= 6; i++)
        {
            Vector3 place = Joinery.OnArch(i / 6f, rise: 4.4f);
            hedge.Append(Shapes.Ball(i % 2 == 0 ? 1.3f : 1.1f, 8).Paint(Leaf, LeafHigh).At(place.X, place.Y - 1.1f, 0));
            // The sine scatters the flowers from 0.7 below to 0.1 above the arch's line. They sit
            // at z = -1.1 to show in front of the leaves, and the sails' hub at -1.5 lies beyond
            // them.
            hedge.Append(Shapes.Ball(0.36f, 5).Paint(i % 2 == 0 ? Blossom : Ivory).Glowing(0.3f).At(place.X, place.Y - 0.3f + 0.4f * MathF.Sin(i * 2.1f), -1.1f));
        }
        return new Overhead(hedge, new Ornament(Sails().Scaled(0.5f), new(0, 10.4f, -1.5f), Ornament.Motion.Wheels));
    }

    /// <summary>Bunting, and the sign of the post: a sealed letter.</summary>
    static Overhead Garland()
    {
        Mesh mast = Joinery.BandedPole(Cobalt, Ivory, 9.6f, 0.2f, 8).Append(Shapes.Ball(0.4f, 7).Paint(Ivory).At(0, 9.5f, 0));
        // Everything hangs below y = 0, so the letter swings from its upper end. The flap repeats
        // its last corner to make a triangle of a sheet, and lies at -0.1, just before the box's
        // face at -0.07.
        Mesh letter = Mesh.Join(
            Shapes.Box(2.1f, 1.3f, 0.14f, 0.05f).Paint(Ivory).Glowing(0.3f).At(0, -1.5f, 0),
            Shapes.Sheet(new(-1, -0.25f, -0.1f), new(1, -0.25f, -0.1f), new(0, -1, -0.1f), new(0, -1, -0.1f)).Paint(Stone),
            Shapes.Ball(0.2f, 6).Paint(Cobalt).At(0, -1.15f, -0.1f));
        return new Overhead(
            Joinery.Garland(mast, Trunk, 12, Joinery.Bunting(Cobalt), Joinery.Bunting(Ivory), Joinery.Bunting(Blossom)),
            new Ornament(letter, Joinery.OnRope(0) - Vector3.UnitZ * 0.3f, Ornament.Motion.Swings));
    }

    /// <summary>Daisies in the joints, puddles, blossom, and the post's letter on the stones.</summary>
    static Underfoot OnTheRoad()
    {
        Colour paving = "#F2E2BE", clover = "#8CBF5C";
        // Later layers cover earlier ones: the smaller ivory triangle leaves only two slanting
        // blue lines of the one below, which draw the flap. Height keeps its scale of 1, so the
        // thin gaps between layers do not shrink.
        Mesh letter = Ground.Layers(
            Ground.Tile(2.2f, 2.5f, Cobalt.Lighter(0.15f)),
            Ground.Tile(1.96f, 2.24f, Ivory),
            Ground.Painted([new(-0.98f, 1.05f), new(0.98f, 1.05f), new(0, -0.25f)], Cobalt.Lighter(0.15f)),
            Ground.Painted([new(-0.78f, 1.05f), new(0.78f, 1.05f), new(0, 0.02f)], Ivory),
            Ground.Disc(0.24f, Blossom, 12).At(0, 0, -0.1f)).Scaled(0.76f, 1, 0.76f);
        // Two stars of four tips, one turned by 45 degrees, make eight alternating sails.
        Mesh mill = Ground.Layers(
            Ground.Disc(1.25f, Cobalt.Lighter(0.15f), 24), Ground.Disc(1.14f, Ivory, 24), Ground.Star(1.06f, 0.3f, 4, Cobalt.Lighter(0.3f)).Turned(45),
            Ground.Star(1.06f, 0.3f, 4, Blossom), Ground.Disc(0.2f, Ivory, 10));
        Mesh Daisies(int seed, Colour petal) => Nature.GrassTuft(seed, Blade, "#A8D860", 0.22f, 4).Append(Ground.Heads(seed, petal, "#FFE08A"));
        Mesh hedge = Mesh.Join(
            Ground.Cushion(0.5f, Leaf, LeafHigh, 0.9f).At(1, 0, 0),
            Ground.Cushion(0.36f, Leaf, LeafHigh, 0.9f).At(0.85f, 0, 0.5f),
            Ground.Heads(3, Blossom, Ivory, 5, 0.4f, 0.48f).At(0.9f, 0, 0.1f));
        // The plants of the last list are tilted before they are moved, so they tip about their
        // own foot. Its entries stand between 0.7 and 1 to one side of their origin, and whoever
        // places them must allow for that.
        return new Underfoot(
            [
                letter,
                Ground.Puddle(1, paving, "#C6E0E6"),
                Ground.Drift(2, 70, Blossom, BlossomHigh, "#FBC4D2"),
                Ground.Moss(3, clover, paving, 1.1f).Append(Ground.Heads(3, "#FFFFFF", "#FFE08A", 7, 0.6f, 0.04f)),
                mill,
            ],
            [
                Daisies(1, "#FFFFFF"),
                Nature.GrassTuft(2, Blade, "#A8D860", 0.26f, 5),
                Ground.Rosette(7, Blade, "#A8D860"),
                Daisies(4, "#E6D8FF"),
                Nature.GrassTuft(5, Blade, "#C4E07A", 0.2f, 4),
            ],
            [
                hedge,
                Nature.GrassTuft(6, Blade, "#C4E07A", 0.7f, 6).Append(Ground.Heads(6, "#C9B6FF", Ivory, 5, 0.3f, 0.55f)).Turned(0, 0, 14).At(0.85f, 0, 0),
                Nature.GrassTuft(7, Blade, "#A8D860", 0.5f, 6).Append(Ground.Heads(7, "#FFFFFF", "#FFE08A", 5, 0.24f, 0.4f)).At(0.7f, 0, 0),
            ]);
    }
}
