namespace Farlane.Game;

/// <summary>Lets a model bob and look about where it was authored, while its pick-up and collider stand still.</summary>
public sealed class Hovering : Component
{
    [Authored] float m_rise = 0.12f;
    [Authored] float m_degrees = 28;
    [Authored] float m_seconds = 1.8f;

    Vector3 m_home;

    protected override void Wake() => m_home = Transform.LocalPosition;

    protected override void Step()
    {
        float phase = Time.Phase(1 / m_seconds);
        Transform.LocalPosition = m_home + Vector3.UnitY * (m_rise * MathF.Sin(2 * phase));
        Transform.LocalRotation = Maths.Around(Vector3.UnitY, m_degrees * MathF.Sin(phase));
    }
}
