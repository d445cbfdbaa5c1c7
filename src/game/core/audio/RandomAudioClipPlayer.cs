namespace Farlane.Game;

/// <summary>Plays one of its clips whenever its owner says so, as for footsteps.</summary>
public sealed class RandomAudioClipPlayer
{
    const int DrawsForEachClip = 5;
    const float FootSpread = .04f;

    [Authored] public List<AudioClip> m_clipList = [];

    readonly List<int> m_random = [];
    int m_nTableIndex;

    public bool m_bActive { get; private set; }

    public void BeginPlaying()
    {
        if (m_clipList.Count == 0)
            return;
        m_bActive = true;
        m_random.Clear();
        while (m_random.Count < DrawsForEachClip * m_clipList.Count)
            m_random.Add(Chance.Below(m_clipList.Count));
    }

    public void EndPlaying() => m_bActive = false;

    public void PlayNext()
    {
        if (!m_bActive)
            return;
        m_nTableIndex = (m_nTableIndex + 1) % m_random.Count;
        // Left and right never sound the same, even when they draw one clip.
        float pitch = m_nTableIndex % 2 == 0 ? 1 + FootSpread : 1 - FootSpread;
        Audio.PlayClip(m_clipList[m_random[m_nTableIndex]], loop: false, pitch);
    }
}
