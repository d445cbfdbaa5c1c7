namespace Farlane.Game;

/// <summary>A model on the menu's stage bobs up when another one takes its place.</summary>
public sealed class MenuMeshBobble : Component
{
    /// <summary>The size over the seconds since then.</summary>
    [Authored] Curve m_size = Curve.Flat(1);

    float m_age;

    public void Begin() => m_age = 0;

    protected override void LateStep()
    {
        m_age += Time.RealDelta;
        Transform.LocalScale = new Vector3(m_size.At(m_age));
    }
}
