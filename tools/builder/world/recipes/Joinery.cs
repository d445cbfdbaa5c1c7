using System.Numerics;
using Farlane.Meshes;

namespace Farlane.World;

/// <summary>What the zones build their avenues and overhead pieces from, each in its own colours.</summary>
public static class Joinery
{
    const float RopeHeight = 9.6f;
    const float RopeSag = 1.2f;

    /// <summary>A round bastion in the road's wall, for something tall to stand on. It reaches down into the water or the bank.</summary>
    public static Mesh Bastion(ZoneStyle zone) => Mesh.Join(
        Shapes.Lathe(8, new(0.95f, TrackPiece.FootY), new(0.95f, -3), new(0.95f, 0.1f)).Paint(zone.WallFoot).PaintWhere(place => place.Y > 0, zone.WallTop),
        Shapes.Lathe(8, new(0.95f, 0), new(1.15f, 0.1f), new(1.15f, 0.45f), new(0.9f, 0.5f)).Paint(zone.WallTop, zone.WallTop.Lighter(0.2f)),
        Shapes.Lathe(8, new(0.9f, 0.5f), new(0, 0.56f)).Paint(zone.Verge));

    /// <summary>A pole in bands of two colours.</summary>
    public static Mesh BandedPole(Colour one, Colour two, float height, float radius, int bands)
    {
        var pole = new Mesh();
        float each = height / bands;
        for (int i = 0; i < bands; i++)
            pole.Append(Shapes.Lathe(7, new(radius, i * each), new(radius, (i + 1) * each)).Paint(i % 2 == 0 ? one : two));
        return pole;
    }

    /// <summary>A rope between two masts with things hung from it in turn. Each hangs below its origin, by 1.5 at most.</summary>
    public static Mesh Garland(Mesh mast, Colour rope, int count, params Mesh[] hangings)
    {
        Vector3[] line = [.. Enumerable.Range(0, 9).Select(step => OnRope(step / 4f - 1))];
        Mesh garland = Shapes.Tube(line, 0.06f, 4).Paint(rope);
        for (int i = 0; i < count; i++)
            garland.Append(hangings[i % hangings.Length], Matrix4x4.CreateTranslation(OnRope((2 * i + 1f) / count - 1)));
        return garland.Append(mast.Copy().At(Overhead.FootX, 0.2f, 0).Mirrored());
    }

    /// <summary>A point of a garland's rope, from -1 at the left mast to 1 at the right.</summary>
    public static Vector3 OnRope(float across) => new(across * Overhead.FootX, RopeHeight - RopeSag * (1 - across * across), 0);

    /// <summary>A pointed flag that hangs from its origin and flaps.</summary>
    public static Mesh Bunting(Colour cloth, float width = 1.1f, float length = 1.4f)
        => Shapes.Sheet(new(-width / 2, 0, 0), new(width / 2, 0, 0), new(0, -length, 0), new(0, -length, 0)).Paint(cloth).Glowing(0.25f).Flapping();

    /// <summary>A long banner with a swallow's tail that hangs from its origin and flaps.</summary>
    public static Mesh Banner(Colour cloth, Colour stripe, float width, float length)
    {
        float half = width / 2;
        Mesh Band(float from, float to, Colour paint)
            => Shapes.Sheet(new(-half, -from * length, 0), new(half, -from * length, 0), new(half, -to * length, 0), new(-half, -to * length, 0)).Paint(paint);
        Mesh tail = Shapes.Sheet(new(0, -0.8f * length, 0), new(half, -0.8f * length, 0), new(half, -length, 0), new(half, -length, 0)).Paint(cloth);
        return Mesh.Join(Band(0, 0.55f, cloth), Band(0.55f, 0.68f, stripe), Band(0.68f, 0.8f, cloth), tail.Mirrored()).Glowing(0.2f).Flapping();
    }

    /// <summary>A point of a round arch over the road, from -1 at the left foot to 1 at the right.</summary>
    public static Vector3 OnArch(float along, float shoulder = 5, float rise = 5)
        => new(MathF.Sin(along * MathF.PI / 2) * Overhead.FootX, shoulder + MathF.Cos(along * MathF.PI / 2) * rise, 0);

    /// <summary>A toothed wheel that faces the runner, centred on its origin.</summary>
    public static Mesh Cog(float radius, int teeth, float thickness)
    {
        const int CornersOfTooth = 4;
        float depth = 2.3f * radius / teeth;
        Vector2[] outline = Outline.Polar(
            teeth * CornersOfTooth,
            angle => (int)MathF.Round(angle / MathF.Tau * teeth * CornersOfTooth) % CornersOfTooth < 2 ? radius : radius - depth);
        return Shapes.Extrude(outline, thickness, 0.03f).At(0, -thickness / 2, 0).Turned(0, -90);
    }

    /// <summary>Four hard edges that meet in a point. Open below, where it grows from something else.</summary>
    public static Mesh Thorn(float radius, float height) => Shapes.Lathe(4, new(radius, 0), new(0, height)).Flat();

    /// <summary>Rises along y from the plate that it holds.</summary>
    public static Mesh Rivet(float radius) => Shapes.Lathe(6, new(radius, 0), new(0, radius * 0.5f)).Paint(Signal.Brass.Lighter(0.25f));

    static Mesh Flapping(this Mesh cloth) => cloth.Change((ref Vertex vertex) => vertex.Sway = MathF.Min(1, -vertex.Position.Y * 0.7f));
}
