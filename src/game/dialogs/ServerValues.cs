using System.Globalization;

namespace Farlane.Game;

/// <summary>Reads the server's flags for dialogs. A value that makes no sense counts as missing, and is warned of once.</summary>
public static class ServerValues
{
    static readonly HashSet<string> s_warnings = [];

    /// <summary>Empty when the server does not send it.</summary>
    public static string GetText(string root, string key) => FeatureState.GetStringWithDefault("", root, key).Trim();

    public static bool GetBool(string root, string key, bool current) => Get(root, key, ParseBool) ?? current;

    public static int GetInt(string root, string key, int current) => Get(root, key, ParseInt) ?? current;

    public static float GetFloat(string root, string key, float current) => Get(root, key, ParseFloat) ?? current;

    /// <summary>By name in any case, or by number. A set of flags may name several.</summary>
    public static T? GetOption<T>(string root, string key) where T : struct, Enum => Get(root, key, ParseOption<T>);

    /// <summary>Null when the value is missing, or when <paramref name="parse"/> answers null.</summary>
    public static T? Get<T>(string root, string key, Func<string, T?> parse) where T : struct
    {
        string text = GetText(root, key);
        if (text == "")
            return null;
        T? value = parse(text);
        if (value is null)
            WarnOfUnusable(root, key, text);
        return value;
    }

    public static void WarnOfUnusable(string root, string key, string text)
    {
        string warning = $"The server's \"{text}\" for {key} of [{root}] cannot be used";
        if (s_warnings.Add(warning))
            Log.Warning(warning);
    }

    static bool? ParseBool(string text) => text.ToLowerInvariant() switch
    {
        "true" or "yes" or "1" => true,
        "false" or "no" or "0" => false,
        _ => null,
    };

    static int? ParseInt(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : null;

    static float? ParseFloat(string text)
        => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number) ? number : null;

    static T? ParseOption<T>(string text) where T : struct, Enum
    {
        if (!Enum.TryParse(text, ignoreCase: true, out T option))
            return null;

        // Any number parses. One that is no member, and no set of members, is written as a number again.
        return int.TryParse(option.ToString(), out _) ? null : option;
    }
}
