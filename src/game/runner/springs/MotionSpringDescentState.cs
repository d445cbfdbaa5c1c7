namespace Farlane.Game;

/// <summary>The glide down, timed so that he touches the new track where its floor begins, at running speed.</summary>
public sealed class MotionSpringDescentState : MotionSpringState
{
    Glide? m_glide;

    readonly record struct Glide(float Duration, float StartSpeed, float LandingSpeed)
    {
        public float SpeedAt(float timeRemaining) => Utils.MapValue(timeRemaining, Duration, 0, StartSpeed, LandingSpeed);
    }

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        LightweightTransform now = tParams.CurrentTransform;
        if (tParams.Tracker is not { } lane)
            return now;
        if (m_glide is null)
            Begin(lane, now.Location);

        Physics.TargetSpeed = lane.TrackSpeed = m_glide!.Value.SpeedAt(Physics.JumpTimeRemaining);
        Physics.SkipAcceleration();
        LightweightTransform ground = FollowLane(tParams);
        bool hasLanded = Physics.UpdateJump(false);
        LightweightTransform result = Above(ground, Physics.JumpHeight);
        if (hasLanded)
        {
            Physics.ClearJump();
            EventDispatch.GenerateEvent("OnSpringEnd");
            tParams.StateMachine.PopTopState();
        }
        return result;
    }

    public override MotionState? OnStrafe(SideDirection direction)
    {
        if (m_glide is not null && MotionStrafeState.CreateHelper(direction, Handling.StrafeDuration))
            Kestro.AudioControl?.PlayStrafeSFX();
        return null;
    }

    void Begin(SplineTracker lane, Vector3 position)
    {
        float duration = Physics.JumpTimeRemaining;
        float landingSpeed = Handling.CalculateVelocityAt(GameState.TimeInGame);
        float meanSpeed = (lane.Target!.Length - lane.CurrentDistance) / duration;
        m_glide = new Glide(duration, 2 * meanSpeed - landingSpeed, landingSpeed);
        EventDispatch.GenerateEvent("OnSpringDescent", duration);

        // The new track may lie at another height than the old one.
        Vector3 shift = Above(lane.CurrentSplineTransform, Physics.JumpHeight).Location - position;
        CameraTypeMain.Instance?.SetOneTimeOffset(shift);
    }
}
