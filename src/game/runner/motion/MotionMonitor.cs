namespace Farlane.Game;

/// <summary>Says whether the runner moves on by his own legs, or bounces off an enemy.</summary>
public sealed class MotionMonitor : Component
{
    bool m_isMoving = true;

    public bool isMoving() => m_isMoving;

    public void setMoving() => m_isMoving = true;

    public void setStatic() => m_isMoving = false;
}
