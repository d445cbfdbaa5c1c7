namespace Farlane.Playtest;

/// <summary>
/// Fails the script when the runner goes through the floor, hangs in the air, leaves the lanes, stands still for good, dies of a
/// revive, rides in the sky or runs under an advert.
/// </summary>
sealed class Watchdog : IPassenger
{
    const float Tolerance = 0.3f;

    // A fall is noticed a frame or two after the floor has gone.
    const float LateFall = 0.1f;

    // Game seconds, which stand still while a lesson waits.
    const float LongestOnAir = 0.35f;
    const float LongestLeap = 8;
    const float SafeAfterRevive = 1;

    // A ride that is cut short leaves its vehicle for a frame.
    const float LongestMixUp = 0.1f;

    // Real seconds.
    const float LongestStandstill = 10;
    const float LongestSpring = 60;

    readonly Dictionary<string, double> m_since = [];
    float m_lastPosition;
    bool m_wasFalling;

    static bool IsAdvertShown
        => JXAds.IsShowingAdvert() || JXBannerAdManager.IsShowingAdvert() || Loop.Doors.Platform.Sdk<IBannerStrips>() is { Top: > 0 } or { Bottom: > 0 };

    public void BeforeFrame(Session session)
    {
        if (session.Events.LifeAfterRevive is < SafeAfterRevive and var life)
            throw new ScriptFailure($"the runner dies {life:0.00} s after a revive");
        if (GameState.GetMode() != GameState.Mode.Game || !KestroSplineTracker.AllowRunning || Kestro.Tracker is not { } runner)
        {
            m_since.Clear();
            return;
        }
        if (IsAdvertShown)
            throw new ScriptFailure("the run goes on under an advert");
        if ((FaultInTime(runner) ?? FaultInPlace(runner) ?? FaultInRide(runner)) is { } fault)
            throw new ScriptFailure($"the runner {fault}: {RunnerLines.NameOf(runner.InternalMotionState.CurrentState)} at {runner.TrackPosition:0.0}, lane {runner.getLane()}");
        (m_lastPosition, m_wasFalling) = (runner.TrackPosition, runner.IsFalling());
    }

    static float HeightOf(KestroSplineTracker runner) => Vector3.Dot(runner.Transform.Position - runner.IdealPosition.Location, runner.IdealPosition.Up);

    static bool HasGapJustBehind(KestroSplineTracker runner)
    {
        float from = runner.TrackPosition - LateFall * runner.Speed;
        for (TrackSegment? segment = runner.CurrentSegment; segment is not null && segment.EndPosition >= from; segment = segment.PreviousSegment)
            if (segment.MissingLanes != LaneSet.None)
                return true;
        return false;
    }

    string? FaultInTime(KestroSplineTracker runner)
    {
        bool isOnTrack = runner.InternalTracker is not null && !runner.IsSpringJumping && !runner.IsDown;
        bool isUp = isOnTrack && HeightOf(runner) > Tolerance;
        bool isOnAir = isOnTrack && !runner.IsFlying && !runner.Invulnerable && runner.IsCurrentLaneAGap();
        bool isLessonWaiting = TutorialSystem.instance()?.AwaitedMove > TutorialObstacle.Move.None;
        bool stands = runner.TrackPosition == m_lastPosition && !runner.IsSpringJumping && !isLessonWaiting;

        return Lasts("hangs in the air", isUp, Time.Now, LongestLeap)
            ?? Lasts("runs on thin air", isOnAir, Time.Now, LongestOnAir)
            ?? Lasts("hangs in the sky", runner.IsSpringJumping, Time.RealNow, LongestSpring)
            ?? Lasts("stands still", stands, Time.RealNow, LongestStandstill);
    }

    string? FaultInPlace(KestroSplineTracker runner)
    {
        if (!float.IsFinite(runner.Transform.Position.LengthSquared()))
            return "is nowhere";
        if (runner.IsFalling())
            return m_wasFalling || HasGapJustBehind(runner) ? null : "falls where there is no gap";

        // An attack flies wherever its enemy is, and leaves the lane tracker behind.
        if (runner.InternalTracker is null || runner.IsAttacking)
            return null;
        if (HeightOf(runner) < -Tolerance)
            return "is below the floor";
        Vector3 offset = runner.Transform.Position - runner.IdealPosition.Location;
        float aside = Vector3.Dot(offset, runner.IdealPosition.Right) + Track.OffsetOf(runner.getLane());
        return Math.Abs(aside) > Track.LaneWidth + Tolerance ? "has left the lanes" : null;
    }

    /// <summary>His contacts are either his own or, in a ride, the vehicle's. While it drops back they pass from one to the other.</summary>
    string? FaultInRide(KestroSplineTracker runner)
    {
        CharacterAnimationControl hub = CharacterAnimationControl.Instance;
        if (!hub.Exists || Kestro.AnimationControl is not { } body)
            return null;
        bool isRiding = hub.StateCharacter == STATE_CHARACTER.CAR;
        bool hasVehicle = body.Get<CarAnimationControl>(Reach.Children)?.Get<BoxCollider>() is { Enabled: true };
        int ownColliders = (body.Get<CapsuleCollider>() is { Enabled: true } ? 1 : 0) + (body.Get<SphereCollider>() is { Enabled: true } ? 1 : 0);
        bool isMixedUp = isRiding != hasVehicle || ownColliders != (isRiding ? 0 : 1);

        return Lasts("rides through the sky", isRiding && runner.IsSpringJumping, Time.Now, LongestMixUp)
            ?? Lasts("has the wrong colliders", isMixedUp && (isRiding || !hub.ShowingCar), Time.Now, LongestMixUp);
    }

    string? Lasts(string fault, bool holds, double now, float limit)
    {
        if (!holds)
        {
            m_since.Remove(fault);
            return null;
        }
        m_since.TryAdd(fault, now);
        return now - m_since[fault] > limit ? fault : null;
    }
}
