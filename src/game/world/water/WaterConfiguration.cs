namespace Farlane.Game;

/// <summary>The sea. It lies round the camera wherever that goes; its colours are those of the hour's <see cref="WaterConfigurationSource"/>.</summary>
public sealed class WaterConfiguration : Component
{
    [Authored] MeshRenderer m_waterTopMesh = null!;
    [Authored] MeshRenderer m_waterBottomMesh = null!;
    [Authored] Material m_deep = null!;
    [Authored] Material m_clear = null!;

    public enum WaterType
    {
        highEnd,
        medEnd,
        lowEnd,
    }

    /// <summary>One looks through to the ground.</summary>
    public static bool IsClear => Daylight.Current is { Water.Clarity: > 0 } && SceneLoader.GetCurrentWaterType() != WaterType.lowEnd;

    protected override void LateStep()
    {
        if (Camera.Main is not { } camera)
            return;
        Transform.Place(camera.Transform.Position with { Y = 0 }, Quaternion.Identity);
        m_waterTopMesh.Enabled = !Heights.IsCameraAboveClouds;
        m_waterTopMesh.SharedMaterial = m_waterBottomMesh.SharedMaterial = IsClear ? m_clear : m_deep;
    }
}
