namespace Farlane.Game;

// How something that is not quite on the spline is brought onto it.
public sealed partial class SplineTracker
{
    const float SidewaysUnitsPerSecond = 6;
    const float DegreesPerSecond = 360;

    bool m_snapsRotation;
    bool m_isTeleportDue;

    public void ForceSnapRotation() => m_snapsRotation = true;

    public void DisableForceSnapRotation() => m_snapsRotation = false;

    /// <summary>The next <see cref="Update"/> answers the spline's point itself.</summary>
    public void requestTeleport() => m_isTeleportDue = true;

    /// <summary>Moves by a frame's way and answers a pose beside the new point, a little nearer to it than the given one was.</summary>
    public LightweightTransform Update(LightweightTransform current)
    {
        // Measured before the move: afterwards a curve would count as an error and carry the runner out of his lane.
        ForceUpdateTransform();
        float aside = Vector3.Dot(current.Location - CurrentSplineTransform.Location, CurrentSplineTransform.Right);
        UpdatePosition();

        LightweightTransform point = CurrentSplineTransform;
        if (m_isTeleportDue)
        {
            m_isTeleportDue = false;
            return point;
        }

        Vector3 location = point.Location + Shrink(point.Right * aside, SidewaysUnitsPerSecond * Time.Delta);
        return new(location, m_snapsRotation ? point.Orientation : TurnToSpline(current, DegreesPerSecond * Time.Delta));
    }

    static Vector3 Shrink(Vector3 error, float by)
    {
        float length = error.Length();
        return length <= by ? Vector3.Zero : error * (1 - by / length);
    }

    Quaternion TurnToSpline(LightweightTransform current, float mostDegrees)
    {
        Quaternion target = CurrentSplineTransform.Orientation;
        float cosine = MathF.Min(1, MathF.Abs(Quaternion.Dot(current.Orientation, target)));
        float degrees = float.RadiansToDegrees(2 * MathF.Acos(cosine));
        return degrees <= mostDegrees ? target : Quaternion.Normalize(Quaternion.Slerp(current.Orientation, target, mostDegrees / degrees));
    }
}
