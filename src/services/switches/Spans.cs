/*
 * Reads a span as a number and one unit letter, and writes it back in seconds, so that the text
 * Merge makes can be read again.
 */
using System.Globalization;

namespace Farlane.Services;

/// <summary>Lengths of time as switches write them: 90s, 15m, 25h, 2d, with or without a sign.</summary>
public static class Spans
{
    const double LongestSeconds = 50 * 365 * 86400d;

    public static TimeSpan Read(string text)
    {
        const NumberStyles Style = NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint;

        if (text == "0")
            return TimeSpan.Zero;
        int unit = text.LastOrDefault() switch { 's' => 1, 'm' => 60, 'h' => 3600, 'd' => 86400, _ => 0 };
        // The negated comparison also turns away NaN, for which a plain "greater than" would be
        // false.
        if (unit == 0 || !double.TryParse(text[..^1], Style, CultureInfo.InvariantCulture, out double count) || !(Math.Abs(count * unit) <= LongestSeconds))
            throw new FormatException($"\"{text}\" is no span like 90s, 15m, 25h or 2d");
        return TimeSpan.FromSeconds(count * unit);
    }

    public static string Write(TimeSpan span) => span == TimeSpan.Zero ? "0" : $"{span.TotalSeconds}s";

    public static bool IsRelative(string text) => text is ['+' or '-', ..];

    /// <summary>
    /// "+15m" on a present "90s" gives "990s", while "15m" without a sign replaces it as written.
    /// </summary>
    public static string Merge(string present, string given) => IsRelative(given) ? Write(Read(present) + Read(given)) : given;
}
