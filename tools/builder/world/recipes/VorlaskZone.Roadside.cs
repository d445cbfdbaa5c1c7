using System.Numerics;
using Farlane.Meshes;

namespace Farlane.World;

// What stands close by the road and spans it.
public static partial class VorlaskZone
{
    static Mesh IceSpire(float height)
    {
        Mesh Shard(float radius, float tall)
            => Shapes.Lathe(5, new(radius * 0.6f, 0), new(radius, tall * 0.75f), new(0, tall)).Flat().Paint(Slate, Glow).Glowing(0.5f);
        return Mesh.Join(
            Shard(0.6f, height),
            Shard(0.4f, height * 0.5f).Turned(0, 0, 14).At(-0.3f, 0, 0),
            Shard(0.3f, height * 0.3f).Turned(0, 0, -16).At(0.3f, 0, -0.2f));
    }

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
}
