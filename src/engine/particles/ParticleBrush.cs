namespace Farlane.Engine;

/// <summary>
/// Collects particles as quads; what does not fit is left out. A corner's normal tells the shader how much it covers, whether
/// the hour lights it, and how high it is over the floor.
/// </summary>
sealed class ParticleBrush
{
    public const int MostQuads = 3000;

    const int CellsInARow = 4, HoopSides = 8;

    /// <summary>Half the side of a picture on the texture. It leaves a rim in its cell, or small mipmaps would show the neighbours.</summary>
    const float HalfCell = .92f / (2 * CellsInARow);

    /// <summary>How far the corners of a hoop lie out, so that its sides just touch the circle.</summary>
    const float HoopRim = 1.0824f;

    /// <summary>A normal reaches no further than 1, so heights over the floor are told in this many times the softness. The shader knows.</summary>
    const float SoftnessesInANormal = 8;

    /// <summary>What ink leaves of the paint below it.</summary>
    static readonly Vector3 s_ink = new(.55f, .49f, .65f);

    readonly Vertex[] m_corners = new Vertex[MostQuads * 4];
    readonly Vector2[] m_around = [.. Enumerable.Range(0, HoopSides + 1).Select(side => Direction((side + .5f) * MathF.Tau / HoopSides))];
    int m_count;
    Vector2 m_look;
    float m_floor, m_softness;

    public ReadOnlySpan<Vertex> Corners => m_corners.AsSpan(0, m_count);

    public void Clear() => m_count = 0;

    /// <summary>Sets how the next particles look. What is lit is dust: it melts into the floor over the height of its softness.</summary>
    public void Dip(float cover, bool isLit, float? floor, float softness)
        => (m_look, m_floor, m_softness) = (new Vector2(cover, isLit ? 1 : 0), floor ?? 0, isLit && floor is not null ? softness : 0);

    /// <summary>A picture with the given half sides.</summary>
    public void Picture(ParticlePicture picture, Vector3 middle, (Vector3 Right, Vector3 Up) sides, Vector4 colour)
    {
        Vector2 cell = CellOf(picture);
        float hole = HoleOf(picture);
        if (hole == 0 && HasRoom)
        {
            AddAt(new(-1, -1));
            AddAt(new(-1, 1));
            AddAt(new(1, 1));
            AddAt(new(1, -1));
            return;
        }
        // Round its hole, a ring costs half the pixels of a whole quad.
        for (int side = 0; side < HoopSides && HasRoom; side++)
        {
            AddAt(m_around[side] * HoopRim);
            AddAt(m_around[side + 1] * HoopRim);
            AddAt(m_around[side + 1] * hole);
            AddAt(m_around[side] * hole);
        }

        void AddAt(Vector2 corner) => Add(middle + sides.Right * corner.X + sides.Up * corner.Y, cell + corner * HalfCell, colour);
    }

    /// <summary>A large sign with the given half sides.</summary>
    public void Cutout(ParticleCutout cutout, Vector3 middle, (Vector3 Right, Vector3 Up) sides, Vector4 colour)
    {
        Vector2 cell = CellOf(ParticlePicture.Plain);
        foreach ((Vector2[] corners, float shade) in cutout.Parts)
        {
            if (!HasRoom)
                return;
            var paint = new Vector4(Inked(colour.AsVector3(), shade), colour.W);
            foreach (Vector2 corner in corners)
                Add(middle + sides.Right * corner.X + sides.Up * corner.Y, cell, paint);
        }
    }

    /// <summary>A band through points that runs out and fades towards the last.</summary>
    public void Ribbon(ReadOnlySpan<Vector3> points, float width, Vector3 eye, Vector4 colour)
    {
        Vector2 cell = CellOf(ParticlePicture.Plain);
        Vector3? before = null;
        for (int i = 0; i < points.Length - 1 && HasRoom; i++)
        {
            Vector3 across = Vector3.Cross(points[i] - points[i + 1], eye - points[i]);
            if (across.LengthSquared() < 1e-9f)
                continue;
            float left = 1 - i / (points.Length - 1f), leftNext = 1 - (i + 1) / (points.Length - 1f);
            Vector3 side = Vector3.Normalize(across) * (width / 2 * (left + leftNext) / 2);
            Add(points[i] - (before ?? side), cell, colour with { W = colour.W * left });
            Add(points[i] + (before ?? side), cell, colour with { W = colour.W * left });
            Add(points[i + 1] + side, cell, colour with { W = colour.W * leftNext });
            Add(points[i + 1] - side, cell, colour with { W = colour.W * leftNext });
            before = side;
        }
    }

    /// <summary>The faces of a solid that look at the eye, lit from the upper left.</summary>
    public void Lump(ParticleSolid solid, Vector3 middle, Quaternion turn, float size, Vector3 eye, Vector4 colour)
    {
        Vector2 cell = CellOf(ParticlePicture.Plain);
        var pose = Matrix4x4.CreateFromQuaternion(turn);
        Span<Vector3> placed = stackalloc Vector3[solid.Corners.Length];
        for (int i = 0; i < placed.Length; i++)
            placed[i] = middle + Vector3.TransformNormal(solid.Corners[i], pose) * size;
        foreach ((Vector3 normal, int[] face, Vector3 tint) in solid.Faces)
        {
            Vector3 outward = Vector3.TransformNormal(normal, pose);
            if (Vector3.Dot(outward, eye - middle) <= 0)
                continue;
            var shaded = new Vector4(Shade(colour.AsVector3() * tint, outward), colour.W);
            for (int i = 1; i < face.Length - 1 && HasRoom; i += 2)
            {
                Add(placed[face[0]], cell, shaded);
                Add(placed[face[i]], cell, shaded);
                Add(placed[face[i + 1]], cell, shaded);
                Add(placed[face[Math.Min(i + 2, face.Length - 1)]], cell, shaded);
            }
        }
    }

    /// <summary>Shadows lean towards violet, the brightest faces towards white.</summary>
    static Vector3 Shade(Vector3 paint, Vector3 outward)
    {
        float light = .94f + .20f * outward.Y - .14f * outward.X;
        var tinge = new Vector3(1, .97f + .03f * light, 1.04f - .04f * light);
        return Vector3.Min(paint * tinge * light + new Vector3(MathF.Max(0, light - .98f) * 1.6f), Vector3.One);
    }

    /// <summary>What the shader makes of a shade in the texture: 0 is ink, .5 the paint as it is, 1 white.</summary>
    static Vector3 Inked(Vector3 paint, float shade)
        => shade > .5f ? Vector3.Lerp(paint, Vector3.One, shade * 2 - 1) : paint * Vector3.Lerp(s_ink, Vector3.One, shade * 2);

    static Vector2 Direction(float radians) => new(MathF.Sin(radians), MathF.Cos(radians));

    static Vector2 CellOf(ParticlePicture picture) => new Vector2((int)picture % CellsInARow + .5f, (int)picture / CellsInARow + .5f) / CellsInARow;

    /// <summary>Radius of the empty middle.</summary>
    static float HoleOf(ParticlePicture picture) => picture switch
    {
        ParticlePicture.Ring => .76f,
        ParticlePicture.Octagon => .62f,
        ParticlePicture.Arc => .64f,
        _ => 0,
    };

    bool HasRoom => m_count < m_corners.Length;

    void Add(Vector3 place, Vector2 uv, Vector4 colour) => m_corners[m_count++] = new Vertex
    {
        Position = place,
        Normal = new Vector3(m_look, m_softness > 0 ? (place.Y - m_floor) / (m_softness * SoftnessesInANormal) : 1),
        Uv = uv,
        Colour = colour * colour with { W = 1 },
    };
}
