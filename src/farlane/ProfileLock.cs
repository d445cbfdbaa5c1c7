using System.Diagnostics;
using Farlane.Engine;

namespace Farlane;

/// <summary>Keeps a second game off a profile, where each would overwrite the other's save. The system lets go when the process ends.</summary>
public sealed class ProfileLock : IDisposable
{
    readonly FileStream? m_file;

    /// <summary>A profile in which the lock cannot be made holds no save that could be overwritten, and counts as free.</summary>
    /// <param name="patience">A game that was closed or killed a moment ago still holds the lock until the system has cleared it away.</param>
    public ProfileLock(string profile, TimeSpan patience = default)
    {
        long start = Stopwatch.GetTimestamp();
        while ((m_file = Take(profile)) is null && IsHeldByAnother && Stopwatch.GetElapsedTime(start) < patience)
            Thread.Sleep(50);
    }

    public bool IsHeldByAnother { get; private set; }

    public void Dispose() => m_file?.Dispose();

    FileStream? Take(string profile)
    {
        IsHeldByAnother = false;
        try
        {
            Directory.CreateDirectory(profile);
            return new FileStream(Path.Combine(profile, "game.lock"), FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (Exception fault) when (fault.IsFileFault())
        {
            IsHeldByAnother = IsSharingViolation(fault);
            return null;
        }
    }

    static bool IsSharingViolation(Exception fault)
    {
        const int OnWindows = unchecked((int)0x80070020), OnLinux = 11, OnMac = 35;
        return fault.HResult is OnWindows or OnLinux or OnMac;
    }
}
