using System.Text;
using System.Text.RegularExpressions;

namespace Farlane.Services;

/// <summary>The servers' content, for any thread: what a script or a person has laid over it, then what comes with the game.</summary>
public sealed partial class ServerFiles
{
    readonly ServiceHome m_home;
    readonly IFiles m_shipped;

    internal ServerFiles(LocalServices services)
    {
        m_home = services.Home;
        m_shipped = services.Options.Content;
        services.Switches.Action("content.put", "PATH FILE: serves the file as config/… or cdn/…", LayOver);
    }

    /// <summary>Null when there is none, or when the path could lead out of the servers' folders.</summary>
    public byte[]? Find(string path)
    {
        if (!PlainPath().IsMatch(path))
            return null;
        if (m_home.Overlay.Exists(path))
            return m_home.Overlay.Read(path);
        if (m_home.Folder is { } folder && Path.Combine(folder, "content", path) is var byHand && File.Exists(byHand))
            return File.ReadAllBytes(byHand);
        if (m_shipped.Exists($"server/{path}"))
            return m_shipped.Read($"server/{path}");

        // The builder writes its bundles beside "server/".
        return path.StartsWith("cdn/", StringComparison.Ordinal) && m_shipped.Exists(path) ? m_shipped.Read(path) : null;
    }

    public string? FindText(string path) => Find(path) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    /// <summary>Without the empty ones and those that begin with "#".</summary>
    public string[] FindLines(string path)
        => [.. (FindText(path) ?? "").Split('\n', StringSplitOptions.TrimEntries).Where(line => line is [not '#', ..])];

    void LayOver(string value)
    {
        if (value.Split(' ', 2) is not [var path, var file] || !PlainPath().IsMatch(path) || !File.Exists(file))
            throw new FormatException("a path like config/state_default.lson and a file that exists are wanted");
        m_home.Overlay.Write(path, File.ReadAllBytes(file));
    }

    [GeneratedRegex(@"\A[A-Za-z0-9_-][A-Za-z0-9_.-]*(/[A-Za-z0-9_-][A-Za-z0-9_.-]*)*\z")]
    private static partial Regex PlainPath();
}
