using static Farlane.Game.BossBattleSystem;
using static Farlane.Game.BossMovementController;

namespace Farlane.Game;

/// <summary>He flies behind the runner, slides into a lane and fires along it. The longer the run, the oftener it is the runner's lane.</summary>
public sealed class BossMissileChase : BossStage
{
    /// <summary>Where he appears; he closes in from there.</summary>
    [Authored] float m_splineDistanceFromKestro;
    [Authored] float m_yDistanceFromSpline;
    [Authored] float m_laneSwitchDuration = .25f;
    [Authored] float m_laneSwitchPauseBeforeFiring = .5f;
    [Authored] float m_distanceChangeDuration = 1;

    [Authored] SceneObject m_spawnPrefab = null!;
    [Authored] Transform m_missileSpawnPoint1 = null!;
    [Authored] Transform m_missileSpawnPoint2 = null!;
    [Authored] float m_missileOffsetAboveSpline = 1.3f;

    /// <summary>Against a runner at his start speed.</summary>
    [Authored] float m_missileSpeed = 50;
    [Authored] float m_missileAngularVelocity = 360;
    [Authored] float m_missileDespawnTime = 10;

    // The chance that he aims at the runner grows with the springs of the run.
    [Authored] int m_springsToMax = 50;
    [Authored] float m_minDisobeyChance = .2f;
    [Authored] float m_maxDisobeyChance = 1;

    readonly Queue<Shot> m_shots = new(16);
    ObjectPool m_pool = null!;
    Routine? m_chase;
    Track.Lane? m_lastLane;
    bool m_isAiming;

    readonly record struct Shot(AttackSettings Settings, bool IsFirstOfPhase);

    /// <summary>0 is the left one, 1 the right.</summary>
    public int MissileLauncher { get; set; }

    static float RunnerDistance => Kestro.Tracker!.DistanceTravelled;

    /// <summary>Null for the middle lane, which both serve.</summary>
    public static int? LauncherOf(Track.Lane lane) => lane switch
    {
        Track.Lane.Left => 0,
        Track.Lane.Right => 1,
        _ => null,
    };

    /// <summary>The shots of a second phase follow those of the first, from where he then is.</summary>
    public void SetGameplay(List<AttackSettings> attackSettings, ObjectPool pool)
    {
        m_pool = pool;
        for (int i = 0; i < attackSettings.Count; i++)
            m_shots.Enqueue(new Shot(attackSettings[i], IsFirstOfPhase: i == 0));
        m_chase ??= StartRoutine(Chase());
    }

    /// <summary>Drops the shot that he is aiming, for good. The next one takes its full time.</summary>
    public void HoldFire()
    {
        if (!m_isAiming)
            return;
        m_isAiming = false;
        Animation.ClearAllFiring();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        m_chase = null;
        m_isAiming = false;
        m_shots.Clear();
        Animation.ClearAllFiring();
    }

    // One routine without inner ones, which would be allocated for every shot. It waits for road, so it rests while the runner is down.
    IEnumerator Chase()
    {
        Movement.MoveToDestination(Placement(Track.Lane.Middle, m_splineDistanceFromKestro, duration: 0), useDrift: false, snapToDestination: true);
        do
            yield return null;
        while (Movement.GetTracker() is null);
        Movement.SetOrientation(Vector3.UnitZ, trackerSpace: true);

        while (true)
        {
            while (m_shots.Count == 0)
                yield return null;
            (AttackSettings shot, bool isFirst) = m_shots.Dequeue();
            if (shot.Distance != Movement.SplineDistanceFromKestro)
            {
                Movement.MoveToDestination(Placement(Movement.CurrentLane, shot.Distance, m_distanceChangeDuration), useDrift: true);
                for (float end = RunnerDistance + m_distanceChangeDuration * Pace; RunnerDistance < end;)
                    yield return null;
            }

            Track.Lane lane = ChooseLane();
            float slide = m_laneSwitchDuration + m_laneSwitchPauseBeforeFiring;
            float release = shot.Delay + (isFirst ? Animation.GetCharacterAnimationLength(Animation.CurrentPreFiringLongAnimation) : 0);
            if (lane != Movement.CurrentLane)
                release = Math.Max(release, slide);
            Animation.StartFiring(release);
            m_isAiming = true;

            float firesAt = RunnerDistance + release * Pace;
            while (m_isAiming && RunnerDistance < firesAt - slide * Pace)
                yield return null;
            Movement.MoveToDestination(Placement(lane, shot.Distance, m_laneSwitchDuration), useDrift: true);
            do
            {
                yield return null;
                WarnOf(lane, (firesAt - RunnerDistance) / Pace);
            }
            while (m_isAiming && RunnerDistance < firesAt);
            if (m_isAiming)
                SpawnMissile(lane);
            m_isAiming = false;
        }
    }

    MovementParameters Placement(Track.Lane lane, float distance, float duration)
        => MovementParameters.InLane(lane, distance, Vector3.UnitY * m_yDistanceFromSpline, duration);

    Track.Lane ChooseLane()
    {
        var lane = (Track.Lane)Chance.Below(Track.LaneCount);
        if (lane == m_lastLane)
            lane = lane.AnyOther();

        float springs = PlayerStats.GetStat(PlayerStats.StatNames.SpringsPassed_Run);
        if (Chance.Share <= Math.Clamp(springs / m_springsToMax, m_minDisobeyChance, m_maxDisobeyChance))
            lane = Kestro.Tracker!.getLane();
        m_lastLane = lane;
        return lane;
    }

    void WarnOf(Track.Lane lane, float secondsToShot)
    {
        float flight = BossMissile.SecondsToClose(-Movement.SplineDistanceFromKestro, m_missileSpeed);
        Boss.Instance.Warnings.Mark(lane, Movement.GetTracker()!.CurrentSplineTransform, secondsToShot + flight);
    }

    void SpawnMissile(Track.Lane lane)
    {
        MissileLauncher = LauncherOf(lane) ?? MissileLauncher;
        Transform launcher = MissileLauncher == 0 ? m_missileSpawnPoint1 : m_missileSpawnPoint2;
        SceneObject missile = m_pool.Spawn(m_spawnPrefab, launcher.Position, Transform.Rotation);
        m_pool.Despawn(missile, after: m_missileDespawnTime);
        missile.Need<BossMissile>().Fire(
            launcher.Position, Movement.GetTracker()!, Movement.GetSpline(lane), m_missileOffsetAboveSpline, m_missileSpeed, m_missileAngularVelocity);
    }
}
