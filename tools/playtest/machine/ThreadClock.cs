using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Farlane.Playtest;

/// <summary>The processor time of the calling thread, which stands still while other programs have the core. Outside Linux it is the wall clock.</summary>
static class ThreadClock
{
    const int ThreadCpuClockId = 3;

    public static double Milliseconds => OperatingSystem.IsLinux() && GetTime(ThreadCpuClockId, out TimeSpec time) == 0
        ? time.Seconds * 1e3 + time.Nanoseconds / 1e6
        : Stopwatch.GetElapsedTime(0).TotalMilliseconds;

    [DllImport("libc", EntryPoint = "clock_gettime")]
    static extern int GetTime(int clock, out TimeSpec time);

    readonly record struct TimeSpec(nint Seconds, nint Nanoseconds);
}
