namespace Farlane.Game;

/// <summary>Stands in: the camera that blends all others.</summary>
public sealed class CameraTypeMain : Component
{
    public void SetOneTimeOffset(Vector3 vOffset) { }

    /// <summary>Moves the tracked camera, its look-at point and the own one along with a runner who was put elsewhere.</summary>
    public void Shift(Vector3 by) { }
}
