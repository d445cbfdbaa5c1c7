using System.Globalization;

namespace Farlane.Game;

/// <summary>The dates that the store saves, and those that its server sends.</summary>
static class StoreDates
{
    public static DateTime LongAgo => new(2001, 1, 1);

    /// <summary>The device's own clock, which the player can set; <see cref="DCTime"/> is the server's.</summary>
    public static DateTime DeviceNow => Time.UtcNow;

    public static void Store(string property, DateTime date) => PropertyStore.Store(property, SavedDate.Write(date));

    public static DateTime? Load(string property) => Parse(PropertyStore.ActiveProperties?.GetString(property));

    public static DateTime? Parse(string? text) => DateTime.TryParse(text, CultureInfo.InvariantCulture, out DateTime date) ? date : null;
}
