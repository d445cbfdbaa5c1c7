namespace Farlane.Game;

/// <summary>Shapes the hills around a new track: they stay under water where it runs and rise further off. The work takes three frames.</summary>
public sealed class TerrainManager : MonoSingleton<TerrainManager>, IPreloader
{
    const int KindsOfGrowth = 4;

    [Authored] TerrainAdaptive m_terrainObject = null!;
    [Authored] Texture m_textureNoise = null!;

    /// <summary>Cells on each side of the road that stay flat: its banks lie there.</summary>
    [Authored] int m_brushSize;

    /// <param name="BlurSize">Cells over which the land rises beside the road.</param>
    /// <param name="MotraSize">Side of the terrain's square.</param>
    /// <param name="PaddingTall">How far the flat way goes on beyond the track's end, in lengths of its last step.</param>
    public sealed record TerrainSetting(int BlurSize = 12, int MotraSize = 2200, float MaxHeight = 50, int Resolution = 120, float BaseY = -12, int PaddingTall = 25)
    {
        public float CellSize => (float)MotraSize / Resolution;
    }

    public TerrainSetting CurrenTerrainSetting { get; private set; } = new();

    public void SetTerrainSetting(TerrainSetting terrainSetting) => CurrenTerrainSetting = terrainSetting;

    public void OnTrackSegmentGeneralEnd(Queue<TrackSegment> pieces)
    {
        if (pieces.FirstOrDefault(piece => piece.ZoneIndex != TrackDatabase.NoZone) is not { } first)
            return;
        Log.Info($"OnTrackSegmentGeneralEnd {first.ZoneIndex}");
        TrackDatabase.ZoneInfo zone = TrackDatabaseAccessor.Instance.Database.Zones[first.ZoneIndex];
        SetTerrainSetting(zone.TerrainSetting);
        StopRoutines();
        StartRoutine(Shape([.. pieces.SelectMany(KnotsOf)], CurrenTerrainSetting, GroundOf(zone), GrowthOf(zone)));
    }

    public IEnumerator Preload()
    {
        foreach (TrackDatabase.ZoneInfo zone in TrackDatabaseAccessor.Instance.Database.Zones)
        {
            GroundOf(zone);
            GrowthOf(zone);
            yield return null;
        }
    }

    static Material GroundOf(TrackDatabase.ZoneInfo zone) => Assets.Load<Material>($"world/{zone.Name}/terrain");

    static Mesh[] GrowthOf(TrackDatabase.ZoneInfo zone) => [.. Enumerable.Range(0, KindsOfGrowth).Select(kind => Assets.Load<Mesh>($"world/{zone.Name}/hill_{kind}"))];

    static IEnumerable<Vector3> KnotsOf(TrackSegment piece) => Enumerable.Range(0, piece.MiddleSpline.Knots.Count).Select(index => piece.MiddleSpline.Knots[index].Position);

    IEnumerator Shape(Vector3[] knots, TerrainSetting setting, Material material, Mesh[] growth)
    {
        // Round the track's start, wherever a spring has put it.
        Vector3 middle = knots[0] with { Y = 0 };
        var mask = new TerrainMask(setting.Resolution + 1);
        yield return null;
        List<(int X, int Z)> cells = TerrainMask.FillPolyline(
            TerrainMask.WithTail([.. knots.Select(knot => mask.PositionToCell(knot - middle, setting.CellSize))], setting.PaddingTall));
        yield return null;
        mask.BrushMap(cells, m_brushSize, setting.BlurSize);
        yield return null;
        m_terrainObject.Growth = growth;
        m_terrainObject.ExportMesh(mask, setting, m_textureNoise, material);
        m_terrainObject.Transform.Position = middle + new Vector3(-setting.MotraSize / 2f, 0, -setting.MotraSize / 2f);
    }
}
