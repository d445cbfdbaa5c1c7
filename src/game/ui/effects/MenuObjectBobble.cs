namespace Farlane.Game;

/// <summary>Swings an object about its three axes, each on a sine of its own.</summary>
public sealed class MenuObjectBobble : Component
{
    /// <summary>The phases in radians.</summary>
    [Authored] Vector3 m_bobbleStart;
    [Authored] Vector3 m_bobbleSpeed;

    /// <summary>Degrees to each side.</summary>
    [Authored] Vector3 m_bobbleAmount;
    [Authored] bool m_ignoreTimeScale = true;

    Quaternion? m_baseRotation;

    protected override void Start() => m_baseRotation = Transform.LocalRotation;

    protected override void Step()
    {
        m_bobbleStart += m_bobbleSpeed * PageTime.Delta(m_ignoreTimeScale);
        m_bobbleStart -= Vector3.Truncate(m_bobbleStart / MathF.Tau) * MathF.Tau;
        Transform.LocalRotation = m_baseRotation!.Value * Maths.FromAngles(Vector3.Sin(m_bobbleStart) * m_bobbleAmount);
    }

    protected override void OnDisabled() => Transform.LocalRotation = m_baseRotation ?? Transform.LocalRotation;
}
