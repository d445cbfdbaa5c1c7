namespace Farlane.Game;

/// <summary>Files by the names of the engine's door. Only names that begin with "user/" can be written; failures reach the caller.</summary>
public static class MPFile
{
    public static bool Exists(string path) => Loop.Doors.Files.Exists(path);

    public static string ReadAllText(string path) => Loop.Doors.Files.ReadText(path);

    public static void WriteAllText(string path, string contents) => Loop.Doors.Files.WriteText(path, contents);
}
