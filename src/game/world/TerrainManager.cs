namespace Farlane.Game;

/// <summary>Stands in: shapes the land around a new track.</summary>
public sealed class TerrainManager : MonoSingleton<TerrainManager>
{
    public sealed record TerrainSetting
    {
        public int BlurSize { get; init; } = 12;
        public int MotraSize { get; init; } = 3600;
        public float MaxHeight { get; init; } = 50;
        public int Resolution { get; init; } = 196;
        public float BaseY { get; init; } = -12;
        public int PaddingTall { get; init; } = 25;
    }

    public void OnTrackSegmentGeneralEnd(Queue<TrackSegment> pieces)
    {
    }
}
