namespace Farlane.Game;

/// <summary>Things that circle a target, each on an arm (its parent), and spin as they go.</summary>
public sealed class FlyingRotatedObjectController : Component
{
    [Authored] Transform targetTransform = null!;
    [Authored] Transform[] flyingObjects = [];

    /// <summary>Seconds for one circle, and for one spin.</summary>
    [Authored] float rotateTime = 1;
    [Authored] float selftRotateTime = 1;

    public void SetVisible(bool visible)
    {
        foreach (Renderer renderer in Object.GetAll<Renderer>(Reach.AllChildren))
            renderer.Enabled = visible;
    }

    protected override void Step()
    {
        foreach (Transform flying in flyingObjects)
        {
            flying.Turn(Maths.Around(Vector3.UnitY, 360 * Time.Delta / selftRotateTime));
            flying.Object.Parent!.Transform.Turn(Maths.Around(Vector3.UnitY, 360 * Time.Delta / rotateTime));
        }
    }

    protected override void LateStep() => Transform.Position = targetTransform.Position;
}
