namespace Farlane.Game;

/// <summary>Cameras are framed for two windows, 9:16 and 16:9; between them their numbers glide.</summary>
public static class WindowShape
{
    const float Upright = 9 / 16f, Wide = 16 / 9f;

    /// <summary>Of two numbers, the first for an upright window and the second for a wide one, that for the window as it is.</summary>
    public static float Pick(Vector2 uprightAndWide) => Utils.MapValue((float)Screen.Width / Screen.Height, Upright, Wide, uprightAndWide.X, uprightAndWide.Y);
}
