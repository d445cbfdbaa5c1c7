using System.Numerics;
using Farlane.Meshes;

namespace Farlane.World;

/// <summary>The road itself. Straights, curves and slopes are one recipe along different paths.</summary>
public sealed record TrackPiece(Mesh Lanes, Mesh Body, Mesh Shore)
{
    /// <summary>Straights are laid from modules of this length; kerbs, buttresses and pavement repeat within it.</summary>
    public const float Module = 10;
    public const float LaneWidth = 3, KerbX = 4.5f, EdgeX = 7.5f, RibbonX = 5.45f;

    /// <summary>The middle of the girders' undersides, where the road leaves the ground.</summary>
    public const float GirderX = 4.95f, GirderY = -1.6f;

    /// <summary>From the highest road down to the floor of the reef.</summary>
    public const float FootY = Reef.FloorY - 9;

    /// <summary>A loop turns its back on the sun and fills the picture; without light of its own it is a dark wall.</summary>
    public const float RibbonGlow = 0.42f;

    const float WaterY = Backdrop.WaterY, BellyY = -0.75f, PavementLength = Module / 2;

    /// <summary>The body without bevels and buttresses.</summary>
    public Mesh? FarBody { get; init; }

    /// <param name="missing">Lanes without floor, -1 to 1.</param>
    public static TrackPiece Build(ZoneStyle zone, Station[] path, params int[] missing)
    {
        var body = new Mesh();
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            void Strip(float x0, float y0, float x1, float y1, Colour from, Colour to)
                => body.Append(side > 0
                    ? Road.Strip(path, new(x0, y0), new(x1, y1), from, to)
                    : Road.Strip(path, new(-x1, y1), new(-x0, y0), to, from));

            Strip(KerbX, 0, 5.05f, 0.02f, zone.Verge.Darker(0.35f), zone.Verge.Darker(0.25f));
            Strip(5.05f, 0.02f, 6.7f, 0.10f, zone.Verge.Darker(0.12f), zone.Verge);
            Strip(6.7f, 0.10f, 6.95f, 0.34f, zone.WallTop.Darker(0.25f), zone.WallTop);
            Strip(6.95f, 0.34f, 7.4f, 0.34f, zone.WallTop.Lighter(0.15f), zone.WallTop.Lighter(0.15f));
            Strip(7.4f, 0.34f, EdgeX, 0.2f, zone.WallTop.Lighter(0.15f), zone.WallTop);
            Strip(EdgeX, 0.2f, EdgeX, -0.5f, zone.WallTop, zone.WallTop.Darker(0.15f));
            Strip(EdgeX, -0.5f, EdgeX + 0.4f, WaterY - 1, zone.WallTop.Darker(0.2f), zone.WallFoot);
            Strip(EdgeX + 0.4f, WaterY - 1, EdgeX + 0.4f, FootY, zone.WallFoot, zone.WallFoot.Darker(0.15f));
        }

        foreach (int lane in missing)
            body.Append(GapEdges.Along(zone, path, lane, missing));
        Mesh far = body.Copy();
        AddKerbs(zone, path, far, bevel: 0);
        AddKerbs(zone, path, body);
        AddButtresses(zone, path, body);
        return new TrackPiece(LanesAlong(zone, path, 1, missing), body, ShoreAlong(path)) { FarBody = far };
    }

    public static Station[] Straight(float length, int steps = 1, float from = 0)
        => [.. Enumerable.Range(0, steps + 1).Select(step => new Station(new(0, 0, length * step / steps), Vector3.UnitX, Vector3.UnitY, from + length * step / steps))];

    /// <summary>How long the pavement's pattern is. A whole number of them goes into a piece, so that the joints meet those of the next.</summary>
    public static float PavementRepeat(Station[] path) => path[^1].Distance / MathF.Round(path[^1].Distance / PavementLength);

    static Mesh LanesAlong(ZoneStyle zone, Station[] path, int slices, params int[] missing)
    {
        var lanes = new Mesh();
        float repeat = PavementRepeat(path);
        foreach (int lane in new[] { -1, 0, 1 }.Except(missing))
        {
            float left = lane * LaneWidth - LaneWidth / 2;
            // The middle lane is a touch lighter: three lanes read as three from the first glance.
            Colour slab = lane == 0 ? zone.Slab : zone.Slab.Darker(0.055f);
            for (int i = 0; i < slices; i++)
            {
                float width = LaneWidth / slices, from = left + i * width;
                lanes.Append(Road.Strip(path, new(from, 0), new(from + width, 0), slab, slab, repeat)
                    .Change((ref Vertex vertex) => vertex.Uv.X = (i + vertex.Uv.X) / slices));
            }
        }
        return lanes;
    }

    /// <summary>The road where it leaves the ground: narrow, with a rail, a belly and nothing below.</summary>
    /// <param name="floor">The same path in finer steps where the road twists: marks would sink into coarse lanes.</param>
    public static TrackPiece Ribbon(ZoneStyle zone, Station[] path, Station[]? floor = null)
    {
        var body = new Mesh();
        (float X, float Y, Colour Colour)[] section =
        [
            (KerbX, 0, zone.WallTop.Darker(0.3f)), (4.98f, 0.04f, zone.WallTop.Darker(0.1f)), (5.05f, 0.42f, zone.WallTop),
            (5.35f, 0.42f, zone.WallTop.Lighter(0.2f)), (RibbonX, 0.25f, zone.WallTop.Lighter(0.1f)), (RibbonX, BellyY, zone.WallFoot),
            (GirderX + 0.35f, GirderY, zone.WallTop), (GirderX - 0.35f, GirderY, zone.WallTop.Lighter(0.1f)), (KerbX, BellyY, zone.WallFoot),
        ];
        for (int i = 0; i + 1 < section.Length; i++)
        {
            var (from, to) = (section[i], section[i + 1]);
            body.Append(Road.Strip(path, new(from.X, from.Y), new(to.X, to.Y), from.Colour, to.Colour));
            body.Append(Road.Strip(path, new(-to.X, to.Y), new(-from.X, from.Y), to.Colour, from.Colour));
        }
        AddKerbs(zone, path, body);
        Mesh lanes = LanesAlong(zone, floor ?? path, slices: floor is null ? 1 : 4).Glowing(RibbonGlow);
        return new TrackPiece(lanes.Append(BellyAlong(zone, path)), body.Glowing(RibbonGlow), new Mesh());
    }

    /// <summary>Between the girders, paved like the road, but darker: the way to run stays the bright one.</summary>
    static Mesh BellyAlong(ZoneStyle zone, Station[] path)
    {
        var belly = new Mesh();
        Colour slab = zone.Slab.Darker(0.2f);
        for (float left = -KerbX; left < KerbX; left += LaneWidth)
            belly.Append(Road.Strip(path, new(left + LaneWidth, BellyY), new(left, BellyY), slab, slab, PavementRepeat(path)));
        return belly.Glowing(RibbonGlow / 2);
    }

    /// <summary>Small flat flakes on the lanes; drawn near the runner only, further off they would flicker.</summary>
    public static Mesh Litter(ZoneStyle zone, Mesh lanes, int seed)
    {
        float length = lanes.Bounds().High.Z - lanes.Bounds().Low.Z;
        return Arrange.ScatterOn(lanes, (int)(length * 2.2f), seed, random =>
        {
            Colour paint = zone.Litter[random.Next(zone.Litter.Length)];
            return Ground.Flake(0.07f + 0.07f * random.NextSingle()).Paint(paint);
        });
    }

    /// <summary>A course of other stone across the lanes every 30 units: one for each second at the first speed, and a rest for the eye on all that pavement.</summary>
    public static Mesh Inlay(ZoneStyle zone)
    {
        Colour joint = zone.Slab.Darker(0.45f), dark = zone.Slab.Darker(0.24f).Towards(zone.KerbOne, 0.14f), light = zone.Slab.Darker(0.07f);
        static Mesh Tile(float x, float height, float width, float depth, Colour colour)
            => Road.Strip(Straight(depth), new(x - width / 2, height), new(x + width / 2, height), colour, colour).At(0, 0, -depth / 2);

        Mesh course = Tile(0, 0.012f, 2 * KerbX, 1.24f, joint);
        for (int i = -4; i <= 4; i++)
        {
            // In the middle of each lane a star; a low camera sees little else than these stones.
            bool hasStar = i % 3 == 0;
            course.Append(Tile(i, 0.018f, 0.9f, 1.08f, hasStar ? dark : light));
            course.Append(hasStar
                ? Shapes.Flat(Outline.Star(0.42f, 0.17f, 4)).Paint(light).At(i, 0.024f, 0)
                : Tile(i, 0.024f, 0.66f, 0.84f, light.Lighter(0.12f)));
        }
        return course;
    }

    /// <summary>
    /// Kerb stones change colour every 2.5 units: at 30 units a second they are what tells the speed. Each lies along its own edge,
    /// which goes another way than the middle where the road twists.
    /// </summary>
    static void AddKerbs(ZoneStyle zone, Station[] path, Mesh body, float bevel = 0.08f)
    {
        int stones = 2 * (int)MathF.Round(path[^1].Distance / 5);
        float each = path[^1].Distance / stones;
        for (int i = 0; i < stones; i++)
        {
            Station near = At(path, i * each), far = At(path, (i + 1) * each);
            Colour paint = i % 2 == 0 ? zone.KerbOne : zone.KerbTwo;
            foreach (int side in (ReadOnlySpan<int>)[1, -1])
            {
                Vector3 from = near.Point(side * (KerbX + 0.22f), -0.06f), to = far.Point(side * (KerbX + 0.22f), -0.06f);
                Vector3 ahead = Vector3.Normalize(to - from), right = Vector3.Normalize(Vector3.Cross(near.Up + far.Up, ahead));
                body.Append(
                    Shapes.Box(0.46f, 0.30f, Vector3.Distance(from, to) - 0.08f, bevel).WithoutUnderside().Paint(paint.Darker(0.25f), paint),
                    new Station((from + to) / 2, right, Vector3.Cross(ahead, right), near.Distance).Place());
            }
        }
    }

    static void AddButtresses(ZoneStyle zone, Station[] path, Mesh body)
    {
        Mesh buttress = Mesh.Join(
            Shapes.Box(0.9f, -0.1f - FootY, 1.5f, 0.12f).WithoutUnderside().Paint(zone.WallFoot.Darker(0.3f), zone.WallTop).At(0.1f, FootY, 0),
            Shapes.Box(1.1f, 0.34f, 1.8f, 0.1f).Paint(zone.WallTop.Lighter(0.1f)).At(0.05f, -0.32f, 0));
        for (float distance = path[0].Distance + 2; distance < path[^1].Distance; distance += Module)
        {
            body.Append(buttress, At(path, distance).Place(EdgeX + 0.2f));
            body.Append(buttress, At(path, distance).Place(-EdgeX - 0.2f, 0, 180));
        }
    }

    static Mesh ShoreAlong(Station[] path)
    {
        var shore = new Mesh();
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            int start = shore.Vertices.Count;
            foreach (Station station in path)
                for (int edge = 0; edge <= 1; edge++)
                {
                    Vector3 place = station.Point(side * (EdgeX + 0.2f + edge * 2.6f), 0);
                    shore.Add(place with { Y = WaterY + 0.02f }, Vector3.UnitY, new Vector2(edge, station.Distance));
                }
            for (int i = 0; i + 1 < path.Length; i++)
                shore.Quad(start + i * 2, start + i * 2 + 1, start + i * 2 + 3, start + i * 2 + 2);
        }
        return shore;
    }

    public static Station At(Station[] path, float distance)
    {
        float step = path[1].Distance - path[0].Distance;
        float place = Math.Clamp((distance - path[0].Distance) / step, 0, path.Length - 1.001f);
        Station a = path[(int)place], b = path[(int)place + 1];
        float t = place - (int)place;
        return new Station(Vector3.Lerp(a.Position, b.Position, t), Vector3.Normalize(Vector3.Lerp(a.Right, b.Right, t)), Vector3.Normalize(Vector3.Lerp(a.Up, b.Up, t)), distance);
    }
}
