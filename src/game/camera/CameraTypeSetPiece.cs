namespace Farlane.Game;

/// <summary>Stands in: films loops and corkscrews from their own stations.</summary>
public sealed class CameraTypeSetPiece : Component
{
    public void ActivateSetPiece(Transform entryTransform, IEnumerable<TrackSegment.CameraKeyframe> cameraKeyframes, int startTranstionFrame) { }
}
