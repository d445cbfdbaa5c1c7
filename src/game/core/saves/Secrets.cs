using System.Security.Cryptography;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Farlane.Game;

/// <summary>
/// "secrets.json": the keys of this installation, each made when it is first needed. No save can be read without its key, so no
/// value is ever dropped. A name has every value found in any copy, and the one that opened the save comes first.
/// </summary>
static partial class Secrets
{
    public const string SaveKey = "saveKey", SaveSalt = "saveSalt";

    static readonly MirroredFile s_file = new("user/secrets.json", "user/backup/secrets.json");
    static List<(string Name, string Value)>? s_entries;
    static Exception? s_refusal;
    static bool s_isStored;

    static string[] Places => [.. s_file.AllNames, .. GameSettings.Storage.AllNames];
    static List<(string Name, string Value)> Entries => s_entries ?? Load();
    static IFiles Files => Loop.Doors.Files;

    /// <summary>Older profiles have their keys in the settings, so this must come before those are mended or rewritten.</summary>
    public static void Open() => _ = Entries;

    public static string[] All(string name) => [.. Entries.Where(entry => entry.Name == name).Select(entry => entry.Value)];

    /// <summary>The first usable value, or a new one of so many random bytes, in Base64.</summary>
    public static string GetOrMake(string name, int bytes, Func<string, bool> isUsable)
    {
        foreach ((string Name, string Value) entry in Entries)
            if (entry.Name == name && isUsable(entry.Value))
                return entry.Value;
        string made = Convert.ToBase64String(RandomNumberGenerator.GetBytes(bytes));
        Prefer(name, made);
        return made;
    }

    public static bool IsBase64(string text, int bytes) => Convert.TryFromBase64String(text, new byte[bytes], out int length) && length == bytes;

    /// <summary>The members that are texts. Searched, not parsed, so that damage elsewhere in a file does not hide a sound one.</summary>
    public static IEnumerable<(string Name, string Value)> Scan(string text)
        => TextMember().Matches(text).Select(member => (member.Groups["name"].Value, JsonSerializer.Deserialize<string>(member.Groups["value"].Value)!));

    /// <summary>Makes it the value that is used from now on.</summary>
    public static void Prefer(string name, string value)
    {
        if (All(name).FirstOrDefault() == value)
            return;
        Entries.Remove((name, value));
        Entries.Insert(0, (name, value));
        s_isStored = false;
        ProfileWrites.Try(Store);
    }

    /// <exception cref="IOException">The key of the save may lie in a file that cannot be opened.</exception>
    public static void ThrowIfUnreadable()
    {
        Open();
        if (s_refusal is not null)
            throw new IOException(s_refusal.Message, s_refusal);
    }

    /// <summary>For any thread. Where there is another key, there is a save that this start has not read.</summary>
    /// <param name="known">The keys of the save that this start has.</param>
    /// <exception cref="LateProfileException"/>
    public static void ThrowIfAppeared(IFiles files, string[] known)
    {
        foreach (string file in Places)
            foreach ((string name, string value) in Scan(MirroredFile.ReadOrEmpty(files, file, out _)))
                if (name == SaveKey && !known.Contains(value))
                    throw new LateProfileException();
    }

    /// <summary>Throws unless the values are on the disk when it returns.</summary>
    public static void Store()
    {
        Open();
        if (s_isStored && s_refusal is null)
            return;
        ThrowIfAppeared(Files, All(SaveKey));
        ThrowIfUnreadable();
        s_file.Write(Text());
        s_isStored = true;
    }

    static List<(string Name, string Value)> Load()
    {
        string[] copies = [.. s_file.AllNames.Select(ReadOrEmpty)];
        var older = GameSettings.Storage.AllNames.Select(ReadOrEmpty).SelectMany(Scan).Where(entry => entry.Name is SaveKey or SaveSalt);
        s_entries = [.. copies.SelectMany(Scan).Concat(older).Distinct()];
        if (All(SaveKey).Length > 0)
            s_refusal = null;
        s_isStored = copies[0] == Text() && copies[1] == Text();
        if (s_entries.Count > 0)
            ProfileWrites.Try(Store);
        return s_entries;
    }

    static string ReadOrEmpty(string file)
    {
        string text = MirroredFile.ReadOrEmpty(Files, file, out Exception? refusal);
        s_refusal = refusal ?? s_refusal;
        return text;
    }

    static string Text()
    {
        IEnumerable<string> lines = Entries.Select(entry => $$"""  { "{{entry.Name}}": {{JsonSerializer.Serialize(entry.Value)}} }""");
        return $"[\n{string.Join(",\n", lines)}\n]\n";
    }

    // Only escapes that are valid by themselves: no surrogates.
    [GeneratedRegex("""
        "(?<name>\w+)"\s*:\s*(?<value>"(?:[^"\\\x00-\x1F]|\\["\\/]|\\u(?![dD][89a-fA-F])[0-9a-fA-F]{4})+")
        """)]
    private static partial Regex TextMember();
}
