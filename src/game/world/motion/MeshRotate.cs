namespace Farlane.Game;

/// <summary>Swings to and fro about one of its own axes, like a sign in the wind.</summary>
public sealed class MeshRotate : Component
{
    /// <summary>Radians of the swing a second.</summary>
    [Authored] float m_rotationSpeed = 1.5f;

    /// <summary>Degrees to either side.</summary>
    [Authored] float m_rotationAmount = 40;
    [Authored] float m_currentRotation = .5f;
    [Authored] bool m_ignoreTimeScale = true;
    [Authored] RotationAxis m_rotationAxis = RotationAxis.Z;

    Quaternion m_baseRotation;

    public enum RotationAxis
    {
        X,
        Y,
        Z,
    }

    protected override void Start() => m_baseRotation = Transform.LocalRotation;

    protected override void Step()
    {
        m_currentRotation += m_rotationSpeed * (m_ignoreTimeScale ? IndependantTimeDelta.Delta : Time.Delta);
        m_currentRotation %= MathF.Tau;
        Vector3 axis = Maths.Axis((int)m_rotationAxis);
        Transform.LocalRotation = m_baseRotation * Maths.Around(axis, MathF.Sin(m_currentRotation) * m_rotationAmount);
    }
}
