namespace Farlane.Game;

/// <summary>Shares a text between the labels on both sides of a key's picture, which stands for its {0}: languages put the verb on either side.</summary>
public sealed class PhraseAroundKey : Component
{
    [Authored] string m_id = "";
    [Authored] Text m_before = null!;
    [Authored] Text m_after = null!;

    protected override void OnEnabled()
    {
        string[] halves = QVLanguage.Strings.GetString(m_id).Split("{0}", StringSplitOptions.TrimEntries);
        m_before.Content = halves[0];
        m_after.Content = halves.ElementAtOrDefault(1) ?? "";
    }
}
