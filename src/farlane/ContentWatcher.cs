using Farlane.Engine;

namespace Farlane;

/// <summary>Has the running game read its content again when somebody saves a file of it.</summary>
public sealed class ContentWatcher : IDisposable
{
    /// <summary>Editors save in several steps; one look is taken when they are through.</summary>
    static readonly TimeSpan s_calm = TimeSpan.FromMilliseconds(150);

    readonly FileSystemWatcher m_watcher;
    readonly Timer m_pause;

    public ContentWatcher(string folder, Action refresh)
    {
        m_pause = new Timer(_ => Loop.Post(refresh));
        m_watcher = new FileSystemWatcher(folder) { IncludeSubdirectories = true };
        m_watcher.Changed += Notice;
        m_watcher.Created += Notice;
        m_watcher.Renamed += Notice;
        try
        {
            m_watcher.EnableRaisingEvents = true;
        }
        catch (IOException full)
        {
            // Linux has few watchers, and an editor may have taken them all.
            Console.Error.WriteLine($"Changes of the content show at the next start: {full.Message}");
        }
    }

    public void Dispose()
    {
        m_watcher.Dispose();
        m_pause.Dispose();
    }

    void Notice(object sender, FileSystemEventArgs change)
    {
        // An editor may write to its own file at every pause in typing, and reading the content again holds up the game.
        if (!FolderFiles.IsStray(change.FullPath))
            m_pause.Change(s_calm, Timeout.InfiniteTimeSpan);
    }
}
