namespace Farlane.Game;

/// <summary>Spins evenly about one of its own axes.</summary>
public sealed class RotationObject : Component
{
    /// <summary>Degrees a second.</summary>
    [Authored] float m_speedRotation;

    /// <summary>0 right, 1 up, 2 forward; with any other it stands still.</summary>
    [Authored] int m_axisRotation;

    protected override void Step()
    {
        if (m_axisRotation is >= 0 and <= 2)
            Transform.Turn(Maths.Around(Maths.Axis(m_axisRotation), m_speedRotation * Time.Delta));
    }
}
