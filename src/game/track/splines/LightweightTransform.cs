namespace Farlane.Game;

/// <summary>A place and a rotation in the world, without an object.</summary>
public record struct LightweightTransform(Vector3 Location, Quaternion Orientation)
{
    public LightweightTransform(Transform transform)
        : this(transform.Position, transform.Rotation)
    {
    }

    public static LightweightTransform Identity => new(Vector3.Zero, Quaternion.Identity);

    public readonly Vector3 Forwards => Vector3.Transform(Vector3.UnitZ, Orientation);
    public readonly Vector3 Right => Vector3.Transform(Vector3.UnitX, Orientation);
    public readonly Vector3 Up => Vector3.Transform(Vector3.UnitY, Orientation);

    public static LightweightTransform Lerp(LightweightTransform from, LightweightTransform to, float factor)
    {
        factor = Math.Clamp(factor, 0, 1);
        return new(Vector3.Lerp(from.Location, to.Location, factor), Quaternion.Lerp(from.Orientation, to.Orientation, factor));
    }

    public readonly void ApplyTo(Transform transform) => transform.Place(Location, Orientation);

    /// <summary>Where something stands that has the given pose as seen from this one.</summary>
    public readonly LightweightTransform Then(LightweightTransform local)
        => new(Location + Vector3.Transform(local.Location, Orientation), Orientation * local.Orientation);

    /// <summary>The same place, turned to the right about its own up.</summary>
    public readonly LightweightTransform Turned(float degrees) => new(Location, Orientation * Maths.Around(Vector3.UnitY, degrees));
}
