namespace Farlane.Services;

/// <summary>
/// The simulated players of the boards. Their scores are a function of the week and the time, so nothing about them is stored and
/// any past week can be worked out again. Each runs six times a week, at hours of their own.
/// </summary>
public static class Rivals
{
    public const int Count = 120;

    const int BestScore = 3_000_000, PercentOfPrevious = 93;

    /// <summary>So many neighbours on the ladder change places from week to week.</summary>
    const int GroupSize = 5;

    /// <summary>Everybody's first run is on Monday morning. The other five share the rest of the week evenly.</summary>
    const int SecondsForFirstRun = 43_200, SecondsForLaterRun = 112_320;

    /// <summary>How much of the week's final score a rival has after each run.</summary>
    static readonly int[] s_percentAfterRun = [0, 35, 55, 70, 82, 92, 100];
    static readonly long[] s_ladder = BuildLadder();

    /// <summary>A number that looks random and is the same at every call (SplitMix64).</summary>
    public static ulong Draw(int week, int rival, int run)
    {
        ulong z = ((ulong)week << 32 | (ulong)rival << 8 | (uint)run) + 0x9E3779B97F4A7C15;
        z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9;
        z = (z ^ z >> 27) * 0x94D049BB133111EB;
        return z ^ z >> 31;
    }

    /// <summary>A rival's score so many seconds into a week; 0 before the first run of that week.</summary>
    public static long Weekly(int week, long elapsed, int rival)
    {
        int group = rival / GroupSize;
        int shift = (int)(Draw(week, group, 0) % GroupSize);
        long finalScore = s_ladder[group * GroupSize + (rival + shift) % GroupSize];
        int runs = Enumerable.Range(1, s_percentAfterRun.Length - 1).Count(run => TimeOfRun(week, rival, run) <= elapsed);
        return finalScore * s_percentAfterRun[runs] / 100;
    }

    /// <summary>A little above the best that the rival can reach in any week.</summary>
    public static long AllTime(int rival) => s_ladder[rival / GroupSize * GroupSize] * (104 - rival % GroupSize) / 100;

    static long TimeOfRun(int week, int rival, int run)
        => run == 1
            ? (long)(Draw(week, rival, run) % SecondsForFirstRun)
            : SecondsForFirstRun + (run - 2) * SecondsForLaterRun + (long)(Draw(week, rival, run) % SecondsForLaterRun);

    static long[] BuildLadder()
    {
        var steps = new long[Count];
        steps[0] = BestScore;
        for (int i = 1; i < Count; i++)
            steps[i] = steps[i - 1] * PercentOfPrevious / 100;
        return steps;
    }
}
