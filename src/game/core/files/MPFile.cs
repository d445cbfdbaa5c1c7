namespace Farlane.Game;

/// <summary>Files by the names of the engine's door. Only names that begin with "user/" can be written; failures reach the caller.</summary>
public static class MPFile
{
    public static bool Exists(string path) => Loop.Doors.Files.Exists(path);

    /// <summary>Null for a file that is missing or cannot be read.</summary>
    public static byte[]? TryRead(string path)
    {
        try
        {
            return Exists(path) ? Loop.Doors.Files.Read(path) : null;
        }
        catch (Exception fault) when (fault.IsFileFault())
        {
            Log.Warning($"{path} cannot be read: {fault.Message}");
            return null;
        }
    }

    public static string ReadAllText(string path) => Loop.Doors.Files.ReadText(path);

    public static void WriteAllText(string path, string contents) => Loop.Doors.Files.WriteText(path, contents);
}
