namespace Farlane.Game;

/// <summary>Spins an element against the clock.</summary>
public sealed class MenuSpriteRotate : Component
{
    /// <summary>Degrees a second.</summary>
    [Authored] float m_rotationSpeed = 60;
    [Authored] bool m_reverseRotation;
    [Authored] bool m_ignoreTimeScale = true;

    protected override void Step() => Transform.Spin((m_reverseRotation ? -m_rotationSpeed : m_rotationSpeed) * PageTime.Delta(m_ignoreTimeScale));
}
