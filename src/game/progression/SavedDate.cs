using System.Globalization;

namespace Farlane.Game;

/// <summary>Dates as the daily features keep them in the save: 12/18/2026 9:05:41 PM.</summary>
static class SavedDate
{
    internal static string Write(DateTime date) => date.ToString(Utilities.EnglishUS);

    /// <summary>Null for what is no date, or lies so late that a day cannot be added.</summary>
    internal static DateTime? Read(string? text)
        => DateTime.TryParse(text, Utilities.EnglishUS, DateTimeStyles.None, out DateTime date) && date.Year < DateTime.MaxValue.Year
            ? date
            : null;
}
