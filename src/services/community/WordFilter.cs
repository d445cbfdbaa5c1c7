namespace Farlane.Services;

/// <summary>The words that no player may be called, from "words.txt".</summary>
public sealed class WordFilter : IWordFilter
{
    readonly Lazy<HashSet<string>> m_words;

    internal WordFilter(LocalServices services)
    {
        m_words = new(() => new HashSet<string>(services.Files.FindLines("words.txt"), StringComparer.OrdinalIgnoreCase));
        services.Bridge.Provide<IWordFilter>(this);
    }

    public bool IsOffensive(string word) => m_words.Value.Contains(word);
}
