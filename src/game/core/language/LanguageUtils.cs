using System.Globalization;

namespace Farlane.Game;

/// <summary>Numbers, dates and capitals as the player's language writes them.</summary>
public static class LanguageUtils
{
    /// <summary>Room for any number with its separators.</summary>
    public const int LongestNumber = 32;

    const QVLanguageState.Language WithoutCapitals = QVLanguageState.Language.Korean | QVLanguageState.Language.Japanese
        | QVLanguageState.Language.Chinese_Simplified | QVLanguageState.Language.Chinese_Traditional | QVLanguageState.Language.Thai;

    static readonly NumberFormatInfo s_format = new();

    static string Separator => QVLanguage.Strings.Find("NUMBER_SEPARATOR") switch
    {
        null => ",",
        "*" => " ",
        string separator => separator,
    };

    public static string FormatNumber(long number) => FormatNumber(number, stackalloc char[LongestNumber]).ToString();

    /// <summary>With two decimals at most, behind a point where commas group the digits and behind a comma elsewhere.</summary>
    public static string FormatDecimal(float number)
    {
        s_format.NumberDecimalSeparator = Separator == "," ? "." : ",";
        return number.ToString("0.##", s_format);
    }

    public static string FormatPercent(int number) => QVLanguage.Strings.Format("PERCENT", number);

    /// <summary>Year first where the tables do not say how, which nobody misreads.</summary>
    public static string FormatDate(DateTime day) => string.Format(QVLanguage.Strings.Find("DATE_SHORT") ?? "{0:yyyy-MM-dd}", day);

    /// <summary>As the player's language writes them, which the invariant rules do not: İ and I in Turkish, SS for the German ß.</summary>
    public static string Capitals(string text)
    {
        // Of 500m the m alone would grow.
        if ((QVLanguage.State.CurrentLanguage & WithoutCapitals) != 0)
            return text;
        if (QVLanguage.State.CurrentLanguage == QVLanguageState.Language.Turkish)
            text = text.Replace('i', 'İ').Replace('ı', 'I');
        return text.Replace("ß", "SS").ToUpperInvariant();
    }

    /// <summary>The same without allocating, for counters of a run.</summary>
    public static ReadOnlySpan<char> FormatNumber(long number, Span<char> room)
    {
        s_format.NumberGroupSeparator = Separator;
        number.TryFormat(room, out int length, "N0", s_format);
        return room[..length];
    }

    public static bool ParseInt(string? formattedNumber, ref int parsedNumber)
    {
        string digits = formattedNumber?.Replace(Separator, "") ?? "";
        return int.TryParse(digits, NumberStyles.Integer, CultureInfo.InvariantCulture, out parsedNumber);
    }
}
