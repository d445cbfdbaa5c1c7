/*
 * Builds the columns, the obelisk, the two overhead pieces and the road dressing of this zone.
 * Shaft is the common body of Column, BannerColumn and the garland's masts, and its height is that
 * of its flat top, so whatever stands on it starts there. Gate stacks its storeys by absolute
 * heights and hangs Ceiling under its beam. The bells and drums are separate Ornaments, since they
 * move about pivots of their own.
 */
using System.Numerics;
using Farlane.Meshes;

namespace Farlane.World;

// What stands close by the road and spans it.
public static partial class TempleZone
{
    /// <summary>
    /// The parts are measured down from the top: at height 7 the shaft ends at 6, the capital at
    /// 6.65 and the slab at 7. The jade band stays at 1.9 to 2.3 whatever the height, so a column
    /// needs to be well over 3.3 for the band to stay below the capital.
    /// </summary>
    static Mesh Shaft(float height) => Mesh.Join(
        Shapes.Box(1.5f, 0.7f, 1.5f, 0.1f).Paint(SandShade, Sand),
        Shapes.Lathe(8, new(0.58f, 0.7f), new(0.48f, height - 1)).Flat().Paint(SandShade.Lighter(0.15f), Sand.Lighter(0.1f)),
        Shapes.Lathe(8, new(0.6f, 1.9f), new(0.6f, 2.3f)).Flat().Paint(Jade),
        Shapes.Lathe(8, new(0.48f, height - 1), new(0.95f, height - 0.35f)).Flat().Paint(Jade.Darker(0.1f), Jade.Lighter(0.15f)),
        Shapes.Box(1.9f, 0.35f, 1.9f, 0.08f).Paint(Sand).At(0, height - 0.35f, 0));

    /// <summary>It carries a bowl of fire.</summary>
    static Mesh Column() => Mesh.Join(
        Shaft(7),
        Shapes.Lathe(8, new(0.25f, 7), new(0.75f, 7.5f), new(0, 7.5f)).Paint(Bronze),
        Shapes.Lathe(6, new(0.3f, 7.5f), new(0.48f, 7.85f), new(0, 8.9f)).Paint("#FFB45C", "#FFF0C0").Glowing().Swaying(1));

    /// <summary>
    /// The bar runs from the column's axis to x = 2.4. The banner spans 1.1 to 2.3, so it hangs
    /// clear of the slab, which ends at 0.95.
    /// </summary>
    static Mesh BannerColumn() => Mesh.Join(
        Shaft(8),
        Shapes.Box(2.4f, 0.16f, 0.16f, 0.03f).Paint(Bronze).At(1.2f, 7.3f, 0),
        Joinery.Banner(Jade, Sand, 1.2f, 3.2f).At(1.7f, 7.3f, 0));

    /// <summary>
    /// A lathe of four sides has its corners on the axes; the turn of 45 degrees lines its faces up
    /// with the square base. The cap is a little wider than the shaft's top, 0.62 against 0.55, and
    /// so covers the joint.
    /// </summary>
    static Mesh Obelisk() => Mesh.Join(
        Shapes.Box(1.6f, 1.2f, 1.6f, 0.1f).Paint(SandShade, Sand),
        Shapes.Lathe(4, new(0.85f, 1.2f), new(0.55f, 8)).Turned(45).Flat().Paint(SandShade.Lighter(0.1f), Sand.Lighter(0.1f)),
        Shapes.Cone(0.62f, 1.2f, 4).Turned(45).Flat().Paint(Jade, Patina).At(0, 8, 0));

    /// <summary>A gatehouse of two roofs, with a bell that swings between them and two prayer drums.</summary>
    static Overhead Gate()
    {
        Mesh Roof(float width, float y)
            => Shapes.Extrude(Outline.RoundedRectangle(width, 3.4f, 0.4f), 0.9f, 0.5f, 0.5f).Paint(Jade.Darker(0.25f), Jade.Lighter(0.12f)).At(0, y, 0);
        // Heights build on each other: the beam fills 7.4 to 8.5, the side roofs and inner posts
        // start at 8.5, and the upper roof lies at 12, with the posts reaching 0.1 into it. The
        // inner posts leave x from -2 to 2 open for the bell. Moving one storey means moving all
        // above it and the ornaments' pivots.
        Mesh house = Mesh.Join(
            Shapes.Box(1.7f, 8, 1.9f, 0.16f).Paint(SandShade, Sand).At(Overhead.FootX, 0, 0).Mirrored(),
            Shapes.Box(2.1f, 0.5f, 2.3f, 0.1f).Paint(Jade).At(Overhead.FootX, 5.4f, 0).Mirrored(),
            Shapes.Box(16.6f, 1.1f, 1.7f, 0.16f).Paint(SandShade.Lighter(0.2f), Sand).Glowing(0.15f).At(0, 7.4f, 0),
            Roof(6.2f, 8.5f).At(5.8f, 0, 0).Mirrored(),
            Shapes.Box(0.8f, 3.6f, 1.2f, 0.1f).Paint(SandShade, Sand).At(2.4f, 8.5f, 0).Mirrored(),
            Roof(7.2f, 12),
            Ceiling().At(0, 7.4f, 0));
        Mesh drum = Shapes.Cylinder(0.7f, 1.3f, 6, 0.12f).Flat().Paint(Bronze, "#F0B060");
        // The bell's pivot is the underside of the upper roof, and its mesh is lowered to 8.9,
        // above the beam's top at 8.5. Both drums share one mesh and differ only in pivot; 9.4 is
        // the top of the side roofs, 8.5 + 0.9, so they stand on them.
        return new Overhead(
            house,
            new Ornament(Bell(2.7f).At(0, -3.1f, 0), new(0, 12, 0), Ornament.Motion.Swings),
            new Ornament(drum, new(-Overhead.FootX, 9.4f, 0), Ornament.Motion.Spins),
            new Ornament(drum, new(Overhead.FootX, 9.4f, 0), Ornament.Motion.Spins));
    }

    /// <summary>Lamps between jade panels, and a fringe of cloth: an upright picture looks up at the beam from below.</summary>
    static Mesh Ceiling()
    {
        const float Spacing = 1.9f;
        // The panel reaches 0.04 above the origin, into the beam, so that no gap shows between
        // them.
        Mesh panel = Shapes.Box(1.5f, 0.12f, 1.4f, 0).Paint(Jade.Lighter(0.15f)).Glowing(0.35f).At(0, -0.08f, 0);
        Mesh lamp = Shapes.Lathe(6, new(0, -0.42f), new(0.3f, -0.3f), new(0.22f, -0.05f)).Paint("#FFC98A", "#FFE9BE").Glowing(0.9f);
        // Two flags share one spacing, half of it apart. Each is 0.9 wide on a step of 0.95, so
        // the fringe runs on evenly from one section to the next.
        Mesh flag = Joinery.Bunting(Jade.Lighter(0.1f), 0.9f, 0.55f).Append(Joinery.Bunting("#FFE9BE", 0.9f, 0.55f).At(Spacing / 2, 0, 0));
        // The shift by a quarter centres the pair on its panel, and z = -0.92 puts it just in
        // front of the beam's face at -0.85. With the beam at 7.4 the flags end at 6.9, above the
        // 6.8 that must stay free.
        return Mesh.Join(panel, lamp, flag.At(-Spacing / 4, 0.05f, -0.92f)).InRow(7, Vector3.UnitX * Spacing);
    }

    /// <summary>
    /// An even count leaves the rope's middle without a banner: the nearest two hang at x = -0.91
    /// and 0.91. The bell takes that place, and its origin comes to 8.4 - 1.45 = 6.95. The banners
    /// use the whole 1.5 that a hanging may reach down.
    /// </summary>
    static Overhead Garland() => new(
        Joinery.Garland(Shaft(9.6f), Root, 8, Joinery.Banner(Jade, Sand, 1, 1.5f), Joinery.Banner(Sand, Jade, 1, 1.5f)),
        new Ornament(Bell(1.3f).At(0, -1.45f, 0), Joinery.OnRope(0), Ornament.Motion.Swings));

    /// <summary>Moss and ferns between the blocks, roots over the kerb, and a sun of inlaid stones.</summary>
    static Underfoot OnTheRoad()
    {
        Colour paving = "#F5D69C", moss = "#BCCB74", fern = "#4E8A3E";
        Mesh sun = Ground.Layers(
            Ground.Disc(1.3f, Jade.Lighter(0.15f), 24), Ground.Disc(1.2f, "#FFEFC8", 24), Ground.Star(1.15f, 0.62f, 12, Jade.Lighter(0.25f)),
            Ground.Disc(0.58f, "#FFEFC8", 16), Ground.Star(0.5f, 0.2f, 8, Bronze));
        // Eight points lie 45 degrees apart, so a turn of 22 puts the pale petals between those of
        // the star beneath.
        Mesh lotus = Ground.Layers(
            Ground.Star(1.3f, 0.95f, 8, "#F6B8A0"), Ground.Star(1.1f, 0.7f, 8, "#FFF0D8").Turned(22), Ground.Star(0.75f, 0.5f, 8, "#F6B8A0"), Ground.Disc(0.36f, "#FFF0D8", 12));
        // Two tubes start almost together at x = 1.3 and part as they come down to the ground,
        // thinning from 0.13 to 0.03 and from 0.1 to 0.02.
        Mesh root = Mesh.Join(
            Shapes.Tube(Outline.Curve(4, new(1.3f, 0.1f, 0.2f), new(0.5f, 0.3f, 0), new(0.05f, 0.05f, -0.4f), new(-0.6f, 0, -0.5f)), t => 0.13f - 0.1f * t, 4),
            Shapes.Tube(Outline.Curve(4, new(1.3f, 0.1f, 0.1f), new(0.5f, 0.32f, 0.3f), new(0, 0.04f, 0.7f), new(-0.4f, 0, 1.1f)), t => 0.1f - 0.08f * t, 4)).Paint(Root, Root.Lighter(0.2f));
        // Oil and a wick: at night they line the road.
        Mesh light = Mesh.Join(
            Shapes.Lathe(6, new(0.1f, 0), new(0.2f, 0.16f), new(0, 0.16f)).Paint(Bronze),
            Shapes.Lathe(5, new(0.08f, 0.14f), new(0.1f, 0.24f), new(0, 0.46f)).Paint("#FFC49A", "#FFF0D8").Glowing().Swaying(0.2f)).At(0.22f, 0.22f, 0);
        // The pieces of the last list are shifted towards +x, some by their own At and some, like
        // the light, where they are built.
        return new Underfoot(
            [
                sun,
                Ground.Moss(1, moss, paving, 1.2f),
                Ground.Drift(2, 60, "#D98E52", "#B7B04E", "#E8B45C"),
                lotus,
                Ground.Puddle(4, paving, "#A8D8CC"),
            ],
            [
                Ground.Rosette(7, fern, "#C4D25E", 0.28f),
                Nature.GrassTuft(2, fern, "#C4D25E", 0.26f, 5),
                Ground.Heads(4, "#FFF3E0", "#F6B8A0", 3, 0.14f, 0.06f).Append(Ground.Rosette(6, fern, "#B8C858")),
                Nature.GrassTuft(4, fern, "#E0DC7A", 0.2f, 4),
            ],
            [
                root,
                light,
                Nature.GrassTuft(6, fern, "#C4D25E", 0.8f, 6).Turned(0, 0, 16).At(0.85f, 0, 0),
                Ground.Cushion(0.5f, Leaf, LeafHigh, 0.8f).At(1, 0, 0).Append(Ground.Heads(7, "#FFF3E0", "#F6B8A0", 5, 0.35f, 0.42f).At(0.9f, 0, 0)),
                Nature.GrassTuft(8, fern, "#C4D25E", 0.45f, 5).At(0.7f, 0, 0),
            ]);
    }
}
