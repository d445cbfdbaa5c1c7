using static Farlane.Game.BossBattleSystem.Phase;

namespace Farlane.Game;

/// <summary>Owns the boss's place. The stages say where he should be; this eases him there, keeps pace with the runner and lets him sway.</summary>
public sealed class BossMovementController : Component
{
    const float EventLookAtHeight = 4;
    const float DetourHaste = 1.5f;

    readonly SplineTracker m_tracker = new();

    [Authored] Vector3 m_driftOffsets;
    [Authored] Vector3 m_driftSpeed;
    [Authored] float m_driftFadeTime = 1;

    /// <summary>A detour for the first half of his way past the runner; zero flies straight.</summary>
    [Authored] Vector3 m_positonWillChange;

    BossAnimationController bossAnimationController = null!;
    MovementParameters m_freeMovementParameters;
    bool m_configureTracker;
    bool m_hasTracker;
    bool m_snapToDestination;

    // The location is the tracker's own while there is one; the rotation is always the world's.
    LightweightTransform m_transform = LightweightTransform.Identity;
    Vector3 m_startLocation;
    Drift m_drift;

    // The detour has turned back, from this place.
    bool isChanged;
    Vector3 tempLocalStart;

    /// <param name="m_destination">From the tracker's point when moving with it, else in the world.</param>
    /// <param name="m_duration">Seconds; 0 arrives at once.</param>
    /// <param name="m_orientation">Taken at a snap, and all the time without a tracker.</param>
    /// <param name="m_splineDistanceFromKestro">Negative is behind the runner.</param>
    public readonly record struct MovementParameters(
        Vector3 m_destination, float m_duration, bool m_faceMovementDirection, Quaternion m_orientation,
        bool m_moveWithTracker, Track.Lane m_lane, float m_splineDistanceFromKestro)
    {
        public static MovementParameters InLane(Track.Lane lane, float distance, Vector3 offset, float duration)
            => new(offset, duration, m_faceMovementDirection: false, Quaternion.Identity, m_moveWithTracker: true, lane, distance);
    }

    public bool UseDrift { get; set; }

    /// <summary>Where he is in the runner's count of distance; 0 without a tracker.</summary>
    public float SplineDistanceTravelled { get; set; }

    /// <summary>Of the present move, 0 to 1.</summary>
    public float MovementProgress { get; private set; }

    public Track.Lane CurrentLane => m_freeMovementParameters.m_lane;
    public float SplineDistanceFromKestro => m_freeMovementParameters.m_splineDistanceFromKestro;

    float ProgressOfFrame => m_freeMovementParameters.m_duration > 0 ? Time.Delta / m_freeMovementParameters.m_duration : 1;

    public SplineTracker? GetTracker() => m_hasTracker ? m_tracker : null;

    /// <summary>The spline of a lane beside him.</summary>
    public Spline GetSpline(Track.Lane lane) => m_tracker.Target!.getTrackSegment().GetSpline(lane);

    public bool IsInDesiredPosition(float error) => Vector3.DistanceSquared(m_freeMovementParameters.m_destination, m_transform.Location) <= error * error;

    /// <summary>Takes effect in the next step.</summary>
    public void MoveToDestination(MovementParameters parameters, bool useDrift, bool snapToDestination = false)
    {
        PlaySwitchLaneAnim(CurrentLane, parameters.m_lane);
        m_freeMovementParameters = parameters;
        m_snapToDestination = snapToDestination;
        UseDrift = useDrift;
        m_configureTracker = true;
    }

    /// <summary>Another goal in the same lane, at the same distance and rate.</summary>
    public void MoveToDestination(Vector3 destination, bool useDrift, bool snapToDestination = false)
    {
        m_freeMovementParameters = m_freeMovementParameters with { m_destination = destination };
        m_snapToDestination = snapToDestination;
        UseDrift = useDrift;
        BeginMove();
    }

    public void SetOrientation(Vector3 directionVec, bool trackerSpace = false)
    {
        if (directionVec == Vector3.Zero)
            return;
        Quaternion road = trackerSpace && m_hasTracker ? m_tracker.CurrentSplineTransform.Orientation : Quaternion.Identity;
        m_transform.Orientation = Maths.LookRotation(directionVec, Vector3.UnitY) * road;
    }

    protected override void Wake()
    {
        bossAnimationController = Need<BossAnimationController>();
        Kestro.OnMovementCallback += OnKestroMovement;
    }

    protected override void Step()
    {
        if (m_configureTracker && Kestro.Tracker is { InternalTracker.Target.Exists: true } runner)
            UpdateSplineMovement(runner);
        UpdateFreeMovement();

        Vector3 place = InWorld(m_transform.Location);
        float lift = TrackDatabaseAccessor.Instance.isBossEvent ? EventLookAtHeight : 0;
        Boss.Instance.LookAtPoint.Place(place + Vector3.UnitY * lift, m_transform.Orientation);
        Transform.Place(place + CalculateDrift(), m_transform.Orientation);
    }

    protected override void OnDestroyed() => Kestro.OnMovementCallback -= OnKestroMovement;

    void OnKestroMovement(KestroSplineTracker.MovementInfo info)
    {
        if (!m_hasTracker || info.Delta < 0)
            return;
        m_tracker.UpdatePositionByDelta(info.Delta);
        SplineDistanceTravelled += info.Delta;
    }

    /// <summary>He does not take his aim off the runner for a lane change.</summary>
    void PlaySwitchLaneAnim(Track.Lane fromLane, Track.Lane toLane)
    {
        if (fromLane != toLane && !bossAnimationController.IsAiming)
            bossAnimationController.PlayCharacterAnimation(toLane > fromLane ? BossAnim.MoveRight : BossAnim.MoveLeft);
    }

    Vector3 InWorld(Vector3 location) => m_hasTracker ? m_tracker.CurrentSplineTransform.Then(new(location, Quaternion.Identity)).Location : location;

    void BeginMove()
    {
        MovementProgress = 0;
        m_startLocation = m_transform.Location;
    }

    /// <summary>Puts the tracker where the placement wants it. The boss himself stays where he is.</summary>
    void UpdateSplineMovement(KestroSplineTracker runner)
    {
        m_configureTracker = false;
        m_transform.Location = InWorld(m_transform.Location);
        m_hasTracker = m_freeMovementParameters.m_moveWithTracker;
        SplineDistanceTravelled = m_hasTracker ? runner.DistanceTravelled + SplineDistanceFromKestro : 0;
        if (m_hasTracker)
        {
            m_tracker.BecomeCloneOf(runner.InternalTracker!);
            m_tracker.Start(m_tracker.CurrentSplineTransform.Location, GetSpline(CurrentLane), initialSpeed: 0);
            m_tracker.UpdatePositionByDelta(SplineDistanceFromKestro);
            LightweightTransform road = m_tracker.CurrentSplineTransform;
            m_transform.Location = Vector3.Transform(m_transform.Location - road.Location, Quaternion.Inverse(road.Orientation));
        }
        BeginMove();
    }

    void UpdateFreeMovement()
    {
        MovementParameters placement = m_freeMovementParameters;
        if (m_snapToDestination)
        {
            m_snapToDestination = false;
            m_transform = new(placement.m_destination, placement.m_orientation);
            m_startLocation = placement.m_destination;
            return;
        }

        MovementProgress = Math.Min(1, MovementProgress + ProgressOfFrame);
        m_transform.Location = AlongDetour(placement.m_destination) ?? Vector3.Lerp(m_startLocation, placement.m_destination, Eased());
        Vector3 ahead = placement.m_destination - m_transform.Location;
        if (placement.m_faceMovementDirection && ahead != Vector3.Zero)
            m_transform.Orientation = Maths.LookRotation(ahead, m_transform.Up);
        else if (!placement.m_faceMovementDirection && !m_hasTracker)
            m_transform.Orientation = placement.m_orientation;
    }

    float Eased() => MovementProgress * MovementProgress * (3 - 2 * MovementProgress);

    /// <summary>Null while he flies straight.</summary>
    Vector3? AlongDetour(Vector3 destination)
    {
        Types? phase = BossBattleSystem.Instance.CurrentPhase?.Type;
        if (isChanged && phase == Types.Attack2)
        {
            isChanged = false;
            MovementProgress = 1;
        }
        if (m_positonWillChange == Vector3.Zero || phase != Types.TransitionToAttack2)
            return null;

        float halfWay = m_startLocation.Z / 2;
        if (!isChanged && m_transform.Location.Z >= halfWay)
        {
            isChanged = true;
            tempLocalStart = m_transform.Location with { Z = halfWay } + Vector3.UnitX * .1f;
            MovementProgress = ProgressOfFrame;
        }
        float share = Math.Min(1, DetourHaste * Eased());
        return isChanged ? Vector3.Lerp(tempLocalStart, destination, share) : Vector3.Lerp(m_startLocation, destination + m_positonWillChange, share);
    }

    Vector3 CalculateDrift() => Vector3.Transform(m_drift.Advance(UseDrift, m_driftFadeTime, m_driftSpeed, m_driftOffsets), m_transform.Orientation);
}
