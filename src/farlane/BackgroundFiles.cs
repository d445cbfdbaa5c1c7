using Farlane.Engine;

namespace Farlane;

/// <summary>Files whose slow writing is done on another thread, in its order. Whoever touches the player's files meanwhile waits for it.</summary>
public sealed class BackgroundFiles(IFiles files) : IFiles, IDisposable
{
    Task m_writing = Task.CompletedTask;

    public IDictionary<string, (object? Result, int Bytes)>? Parsed { get; init; }

    public bool Exists(string name) => Settled(name).Exists(name);

    public bool MayExist(string name) => Settled(name).MayExist(name);

    public byte[] Read(string name) => Settled(name).Read(name);

    public void Write(string name, ReadOnlySpan<byte> bytes) => Settled(name).Write(name, bytes);

    public void Append(string name, ReadOnlySpan<byte> bytes) => Settled(name).Append(name, bytes);

    public void Move(string name, string newName) => Settled(name).Move(name, newName);

    public void Delete(string name) => Settled(name).Delete(name);

    public IReadOnlyList<string> List(string folder) => Settled(folder).List(folder);

    public void WriteSoon(Action<IFiles> write) => m_writing = m_writing.ContinueWith(_ => Run(write), TaskScheduler.Default);

    public void Finish() => m_writing.Wait();

    public void Dispose() => Finish();

    IFiles Settled(string name)
    {
        if (DiskFiles.IsOwn(name))
            Finish();
        return files;
    }

    void Run(Action<IFiles> write)
    {
        try
        {
            write(files);
        }
        catch (Exception fault)
        {
            Loop.Post(() => ProfileWrites.Report(fault));
        }
    }
}
