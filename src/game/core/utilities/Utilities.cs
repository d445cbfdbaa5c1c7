/*
 * Interpolates without limits, so a percent of 1.5 between 0 and 10 gives 15, and converts between
 * DateTime and milliseconds since 1970.
 */
namespace Farlane.Game;

public static class Utilities
{
    public static float LerpFloatInfinite(float start, float end, float percent) => start + (end - start) * percent;

    /// <summary>Milliseconds since 1970 began in UTC.</summary>
    public static long ToUnixTime(DateTime time) => (time - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;

    /// <summary>
    /// The result is marked as UTC. ToUnixTime subtracts without converting time zones, so it has
    /// to be given UTC as well.
    /// </summary>
    public static DateTime FromUnixTime(long milliseconds) => DateTime.UnixEpoch.AddMilliseconds(milliseconds);
}
