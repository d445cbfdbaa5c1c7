using Farlane.Meshes;

namespace Farlane.World;

// What stands close by the road and spans it.
public static partial class TempleZone
{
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

    static Mesh BannerColumn() => Mesh.Join(
        Shaft(8),
        Shapes.Box(2.4f, 0.16f, 0.16f, 0.03f).Paint(Bronze).At(1.2f, 7.3f, 0),
        Joinery.Banner(Jade, Sand, 1.2f, 3.2f).At(1.7f, 7.3f, 0));

    static Mesh Obelisk() => Mesh.Join(
        Shapes.Box(1.6f, 1.2f, 1.6f, 0.1f).Paint(SandShade, Sand),
        Shapes.Lathe(4, new(0.85f, 1.2f), new(0.55f, 8)).Turned(45).Flat().Paint(SandShade.Lighter(0.1f), Sand.Lighter(0.1f)),
        Shapes.Cone(0.62f, 1.2f, 4).Turned(45).Flat().Paint(Jade, Patina).At(0, 8, 0));

    /// <summary>A gatehouse of two roofs, with a bell that swings between them and two prayer drums.</summary>
    static Overhead Gate()
    {
        Mesh Roof(float width, float y)
            => Shapes.Extrude(Outline.RoundedRectangle(width, 3.4f, 0.4f), 0.9f, 0.5f, 0.5f).Paint(Jade.Darker(0.25f), Jade.Lighter(0.12f)).At(0, y, 0);
        Mesh house = Mesh.Join(
            Shapes.Box(1.7f, 8, 1.9f, 0.16f).Paint(SandShade, Sand).At(Overhead.FootX, 0, 0).Mirrored(),
            Shapes.Box(2.1f, 0.5f, 2.3f, 0.1f).Paint(Jade).At(Overhead.FootX, 5.4f, 0).Mirrored(),
            Shapes.Box(16.6f, 1.1f, 1.7f, 0.16f).Paint(SandShade.Lighter(0.2f), Sand).Glowing(0.15f).At(0, 7.4f, 0),
            Roof(6.2f, 8.5f).At(5.8f, 0, 0).Mirrored(),
            Shapes.Box(0.8f, 3.6f, 1.2f, 0.1f).Paint(SandShade, Sand).At(2.4f, 8.5f, 0).Mirrored(),
            Roof(7.2f, 12));
        Mesh drum = Shapes.Cylinder(0.7f, 1.3f, 6, 0.12f).Flat().Paint(Bronze, "#F0B060");
        return new Overhead(
            house,
            new Ornament(Bell(2.7f).At(0, -3.1f, 0), new(0, 12, 0), Ornament.Motion.Swings),
            new Ornament(drum, new(-Overhead.FootX, 9.4f, 0), Ornament.Motion.Spins),
            new Ornament(drum, new(Overhead.FootX, 9.4f, 0), Ornament.Motion.Spins));
    }

    static Overhead Garland() => new(
        Joinery.Garland(Shaft(9.6f), Root, 8, Joinery.Banner(Jade, Sand, 1, 1.5f), Joinery.Banner(Sand, Jade, 1, 1.5f)),
        new Ornament(Bell(1.3f).At(0, -1.45f, 0), Joinery.OnRope(0), Ornament.Motion.Swings));
}
