namespace Farlane.Game;

/// <summary>Breathes: each axis of its size swells and shrinks to a beat of its own.</summary>
public sealed class Squisher : Component
{
    /// <summary>1 is one whole breath in two seconds.</summary>
    [Authored] Vector3 m_frequency = Vector3.One;

    /// <summary>1 begins at the smallest size instead of the largest.</summary>
    [Authored] Vector3 m_offset;
    [Authored] Vector3 m_minScale = Vector3.One;
    [Authored] Vector3 m_maxScale = Vector3.One;

    Vector3 m_timerVal;

    protected override void Step()
    {
        m_timerVal += m_frequency * (Time.Delta * MathF.PI);
        m_timerVal -= Vector3.Truncate(m_timerVal / MathF.Tau) * MathF.Tau;
        Transform.LocalScale = Vector3.Lerp(m_minScale, m_maxScale, (Vector3.Cos(m_timerVal + m_offset * MathF.PI) + Vector3.One) / 2);
    }
}
