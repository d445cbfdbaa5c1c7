namespace Farlane.Tests;

/// <summary>An empty world with its files in memory, which keeps what is logged.</summary>
public abstract class CoreWorld
{
    protected CoreWorld() => Start();

    protected MemoryFiles Files { get; } = new();
    protected List<string> Warnings { get; } = [];
    protected List<string> Errors { get; } = [];

    /// <summary>A new start of the program; the files stay.</summary>
    protected void Start(IFiles? files = null, IPlatformBridge? platform = null, IWeb? web = null)
        => Loop.Start(FarlaneGame.Setup(new Doors { Files = files ?? Files, Platform = platform ?? new NoPlatform(), Web = web ?? new EmptyWeb(), Log = Note }));

    void Note(LogLine line)
    {
        if (line.How != LogLine.Weight.Info)
            (line.How == LogLine.Weight.Error ? Errors : Warnings).Add(line.Text);
    }
}
