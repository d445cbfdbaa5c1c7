namespace Farlane.Game;

/// <summary>Shows itself when the runner comes near, and makes its one turn.</summary>
public sealed class ObjectTriggerRotate : Component
{
    [Authored] float m_triggerDistance = 50;

    /// <summary>Degrees about its own up, by the seconds that the runner has been near.</summary>
    [Authored] Curve m_animationCurve = new(new(0, 0, 0, 1), new(1, 360, 1, 0));

    MeshRenderer m_renderer = null!;
    Quaternion m_initialRotation;
    float m_timer;

    protected override void Wake() => m_renderer = Need<MeshRenderer>();

    protected override void OnEnabled() => m_initialRotation = Transform.Rotation;

    protected override void Step()
    {
        if (Kestro.Tracker is not { } runner)
            return;
        m_renderer.Enabled = Vector3.Distance(Transform.Position, runner.Transform.Position) < m_triggerDistance;
        if (!m_renderer.Enabled)
            return;
        m_timer += Time.Delta;
        Transform.Rotation = m_initialRotation * Maths.Around(Vector3.UnitY, m_animationCurve.At(m_timer));
    }
}
