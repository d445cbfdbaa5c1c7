namespace Farlane.Game;

/// <summary>
/// Steps from lane to lane on the beat, until the runner is near. One that can turn crosses all three lanes; one that cannot
/// shuttles between the middle and the side it faces.
/// </summary>
public sealed class MultiLanePatrolEnemy : BaseEnemyBehaviour
{
    const int Middle = (int)Track.Lane.Middle;

    [Authored] string m_attackTrigger = "attack";
    [Authored] string m_idleTrigger = "idle";
    [Authored] string m_walkTrigger = "walk";
    [Authored] string m_turnLeftTrigger = "left";
    [Authored] string m_turnRightTrigger = "right";
    [Authored] float m_turnTime = .6f;
    [Authored] Curve m_movementCurve = new(new Curve.Key(0, 0), new Curve.Key(1, 1));
    [Authored] float m_laneChangeDuration = 3;
    [Authored] float m_movementDisallowDistance;

    Enemy m_enemy = null!;
    Track.Lane m_lane = Track.Lane.Middle;
    Direction_2D m_currentDir;

    /// <summary>The waypoint at which it last stood.</summary>
    LightweightTransform m_currentWorldTrans;
    Quaternion m_turnedFrom;
    float m_timer;
    bool m_lockedInPlace;

    public override TrackEntity.Kind Kind => TrackEntity.Kind.MultiLanePatrolEnemy;

    /// <summary>The way it goes, as the runner sees it; null while it stands.</summary>
    public Direction_2D? Stepping { get; private set; }

    public override Track.Lane EnemyGetLane() => m_lane;

    public override bool ShouldUpdateMovementPermission(out float movementDisallowDistance)
    {
        movementDisallowDistance = m_movementDisallowDistance;
        return true;
    }

    public override void EnemyOnPlace(Track track, Spline spline, Enemy.Direction dir, Enemy enemy)
    {
        Trigger(m_idleTrigger);
        m_lockedInPlace = false;
    }

    public override void EnemyStartBehaviour(Enemy enemy)
    {
        m_enemy = enemy;
        m_lane = enemy.CurrentTrack!.GetLaneOfSpline(enemy.CurrentSpline);
        m_currentDir = HeadingOf(enemy.InitialDirection);
        enemy.RotateToWaypointDirection(Direction_2D.Forwards);
        StartRoutine(Patrol());
    }

    /// <summary>Its body would swing round with it as it flies.</summary>
    public override void EnemyOnDeath(Enemy enemy) => StopRoutines();

    public int FindNextWaypoint(int currentWaypointIndex)
    {
        int next = currentWaypointIndex + (m_currentDir == Direction_2D.Right ? 1 : -1);
        return next is >= 0 and < Track.LaneCount ? next : Middle;
    }

    public string? GetAnimName(Direction_2D fromDir, Direction_2D toDir) => (fromDir, toDir) switch
    {
        (Direction_2D.Left or Direction_2D.Forwards, Direction_2D.Right) => m_turnRightTrigger,
        (Direction_2D.Right or Direction_2D.Forwards, Direction_2D.Left) => m_turnLeftTrigger,
        _ => null,
    };

    protected override void OnDisabled() => Stepping = null;

    // The same wait serves again and again: a new one for each step would be garbage in the middle of a run.
    IEnumerator Patrol()
    {
        int current = 0;
        LightweightTransform[] waypoints = m_enemy.CalculatePatrolWaypoints(ref current);
        m_currentWorldTrans = waypoints[current];
        IEnumerator beats = Beats();
        while (IsWaiting(beats))
            yield return null;

        while (m_enemy.CurrentSpline.Exists && !m_enemy.IsFrozen)
        {
            int next = FindNextWaypoint(current);
            Direction_2D heading = next < current ? Direction_2D.Left : Direction_2D.Right;
            m_currentWorldTrans = waypoints[current];
            if (m_enemy.IsRotatable && heading != m_currentDir)
            {
                BeginTurn(GetAnimName(m_currentDir, heading));
                while (IsTurningTo(heading))
                    yield return null;
            }
            while (IsWaiting(beats))
                yield return null;
            (m_timer, Stepping) = (0, heading);
            while (IsSteppingTo(waypoints[next], (Track.Lane)next))
                yield return null;
            (current, Stepping) = (next, null);
            while (m_enemy.IsFrozen)
                yield return null;
        }
    }

    static bool IsWaiting(IEnumerator beats) => beats.MoveNext() && beats.Current is null;

    /// <summary>Yields null for each frame it has to wait, and itself for each beat on which it may step.</summary>
    IEnumerator Beats()
    {
        while (true)
        {
            Trigger(m_idleTrigger);
            if (!m_enemy.IsRotatable)
            {
                while (!(m_enemy.IsMovementPermitted && BeatGenerator.instance()?.prebeatThisFrame() == true))
                    yield return null;
                Trigger(m_walkTrigger);
            }
            while (!(m_enemy.IsMovementPermitted && BeatGenerator.instance()?.beatThisFrame() == true))
            {
                if (m_enemy is { IsRotatable: true, IsMovementPermitted: false } && !m_lockedInPlace)
                {
                    m_lockedInPlace = true;
                    BeginTurn(m_attackTrigger);
                    while (IsTurningTo(Direction_2D.Forwards))
                        yield return null;
                }
                yield return null;
            }
            yield return this;
        }
    }

    void BeginTurn(string? trigger)
    {
        Trigger(trigger);
        (m_timer, m_turnedFrom) = (0, Transform.Rotation);
    }

    /// <summary>Every turn ends facing the runner; the new heading shows only when it sets off.</summary>
    bool IsTurningTo(Direction_2D heading)
    {
        if (heading == m_currentDir || m_timer >= m_turnTime)
        {
            m_currentDir = heading;
            return false;
        }
        m_timer += Time.Delta;
        Quaternion towardsRunner = m_enemy.CalculateRotationOnSpline(Direction_2D.Forwards, m_currentWorldTrans.Orientation);
        Transform.Rotation = Quaternion.Lerp(m_turnedFrom, towardsRunner, MathF.Min(m_timer / m_turnTime, 1));
        return true;
    }

    bool IsSteppingTo(LightweightTransform to, Track.Lane lane)
    {
        if (m_timer >= m_laneChangeDuration || m_enemy.IsFrozen)
            return false;
        m_timer += Time.Delta;
        float share = MathF.Min(m_timer / m_laneChangeDuration, 1);
        if (share > .5f)
            m_lane = lane;
        Transform.Place(
            Vector3.Lerp(m_currentWorldTrans.Location, to.Location, m_movementCurve.At(share)),
            m_enemy.CalculateRotationOnSpline(m_currentDir, m_currentWorldTrans.Orientation));
        return true;
    }
}
