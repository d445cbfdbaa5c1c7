namespace Farlane.Game;

/// <summary>The clock of everything daily or timed: the server's, in UTC and whole seconds.</summary>
public static class DCTime
{
    public static DateTime GetCurrentTime() => API.DateTime;

    public static DateTime GetCurrentTimeUtc() => GetCurrentTime();

    /// <summary>The time by which the days of this region begin.</summary>
    public static DateTime GetTimeRegionNow() => GetCurrentTime().AddHours(TimeInstanceConfig.Instance?.offsetHourConfig ?? 0);

    /// <summary>
    /// A clock that ran ahead has dated what happened on some day, and the next day would be years away. One that ran a few minutes ahead
    /// over midnight does no harm, but beginning that day anew would pay it twice.
    /// </summary>
    public static bool IsDatedAhead(DateTime past) => IsDatedAhead(past, TimeSpan.FromDays(1));

    /// <summary>
    /// A wait that never lasts so long has been dated by a device's clock that ran ahead of the server's. Left as it is, it could last
    /// for years.
    /// </summary>
    public static bool IsDatedAhead(DateTime end, TimeSpan longestWait) => end - GetCurrentTime() > longestWait;
}
