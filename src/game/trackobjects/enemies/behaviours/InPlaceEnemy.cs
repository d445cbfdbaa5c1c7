namespace Farlane.Game;

/// <summary>Keeps to its lane and threatens.</summary>
public sealed class InPlaceEnemy : BaseEnemyBehaviour
{
    [Authored] string m_attackTrigger = "attack";

    Track.Lane m_lane = Track.Lane.Middle;

    public override TrackEntity.Kind Kind => TrackEntity.Kind.InPlacePatrolEnemy;

    public override Track.Lane EnemyGetLane() => m_lane;

    public override void EnemyStartBehaviour(Enemy enemy)
    {
        m_lane = enemy.CurrentTrack!.GetLaneOfSpline(enemy.CurrentSpline);
        Trigger(m_attackTrigger);
        enemy.RotateToWaypointDirection(HeadingOf(enemy.InitialDirection));
    }

    public override void EnemyOnKestroKill(KestroSplineTracker kestroSplineTracker, Enemy enemy) => Trigger(m_attackTrigger);
}
