namespace Farlane.Game;

/// <summary>The lens of the camera type beside it.</summary>
public sealed class CameraProperties : Component
{
    /// <summary>Degrees more in an upright window, which would else show too little to the sides.</summary>
    [Authored] float m_uprightWidening;

    /// <summary>Degrees from bottom to top, in a wide window.</summary>
    [Authored("fov")] public float FOV { get; set; } = 75;

    /// <summary>0 leaves the near plane as it is.</summary>
    [Authored] public float NearPlane { get; set; }

    public float FOVInThisWindow => FOV + WindowShape.Pick(new Vector2(m_uprightWidening, 0));
}
