namespace Farlane.Game;

/// <summary>
/// A piece of scenery. In a scene it draws itself where it stands; along the track it stays asleep in its template, and an
/// <see cref="Arrangement"/> draws it wherever it is wanted, so that a run makes no objects.
/// </summary>
public abstract class SceneryPart : Component
{
    /// <summary>It keeps the height of the sea, however high the road runs.</summary>
    [Authored] public bool IsOnSea { get; set; }

    public abstract void DrawAt(in Matrix4x4 place);

    protected override void LateStep() => DrawAt(Transform.World);
}
