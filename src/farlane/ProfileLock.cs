using System.Diagnostics;
using Farlane.Engine;

namespace Farlane;

/// <summary>Keeps a second game off a profile, where each would overwrite the other's save. The system lets go when the process ends.</summary>
public sealed class ProfileLock : IDisposable
{
    readonly string m_profile;
    readonly TimeSpan m_patience;
    FileStream? m_file;

    /// <summary>A profile in which the lock cannot be made holds no save that could be overwritten, and counts as free.</summary>
    /// <param name="patience">A game that was closed or killed a moment ago still holds the lock until the system has cleared it away.</param>
    public ProfileLock(string profile, TimeSpan patience = default)
    {
        m_profile = profile;
        m_patience = patience;
        Renew();
    }

    public bool IsHeldByAnother { get; private set; }

    /// <summary>For a profile in whose place another has been mounted.</summary>
    public void Renew()
    {
        Dispose();
        long start = Stopwatch.GetTimestamp();
        while ((m_file = Take()) is null && IsHeldByAnother && Stopwatch.GetElapsedTime(start) < m_patience)
            Thread.Sleep(50);
    }

    public void Dispose() => m_file?.Dispose();

    FileStream? Take()
    {
        IsHeldByAnother = false;
        try
        {
            Directory.CreateDirectory(m_profile);
            // On a network drive only a file that may be written can be locked.
            return new FileStream(Path.Combine(m_profile, "game.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (Exception fault) when (fault.IsFileFault())
        {
            IsHeldByAnother = DiskFiles.IsSharingViolation(fault);
            return null;
        }
    }
}
