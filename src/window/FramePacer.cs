using System.Diagnostics;
using static SDL.SDL3;

namespace Farlane.Window;

/// <summary>Keeps frames from coming faster than a rate.</summary>
sealed class FramePacer
{
    /// <summary>How far above the screen's rate the limit lies while pictures wait for the screen.</summary>
    const float Slack = 1.25f;

    TimeSpan m_due;

    /// <summary>
    /// Frames a second at most. A screen that pictures wait for sets the pace alone: a second clock beside it would let every few
    /// pictures stand twice as long. The limit then only keeps frames from racing where a driver promises to wait and does not.
    /// </summary>
    /// <param name="wanted">0 follows the screen.</param>
    internal static float Limit(float rateOfScreen, bool waitsForScreen, int wanted)
    {
        if (waitsForScreen)
            return MathF.Max(rateOfScreen * Slack, wanted);
        return wanted > 0 ? wanted : rateOfScreen;
    }

    internal void Wait(float framesPerSecond)
    {
        TimeSpan left = TimeLeft(Stopwatch.GetElapsedTime(0), framesPerSecond);
        if (left > TimeSpan.Zero)
            SDL_DelayPrecise((ulong)left.TotalNanoseconds);
    }

    /// <summary>Of a frame that is drawn now. A late one is not made up for by hurrying the next ones.</summary>
    internal TimeSpan TimeLeft(TimeSpan now, float framesPerSecond)
    {
        TimeSpan due = m_due + TimeSpan.FromSeconds(1 / framesPerSecond);
        m_due = due > now ? due : now;
        return m_due - now;
    }
}
