using Farlane.Engine;

namespace Farlane.Window;

/// <summary>One voice while it sounds.</summary>
sealed class Channel
{
    /// <summary>The sound card lags behind the game: a sound that is this near to its end when the game drops it is let finish.</summary>
    const float Grace = .1f;

    /// <summary>The share that the far ear misses of a sound at the side: 4.4 dB, so that it alone still hears everything.</summary>
    const float Shadow = .4f;

    readonly ISamples m_samples;
    Voice m_voice;
    Vector2 m_before, m_after, m_volume;
    float m_between = 2;
    long m_played;
    bool m_isDropped, m_isExhausted;

    public Channel(Voice voice)
    {
        m_voice = voice;
        m_samples = voice.Clip.IsPacked ? new PackedSamples(voice.Clip) : new PlainSamples(voice.Clip);
        // Nothing may be missing from a sound that has only just begun, however late the mixer hears of it.
        if (voice.Position < Grace)
        {
            m_volume = VolumeOf(voice);
            return;
        }
        for (long first = (long)(voice.Position * voice.Clip.Rate); m_played < first; m_played++)
            m_samples.TryRead(out _);
    }

    public bool IsOver => m_isDropped && (m_isExhausted || m_volume == Vector2.Zero);

    bool IsAboutToEnd => !m_voice.Loops && m_voice.Clip.Length - (float)m_played / m_voice.Clip.Rate < Grace * m_voice.Pitch;

    public bool Plays(in Voice voice) => !m_isDropped && voice.Number == m_voice.Number && voice.Clip == m_voice.Clip;

    public void Follow(in Voice voice) => m_voice = voice;

    public void Drop() => m_isDropped = true;

    /// <summary>The volume glides over the block, so that no change clicks.</summary>
    public void AddTo(Span<Vector2> block)
    {
        Vector2 wanted = m_isDropped && !IsAboutToEnd ? Vector2.Zero : VolumeOf(m_voice);
        Vector2 glide = (wanted - m_volume) / block.Length;
        float pace = Math.Max(0, m_voice.Pitch) * m_voice.Clip.Rate / Mixer.Rate;
        for (int i = 0; i < block.Length && !m_isExhausted; i++)
        {
            for (; m_between >= 1; m_between--)
                (m_before, m_after) = (m_after, Next());
            block[i] += Vector2.Lerp(m_before, m_after, m_between) * (m_volume + glide * i);
            m_between += pace;
        }
        m_volume = wanted;
    }

    /// <summary>For the left ear and the right one.</summary>
    static Vector2 VolumeOf(in Voice voice) => voice.Volume * (Vector2.One - Shadow * Vector2.Max(Vector2.Zero, voice.Side * new Vector2(1, -1)));

    Vector2 Next()
    {
        m_played++;
        if (m_samples.TryRead(out Vector2 sample))
            return sample;
        if (m_voice.Loops)
        {
            m_played = 0;
            m_samples.Rewind();
        }
        m_isExhausted = !m_voice.Loops || !m_samples.TryRead(out sample);
        return sample;
    }
}
