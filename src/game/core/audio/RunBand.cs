namespace Farlane.Game;

/// <summary>A piece for the run in four layers: jog, run, sprint and air. They only stop and go on together, which keeps them in step.</summary>
/// <param name="barsInPhrase">Unheard, it plays on to the next phrase of so many bars: each begins like a beginning.</param>
sealed class RunBand(MusicVoice jog, MusicVoice run, MusicVoice sprint, MusicVoice air, int barsInPhrase)
{
    public const float BarSeconds = 1.6f;

    /// <summary>So long before a bar line it stops, or another piece enters.</summary>
    const float Upbeat = .03f;

    readonly MusicVoice[] m_layers = [jog, run, sprint, air];
    int m_phrase, m_bar;

    public IReadOnlyList<MusicVoice> Layers => m_layers;
    public MusicVoice Jog => jog;
    public MusicVoice Run => run;
    public MusicVoice Sprint => sprint;
    public MusicVoice Air => air;

    /// <summary>It stands still between two phrases: whoever lets it in now should do so at once, or its first notes are lost.</summary>
    public bool IsAtDownbeat { get; private set; } = true;

    /// <summary>Whether a bar begins in this frame.</summary>
    public bool HasNewBar { get; private set; }

    public float SecondsToBar => BarSeconds - Ahead % BarSeconds;

    public bool HasBegun => jog.IsPlaying;

    float Ahead => jog.Position + Upbeat;

    bool IsSilent => Array.TrueForAll(m_layers, static layer => layer.IsSilent);

    /// <summary>The clips in the order of the layers. Later on it goes on where it was left: the same first bars again and again would wear out.</summary>
    public void Begin(AudioClip[] clips)
    {
        for (int i = 0; i < m_layers.Length; i++)
            m_layers[i].Begin(clips[i], level: 0);
    }

    public void FadeOut(float seconds)
    {
        foreach (MusicVoice layer in m_layers)
            layer.FadeTo(0, seconds);
    }

    /// <summary>Once a frame, when the faders have moved.</summary>
    public void Rest(bool isHeld)
    {
        int bar = (int)(Ahead / BarSeconds), phrase = bar / barsInPhrase;
        IsAtDownbeat = IsSilent && (IsAtDownbeat || phrase != m_phrase);
        HasNewBar = bar != m_bar;
        (m_phrase, m_bar) = (phrase, bar);
        foreach (MusicVoice layer in m_layers)
            layer.IsPaused = isHeld || IsAtDownbeat;
    }
}
