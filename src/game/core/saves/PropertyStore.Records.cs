using System.Diagnostics.CodeAnalysis;

namespace Farlane.Game;

// What the owners of the character save's records use to fill and read them.
public static partial class PropertyStore
{
    public static void CheckOrCreate<T>([NotNull] ref T? record) where T : class, new() => record ??= new T();

    public static void SetValue<T>(ref T field, T value) => field = value;

    public static void GetValue<T>(ref T item, T value) => item = value;

    public static void GetValue<T>(out T item, T? storedValue, T defaultValue) => item = storedValue ?? defaultValue;

    /// <summary>A copy with the key set.</summary>
    public static StringBoolDictionary SetDictValue(StringBoolDictionary? dictionary, string key, bool value)
        => new(dictionary ?? []) { [key] = value };

    public static void GetDictValue(out bool item, StringBoolDictionary? dictionary, string key, bool defaultValue)
        => item = dictionary?.GetValueOrDefault(key, defaultValue) ?? defaultValue;
}
