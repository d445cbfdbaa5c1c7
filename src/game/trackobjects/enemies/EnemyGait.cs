namespace Farlane.Game;

/// <summary>
/// Makes the model below it look as if it meant what the patrol does with it: it swings round where the enemy is turned at
/// once, and its state machines know when it is on its way.
/// </summary>
public sealed class EnemyGait : Component
{
    const string Moving = "moving";
    const float Briskness = 14;

    [Authored] MultiLanePatrolEnemy m_patrol = null!;
    [Authored] List<Animator> m_animators = [];

    Quaternion m_shown;
    bool m_isFresh, m_wasMoving;

    protected override void OnEnabled() => (m_isFresh, m_wasMoving, Transform.LocalRotation) = (true, false, Quaternion.Identity);

    protected override void LateStep()
    {
        SwingRound();
        if (m_patrol.IsChangingLane == m_wasMoving)
            return;
        m_wasMoving = m_patrol.IsChangingLane;
        foreach (Animator animator in m_animators)
            animator.Switch(Moving, m_wasMoving);
    }

    void SwingRound()
    {
        Quaternion wanted = m_patrol.Transform.LocalRotation;
        if (m_isFresh)
            (m_shown, m_isFresh) = (wanted, false);
        if (m_shown == wanted)
            return;
        bool isThere = MathF.Abs(Quaternion.Dot(m_shown, wanted)) > .99999f;
        m_shown = isThere ? wanted : Quaternion.Lerp(m_shown, wanted, 1 - MathF.Exp(-Briskness * Time.Delta));
        Transform.LocalRotation = Quaternion.Conjugate(wanted) * m_shown;
    }
}
