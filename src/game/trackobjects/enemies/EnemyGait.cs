namespace Farlane.Game;

/// <summary>Keeps an enemy's eye on the runner however its patrol turns it: the model on this object goes sideways, with a look and a lean.</summary>
public sealed class EnemyGait : Component
{
    [Authored] MultiLanePatrolEnemy m_patrol = null!;

    Quaternion? m_placedAs;
    Direction_2D? m_shownStep;

    protected override void OnEnabled() => (m_placedAs, m_shownStep, Transform.LocalRotation) = (null, null, Quaternion.Identity);

    protected override void LateStep()
    {
        Quaternion turned = m_patrol.Transform.LocalRotation;
        m_placedAs ??= turned;
        Quaternion back = Quaternion.Conjugate(turned) * m_placedAs.Value;
        if (back != Transform.LocalRotation)
            Transform.LocalRotation = back;

        if (m_shownStep == m_patrol.Stepping)
            return;
        m_shownStep = m_patrol.Stepping;

        // It faces the runner: his right is its left.
        if (m_shownStep is { } step)
            Enemy.SetAnimTrigger(Get<Animator>(Reach.Children), step == Direction_2D.Right ? "left" : "right");
    }
}
