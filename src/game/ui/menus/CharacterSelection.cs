namespace Farlane.Game;

/// <summary>Stands in: the carousel of the main menu.</summary>
public static class CharacterSelection
{
    /// <summary>A run is being started, and swipes choose nothing.</summary>
    public static bool m_starting { get; set; }

    public static Characters.Type m_lastCharacterSelectedWhoIsUnlocked { get; set; }
}
