namespace Farlane.Engine;

/// <summary>The files that assets and templates are read from: those of open bundles, the newest first, then the game's own.</summary>
static class ContentFiles
{
    static readonly List<Bundle> s_open = [];

    /// <summary>Of all files so far. Loading in slices measures its work by it.</summary>
    internal static long BytesRead { get; private set; }

    internal static bool Exists(string file) => Holder(file) is not null || Loop.Doors.Files.Exists(file);

    internal static byte[] Read(string file)
    {
        byte[] bytes = Holder(file)?.Read(file) ?? Loop.Doors.Files.Read(file);
        BytesRead += bytes.Length;
        return bytes;
    }

    /// <summary>Null when there is no such file.</summary>
    internal static byte[]? Find(string file) => Exists(file) ? Read(file) : null;

    internal static string ReadText(string file) => System.Text.Encoding.UTF8.GetString(Read(file)).TrimStart('\uFEFF');

    /// <summary>Puts a bundle in front of all others.</summary>
    internal static void Open(Bundle bundle)
    {
        s_open.Remove(bundle);
        s_open.Add(bundle);
    }

    internal static void Close(Bundle bundle) => s_open.Remove(bundle);

    static Bundle? Holder(string file) => s_open.FindLast(bundle => bundle.Holds(file));
}
