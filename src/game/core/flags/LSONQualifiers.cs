/*
 * Decides whether a property variant fits this player and which of two fitting variants is the
 * more specific. Parse turns the bracketed text into demands; PropertySet.GetProperty then drops
 * variants that do not Fit and compares the others with Outrank. Language and locale are read at
 * each call, so results must not be cached across a language change.
 */
namespace Farlane.Game;

/// <summary>For whom one variant of a property is meant: "version 1.12.0, platform android, locale gbr|irl, language french".</summary>
sealed class LSONQualifiers
{
    readonly List<(Kind Kind, string[] Values)> m_demands = [];

    /// <summary>A later kind outweighs all earlier ones together.</summary>
    enum Kind
    {
        /// <summary>
        /// Each value exceeds the sum of those before it, as 8 &gt; 4 + 2 + 1. Rank compares the
        /// number of demands first, though: version with platform (2, 3) beats language alone (1,
        /// 8).
        /// </summary>
        Version = 1,
        Platform = 2,
        Locale = 4,
        Language = 8,
    }

    (int Count, int Weight) Rank => (m_demands.Count, m_demands.Sum(demand => (int)demand.Kind));

    string Version => m_demands.Find(demand => demand.Kind == Kind.Version).Values?[0] ?? "";

    /// <summary>Null when a word is unknown or has no value.</summary>
    public static LSONQualifiers? Parse(string text)
    {
        const StringSplitOptions Tidy = StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries;

        var qualifiers = new LSONQualifiers();
        foreach (string pair in text.Split(',', Tidy))
        {
            string[] words = pair.Split([' ', '\t', '|'], Tidy);
            // Enum.TryParse also accepts numbers, so without the letter check "4 gbr" would pass
            // as a locale.
            if (words.Length < 2 || !char.IsLetter(pair[0]) || !Enum.TryParse(words[0], ignoreCase: true, out Kind kind))
                return null;
            qualifiers.m_demands.Add((kind, words[1..]));
        }
        return qualifiers;
    }

    /// <summary>
    /// All demands must hold, but one value of each is enough: "locale gbr|irl" fits either locale.
    /// </summary>
    public bool Fit()
    {
        foreach ((Kind kind, string[] values) in m_demands)
            if (!values.Any(value => Holds(kind, value)))
                return false;
        return true;
    }

    /// <summary>
    /// False on a full tie, which lets GetProperty prefer the later variant.
    /// </summary>
    public bool Outrank(LSONQualifiers other)
        => Rank == other.Rank
            ? VersionIdentifiers.CheckVersionNumbers(Version, other.Version) == VersionIdentifiers.VersionStatus.Higher
            : Rank.CompareTo(other.Rank) > 0;

    /// <summary>
    /// A version is a minimum: with Current at 1.13.0, a demand for 1.12.0 holds and one for 1.14.0
    /// does not.
    /// </summary>
    static bool Holds(Kind kind, string value) => kind switch
    {
        Kind.Version => VersionIdentifiers.CheckVersionNumbers(VersionIdentifiers.Current, value) != VersionIdentifiers.VersionStatus.Lower,
        Kind.Platform => Same(value, Platform.Name),
        Kind.Locale => Same(value, QVLanguage.State.GetISOLocaleString()),
        _ => Same(value, QVLanguage.State.CurrentLanguage.ToString()) || Same(value, QVLanguage.State.GetExtension()),
    };

    static bool Same(string value, string? ours) => value.Equals(ours, StringComparison.OrdinalIgnoreCase);
}
