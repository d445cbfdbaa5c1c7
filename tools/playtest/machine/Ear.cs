using Farlane.Synth;
using Farlane.Window;

namespace Farlane.Playtest;

/// <summary>A speaker that measures: while it listens, it mixes what the game plays and keeps it.</summary>
sealed class Ear(int framesPerSecond) : ISpeaker
{
    readonly Vector2[] m_block = new Vector2[Mixer.Rate / framesPerSecond];
    readonly List<Vector2> m_heard = [];
    Mixer? m_mixer;

    public void Listen()
    {
        m_mixer = new Mixer();
        m_heard.Clear();
    }

    public void Play(List<Voice> voices)
    {
        if (m_mixer is null)
            return;
        m_mixer.Play(voices);
        m_mixer.Mix(m_block);
        m_heard.AddRange(m_block);
    }

    /// <summary>Stops listening. Loudness is in LUFS, as ears weight it; the peak in dB below full scale.</summary>
    public object Tell()
    {
        m_mixer = null;
        float[][] channels = [[.. m_heard.Select(sample => sample.X)], [.. m_heard.Select(sample => sample.Y)]];
        float peak = channels.Max(channel => channel.Max(Math.Abs));
        return new
        {
            whole = Rounded(Loudness.Whole(channels)),
            loudestMoment = Rounded(Loudness.Loudest(channels)),
            peak = Rounded(20 * MathF.Log10(peak)),
        };
    }

    static double Rounded(float decibels) => Math.Round(decibels, 1);
}
