using System.Globalization;

namespace Farlane.Game;

/// <summary>The live view of the stored properties. Names match in any case; what is missing or unreadable gives a default.</summary>
public sealed class ActiveProperties
{
    readonly OrderedDictionary<string, Property> m_properties = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>No save existed, or the store was reset.</summary>
    public bool freshSavegame { get; internal set; } = true;

    public bool IsFromRemote { get; internal set; }

    /// <summary>In the order in which they were first stored.</summary>
    public IReadOnlyList<Property> All => m_properties.Values;

    public bool DoesPropertyExist(string name) => m_properties.ContainsKey(name);

    public Property? GetProperty(string name) => m_properties.GetValueOrDefault(name);

    /// <summary>Here the case counts.</summary>
    public int GetPropertyCount(string name) => GetProperty(name)?.m_name == name ? 1 : 0;

    public string? GetString(string name) => GetProperty(name)?.m_value;

    public string GetStringWithDefault(string name, string defaultValue) => GetString(name) ?? defaultValue;

    /// <summary>The parts between its commas.</summary>
    public string[] GetList(string name) => GetStringWithDefault(name, "").Split(',', StringSplitOptions.RemoveEmptyEntries);

    public bool GetBool(string name) => GetString(name) == bool.TrueString;

    public int GetInt(string name) => Parse(name, 0);

    public int GetIntWithDefault(string name, int defaultValue) => Parse(name, defaultValue);

    public long GetLong(string name) => Parse(name, 0L);

    public float GetFloat(string name) => Parse(name, 0f);

    public float GetFloatWithDefault(string name, float defaultValue) => Parse(name, defaultValue);

    public double GetDouble(string name) => Parse(name, 0d);

    public DateTime GetDateTime(string name) => Parse(name, DateTime.MinValue);

    internal void Set(string name, string value) => m_properties[name] = new Property(name, value);

    internal void Clear()
    {
        m_properties.Clear();
        IsFromRemote = false;
        freshSavegame = true;
    }

    T Parse<T>(string name, T missing) where T : struct, IParsable<T>
        => T.TryParse(GetString(name), CultureInfo.InvariantCulture, out T value) ? value : missing;

    public sealed record Property(string m_name, string m_value);
}
