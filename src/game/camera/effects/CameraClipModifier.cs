namespace Farlane.Game;

/// <summary>A note on a camera of how far weak devices should see. Nothing acts on it.</summary>
public sealed class CameraClipModifier : Component
{
    [Authored] public float FarClipPlane { get; set; } = 70;
}
