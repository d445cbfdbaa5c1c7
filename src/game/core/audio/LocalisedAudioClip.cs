using static Farlane.Game.QVLanguageState.Language;

namespace Farlane.Game;

/// <summary>A spoken line that some languages have a recording of their own for.</summary>
public sealed class LocalisedAudioClip
{
    [Authored] string m_assetName = "";
    [Authored] Override? m_englishOverride, m_frenchOverride, m_italianOverride, m_germanOverride, m_spanishOverride, m_japaneseOverride;

    AudioClip? m_clip;

    Override? OwnRecording => QVLanguage.State.CurrentLanguage switch
    {
        French => m_frenchOverride,
        Italian => m_italianOverride,
        German => m_germanOverride,
        Spanish => m_spanishOverride,
        Japanese => m_japaneseOverride,
        Thai or Indonesian or Turkish or Vietnamese => null,
        _ => m_englishOverride,
    };

    /// <summary>Looked for in the open bundles, the boss's among them, and in the game's own content.</summary>
    public AudioClip? GetAudioClip(string? bossName = null)
    {
        string name = OwnRecording is { m_enabled: true } own ? own.m_assetName : m_assetName;
        return m_clip ??= name.Length > 0 ? Assets.Find<AudioClip>(name) : null;
    }

    public sealed class Override
    {
        [Authored] public bool m_enabled = true;
        [Authored] public string m_assetName = "";
    }
}
