/*
 * Builds a few solid shapes for debris once, about the origin, and gives them out by name, so that
 * all who ask share the same arrays. ParticleBrush.Lump skips the faces whose normal turns away
 * from the eye and paints the rest in the order of Faces, without sorting by depth. So normals
 * must point outwards, the corners of a face must run round its edge without a dent, and in the
 * coil, the cog and the ring a later face covers an earlier one. Plain convex shapes leave their
 * normals to the first constructor; those with tints or an order hand theirs to the second.
 */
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
        s_cog = Cog(7, .16f),
        s_coil = Coil(3, .66f),
        s_rail = Striped(5, .24f, .15f),
        s_gem = new([new(0, .6f, 0), new(.4f, 0, 0), new(0, 0, .4f), new(-.4f, 0, 0), new(0, 0, -.4f), new(0, -.6f, 0)],
            [[0, 2, 1], [0, 3, 2], [0, 4, 3], [0, 1, 4], [5, 1, 2], [5, 2, 3], [5, 3, 4], [5, 4, 1]]);

    /// <summary>
    /// Letter case counts, and an unknown name gives null.
    /// </summary>
    public static ParticleSolid? Named(string name) => name switch
    {
        "shard" => s_shard,
        "block" => s_block,
        "plank" => s_plank,
        "coin" => s_coin,
        "nut" => s_nut,
        "cog" => s_cog,
        "coil" => s_coil,
        "rail" => s_rail,
        "gem" => s_gem,
        _ => null,
    };

    /// <summary>
    /// The origin must lie inside the solid, and the first three corners of a face may not be on
    /// one line, or there is no normal.
    /// </summary>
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
            // Corners may run either way round. The bottom of a prism runs like its top, so its
            // product points up too; but its middle lies below the origin, and so the normal is
            // turned down.
            Faces[i] = (Vector3.Dot(normal, middle) < 0 ? -normal : normal, face, Vector3.One);
        }
    }

    ParticleSolid(Vector3[] corners, (Vector3, int[], Vector3)[] faces) => (Corners, Faces) = (corners, faces);

    static ParticleSolid Beam(float length, float width, float height)
    {
        var corners = new Vector3[8];
        // The three bits of i choose the sides of x, y and z: 5 is 101, so x and z are +.5 and y
        // is -.5 before scaling.
        for (int i = 0; i < 8; i++)
            corners[i] = new Vector3((i & 1) - .5f, (i >> 1 & 1) - .5f, (i >> 2) - .5f) * new Vector3(length, width, height);
        return new(corners, [[0, 1, 3, 2], [4, 5, 7, 6], [0, 1, 5, 4], [2, 3, 7, 6], [0, 2, 6, 4], [1, 3, 7, 5]]);
    }

    /// <summary>A beam whose every other part has the given colour, the others a warning coral.</summary>
    static ParticleSolid Striped(int stripes, float width, float height)
    {
        var coral = new Vector3(1, .36f, .3f);
        ReadOnlySpan<Vector3> outline = [new(0, -height, -width), new(0, -height, width), new(0, height, width), new(0, height, -width)];
        var corners = new Vector3[(stripes + 1) * 4];
        // i / 4 is a whole division and gives the cross-section: with 5 stripes, corner 6 belongs
        // to section 1, at x = .2 - .5 = -.3.
        for (int i = 0; i < corners.Length; i++)
            corners[i] = Vector3.UnitX * (i / 4 / (float)stripes - .5f) + outline[i % 4] / 2;
        var faces = new List<(Vector3, int[], Vector3)>
        {
            (-Vector3.UnitX, [0, 1, 2, 3], coral),
            (Vector3.UnitX, [stripes * 4, stripes * 4 + 1, stripes * 4 + 2, stripes * 4 + 3], coral),
        };
        // In the order of the outline's sides: side 0 runs from its first point to its second,
        // along the bottom. The two lists must change together.
        ReadOnlySpan<Vector3> normals = [-Vector3.UnitY, Vector3.UnitZ, Vector3.UnitY, -Vector3.UnitZ];
        for (int stripe = 0; stripe < stripes; stripe++)
            for (int side = 0; side < 4; side++)
            {
                // The last side wraps to the first corner of its own section: stripe 1, side 3
                // joins 7, 4, 8 and 11.
                int corner = stripe * 4 + side, next = stripe * 4 + (side + 1) % 4;
                faces.Add((normals[side], [corner, next, next + 4, corner + 4], stripe % 2 == 0 ? coral : Vector3.One));
            }
        return new(corners, [.. faces]);
    }

    /// <summary>A spring of flat wire. Its far half is seen from inside, and comes first.</summary>
    static ParticleSolid Coil(int turns, float width)
    {
        const int Sides = 8;
        const float Wire = .15f;
        var shade = new Vector3(.72f, .56f, .56f);
        int length = turns * Sides;
        var corners = new Vector3[(length + 1) * 2];
        // An open strip has one more edge than it has pieces: 3 turns are 24 pieces and 25 pairs
        // of corners.
        for (int i = 0; i <= length; i++)
        {
            Vector3 middle = Around(i) * (width / 2) + Vector3.UnitY * ((float)i / length - .5f);
            corners[i * 2] = middle - Vector3.UnitY * (Wire / 2);
            corners[i * 2 + 1] = middle + Vector3.UnitY * (Wire / 2);
        }
        var faces = new (Vector3, int[], Vector3)[length * 2];
        for (int i = 0; i < length; i++)
        {
            int[] face = [i * 2, i * 2 + 2, i * 2 + 3, i * 2 + 1];
            // Each piece is there twice, with opposite normals, and the brush drops the one that
            // looks away. The inner sides fill the first half of the array, so that the near wire
            // is painted over them.
            faces[i] = (-Around(i + .5f), face, shade);
            faces[i + length] = (Around(i + .5f), face, Vector3.One);
        }
        return new(corners, faces);

        static Vector3 Around(float side) => Direction(side / Sides);
    }

    /// <summary>A toothed wheel with a dark hub. Its two discs come last, as they hide the flanks of the teeth.</summary>
    static ParticleSolid Cog(int teeth, float height)
    {
        const int EachTooth = 4, HubSides = 6;
        const float Tip = .5f, Root = .34f, Hub = .15f;
        Vector3 flank = new(.72f, .58f, .5f), hub = new(.34f, .24f, .3f);

        var corners = new List<Vector3>();
        for (int tooth = 0; tooth < teeth; tooth++)
        {
            AddCorner((tooth - .27f) / teeth, Root);
            AddCorner((tooth - .17f) / teeth, Tip);
            AddCorner((tooth + .17f) / teeth, Tip);
            AddCorner((tooth + .27f) / teeth, Root);
        }
        int[] rim = [.. Enumerable.Range(0, teeth * EachTooth)];
        // Each corner is stored twice, low at 2n and high at 2n + 1. The hub must follow the rim,
        // as its numbers are taken to begin at rim.Length, 28 for 7 teeth.
        for (int side = 0; side < HubSides; side++)
            AddCorner((float)side / HubSides, Hub);

        var faces = new List<(Vector3, int[], Vector3)>();
        foreach (int corner in rim)
        {
            int next = (corner + 1) % rim.Length;
            // A quarter turn of this way looks outwards only because the rim runs with growing
            // turn: the tip of tooth 0 runs along +x and looks along +z.
            Vector3 way = corners[next * 2] - corners[corner * 2];
            faces.Add((Vector3.Normalize(new(-way.Z, 0, way.X)), [corner * 2, next * 2, next * 2 + 1, corner * 2 + 1], flank));
        }
        foreach (int top in (ReadOnlySpan<int>)[0, 1])
        {
            // A fan over the toothed outline would fill the gaps, so the disc is cut into the
            // polygon of the roots and one piece for each tooth. The hub lies in the same plane
            // and must come last.
            AddDisc(top, rim.Where(corner => corner % EachTooth is 0 or EachTooth - 1), Vector3.One);
            foreach (int[] tooth in rim.Chunk(EachTooth))
                AddDisc(top, tooth, Vector3.One);
            AddDisc(top, Enumerable.Range(rim.Length, HubSides), hub);
        }
        return new([.. corners], [.. faces]);

        void AddCorner(float turn, float away)
        {
            corners.Add(Direction(turn) * away - Vector3.UnitY * (height / 2));
            corners.Add(Direction(turn) * away + Vector3.UnitY * (height / 2));
        }

        void AddDisc(int top, IEnumerable<int> outline, Vector3 tint)
            => faces.Add((Vector3.UnitY * (top * 2 - 1), [.. outline.Select(corner => corner * 2 + top)], tint));
    }

    static ParticleSolid Prism(int sides, float radius, float height, float taper)
    {
        var corners = new Vector3[sides * 2];
        var faces = new int[sides + 2][];
        (faces[sides], faces[sides + 1]) = (new int[sides], new int[sides]);
        for (int i = 0; i < sides; i++)
        {
            Vector3 rim = Direction((float)i / sides) * radius;
            corners[i] = rim - Vector3.UnitY * height / 2;
            // Only the upper rim is tapered: the block goes from .5 below to .39 above.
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
        // These numbers follow the loops above, two heights for each radius: OuterLow is 4, so
        // with 8 sides its corner 3 is number 35.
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

        Vector3 Around(float side) => Direction(side / sides);
    }

    /// <param name="turn">A share of the whole circle.</param>
    static Vector3 Direction(float turn)
    {
        (float sin, float cos) = MathF.SinCos(turn * MathF.Tau);
        // Turn 0 points along +z and a quarter along +x, so Coil, Cog, Prism and Ring stand about
        // the y axis.
        return new Vector3(sin, 0, cos);
    }
}
