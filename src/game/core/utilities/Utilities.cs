using System.Globalization;

namespace Farlane.Game;

public static class Utilities
{
    /// <summary>Writes dates as 12/18/2026 9:05:41 PM. The game runs in the invariant culture, where "en-US" does not exist.</summary>
    [field: Kept]
    public static CultureInfo EnglishUS { get; } = MakeEnglishUS();

    public static float LerpFloatInfinite(float start, float end, float percent) => start + (end - start) * percent;

    /// <summary>Milliseconds since 1970 began in UTC.</summary>
    public static long ToUnixTime(DateTime time) => (time - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;

    public static DateTime FromUnixTime(long milliseconds) => DateTime.UnixEpoch.AddMilliseconds(milliseconds);

    static CultureInfo MakeEnglishUS()
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        culture.DateTimeFormat.ShortDatePattern = "M/d/yyyy";
        culture.DateTimeFormat.ShortTimePattern = "h:mm tt";
        culture.DateTimeFormat.LongTimePattern = "h:mm:ss tt";
        return CultureInfo.ReadOnly(culture);
    }
}
