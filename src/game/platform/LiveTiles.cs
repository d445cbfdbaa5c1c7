namespace Farlane.Game;

/// <summary>A tile on a start screen. This platform has none.</summary>
public static class LiveTiles
{
    public static void UpdateLiveTile()
    {
    }
}
