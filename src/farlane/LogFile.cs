using System.Reflection;
using System.Runtime.InteropServices;
using System.Text;
using Farlane.Engine;

namespace Farlane;

/// <summary>
/// Passes on what goes to stderr, and keeps it in the profile for the player to send: a game that was started from an icon has no console.
/// The file of the start before lies beside it.
/// </summary>
public sealed class LogFile : TextWriter
{
    const int MostBytes = 1 << 20;

    static readonly string s_home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    readonly TextWriter m_stderr;
    readonly FileStream? m_file;
    readonly Lock m_turn = new();

    /// <summary>In a profile that cannot be written there is no file, and all else goes on.</summary>
    public LogFile(TextWriter stderr, string profile)
    {
        m_stderr = stderr;
        string place = Path.Combine(profile, "log.txt");
        try
        {
            if (File.Exists(place))
                File.Move(place, Path.Combine(profile, "log-before.txt"), overwrite: true);
            // Without a buffer, the last lines before a crash are there. The next start may move it while this one still shows its message.
            m_file = new FileStream(place, FileMode.Create, FileAccess.Write, FileShare.Read | FileShare.Delete, bufferSize: 0);
        }
        catch (Exception fault) when (fault.IsFileFault())
        {
        }
        string? version = typeof(LogFile).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion;
        Note($"{DateTime.Now:yyyy-MM-dd} Farlane {version}, {RuntimeInformation.OSDescription}, {RuntimeInformation.ProcessArchitecture}, "
            + $"{RuntimeInformation.FrameworkDescription}, {Environment.ProcessorCount} cores, {Machine.MemoryInMegabytes} MB");
    }

    /// <summary>Null where there is none.</summary>
    public string? Place => m_file?.Name;

    public override Encoding Encoding => m_stderr.Encoding;

    public override void Write(char value) => m_stderr.Write(value);

    public override void WriteLine(string? line)
    {
        m_stderr.WriteLine(line);
        Note(line);
    }

    /// <summary>Writes a line that only the file gets.</summary>
    public void Note(string? line)
    {
        if (m_file is null)
            return;
        // Paths tell the account's name.
        if (s_home.Length > 1)
            line = line?.Replace(s_home, "~");
        lock (m_turn)
            try
            {
                // A warning may come in every frame. The first lines and the last ones tell most.
                if (m_file.Position > MostBytes)
                    m_file.SetLength(MostBytes / 2);
                m_file.Write(Encoding.UTF8.GetBytes($"{DateTime.Now:HH:mm:ss.fff} {line}{Environment.NewLine}"));
            }
            catch (Exception lost) when (lost.IsFileFault())
            {
            }
    }

    protected override void Dispose(bool disposing) => m_file?.Dispose();
}
