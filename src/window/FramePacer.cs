using System.Diagnostics;
using static SDL.SDL3;

namespace Farlane.Window;

/// <summary>Keeps frames from coming faster than a rate.</summary>
sealed class FramePacer
{
    long m_due;

    internal void Wait(float framesPerSecond)
    {
        long now = Stopwatch.GetTimestamp();
        // A late frame is not made up for by hurrying the next ones.
        m_due = Math.Max(m_due + (long)(Stopwatch.Frequency / framesPerSecond), now);
        if (m_due > now)
            SDL_DelayPrecise((ulong)Stopwatch.GetElapsedTime(now, m_due).TotalNanoseconds);
    }
}
