namespace Farlane.Game;

public static class SplineUtils
{
    /// <summary>Where a tracker could go on. The default value is "nowhere".</summary>
    public record struct SplineParameters(Spline? Target, float StartPosition, Direction_1D TravelDirection = Direction_1D.Forwards)
    {
        public readonly bool IsValid => Target is not null;

        public readonly void ApplyTo(SplineTracker tracker)
        {
            tracker.Target = Target;
            tracker.Start(tracker.TrackSpeed, StartPosition, TravelDirection);
        }
    }
}
