using System.Numerics;
using Farlane.Meshes;

namespace Farlane.World;

// What stands close by the road and spans it.
public static partial class VorlaskZone
{
    static Mesh Shard(float radius, float height)
        => Shapes.Lathe(5, new(radius * 0.6f, 0), new(radius, height * 0.75f), new(0, height)).Flat().Paint(Slate, Glow).Glowing(0.5f);

    static Mesh IceSpire(float height) => Mesh.Join(
        Shard(0.6f, height),
        Shard(0.4f, height * 0.5f).Turned(0, 0, 14).At(-0.3f, 0, 0),
        Shard(0.3f, height * 0.3f).Turned(0, 0, -16).At(0.3f, 0, -0.2f));

    /// <summary>A meridian of copper with the hours on it, and a star globe at noon.</summary>
    static Overhead Gate()
    {
        Vector3[] line = [.. Enumerable.Range(-7, 15).Select(step => Joinery.OnArch(step / 7f, rise: 4.4f))];
        Mesh meridian = Mesh.Join(
            Shapes.Tube(line, 0.36f, 6).Paint(Copper).Glowing(0.3f),
            Shapes.Cone(0.9f, 5.4f, 6, 0.5f).Flat().Paint(Indigo, Slate).At(Overhead.FootX, 0, 0).Mirrored());
        foreach (Vector3 hour in line)
            meridian.Append(Shapes.Ball(0.24f, 5).Paint(Candle).Glowing().At(hour.X, hour.Y - 0.24f, -0.4f));
        Mesh globe = Globe(1.6f);
        return new Overhead(meridian, new Ornament(globe.At(0, -globe.Bounds().Low.Y, 0), new(0, 9.6f, 0), Ornament.Motion.Spins));
    }

    static Overhead Garland()
    {
        Mesh Icicle(float length) => Shapes.Lathe(5, new(0, -length), new(0.24f, -0.2f), new(0, 0)).Flat().Paint(Glow, Ice).Glowing(0.7f);
        Mesh star = Shapes.Extrude(Outline.Star(0.7f, 0.3f, 6), 0.16f, 0.04f).Turned(0, -90).Paint(Candle).Glowing();
        return new Overhead(
            Joinery.Garland(IceSpire(10.4f), Slate, 13, Icicle(1.4f), Icicle(0.8f)),
            new Ornament(star, new(0, 10.5f, 0), Ornament.Motion.Circles));
    }

    /// <summary>Snow that the wind has left, the prints of a hare, ice, and a chart of the stars.</summary>
    static Underfoot OnTheRoad()
    {
        Colour plates = "#CDDAF4";
        Mesh print = Ground.Disc(0.09f, "#A4B8E4", 7).Scaled(1, 1, 1.7f);
        Mesh hop = Mesh.Join(
            print.Copy().At(0.13f, 0, 0.25f).Mirrored(),
            print.Copy().Scaled(0.7f).At(-0.04f, 0, -0.12f),
            print.Copy().Scaled(0.7f).At(0.05f, 0, -0.34f));
        Mesh tracks = Ground.Patch(1, Snow, plates, 1.3f).Append(hop.At(0.2f, 0.02f, -0.8f)).Append(hop.Copy().Turned(8).At(-0.1f, 0, 1.25f));
        Vector3[] stars = [new(-0.8f, 0, -0.9f), new(-0.2f, 0, -0.35f), new(0.45f, 0, -0.6f), new(0.75f, 0, 0.2f), new(0.1f, 0, 0.55f), new(-0.5f, 0, 1)];
        Mesh chart = Ground.Layers(
            Ground.Disc(1.35f, Indigo.Lighter(0.35f), 24),
            Ground.Disc(1.25f, Slate.Lighter(0.1f), 24),
            Shapes.Tube(stars, 0.02f, 3).Paint(Ice));
        foreach (Vector3 star in stars)
            chart.Append(Ground.Star(0.2f, 0.08f, 4, Glow).Glowing(0.7f).At(star.X, 0.02f, star.Z));
        return new Underfoot(
            [
                tracks,
                chart,
                Ground.Patch(3, Snow, plates, 1.35f).Append(Ground.Patch(8, Snow, plates, 0.6f).At(-0.6f, 0.004f, 1.4f)),
                Ground.Puddle(4, plates, "#A9CCF4"),
            ],
            [
                Ground.Heap(5, Snow, plates, 0.3f, 0.12f, 9).Append(Ground.Heap(6, Snow, plates, 0.2f, 0.09f, 7).At(0.05f, 0, 0.4f)),
                Shard(0.05f, 0.3f).Turned(0, 0, 15).Append(Shard(0.04f, 0.2f).Turned(0, 0, -20)),
                Ground.Heap(7, Snow, plates, 0.25f, 0.1f, 8),
                Nature.GrassTuft(4, "#8FB0D8", "#F0F8FF", 0.24f, 4),
            ],
            [
                Ground.Cushion(0.75f, "#B8CEF2", Snow, 0.55f).Scaled(1, 1, 1.7f).At(0.95f, 0, 0),
                Ground.Cushion(0.5f, "#B8CEF2", Snow, 0.6f).Scaled(1, 1, 1.4f).At(0.75f, 0, 0),
                Shard(0.14f, 0.9f).Turned(0, 0, 20).Append(Shard(0.1f, 0.5f).Turned(0, 0, -12)).Append(Shard(0.1f, 0.6f).Turned(0, 12, 0).At(0.1f, 0, 0.2f)).At(0.75f, 0, 0),
            ]);
    }
}
