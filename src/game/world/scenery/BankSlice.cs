namespace Farlane.Game;

/// <summary>A straight slice of land from a template, bent along its stretch of the track.</summary>
sealed class BankSlice
{
    public const float Length = 40;

    const int Steps = 8, RoomForCorners = 1600;

    /// <summary>What has gone down this far with the land would stand in the water.</summary>
    const float DeepestFoot = Heights.Sea + .4f;
    const float DropThatEndsFoam = 1.5f, DropThatEndsIslet = 2;

    /// <summary>What is left of the land in a single slice would be a torn, loose piece, and goes down out of sight.</summary>
    const float DropOfShoals = 10;

    readonly GroundPlan[] m_cuts = new GroundPlan[Steps + 1];
    readonly BentLand m_land = new(RoomForCorners), m_foam = new(RoomForCorners / 10);
    readonly Surf m_surf = new(RoomForCorners / 4);
    readonly List<(SceneryPart Part, Matrix4x4 Place)> m_standing = new(128);
    bool m_isLeftShoal, m_isRightShoal;

    /// <summary>Which slice of the track it is now, counted from track distance 0.</summary>
    public int? Number { get; set; }

    public void Bend(int number, Arrangement straight, Track track)
    {
        Number = number;
        for (int step = 0; step <= Steps; step++)
            m_cuts[step] = GroundPlan.At(track, (number + (float)step / Steps) * Length);
        m_standing.Clear();
        m_land.Clear();
        m_foam.Clear();
        (m_isLeftShoal, m_isRightShoal) = (IsShoal(straight, side: -1), IsShoal(straight, side: 1));
        foreach ((SceneryPart part, Matrix4x4 place, Vector3? islet) in straight.Parts)
        {
            if (islet is { } middle)
                Stand(part, place, middle);
            else if (part is SceneryMesh { Bends: true } land)
                Bend(land);
            else if (CutAt(place.M43) is var cut && DropAt(place.M41, cut) is var drop && (drop == 0 || place.M42 - drop > DeepestFoot))
                m_standing.Add((part, (place with { M42 = place.M42 - drop, M43 = 0 }) * cut.Place));
        }
        m_land.Join();
        m_foam.Join();
        m_surf.Wash(m_land.Mesh);
    }

    public void DrawAt(in Matrix4x4 track)
    {
        m_land.DrawAt(track);
        m_foam.DrawAt(track);
        m_surf.DrawAt(track);
        foreach ((SceneryPart part, Matrix4x4 place) in m_standing)
            part.DrawAt(place * track);
    }

    void Stand(SceneryPart part, in Matrix4x4 place, Vector3 islet)
    {
        if (IsGone(islet))
            return;
        Matrix4x4 beside = place * Matrix4x4.CreateTranslation(0, 0, -islet.Z) * CutAt(islet.Z).Place;
        if (part is not SceneryMesh { IsOnSea: true } land)
        {
            m_standing.Add((part, beside));
            return;
        }
        foreach (ref Vertex corner in LayerOf(land).Add(land))
            (corner.Position, corner.Normal) = (Vector3.Transform(corner.Position, beside), Vector3.TransformNormal(corner.Normal, beside));
    }

    void Bend(SceneryMesh land)
    {
        BentLand layer = LayerOf(land);
        foreach (ref Vertex corner in layer.Add(land))
        {
            GroundPlan cut = CutAt(corner.Position.Z);
            float drop = DropAt(corner.Position.X, cut);
            // Foam stays on the water, and fades where its shore has gone down: u is 1 at open sea.
            if (layer == m_foam)
                corner.Uv.X = MathF.Max(corner.Uv.X, MathF.Min(drop / DropThatEndsFoam, 1));
            else
                corner.Position.Y -= drop;
            Matrix4x4 place = cut.Place;
            (corner.Position, corner.Normal) = (Vector3.Transform(corner.Position with { Z = 0 }, place), Vector3.TransformNormal(corner.Normal, place));
        }
    }

    BentLand LayerOf(SceneryMesh land) => land.Get<ShoreLine>() is null ? m_land : m_foam;

    /// <summary>Not where it goes on in the next slice, or beside an islet.</summary>
    bool IsShoal(Arrangement straight, int side)
    {
        foreach ((SceneryPart part, _, Vector3? islet) in straight.Parts)
        {
            if (islet is { } middle)
            {
                if (middle.X * side > 0 && !IsGone(middle))
                    return false;
                continue;
            }
            if (part is not SceneryMesh { Bends: true } land || land.Get<ShoreLine>() is not null)
                continue;
            foreach (ref readonly Vertex corner in land.Mesh.Vertices)
            {
                Vector3 place = corner.Position;
                if (place.X * side > 0 && place.Z is <= 0 or >= Length && place.Y - CutAt(place.Z).DropAt(place.X) > Heights.Sea)
                    return false;
            }
        }
        return true;
    }

    /// <summary>Where the land goes down, half an islet would look like a torn sheet in the water.</summary>
    bool IsGone(Vector3 islet) => CutAt(islet.Z).DropAt(islet.X) > DropThatEndsIslet;

    float DropAt(float across, in GroundPlan cut) => cut.DropAt(across) + ((across < 0 ? m_isLeftShoal : m_isRightShoal) ? DropOfShoals : 0);

    GroundPlan CutAt(float along)
    {
        float steps = along / Length * Steps;
        int step = Math.Clamp((int)steps, 0, Steps - 1);
        return GroundPlan.Between(m_cuts[step], m_cuts[step + 1], steps - step);
    }
}
