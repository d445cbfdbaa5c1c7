namespace Farlane.Game;

/// <summary>The sounds of one item of audio content.</summary>
public sealed class ClipSet : Component
{
    [Authored] public List<Entry> Entries { get; set; } = [];

    /// <summary>One sound, or the steps of a melody that climbs while it is played in quick succession.</summary>
    public sealed class Entry
    {
        const double LongestRest = .5;

        int m_step;
        double m_lastTime = double.NegativeInfinity;

        [Authored] public AudioContentManager.OverridableClips Id { get; set; }
        [Authored] public List<AudioClip> Clips { get; set; } = [];

        /// <summary>The step, from 1, that follows the last.</summary>
        [Authored] public int Again { get; set; } = 1;

        internal Entry Fresh() => (Entry)MemberwiseClone();

        internal AudioClip Next()
        {
            double rest = Time.RealNow - m_lastTime;
            m_lastTime = Time.RealNow;
            if (rest >= LongestRest)
                m_step = 0;
            else if (rest > 0)
                m_step = m_step + 1 < Clips.Count ? m_step + 1 : Again - 1;
            return Clips[m_step];
        }
    }
}
