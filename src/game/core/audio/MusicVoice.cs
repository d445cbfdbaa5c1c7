namespace Farlane.Game;

/// <summary>One clip of music and its fader, which moves in real time.</summary>
sealed class MusicVoice(AudioSource source)
{
    float m_target, m_seconds;

    public float Level { get; private set; }
    public bool IsSilent => Level <= 0;
    public bool IsPlaying => source.IsPlaying;
    public float Position => source.Position;

    public bool IsPaused
    {
        set => source.IsPaused = value;
    }

    public void Begin(AudioClip? clip, float level, bool loops = true)
    {
        Level = m_target = level;
        source.Clip = clip;
        source.Loops = loops;
        source.Volume = 0;
        source.Play();
    }

    /// <summary>The seconds are those of the fader's whole way.</summary>
    public void FadeTo(float level, float seconds) => (m_target, m_seconds) = (level, seconds);

    public void Step(float volume)
    {
        float reach = m_seconds > 0 ? Time.RealDelta / m_seconds : 1;
        Level = Math.Clamp(m_target, Level - reach, Level + reach);
        source.Volume = Level * volume;
    }
}
