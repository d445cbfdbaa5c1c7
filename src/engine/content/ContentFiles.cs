namespace Farlane.Engine;

/// <summary>The files that assets and templates are read from: those of open bundles, the newest first, then the game's own.</summary>
static class ContentFiles
{
    static readonly List<Bundle> s_open = [];
    static readonly Dictionary<string, Task<byte[]>> s_readAhead = [];

    /// <summary>Of all files so far. Loading in slices measures its work by it.</summary>
    internal static long BytesRead { get; private set; }

    internal static bool Exists(string file) => Holder(file) is not null || Loop.Doors.Files.Exists(file);

    internal static void ReadAhead(string folder)
    {
        IFiles files = Loop.Doors.Files;
        foreach (string file in files.List(folder))
            s_readAhead[file] = Task.Run(() => files.Read(file));
    }

    internal static byte[] Read(string file)
    {
        byte[] bytes = Holder(file)?.Read(file)
            ?? (s_readAhead.Remove(file, out Task<byte[]>? reading) ? reading.GetAwaiter().GetResult() : Loop.Doors.Files.Read(file));
        BytesRead += bytes.Length;
        return bytes;
    }

    /// <summary>What the parser makes of a file, now or for an earlier game; so nobody may change it.</summary>
    internal static T Parse<T>(string file, Func<byte[], T> parse) where T : class?
    {
        if (Holder(file) is not null || Loop.Doors.Files.Parsed is not { } parsed)
            return parse(Read(file));
        if (parsed.TryGetValue(file, out (object? Result, int Bytes) known) && known.Result is T made)
        {
            BytesRead += known.Bytes;
            return made;
        }
        byte[] bytes = Read(file);
        T result = parse(bytes);
        parsed[file] = (result, bytes.Length);
        return result;
    }

    /// <summary>No later game gets it from <see cref="Parse"/>, so that it can leave the memory.</summary>
    internal static void Forget(object result)
    {
        if (Loop.Doors.Files.Parsed is { } parsed && parsed.FirstOrDefault(entry => entry.Value.Result == result).Key is { } file)
            parsed.Remove(file);
    }

    internal static string ReadText(string file) => TextOf(Read(file));

    internal static string TextOf(byte[] bytes) => System.Text.Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF');

    /// <summary>Puts a bundle in front of all others.</summary>
    internal static void Open(Bundle bundle)
    {
        s_open.Remove(bundle);
        s_open.Add(bundle);
    }

    internal static void Close(Bundle bundle) => s_open.Remove(bundle);

    static Bundle? Holder(string file)
    {
        for (int i = s_open.Count - 1; i >= 0; i--)
            if (s_open[i].Holds(file) && !(s_open[i].IsBuiltIn && Loop.Doors.Files.Exists(file)))
                return s_open[i];
        return null;
    }
}
