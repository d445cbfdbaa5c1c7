namespace Farlane.Game;

public sealed partial class Enemy
{
    /// <summary>The points of the three lanes that lie beside it, left to right. Sets the index to its own lane.</summary>
    public LightweightTransform[] CalculatePatrolWaypoints(ref int currentWaypointIndex)
    {
        TrackSegment segment = CurrentSpline!.getTrackSegment();
        currentWaypointIndex = (int)segment.GetLaneOf(CurrentSpline);
        return [WaypointOn(segment.GetSpline(0)), WaypointOn(segment.GetSpline(1)), WaypointOn(segment.GetSpline(2))];
    }

    /// <summary>An enemy's forwards is towards the runner; left and right are the runner's.</summary>
    public Quaternion CalculateRotationOnSpline(Direction_2D heading, Quaternion splineRotation)
    {
        float degrees = (IsRotatable ? heading : Direction_2D.Forwards) switch
        {
            Direction_2D.Right => 90,
            Direction_2D.Left => -90,
            Direction_2D.Backwards => 0,
            _ => 180,
        };
        return splineRotation * Maths.Around(Vector3.UnitY, degrees);
    }

    public void RotateToWaypointDirection(Direction_2D facing)
        => Transform.Rotation = CalculateRotationOnSpline(facing, WaypointOn(CurrentSpline!).Orientation);

    LightweightTransform WaypointOn(Spline lane) => lane.GetTransform(lane.EstimateDistanceAlongSpline(Transform.Position).LineDistance);
}
