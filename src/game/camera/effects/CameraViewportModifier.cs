namespace Farlane.Game;

/// <summary>Marks an object that only helps to frame a picture: it is gone as soon as the game runs.</summary>
public sealed class CameraViewportModifier : Component
{
    protected override void Wake() => Object.Destroy();
}
