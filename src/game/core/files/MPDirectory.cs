namespace Farlane.Game;

public static class MPDirectory
{
    /// <summary>The door knows a folder only by the files in or below it.</summary>
    public static bool Exists(string path) => Loop.Doors.Files.List(path.TrimEnd('/')).Count > 0;

    /// <summary>The files of the folder itself; none for a missing one.</summary>
    public static Entry[] DirectoryInfo(string path)
    {
        string folder = path.TrimEnd('/');
        return
        [
            .. Loop.Doors.Files.List(folder)
                .Select(file => file[(folder.Length + 1)..])
                .Where(name => !name.Contains('/'))
                .Select(name => new Entry(name, Path.GetExtension(name))),
        ];
    }

    /// <summary>The name is without the folder, the extension with its dot.</summary>
    public readonly record struct Entry(string fullName, string extension);
}
