namespace Farlane.Game;

/// <summary>The busy sign: a ring of segments that light up one after the other.</summary>
public sealed class MenuBusyThrobber : Component
{
    const float Speed = 5;

    [Authored] Image[] m_segments = [];

    /// <summary>From dimmed (0) to lit (1) over the glow of one segment.</summary>
    [Authored] Curve m_colourLerp = Curve.Parse("(0,0) (0.5,1) (1,0)");
    [Authored] Colour m_dimmedColour = Colour.Black;
    [Authored] Colour m_litColour = Colour.White;
    [Authored] float m_speedMultiplier = 5;

    /// <summary>How much longer than one step a segment glows, in steps.</summary>
    [Authored] float m_overlap = 1;
    [Authored] bool m_pingPong;
    [Authored] bool m_playOnAwake = true;

    // Seconds since each segment was lit.
    float[] m_glowing = [];
    int m_segmentIndex;
    int m_direction = 1;
    float m_timer;
    bool m_playing;
    bool m_stop;

    bool IsReady => m_segments.Length >= 2 && m_colourLerp.Count > 0;
    float Interval => Speed / m_speedMultiplier / m_segments.Length;
    float GlowSeconds => Interval * (1 + m_overlap);

    public void ThrobberStart()
    {
        (m_segmentIndex, m_direction, m_timer) = (0, 1, 0);
        m_playing = IsReady;
    }

    /// <summary>It ends with the present pass, and every later start makes one pass only.</summary>
    public void ThrobberStop() => m_stop = true;

    protected override void Wake() => m_glowing = new float[m_segments.Length];

    protected override void OnEnabled()
    {
        if (!IsReady)
            return;
        Array.Fill(m_glowing, float.PositiveInfinity);
        foreach (Image segment in m_segments)
            segment.Colour = m_dimmedColour;
        if (m_playOnAwake)
            ThrobberStart();
    }

    protected override void Step()
    {
        if (!IsReady)
            return;
        if (m_playing && m_timer <= 0)
            LightNext();
        m_timer -= Time.Delta;
        for (int i = 0; i < m_segments.Length; i++)
        {
            float share = m_glowing[i] / GlowSeconds;
            m_segments[i].Colour = share > 1 ? m_dimmedColour : Colour.Lerp(m_dimmedColour, m_litColour, m_colourLerp.At(share * m_colourLerp.Length));
            m_glowing[i] += Time.Delta;
        }
    }

    protected override void OnDisabled() => m_playing = false;

    void LightNext()
    {
        m_timer = Interval;
        if (m_glowing[m_segmentIndex] > GlowSeconds)
            m_glowing[m_segmentIndex] = 0;
        m_segmentIndex += m_direction;
        if (m_segmentIndex >= 0 && m_segmentIndex < m_segments.Length)
            return;
        m_playing = !m_stop;
        if (m_pingPong)
            m_direction = -m_direction;
        m_segmentIndex = m_pingPong ? m_segmentIndex + 2 * m_direction : 0;
    }
}
