namespace Farlane.Game;

/// <summary>The sea. It lies round the camera wherever that goes; its ripples stay where they are, and its colours are the <see cref="Daylight"/>'s.</summary>
public sealed class WaterConfiguration : Component
{
    [Authored] Mesh m_surface = null!;
    [Authored] Material m_deep = null!;
    [Authored] Material m_clear = null!;

    public enum WaterType
    {
        highEnd,
        medEnd,
        lowEnd,
    }

    /// <summary>One looks through to the ground. That draws much of the picture twice, which software cannot afford.</summary>
    public static bool IsClear => Daylight.Current is { Clarity: > 0 } && Loop.Doors.Window.HasGpu && SceneLoader.GetCurrentWaterType() != WaterType.lowEnd;

    protected override void LateStep()
    {
        if (Camera.Main is { } camera && !Heights.IsCameraAboveClouds)
            Draw.Mesh(m_surface, IsClear ? m_clear : m_deep, Matrix4x4.CreateTranslation(camera.Transform.Position with { Y = 0 }));
    }
}
