namespace Farlane.Game;

/// <summary>Spins an element with the clock, once in six seconds.</summary>
public sealed class MenuSpriteRotateNegative : Component
{
    const float DegreesPerSecond = -60;

    [Authored] bool m_ignoreTimeScale = true;

    protected override void Step() => Transform.Spin(DegreesPerSecond * PageTime.Delta(m_ignoreTimeScale));
}
