namespace Farlane.Game;

/// <summary>A gate clears the view as soon as the runner is through: the camera has yet to follow, and would see nothing but bars.</summary>
public sealed class FadesOncePassed : Component
{
    /// <summary>Metres behind its middle where he can no longer touch it.</summary>
    const float PassedAt = .4f;

    [Authored] Material m_fading = null!;
    [Authored] float m_seconds = .07f;

    MeshRenderer[] m_renderers = [];
    Material?[] m_solid = [];
    float m_faded;

    bool IsPassed => Kestro.Transform is { } runner && Transform.ToLocal(runner.Position).Z > PassedAt;

    protected override void Start()
    {
        m_renderers = [.. Object.GetAll<MeshRenderer>(Reach.Children)];
        m_solid = [.. m_renderers.Select(static renderer => renderer.SharedMaterial)];
    }

    protected override void Step()
    {
        float before = m_faded;
        m_faded = Math.Clamp(m_faded + (IsPassed ? Time.Delta : -Time.Delta) / m_seconds, 0, 1);
        if (m_faded == before)
            return;
        for (int i = 0; i < m_renderers.Length; i++)
        {
            m_renderers[i].SharedMaterial = m_faded > 0 ? m_fading : m_solid[i];
            m_renderers[i].Tint = Colour.White with { A = 1 - m_faded };
        }
    }
}
