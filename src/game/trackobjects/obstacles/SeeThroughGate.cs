namespace Farlane.Game;

/// <summary>
/// Fades as the runner rolls through or runs past. The camera follows right through its bars, and would see nothing else. So near to
/// it he can neither get up nor change lane in time, so it hides no danger.
/// </summary>
public sealed class SeeThroughGate : Component
{
    /// <summary>Metres behind its middle where he can no longer touch it.</summary>
    const float PassedAt = .4f;

    [Authored] Material m_fading = null!;
    [Authored] float m_fadeTime = .08f;

    /// <summary>So many seconds before he is there, when he rolls under it already or runs beside it.</summary>
    [Authored] float m_clearsBefore = .1f;

    MeshRenderer[] m_renderers = [];
    Material?[] m_solid = [];
    Wall m_wall = null!;
    BoxCollider m_collider = null!;
    float m_faded;

    bool IsInTheWay
    {
        get
        {
            if (Kestro.Tracker is not { } runner)
                return false;
            Vector3 place = Transform.ToLocal(runner.Transform.Position);
            bool getsBy = (runner.IsRolling && m_wall.SupportsGameplayType(Obstacle.GameplayType.RollUnderOrThrough))
                || MathF.Abs(place.X) > m_collider.Size.X / 2;
            return place.Z > (getsBy ? -m_clearsBefore * runner.Speed : PassedAt);
        }
    }

    protected override void Start()
    {
        (m_wall, m_collider) = (Need<Wall>(), Need<BoxCollider>());
        m_renderers = [.. Object.GetAll<MeshRenderer>(Reach.Children)];
        m_solid = [.. m_renderers.Select(static renderer => renderer.SharedMaterial)];
    }

    protected override void Step()
    {
        float before = m_faded;
        m_faded = Math.Clamp(m_faded + (IsInTheWay ? Time.Delta : -Time.Delta) / m_fadeTime, 0, 1);
        if (m_faded == before)
            return;
        for (int i = 0; i < m_renderers.Length; i++)
        {
            m_renderers[i].Enabled = m_faded < 1;
            m_renderers[i].SharedMaterial = m_faded > 0 ? m_fading : m_solid[i];
            m_renderers[i].Tint = Colour.White with { A = 1 - m_faded };
        }
    }
}
