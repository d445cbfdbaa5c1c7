using Farlane.Engine;

namespace Farlane;

/// <summary>Keeps a second game off a profile, where each would overwrite the other's save. The system lets go when the process ends.</summary>
public sealed class ProfileLock : IDisposable
{
    readonly FileStream? m_file;

    /// <summary>A profile in which the lock cannot be made holds no save that could be overwritten, and counts as free.</summary>
    public ProfileLock(string profile)
    {
        string path = Path.Combine(profile, "game.lock");
        try
        {
            Directory.CreateDirectory(profile);
            m_file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (Exception fault) when (fault.IsFileFault())
        {
            IsHeldByAnother = IsSharingViolation(fault);
        }
    }

    public bool IsHeldByAnother { get; }

    public void Dispose() => m_file?.Dispose();

    static bool IsSharingViolation(Exception fault)
    {
        const int OnWindows = unchecked((int)0x80070020), OnLinux = 11, OnMac = 35;
        return fault.HResult is OnWindows or OnLinux or OnMac;
    }
}
