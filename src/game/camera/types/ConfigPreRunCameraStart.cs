namespace Farlane.Game;

/// <summary>Where a follow camera that serves as pre-run camera waits for the runner.</summary>
public sealed class ConfigPreRunCameraStart : Component
{
    [Authored] public Vector3 PreRunCameraStartPos { get; set; } = new(2, 2.5f, 0);
    [Authored] public Vector3 PreRunCameraStartLookAt { get; set; } = new(-10, .5f, 20);
}
