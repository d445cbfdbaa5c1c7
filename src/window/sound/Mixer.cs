using Farlane.Engine;

namespace Farlane.Window;

/// <summary>Adds the voices of the game up to one stream. The game's thread says what sounds, another one mixes.</summary>
public sealed class Mixer : ISpeaker
{
    public const int Rate = 44100;

    /// <summary>Between two samples the wave may rise above both: this keeps its peaks a decibel below full scale.</summary>
    const float Ceiling = .87f;

    /// <summary>Share of the way back to full loudness in each sample after a peak: about 80 ms in all.</summary>
    const float Recovery = 1 / (.08f * Rate);

    readonly Lock m_handover = new();
    readonly List<Voice> m_said = [], m_wanted = [];
    readonly List<Channel> m_channels = [];
    float m_gain = 1;

    public void Play(List<Voice> voices)
    {
        lock (m_handover)
        {
            m_said.Clear();
            m_said.AddRange(voices);
        }
    }

    /// <summary>The next samples, left and right. Voices that came in the same frame begin with the same sample.</summary>
    public void Mix(Span<Vector2> block)
    {
        lock (m_handover)
        {
            m_wanted.Clear();
            m_wanted.AddRange(m_said);
        }
        FollowVoices();
        block.Clear();
        foreach (Channel channel in m_channels)
            channel.AddTo(block);
        m_channels.RemoveAll(static channel => channel.IsOver);
        Limit(block);
    }

    void FollowVoices()
    {
        foreach (Channel channel in m_channels)
            if (!TakeVoiceOf(channel))
                channel.Drop();
        foreach (Voice newcomer in m_wanted)
            m_channels.Add(new Channel(newcomer));
    }

    bool TakeVoiceOf(Channel channel)
    {
        for (int i = 0; i < m_wanted.Count; i++)
        {
            if (!channel.Plays(m_wanted[i]))
                continue;
            channel.Follow(m_wanted[i]);
            m_wanted.RemoveAt(i);
            return true;
        }
        return false;
    }

    void Limit(Span<Vector2> block)
    {
        foreach (ref Vector2 sample in block)
        {
            float peak = Math.Max(Math.Abs(sample.X), Math.Abs(sample.Y));
            m_gain = Math.Min(m_gain + (1 - m_gain) * Recovery, Ceiling / peak);
            sample *= m_gain;
        }
    }
}
