using System.Numerics;
using Farlane.Meshes;

namespace Farlane.World;

/// <summary>
/// The three stretches where only looking and swerving are asked for. Each runs round, through or along something that the zone has
/// built: a loop round its heart, a corkscrew through its hoops, a sweep in running water.
/// </summary>
public sealed record SetPiece(TrackPiece Road, Mesh Dress)
{
    /// <summary>Running water on the lanes; for the shore shader.</summary>
    public Mesh Water { get; init; } = new();

    /// <summary>What turns in the loop's middle.</summary>
    public (Mesh Mesh, Matrix4x4 Place, float TurnsPerSecond)? Heart { get; init; }

    /// <summary>The island that it stands on.</summary>
    public (Mesh Land, Mesh Shore)? Ground { get; init; }

    /// <summary>Any larger, it would reach into the picture of the camera that flies beside the loop.</summary>
    const float HeartInLoop = 0.95f;

    public static SetPiece Loop(ZoneStyle zone, Station[] path)
    {
        FlightTrim trim = zone.Flight();
        Vector3 middle = path[^1].Position / 2;
        (Mesh meadow, Mesh foam) = Meadow(zone);
        return new SetPiece(TrackPiece.Ribbon(zone, path), Bridge(zone, path, trim, isFilmedFromLeft: true).Append(Carpet(zone, path)))
        {
            Heart = (
                trim.Heart.Copy().Scaled(HeartInLoop),
                Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateTranslation(middle with { Y = path.Max(station => station.Position.Y) / 2 }),
                trim.HeartTurns),
            Ground = (meadow.At(middle.X, -0.35f, middle.Z), foam.At(middle.X, 0, middle.Z)),
        };
    }

    /// <summary>The loop's camera looks down on it.</summary>
    static (Mesh Land, Mesh Shore) Meadow(ZoneStyle zone)
    {
        const int Trees = 9, Patches = 16, Flowers = 70;
        const float Radius = 21, GoldenAngle = 2.4f;
        (Mesh land, Mesh shore) = Backdrop.Island(zone with { HillsFloat = false }, Radius, 1, 4, 0.4f, corners: 44);
        float top = land.Bounds().High.Y;
        Matrix4x4 Place(float angle, float away, float size)
            => Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(0, top, away) * Matrix4x4.CreateRotationY(angle);
        static Mesh FromAbove(Prop[] props, int i) => props[i % props.Length].Levels[1].Mesh;

        for (int i = 0; i < Patches; i++)
        {
            Mesh patch = World.Ground.Heap(i, zone.TurfHigh.Towards(zone.Turf, i % 3 * 0.25f), zone.Turf, 3.2f, 0.12f);
            land.Append(patch, Place(i * GoldenAngle, 4.4f * MathF.Sqrt(i), 0.8f + i % 3 * 0.2f));
        }
        for (int i = 0; i < Flowers; i++)
        {
            Matrix4x4 place = Place(i * GoldenAngle, 2.1f * MathF.Sqrt(i + 1), 1.4f);
            if (!IsUnderRoad(place.Translation))
                land.Append(FromAbove(zone.Verges, i), place);
        }
        for (int i = 0; i < Trees; i++)
        {
            // Left and right only: before and behind it the road arrives and leaves.
            float angle = MathF.PI / 2 + (i % 2 * MathF.PI) + (i / 2 - 2) * 0.24f;
            land.Append(FromAbove(zone.BankProps, i), Place(angle, 16.5f, 0.8f));
        }
        return (land, shore);

        // A flag or a lantern would stand in a lane. The road arrives on the one side and leaves on the other.
        static bool IsUnderRoad(Vector3 place) => place.Z * MathF.Sign(place.X) > -5 && MathF.Abs(place.X) is > 1.5f and < 12.5f;
    }

    public static SetPiece Corkscrew(ZoneStyle zone, Station[] path, Station[] floor)
    {
        FlightTrim trim = zone.Flight();
        Mesh dress = Bridge(zone, path, trim);
        float axis = path.Max(station => station.Position.Y) / 2;
        for (float along = 9; along < path[^1].Position.Z - 5; along += 11)
            dress.Append(trim.Hoop, Matrix4x4.CreateRotationZ(along * 0.03f) * Matrix4x4.CreateTranslation(0, axis, along));
        return new SetPiece(TrackPiece.Ribbon(zone, path, floor), dress);
    }

    public static SetPiece Sweep(ZoneStyle zone, Station[] path)
    {
        FlightTrim trim = zone.Flight();

        // Outside, the wall curls up like a wave; the water runs half way up it.
        var dress = new Mesh();
        (float X, float Y)[] wave = [(-6.9f, 0.3f), (-7.8f, 0.7f), (-8.6f, 1.6f), (-8.9f, 2.7f), (-8.7f, 3.6f), (-9.3f, 3.5f), (-9.7f, 2.4f), (-9.5f, 0.6f), (-8.2f, -4)];
        for (int i = 0; i + 1 < wave.Length; i++)
            dress.Append(Meshes.Road.Strip(path, new(wave[i + 1].X, wave[i + 1].Y), new(wave[i].X, wave[i].Y), Shade(i + 1), Shade(i)));
        for (float distance = 3; distance < path[^1].Distance; distance += 6)
            dress.Append(trim.Fringe, TrackPiece.At(path, distance).Place(-9.1f, 3.5f));

        // Two low ridges keep the lanes apart under all that water.
        foreach (float seam in (ReadOnlySpan<float>)[-1.5f, 1.5f])
            dress.Append(Meshes.Road.Strip(path, new(seam - 0.1f, 0.1f), new(seam + 0.1f, 0.1f), zone.KerbOne, zone.KerbOne));

        var water = new Mesh();
        foreach (var (edge, middle) in new[] { (-4.35f, 0f), (4.35f, 0f) })
        {
            int start = water.Vertices.Count;
            foreach (Station station in path)
            {
                water.Add(station.Point(edge, 0.07f), Vector3.UnitY, new Vector2(0.27f, station.Distance));
                water.Add(station.Point(middle, 0.07f), Vector3.UnitY, new Vector2(0.70f, station.Distance));
            }
            for (int i = 0; i + 1 < path.Length; i++)
                water.Quad(start + i * 2, start + i * 2 + 1, start + i * 2 + 3, start + i * 2 + 2);
        }
        return new SetPiece(TrackPiece.Build(zone, path), dress) { Water = water };

        Colour Shade(int i) => i switch
        {
            0 => zone.KerbTwo,
            1 => zone.Slab,
            2 => zone.Slab.Lighter(0.2f),
            3 => zone.KerbOne,
            4 => zone.KerbTwo,
            _ => zone.WallTop.Towards(zone.WallFoot, (i - 4) * 0.25f),
        };
    }

    /// <summary>Lies on the middle lane, below the marks, and is cut where the lanes are, so that neither shows through the other.</summary>
    static Mesh Carpet(ZoneStyle zone, Station[] path)
    {
        const float Half = 1.2f, Border = 0.2f, Height = 0.006f;
        Colour border = zone.KerbOne, light = zone.KerbTwo, soft = light.Towards(border, 0.45f);
        Mesh carpet = Meshes.Road.Strip(path, new(-Half, Height), new(Half, Height), border, border);
        for (int i = 0; i + 1 < path.Length; i++)
        {
            Colour stripe = i % 2 == 0 ? light : soft;
            carpet.Append(Meshes.Road.Strip(path.AsSpan(i, 2), new(Border - Half, 2 * Height), new(Half - Border, 2 * Height), stripe, stripe));
        }
        return carpet.Glowing(TrackPiece.RibbonGlow);
    }

    /// <param name="isFilmedFromLeft">The camera flies along that edge, so nothing stands on it.</param>
    static Mesh Bridge(ZoneStyle zone, Station[] path, FlightTrim trim, bool isFilmedFromLeft = false)
    {
        Mesh dress = new Mesh().Append(GapEdges.Abutment(zone), path[0].Place()).Append(GapEdges.Abutment(zone), path[^1].Place(0, 0, 180));
        for (float distance = 1.5f; distance < path[^1].Distance; distance += 3)
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
                dress.Append(trim.Pendant, TrackPiece.At(path, distance).Place(side * TrackPiece.GirderX, TrackPiece.GirderY));
        for (float distance = 3; distance < path[^1].Distance; distance += 6)
        {
            dress.Append(trim.Fringe, TrackPiece.At(path, distance).Place(5.2f, 0.4f));
            if (!isFilmedFromLeft)
                dress.Append(trim.Fringe, TrackPiece.At(path, distance + 3).Place(-5.2f, 0.4f, 180));
        }
        return dress;
    }
}
