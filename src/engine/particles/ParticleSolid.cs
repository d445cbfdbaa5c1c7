namespace Farlane.Engine;

/// <summary>
/// A tumbling lump for debris. Lumps are convex, so that leaving out the far side is all the sorting they need.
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
        s_coin = Prism(8, .5f, .14f, 1).AsRing(),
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
    /// Painted like the rings on the road: a dark line, two bands, and a dark middle that passes for a hole, being so small.
    /// </summary>
    ParticleSolid AsRing()
    {
        var ink = new Vector3(.42f, .24f, .25f);
        ReadOnlySpan<(float Share, Vector3 Tint)> bands = [(.86f, Vector3.One), (.64f, new(.92f, .78f, .6f)), (.4f, ink)];
        var corners = Corners.ToList();
        var faces = Faces.ToList();
        faces[^1] = faces[^1] with { Tint = ink };
        faces[^2] = faces[^2] with { Tint = ink };
        foreach ((Vector3 normal, int[] end, _) in Faces[^2..])
            foreach (var (share, tint) in bands)
            {
                faces.Add((normal, [.. Enumerable.Range(corners.Count, end.Length)], tint));
                foreach (int corner in end)
                    corners.Add(Corners[corner] * new Vector3(share, 1, share));
            }
        return new([.. corners], [.. faces]);
    }
}
