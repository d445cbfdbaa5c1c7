using System.Runtime.InteropServices;

namespace Farlane.Window;

static class Allocator
{
    const int TrimThreshold = -1, MapThreshold = -3;

    /// <summary>The software rasteriser allocates per frame; glibc giving that memory back each time makes it three times slower.</summary>
    internal static void KeepFreedMemory()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            mallopt(TrimThreshold, 512 << 20);
            mallopt(MapThreshold, 32 << 20);
        }
        catch (Exception missing) when (missing is EntryPointNotFoundException or DllNotFoundException)
        {
            // Not glibc: nothing to tune.
        }
    }

    [DllImport("libc")]
    static extern int mallopt(int what, int value);
}
