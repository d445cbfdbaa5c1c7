namespace Farlane.Tests;

public sealed class LogFileTest : IDisposable
{
    readonly string m_profile = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(m_profile, recursive: true);

    [Fact]
    public void A_new_start_keeps_what_the_one_before_has_noted()
    {
        Start(log => log.WriteLine("Error: it fell over"));
        Start(log => log.WriteLine("Error: it fell again"));
        Assert.EndsWith("it fell over", Read("log-before.txt"));
        Assert.EndsWith("it fell again", Read("log.txt"));
    }

    [Fact]
    public void A_flood_of_warnings_leaves_the_first_fault_and_the_last()
    {
        Start(log =>
        {
            log.WriteLine("Error: the first");
            for (int i = 0; i < 5000; i++)
                log.WriteLine($"Warning: {new string('.', 1000)}");
            log.WriteLine("Error: the last");
        });
        string kept = Read("log.txt");
        Assert.Contains("Error: the first", kept);
        Assert.EndsWith("Error: the last", kept);
        Assert.InRange(kept.Length, 0, 2_000_000);
    }

    /// <summary>Windows neither moves nor reads a file that is still written.</summary>
    void Start(Action<LogFile> run)
    {
        using var log = new LogFile(TextWriter.Null, m_profile);
        run(log);
    }

    string Read(string file) => File.ReadAllText(Path.Combine(m_profile, file)).TrimEnd();
}
