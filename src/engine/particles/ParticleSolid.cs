namespace Farlane.Engine;

/// <summary>
/// A tumbling lump for debris. Lumps are convex, so that leaving out the far side is all the sorting they need; the ring alone has an order.
/// </summary>
sealed class ParticleSolid
{
    public Vector3[] Corners { get; }

    /// <summary>The paint of a face is multiplied by its tint.</summary>
    public (Vector3 Normal, int[] Corners, Vector3 Tint)[] Faces { get; }

    [Kept]
    static readonly ParticleSolid
        s_shard = new([new(-.5f, -.35f, -.2f), new(.55f, -.25f, -.1f), new(.1f, .6f, 0), new(-.35f, -.2f, .35f), new(.25f, -.1f, .3f)],
            [[0, 2, 1], [0, 3, 2], [1, 2, 4], [2, 3, 4], [0, 1, 4, 3]]),
        s_block = Prism(4, .5f, .38f, .78f),
        s_plank = Beam(1, .22f, .13f),
        s_coin = Ring(8, .16f),
        s_nut = Prism(6, .5f, .34f, 1),
        s_gem = new([new(0, .6f, 0), new(.4f, 0, 0), new(0, 0, .4f), new(-.4f, 0, 0), new(0, 0, -.4f), new(0, -.6f, 0)],
            [[0, 2, 1], [0, 3, 2], [0, 4, 3], [0, 1, 4], [5, 1, 2], [5, 2, 3], [5, 3, 4], [5, 4, 1]]);

    public static ParticleSolid? Named(string name) => name switch
    {
        "shard" => s_shard,
        "block" => s_block,
        "plank" => s_plank,
        "coin" => s_coin,
        "nut" => s_nut,
        "gem" => s_gem,
        _ => null,
    };

    ParticleSolid(Vector3[] corners, int[][] faces)
    {
        Corners = corners;
        Faces = new (Vector3, int[], Vector3)[faces.Length];
        for (int i = 0; i < faces.Length; i++)
        {
            int[] face = faces[i];
            Vector3 middle = default;
            foreach (int corner in face)
                middle += corners[corner] / face.Length;
            var normal = Vector3.Normalize(Vector3.Cross(corners[face[1]] - corners[face[0]], corners[face[2]] - corners[face[0]]));
            Faces[i] = (Vector3.Dot(normal, middle) < 0 ? -normal : normal, face, Vector3.One);
        }
    }

    ParticleSolid(Vector3[] corners, (Vector3, int[], Vector3)[] faces) => (Corners, Faces) = (corners, faces);

    static ParticleSolid Beam(float length, float width, float height)
    {
        var corners = new Vector3[8];
        for (int i = 0; i < 8; i++)
            corners[i] = new Vector3((i & 1) - .5f, (i >> 1 & 1) - .5f, (i >> 2) - .5f) * new Vector3(length, width, height);
        return new(corners, [[0, 1, 3, 2], [4, 5, 7, 6], [0, 1, 5, 4], [2, 3, 7, 6], [0, 2, 6, 4], [1, 3, 7, 5]]);
    }

    static ParticleSolid Prism(int sides, float radius, float height, float taper)
    {
        var corners = new Vector3[sides * 2];
        var faces = new int[sides + 2][];
        (faces[sides], faces[sides + 1]) = (new int[sides], new int[sides]);
        for (int i = 0; i < sides; i++)
        {
            float angle = i * MathF.Tau / sides;
            var rim = new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * radius;
            corners[i] = rim - Vector3.UnitY * height / 2;
            corners[i + sides] = rim * taper + Vector3.UnitY * height / 2;
            int next = (i + 1) % sides;
            faces[i] = [i, next, next + sides, i + sides];
            (faces[sides][i], faces[sides + 1][i]) = (i, i + sides);
        }
        return new(corners, faces);
    }

    /// <summary>
    /// Open, and painted like the rings on the road: dark edges, a bright band round a darker one. Its faces are in the order in
    /// which they hide each other: first the inside, which is seen through the hole.
    /// </summary>
    static ParticleSolid Ring(int sides, float height)
    {
        Vector3 ink = new(.5f, .3f, .25f), edge = new(.86f, .62f, .42f), shade = new(.94f, .8f, .62f);
        ReadOnlySpan<float> radii = [.24f, .35f, .5f];
        var corners = new List<Vector3>();
        foreach (float radius in radii)
            foreach (float y in (ReadOnlySpan<float>)[-height / 2, height / 2])
                for (int side = 0; side < sides; side++)
                    corners.Add(Around(side) * radius + Vector3.UnitY * y);

        var faces = new List<(Vector3, int[], Vector3)>();
        const int InnerLow = 0, InnerHigh = 1, MiddleLow = 2, MiddleHigh = 3, OuterLow = 4, OuterHigh = 5;
        Join(InnerLow, InnerHigh, side => -Around(side + .5f), ink);
        Join(InnerLow, MiddleLow, _ => -Vector3.UnitY, shade);
        Join(InnerHigh, MiddleHigh, _ => Vector3.UnitY, shade);
        Join(MiddleLow, OuterLow, _ => -Vector3.UnitY, Vector3.One);
        Join(MiddleHigh, OuterHigh, _ => Vector3.UnitY, Vector3.One);
        Join(OuterLow, OuterHigh, side => Around(side + .5f), edge);
        return new([.. corners], [.. faces]);

        void Join(int circle, int next, Func<int, Vector3> normal, Vector3 tint)
        {
            (circle, next) = (circle * sides, next * sides);
            for (int side = 0; side < sides; side++)
            {
                int after = (side + 1) % sides;
                faces.Add((normal(side), [circle + side, circle + after, next + after, next + side], tint));
            }
        }

        Vector3 Around(float side)
        {
            (float sin, float cos) = MathF.SinCos(side * MathF.Tau / sides);
            return new Vector3(sin, 0, cos);
        }
    }
}
