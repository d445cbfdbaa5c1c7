/*
 * Runs the phase in which rows of mines are laid ahead of the runner. StartBehaviour starts the
 * leap and its animation side by side, and SetGameplay hands over the rows and the pool. The
 * leap's routine waits for both the rows and the end of the move, so either call may come first.
 * After that each row is timed in road, and LayRow picks the lanes in which SpawnMine sets mines
 * going.
 */
using static Farlane.Game.BossBattleSystem;
using static Farlane.Game.BossMovementController;

namespace Farlane.Game;

/// <summary>He leaps over the runner, turns to face him and lays rows of mines.</summary>
public sealed class BossMineDeployment : BossStage
{
    /// <summary>He ends the leap facing the runner.</summary>
    [Authored] public bool isReturnAfterMoveToFontPlayer = true;

    [Authored] SceneObject m_mineSpawnPrefab = null!;
    [Authored] Transform m_mineSpawnPoint = null!;
    [Authored] float m_despawnTime = 5;
    [Authored] float m_splineDistanceFromKestro;
    [Authored] float m_yDistanceFromSpline;
    [Authored] float m_timeBetweenMineSpawn = .25f;
    [Authored] float m_transitionAnimationTriggerTime = 1;

    /// <summary>The share of his turn, over the share of his way.</summary>
    [Authored] Curve m_directionCurveMovementToKestro = Curve.Flat(1);

    List<AttackSettings>? m_attackSettings;
    ObjectPool m_pool = null!;

    /// <summary>Degrees between the road's direction and his own, once he has arrived.</summary>
    public float FinalTurn => isReturnAfterMoveToFontPlayer ? 180 : 0;

    public void StartBehaviour(float timeToGetIntoPosition)
    {
        StartRoutine(performMineBehaviour(timeToGetIntoPosition));
        StartRoutine(TriggerAnimation());
    }

    public void SetGameplay(List<AttackSettings> attackSettings, ObjectPool pool)
    {
        m_attackSettings = attackSettings;
        m_pool = pool;
    }

    IEnumerator TriggerAnimation()
    {
        yield return Wait.Seconds(m_transitionAnimationTriggerTime);
        Animation.PlayAnimation(BossAnim.Transistion);
        Animation.SwitchToMinePhase();
        Sounds.PlayMineTransitionSFX();
    }

    IEnumerator performMineBehaviour(float timeToGetIntoPosition)
    {
        var ahead = MovementParameters.InLane(Track.Lane.Middle, m_splineDistanceFromKestro, Vector3.UnitY * m_yDistanceFromSpline, timeToGetIntoPosition);
        Movement.MoveToDestination(ahead, useDrift: true);
        do
        {
            yield return null;
            Turn(Math.Clamp(m_directionCurveMovementToKestro.At(Movement.MovementProgress), 0, 1));
        }
        while (m_attackSettings is null || Movement.MovementProgress < 1);
        // Completes the turn even if the curve ends below 1.
        Turn(1);

        float laysAt = Movement.SplineDistanceTravelled;
        // A list must not be altered while it is enumerated, so the rows have to stay as they are
        // until the last one is laid.
        foreach (AttackSettings row in m_attackSettings)
        {
            // Handed over before the wait: a Delay of 2 and three mines, .25 apart, give 2, 2.25
            // and 2.5. A row of 0 mines is a mere pause.
            for (int mine = 0; mine < row.minesNumber; mine++)
                Animation.StartFiring(row.Delay + m_timeBetweenMineSpawn * mine);
            // Added to the last mark, not to the present distance, so that a frame's overshoot
            // does not add up over the rows. At a Pace of 20, Delays of 2 and 1 give marks at 40
            // and 60.
            laysAt += Pace * row.Delay;
            while (Movement.SplineDistanceTravelled < laysAt)
                yield return null;
            LayRow(row.minesNumber);
        }
    }

    void Turn(float share) => Movement.SetOrientation(Vector3.Transform(Vector3.UnitZ, Maths.Around(Vector3.UnitY, FinalTurn * share)), trackerSpace: true);

    void LayRow(int mines)
    {
        if (mines is not (1 or 2))
        {
            for (int mine = 0; mine < mines; mine++)
                SpawnMine(mine < Track.LaneCount ? (Track.Lane)mine : Track.Lane.Left, mine);
            return;
        }

        var lane = (Track.Lane)Chance.Below(Track.LaneCount);
        // Half the time the runner's own lane replaces the draw. With three lanes and even chances
        // he is aimed at in two rows of three.
        if (Chance.Below(2) == 1)
            lane = Kestro.Tracker!.getLane();
        SpawnMine(lane, mineIndex: 0);
        if (mines == 2)
            SpawnMine(lane.AnyOther(), mineIndex: 1);
    }

    /// <summary>The mines of a row come out one after the other and drop together.</summary>
    void SpawnMine(Track.Lane lane, int mineIndex)
    {
        SceneObject mine = m_pool.Spawn(m_mineSpawnPrefab, m_mineSpawnPoint.Position, Transform.Rotation);
        m_pool.Despawn(mine, after: m_despawnTime);
        // Both pauses have the same sum in every lane: 0 + .5, .25 + .25 and .5 + 0 for three
        // lanes at .25. A fourth mine gets -.25 before its drop, which Setup takes as 0.
        float preArmingPause = m_timeBetweenMineSpawn * mineIndex;
        float preDroppingPause = m_timeBetweenMineSpawn * (Track.LaneCount - 1 - mineIndex);
        mine.Need<BossMine>().Setup(m_mineSpawnPoint.Position, Movement.GetSpline(lane), preArmingPause, preDroppingPause);
    }
}
