namespace Farlane.Game;

/// <summary>The round shadow below an enemy, on machines that can afford it.</summary>
public sealed class Enemy_Shadow : Component
{
    /// <summary>From side to side.</summary>
    [Authored] float m_shadowSize = 2;

    protected override void Start()
    {
        if (!FeatureSupport.IsSupported("Enemy Shadow"))
            Object.Destroy();
    }

    protected override void LateStep() => Draw.Shadow(Transform.Position, Transform.Up, m_shadowSize / 2);
}
