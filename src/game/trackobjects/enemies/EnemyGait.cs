namespace Farlane.Game;

/// <summary>
/// Walks the model on this object as its patrol takes it. A patrol turns for a step from one frame to the next, and its model swings
/// round after it. One that cannot turn steps sideways.
/// </summary>
public sealed class EnemyGait : Component
{
    const float SwingRate = 10, Arrived = .9999f;

    [Authored] Enemy m_enemy = null!;
    [Authored] MultiLanePatrolEnemy m_patrol = null!;

    Quaternion? m_turnedBefore;
    Direction_2D? m_shownStep;

    protected override void OnEnabled() => (m_turnedBefore, m_shownStep, Transform.LocalRotation) = (null, null, Quaternion.Identity);

    protected override void LateStep()
    {
        if (m_enemy.IsDead)
            return;
        SwingRound();
        if (m_shownStep == m_patrol.Stepping)
            return;
        m_shownStep = m_patrol.Stepping;
        if (m_shownStep is { } step)
            Enemy.SetAnimTrigger(Get<Animator>(Reach.Children), ClipOf(step));
    }

    void SwingRound()
    {
        Quaternion turned = m_enemy.Transform.LocalRotation, turnedBefore = m_turnedBefore ?? turned;
        m_turnedBefore = turned;
        if (turned == turnedBefore && Transform.LocalRotation.IsIdentity)
            return;
        Quaternion behind = Quaternion.Conjugate(turned) * turnedBefore * Transform.LocalRotation;
        Transform.LocalRotation = MathF.Abs(behind.W) > Arrived
            ? Quaternion.Identity
            : Quaternion.Slerp(behind, Quaternion.Identity, 1 - MathF.Exp(-SwingRate * Time.Delta));
    }

    /// <summary>What cannot turn faces the runner: his right is its left.</summary>
    string ClipOf(Direction_2D step)
    {
        if (m_enemy.IsRotatable)
            return "walk";
        return step == Direction_2D.Right ? "left" : "right";
    }
}
