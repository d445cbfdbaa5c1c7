namespace Farlane.Tests;

/// <summary>The game's real content, and the player's own files wherever a test keeps them.</summary>
public sealed class ProfileOverContent(IFiles profile) : IFiles
{
    static readonly DiskFiles s_content = new("", Installation.Content);
    static readonly Dictionary<string, (object?, int)> s_parsed = [];
    static readonly HashSet<string> s_names = [.. s_content.List("")];

    public event Action? Changed;

    /// <summary>Asked before every write, by the file's name: true for one that has no room. Files can still be deleted.</summary>
    public Func<string, bool> IsFull { get; set; } = _ => false;

    /// <summary>Content of a test's own.</summary>
    public MemoryFiles Added { get; } = new();

    public IDictionary<string, (object? Result, int Bytes)> Parsed => s_parsed;

    public bool Exists(string name) => PlaceOf(name) == s_content ? s_names.Contains(name) : PlaceOf(name).Exists(name);

    public byte[] Read(string name) => PlaceOf(name).Read(name);

    public void Write(string name, ReadOnlySpan<byte> bytes)
    {
        if (IsFull(name))
            throw new IOException("No space left on device");
        profile.Write(name, bytes);
        Changed?.Invoke();
    }

    public void Delete(string name)
    {
        profile.Delete(name);
        Changed?.Invoke();
    }

    public IReadOnlyList<string> List(string folder) => PlaceOf(folder).List(folder);

    IFiles PlaceOf(string name) => name.StartsWith("user") ? profile : Added.Exists(name) ? Added : s_content;
}
