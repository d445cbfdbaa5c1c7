namespace Farlane.Game;

/// <summary>A white flash over the picture. A full one hides the moment in which the runner is put elsewhere.</summary>
public sealed class Fader : Component
{
    [Authored] Material? m_faderMaterial;

    float m_requestedFlashDuration, m_currentFlashDuration, m_time;
    float m_strength;

    /// <summary>1 in the first frame of a flash, 0 when it is over.</summary>
    public float Blend => m_time < m_currentFlashDuration ? 1 - m_time / m_currentFlashDuration : 0;

    /// <param name="strength">How much of the picture it covers at first, 0 to 1.</param>
    public void flash(float duration, float strength = 1) => (m_requestedFlashDuration, m_strength) = (duration, strength);

    protected override void Step()
    {
        m_time += Time.Delta;
        if (m_requestedFlashDuration > 0)
            (m_time, m_currentFlashDuration, m_requestedFlashDuration) = (0, m_requestedFlashDuration, 0);
    }

    protected override void OnRendered(Camera camera)
    {
        if (Blend == 0 || m_faderMaterial is null)
            return;
        m_faderMaterial.Set("tint", new Colour(1, 1, 1, Blend * m_strength));
        // The shader covers the picture by itself; the place only has to be in view.
        Draw.Mesh(Primitives.Square, m_faderMaterial, Transform.World with { Translation = Transform.ToWorld(Vector3.UnitZ) });
    }
}
