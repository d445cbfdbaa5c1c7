namespace Farlane.Game;

/// <summary>Plays one of its clips at a steady rate, as for footsteps. Its owner steps it.</summary>
public sealed class RandomAudioClipPlayer
{
    const int DrawsForEachClip = 5;
    const float LeastFrequency = 1e-6f, FootSpread = .04f;

    [Authored] public List<AudioClip> m_clipList = [];

    /// <summary>Plays a second.</summary>
    [Authored] public float m_frequency = 1;

    readonly List<int> m_random = [];
    float m_fFrequencyMultiplier = 1, m_fTimer;
    int m_nTableIndex;

    public bool m_bActive { get; private set; }

    public void BeginPlaying()
    {
        if (m_clipList.Count == 0)
            return;
        m_fTimer = 0;
        m_bActive = true;
        m_random.Clear();
        while (m_random.Count < DrawsForEachClip * m_clipList.Count)
            m_random.Add(Chance.Below(m_clipList.Count));
    }

    public void EndPlaying() => m_bActive = false;

    public void SetFrequencyMultiplier(float multiplier) => m_fFrequencyMultiplier = multiplier;

    public void Update()
    {
        if (!m_bActive)
            return;
        float frequency = m_frequency * m_fFrequencyMultiplier;
        if (frequency <= LeastFrequency || m_fTimer < 1 / frequency)
        {
            m_fTimer += Time.Delta;
            return;
        }
        m_fTimer = 0;
        m_nTableIndex = (m_nTableIndex + 1) % m_random.Count;
        // Left and right never sound the same, even when they draw one clip.
        float pitch = m_nTableIndex % 2 == 0 ? 1 + FootSpread : 1 - FootSpread;
        Audio.PlayClip(m_clipList[m_random[m_nTableIndex]], loop: false, pitch);
    }
}
