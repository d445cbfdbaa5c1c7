namespace Farlane.Game;

/// <summary>Shifts its object for as long as it is enabled.</summary>
public sealed class MenuObjectMover : Component
{
    [Authored] Vector3 m_activePosition;
    [Authored] Vector3 m_basePosition;

    /// <summary>The place of rest is the authored one, not where the object stands when this is enabled.</summary>
    [Authored] bool m_positionCached;

    protected override void OnEnabled()
    {
        if (!m_positionCached)
            m_basePosition = Transform.LocalPosition;
        Transform.LocalPosition = m_basePosition + m_activePosition;
    }

    protected override void OnDisabled() => Transform.LocalPosition = m_basePosition;
}
