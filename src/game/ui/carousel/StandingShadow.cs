namespace Farlane.Game;

/// <summary>The soft shadow at the feet of a figure on show.</summary>
public sealed class StandingShadow : Component
{
    [Authored] float m_radius = .6f;

    protected override void LateStep() => Draw.Shadow(Transform.Position, Transform.Up, m_radius);
}
