namespace Farlane.Game;

/// <summary>The storeys of the world, in metres above the lowest road.</summary>
public static class Heights
{
    public const float Sea = -3;

    /// <summary>The floor of the sea of clouds that a spring's flight breaks through.</summary>
    public const float Clouds = 61;

    public static bool IsCameraUnderWater => Camera.Main is { } camera && camera.Transform.Position.Y < Sea;

    /// <summary>0 below the clouds, 1 above them.</summary>
    public static float CameraAboveClouds => Camera.Main is { } camera ? Maths.SmoothStep(Clouds + 2, Clouds + 9, camera.Transform.Position.Y) : 0;
}
