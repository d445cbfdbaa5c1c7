using System.Globalization;

namespace Farlane.Game;

/// <summary>
/// A configuration text from the server: "[root]" lines, each followed by "key = value" or "key (qualifiers) = value" lines.
/// Names match in any case.
/// </summary>
public sealed partial class LSONFaster
{
    readonly Dictionary<string, Root> m_roots = new(StringComparer.OrdinalIgnoreCase);

    LSONFaster()
    {
    }

    [Flags]
    public enum LSONFlags
    {
        None = 0,

        /// <summary>A repeated root adds a property set. Without it the first one wins.</summary>
        AllowDuplicateRoots = 1,
    }

    /// <summary>Null for no text. Lines that cannot be read are skipped with a warning.</summary>
    public static LSONFaster? Create(string? fileContent, LSONFlags flags)
        => string.IsNullOrEmpty(fileContent) ? null : new Reader(flags).Read(fileContent);

    /// <summary>It is empty or begins with a root, which an error page does not.</summary>
    public static bool IsPlausible(string text)
        => TextLine.Statements(text, new TextProblems("LSON")).FirstOrDefault().Text?.StartsWith('[') ?? !text.Contains('\0');

    public Root? FindRoot(string rootName) => m_roots.GetValueOrDefault(rootName);

    public Property? FindProperty(string rootName, string propertyName) => FindRoot(rootName)?.Properties.GetProperty(propertyName);

    /// <summary>Walking it gives all its property sets, as they stand in the file.</summary>
    public sealed class Root : IEnumerable<PropertySet>
    {
        internal List<PropertySet> Sets { get; } = [];

        public PropertySet Properties => Sets[0];

        public IEnumerator<PropertySet> GetEnumerator() => Sets.GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }

    /// <summary>Walking it gives each key, in lower case, with the variant that fits this player.</summary>
    public sealed class PropertySet : IEnumerable<KeyValuePair<string, Property>>
    {
        readonly OrderedDictionary<string, List<Property>> m_variants = new(StringComparer.OrdinalIgnoreCase);

        public int Count => m_variants.Keys.Count(key => GetProperty(key) is not null);

        /// <summary>Chosen anew at each call, since the language may change. Of equally good variants the last one wins.</summary>
        public Property? GetProperty(string name)
        {
            if (!m_variants.TryGetValue(name, out List<Property>? variants))
                return null;
            Property? best = null;
            foreach (Property variant in variants)
                if (variant.Qualifiers.Fit() && (best is null || !best.Qualifiers.Outrank(variant.Qualifiers)))
                    best = variant;
            return best;
        }

        public IEnumerator<KeyValuePair<string, Property>> GetEnumerator()
        {
            foreach (string key in m_variants.Keys)
                if (GetProperty(key) is { } property)
                    yield return new(key, property);
        }

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

        internal void Add(string key, Property variant)
        {
            m_variants.TryAdd(key, []);
            m_variants[key].Add(variant);
        }
    }

    public sealed class Property
    {
        internal Property(string value, LSONQualifiers qualifiers) => (StringValue, Qualifiers) = (value, qualifiers);

        public string StringValue { get; }

        internal LSONQualifiers Qualifiers { get; }

        /// <summary>Any text but true, yes and 1 is false, so this never fails.</summary>
        public bool AsBool(ref bool value)
        {
            value = Is("true") || Is("yes") || Is("1");
            return true;
        }

        public bool AsInt(ref int value) => int.TryParse(StringValue, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);

        public bool AsFloat(ref float value)
        {
            if (float.TryParse(StringValue, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && float.IsFinite(value))
                return true;
            value = 0;
            return false;
        }

        bool Is(string word) => StringValue.Equals(word, StringComparison.OrdinalIgnoreCase);
    }
}
