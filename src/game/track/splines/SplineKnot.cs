namespace Farlane.Game;

/// <summary>A point that a spline passes through, and which way is up there.</summary>
public readonly record struct SplineKnot(Vector3 Position, Vector3 Up)
{
    /// <summary>What happens to a runner who reaches an end with nothing behind it.</summary>
    public enum EndBehaviour
    {
        Splat,
        Fall,
    }
}
