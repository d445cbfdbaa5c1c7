namespace Farlane;

/// <summary>The files of a folder, without what editors, merges and whatever shows the folder leave beside them.</summary>
public static class FolderFiles
{
    public static IEnumerable<string> In(string folder, string pattern = "*", SearchOption depth = SearchOption.TopDirectoryOnly)
        => Directory.EnumerateFiles(folder, pattern, depth).Where(file => !IsStray(file));

    public static bool IsStray(string path)
        => Path.GetFileName(path) is ['.' or '#', ..] or [.., '~'] or "desktop.ini" or "Thumbs.db" || path.EndsWith(".orig", StringComparison.Ordinal);
}
