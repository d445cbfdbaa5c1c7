using System.Globalization;

namespace Farlane.Game;

/// <summary>Dates as most of the save keeps them, whatever the player's language: 12/18/2026 9:05:41 PM.</summary>
static class SavedDate
{
    // Written out: the runtime's own en-US pattern has a narrow space before AM and PM.
    const string Format = "M/d/yyyy h:mm:ss tt";

    internal static string Write(DateTime date) => date.ToString(Format, CultureInfo.InvariantCulture);

    /// <summary>Null for what is no date, or lies so late that a day cannot be added.</summary>
    internal static DateTime? Read(string? text)
        => DateTime.TryParse(text, CultureInfo.InvariantCulture, out DateTime date) && date.Year < DateTime.MaxValue.Year ? date : null;
}
