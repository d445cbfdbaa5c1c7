using Farlane.Window;

namespace Farlane.Playtest;

/// <summary>A speaker that measures: while it listens, it mixes what the game plays and notes how loud that is.</summary>
sealed class Ear(int framesPerSecond) : ISpeaker
{
    const float MomentSeconds = .4f;

    readonly Vector2[] m_block = new Vector2[Mixer.Rate / framesPerSecond];
    readonly List<double> m_powerOfFrames = [];
    Mixer? m_mixer;
    float m_peak;

    public void Listen()
    {
        m_mixer = new Mixer();
        m_powerOfFrames.Clear();
        m_peak = 0;
    }

    public void Play(List<Voice> voices)
    {
        if (m_mixer is null)
            return;
        m_mixer.Play(voices);
        m_mixer.Mix(m_block);
        m_powerOfFrames.Add(m_block.Average(sample => sample.LengthSquared() / 2));
        m_peak = Math.Max(m_peak, m_block.Max(sample => Math.Max(Math.Abs(sample.X), Math.Abs(sample.Y))));
    }

    /// <summary>Stops listening. Levels are in dB below full scale, unweighted.</summary>
    public object Tell()
    {
        m_mixer = null;
        int frames = Math.Min(m_powerOfFrames.Count, (int)(MomentSeconds * framesPerSecond));
        double loudest = Enumerable.Range(0, m_powerOfFrames.Count - frames + 1).Max(first => m_powerOfFrames.GetRange(first, frames).Average());
        return new { mean = Decibels(m_powerOfFrames.Average()), loudestMoment = Decibels(loudest), peak = Decibels(m_peak * m_peak) };
    }

    static double Decibels(double power) => Math.Round(10 * Math.Log10(power), 1);
}
