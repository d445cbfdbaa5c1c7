using System.Runtime.CompilerServices;

namespace Farlane.Game;

/// <summary>
/// One lane of one segment. Its object stands at the first knot, and every answer goes through that object's pose, so the world
/// may move at any time. It is destroyed when its segment is recycled: that is how things on the road learn of it.
/// </summary>
public sealed class Spline : Component
{
    SplineShape? m_shape;
    TrackSegment? m_segment;

    /// <summary>The four points that shape one span of a Catmull-Rom curve.</summary>
    [InlineArray(4)]
    public struct ControlList
    {
        Vector3 m_first;
    }

    /// <summary>The knots of a spline where they are in the world now.</summary>
    public readonly struct KnotList(Spline spline)
    {
        public int Count => spline.m_shape?.Knots.Length ?? 2;

        public SplineKnot this[int index]
        {
            get
            {
                SplineKnot local = spline.m_shape?.Knots[index] ?? new(Vector3.UnitZ * (index * spline.Length), Vector3.UnitY);
                return new(spline.Transform.ToWorld(local.Position), Vector3.Transform(local.Up, spline.Transform.Rotation));
            }
        }
    }

    public float Length { get; private set; }
    public KnotList Knots => new(this);
    public Action<Spline>? OnTrackStart { get; set; }
    public Action<Spline>? OnTrackEnd { get; set; }

    /// <summary>The point between controls 1 and 2.</summary>
    public static Vector3 CalculatePoint(ref ControlList controlPoints, float t)
    {
        (Vector3 linear, Vector3 square, Vector3 cubic) = Coefficients(ref controlPoints);
        return controlPoints[1] + t * (linear + t * (square + t * cubic));
    }

    public static Vector3 CalculateTangent(ref ControlList controlPoints, float t)
    {
        (Vector3 linear, Vector3 square, Vector3 cubic) = Coefficients(ref controlPoints);
        return linear + t * (2 * square + 3 * t * cubic);
    }

    /// <summary>Without a shape it is a straight of the given length.</summary>
    public void Initialise(TrackSegment? segment, SplineShape? shape, float straightLength)
    {
        m_segment = segment;
        m_shape = shape;
        Length = shape?.Length ?? straightLength;
    }

    public TrackSegment getTrackSegment() => m_segment!;

    public LightweightTransform GetTransform(float distance) => new LightweightTransform(Transform).Then(GetLocalTransform(distance));

    /// <summary>The same point as seen from the spline's own object.</summary>
    public LightweightTransform GetLocalTransform(float distance)
    {
        distance = Math.Clamp(distance, 0, Length);
        return m_shape?.At(distance) ?? new(Vector3.UnitZ * distance, Quaternion.Identity);
    }

    public Utils.ClosestPoint EstimateDistanceAlongSpline(Vector3 position)
    {
        Vector3 local = Vector3.Transform(position - Transform.Position, Quaternion.Conjugate(Transform.Rotation));
        return m_shape?.Nearest(local) ?? Utils.CalculateClosestPoint(Vector3.Zero, Vector3.UnitZ, Length, local);
    }

    /// <summary>Degrees of turn for each unit of way, measured over the scope around the position.</summary>
    public float CalculateCurvatureAt(float position, float scope)
    {
        LightweightTransform before = GetLocalTransform(position - scope / 2);
        LightweightTransform after = GetLocalTransform(position + scope / 2);
        float way = Vector3.Distance(before.Location, after.Location);
        return way > 0 ? Maths.Angle(before.Forwards, after.Forwards) / way : 0;
    }

    static (Vector3 Linear, Vector3 Square, Vector3 Cubic) Coefficients(ref ControlList p) => (
        (p[2] - p[0]) / 2,
        (2 * p[0] - 5 * p[1] + 4 * p[2] - p[3]) / 2,
        (3 * p[1] - p[0] - 3 * p[2] + p[3]) / 2);
}
