using System.Numerics;
using Farlane.Meshes;

namespace Farlane.World;

/// <summary>Flat things for the lanes and low ones for their seams, in few triangles: a road has hundreds of them.</summary>
public static class Ground
{
    const float LowestLayer = 0.006f, LayerHeight = 0.002f;

    /// <summary>Enough to keep its colour at night.</summary>
    const float GlowOfPaint = 0.25f;

    /// <summary>Of an outline that looks round from a metre away.</summary>
    const int NearCorners = 40;

    /// <summary>A place in every pavement's pattern with nothing but plain stone or wood.</summary>
    public static readonly Vector2 WithoutJoints = new(0.333f, 0.055f);

    /// <summary>Hides the joints below it, as paint and water do not.</summary>
    public static Mesh Cloth(params ReadOnlySpan<Mesh> layers) => Layers(layers).Change((ref Vertex vertex) => vertex.Uv = WithoutJoints);

    /// <summary>Lays flat parts over each other, the first at the bottom.</summary>
    public static Mesh Layers(params ReadOnlySpan<Mesh> parts)
    {
        var pile = new Mesh();
        for (int i = 0; i < parts.Length; i++)
            pile.Append(parts[i], Matrix4x4.CreateTranslation(0, LowestLayer + i * LayerHeight, 0));
        return pile;
    }

    public static Mesh Tile(float width, float depth, Colour paint) => Painted(Outline.RoundedRectangle(width, depth, 0.12f, 2), paint);

    public static Mesh Disc(float radius, Colour paint, int corners = 20) => Painted(Outline.Circle(radius, corners), paint);

    public static Mesh Star(float outer, float inner, int tips, Colour paint) => Painted(Outline.Star(outer, inner, tips), paint);

    public static Mesh Painted(Vector2[] outline, Colour paint) => Shapes.Flat(outline).Paint(paint).Glowing(GlowOfPaint);

    /// <summary>Sand or snow on the road, thin at its rim. The camera comes so near that its outline needs many corners.</summary>
    public static Mesh Patch(int seed, Colour cover, Colour floor, float radius)
        => Patch(Outline.Blob(radius, seed, 0.3f, NearCorners), Outline.Blob(radius * 0.8f, seed + 1, 0.3f, NearCorners / 2), cover, floor);

    /// <summary>Moss or clover on the stones: cushions that have grown together.</summary>
    public static Mesh Moss(int seed, Colour cover, Colour floor, float radius)
    {
        const int CornersOfCushion = 5;
        Vector2 Bulge(Vector2 corner, int index) => corner * (0.84f + 0.16f * MathF.Sin(index % CornersOfCushion * MathF.PI / CornersOfCushion));
        Vector2[] rim = [.. Outline.Blob(radius, seed, 0.25f, NearCorners).Select(Bulge)];
        return Patch(rim, Outline.Scaled(rim, 0.8f), cover, floor);
    }

    static Mesh Patch(Vector2[] rim, Vector2[] middle, Colour cover, Colour floor)
        => Layers(Painted(rim, cover.Towards(floor, 0.45f)), Painted(middle, cover));

    /// <summary>Moss, sand or snow that thins out towards its rim.</summary>
    public static Mesh Heap(int seed, Colour cover, Colour rim, float radius, float height = 0.016f, int corners = 14)
    {
        var heap = new Mesh();
        Vector2[] outline = Outline.Blob(radius, seed, 0.3f, corners);
        int middle = heap.Add(new(0, height, 0), Vector3.UnitY);
        foreach ((float share, float up, Colour paint) in new[] { (0.62f, 0.75f, cover.Towards(rim, 0.1f)), (1f, 0f, rim) })
            foreach (Vector2 point in outline)
            {
                var place = new Vector3(point.X * share, height * up, point.Y * share);
                int corner = heap.Add(place, Vector3.Normalize(new(point.X * height, radius * radius * 0.5f, point.Y * height)));
                heap.Vertices[corner] = heap.Vertices[corner] with { Colour = paint, Glow = up * GlowOfPaint };
            }
        heap.Vertices[middle] = heap.Vertices[middle] with { Colour = cover, Glow = GlowOfPaint };
        for (int i = 0; i < corners; i++)
        {
            int here = middle + 1 + i, next = middle + 1 + (i + 1) % corners;
            heap.Triangle(middle, here, next);
            heap.Quad(here, next, next + corners, here + corners);
        }
        return heap;
    }

    /// <summary>Rain that has stayed in a hollow, with the sky in it.</summary>
    public static Mesh Puddle(int seed, Colour stone, Colour sky)
    {
        Mesh Glint(float x, float z, float size) => Disc(size, sky.Lighter(0.7f), 10).Scaled(1.4f, 1, 0.28f).At(x, 0, z);
        return Layers(
            Shapes.Flat(Outline.Blob(0.98f, seed, 0.35f, NearCorners)).Paint(stone.Darker(0.16f)),
            Painted(Outline.Blob(0.9f, seed, 0.35f, NearCorners), sky),
            Painted(Outline.Blob(0.66f, seed, 0.35f, NearCorners / 2), sky.Lighter(0.35f)),
            Glint(-0.2f, 0.3f, 0.3f),
            Glint(0.22f, 0.08f, 0.16f)).Scaled(1, 1, 1.4f);
    }

    /// <summary>Points along both ends of a cloth.</summary>
    public static Mesh Fringe(float width, float depth, Colour paint)
    {
        const int Points = 9;
        Mesh end = Shapes.Triangle(width / Points * 0.7f).InRow(Points, Vector3.UnitX * (width / Points)).At(0, 0, depth / 2);
        return Mesh.Join(end, end.Copy().Turned(180)).Paint(paint);
    }

    public static Mesh Rug(Colour border, Colour field, Colour figure) => Cloth(
        Fringe(1.7f, 2.5f, border.Lighter(0.4f)),
        Tile(1.7f, 2.5f, border),
        Tile(1.4f, 2.2f, field),
        Star(0.5f, 0.24f, 4, figure).InRow(3, Vector3.UnitZ * 0.7f),
        Star(0.24f, 0.12f, 4, border).InRow(3, Vector3.UnitZ * 0.7f));

    /// <summary>A petal, a leaf, a scrap of paper with one corner in the air.</summary>
    public static Mesh Flake(float size)
    {
        var flake = new Mesh();
        flake.Add(new(-size, 0.015f, 0), Vector3.UnitY);
        flake.Add(new(0, 0.02f, size * 0.62f), Vector3.UnitY);
        flake.Add(new(size * 1.1f, 0.05f, 0), Vector3.UnitY);
        flake.Add(new(0, 0.02f, -size * 0.62f), Vector3.UnitY);
        flake.Quad(0, 1, 2, 3);
        return flake;
    }

    /// <summary>Petals or leaves that the wind has swept together.</summary>
    public static Mesh Drift(int seed, int count, params Colour[] flakes)
    {
        var random = new Random(seed);
        var drift = new Mesh();
        for (int i = 0; i < count; i++)
        {
            float angle = random.NextSingle() * MathF.Tau, away = 1.25f * random.NextSingle(), size = 0.09f + 0.07f * random.NextSingle();
            Mesh flake = Flake(size).Turned(random.Next(180)).Paint(flakes[i % flakes.Length]);
            drift.Append(flake.At(MathF.Sin(angle) * away, 0, MathF.Cos(angle) * away * 1.3f));
        }
        return drift.Glowing(GlowOfPaint);
    }

    /// <summary>Leaves that lie round their root.</summary>
    public static Mesh Rosette(int leaves, Colour root, Colour tip, float radius = 0.24f)
    {
        var leaf = new Mesh();
        leaf.Add(new(0, 0.01f, 0), Vector3.UnitY);
        leaf.Add(new(radius * 0.3f, 0.05f, radius * 0.6f), Vector3.UnitY);
        leaf.Add(new(0, 0.08f, radius), Vector3.UnitY);
        leaf.Add(new(-radius * 0.3f, 0.05f, radius * 0.6f), Vector3.UnitY);
        leaf.Quad(0, 1, 2, 3);
        return leaf.InCircle(leaves).Paint(root, tip);
    }

    /// <summary>Flower heads without stalks, for a clump of blades.</summary>
    public static Mesh Heads(int seed, Colour petal, Colour heart, int count = 4, float spread = 0.16f, float height = 0.2f)
    {
        var random = new Random(seed);
        var heads = new Mesh();
        for (int i = 0; i < count; i++)
        {
            (float x, float z) = MathF.SinCos(i * MathF.Tau / count + random.NextSingle());
            Mesh head = Shapes.Triangle(0.1f).Append(Shapes.Triangle(0.1f).Turned(180)).Paint(petal).Append(Shapes.Triangle(0.045f).Paint(heart).At(0, 0.012f, 0));
            heads.Append(head.Turned(0, -30).At(x * spread, height * (0.7f + 0.5f * random.NextSingle()), z * spread));
        }
        return heads.Change((ref Vertex vertex) => vertex.Sway = 0.3f).Glowing(0.35f);
    }

    /// <summary>A low round cushion: moss, snow, a pebble, a bush of several.</summary>
    public static Mesh Cushion(float radius, Colour low, Colour high, float flatness = 0.5f) => Shapes
        .Lathe(6, new(radius, 0), new(radius * 0.8f, radius * 0.65f), new(0, radius))
        .Scaled(1, flatness, 1)
        .Paint(low, high);
}
