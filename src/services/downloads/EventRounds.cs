using System.Globalization;
using System.Text.RegularExpressions;

namespace Farlane.Services;

/// <summary>Makes the file of the present round from that of an event's first.</summary>
public static class EventRounds
{
    const string DateForm = "yyyy-MM-dd_HH.mm.ss";

    /// <summary>Until so long before the next round the ended one is served, for players who have not seen its end yet.</summary>
    static readonly TimeSpan s_announcement = TimeSpan.FromDays(7);

    /// <summary>
    /// Moves the dates on by "repeat_days" and counts the id up with them. Of several prizes each round has one, in turn. A file that
    /// does not repeat stays as it is.
    /// </summary>
    public static string FileAt(DateTime now, string file)
    {
        if (!int.TryParse(Line(file, "repeat_days").Value, out int days) || days <= 0)
            return file;
        if (!TryRead(file, "start_date", out DateTime start) || !TryRead(file, "end_date", out DateTime end))
            return file;
        var period = TimeSpan.FromDays(days);
        TimeSpan pause = period - (end - start);
        TimeSpan lead = pause > s_announcement ? s_announcement : TimeSpan.Zero;
        int round = (int)Math.Max((now + lead - start).Ticks / period.Ticks, 0);

        file = Change(file, "start_date", _ => Write(start + period * round));
        file = Change(file, "end_date", _ => Write(end + period * round));
        file = Change(file, "event_unique_id", id => CountUp(id, round));
        return Change(file, "event_reward", prizes => InTurn(prizes.Split('|'), round));
    }

    internal static string Write(DateTime date) => date.ToString(DateForm, CultureInfo.InvariantCulture);

    static Group Line(string file, string key) => Regex.Match(file, $@"^{key} *= *(\S+)", RegexOptions.Multiline).Groups[1];

    static bool TryRead(string file, string key, out DateTime date)
        => DateTime.TryParseExact(Line(file, key).Value, DateForm, CultureInfo.InvariantCulture, DateTimeStyles.None, out date);

    static string Change(string file, string key, Func<string, string> change)
        => Line(file, key) is { Success: true } value ? file.Remove(value.Index, value.Length).Insert(value.Index, change(value.Value)) : file;

    static string CountUp(string id, int round)
    {
        string stem = id.TrimEnd("0123456789".ToCharArray());
        return $"{stem}{(int.TryParse(id[stem.Length..], out int first) ? first : 1) + round:00}";
    }

    static string InTurn(string[] prizes, int round) => prizes[round % prizes.Length];
}
