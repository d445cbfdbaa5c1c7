using System.Globalization;

namespace Farlane.Game;

/// <summary>How values are written into a signed text.</summary>
public static class VerifyUtil
{
    public static string Join(params object?[] values) => string.Concat(values.Select(TextOf));

    static string? TextOf(object? value) => value switch
    {
        bool isSo => isSo ? "1" : "0",
        float number when float.IsInteger(number) => string.Create(CultureInfo.InvariantCulture, $"{number}.0"),
        double number when double.IsInteger(number) => string.Create(CultureInfo.InvariantCulture, $"{number}.0"),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture),
    };
}
