namespace Farlane.Game;

/// <summary>The sea. It lies round the camera wherever that goes; its colours are those of the hour's <see cref="WaterConfigurationSource"/>.</summary>
public sealed class WaterConfiguration : Component
{
    [Authored] MeshRenderer m_waterTopMesh = null!;
    [Authored] MeshRenderer m_waterBottomMesh = null!;
    [Authored] Material m_deep = null!;
    [Authored] Material m_clear = null!;

    /// <summary>The two seas, by the WaterType of a zone.</summary>
    public enum WaterZone
    {
        Oskerra,

        /// <summary>One looks through to the ground.</summary>
        PendryZone,
    }

    /// <summary>What the machine can draw.</summary>
    public enum WaterType
    {
        highEnd,
        medEnd,
        lowEnd,
    }

    public static bool IsClear
        => DayNightController.Zone is { WaterType: WaterZone.PendryZone } && SceneLoader.GetCurrentWaterType() != WaterType.lowEnd;

    protected override void LateStep()
    {
        if (Camera.Main is not { } camera)
            return;
        Transform.Place(camera.Transform.Position with { Y = 0 }, Quaternion.Identity);
        m_waterTopMesh.Enabled = !Heights.IsCameraAboveClouds;
        m_waterTopMesh.SharedMaterial = m_waterBottomMesh.SharedMaterial = IsClear ? m_clear : m_deep;
    }
}
