/*
 * Holds a dialog to a fixed span of time, whose two ends are kept as text and parsed at each
 * check. GetDataFromFeatureState replaces the pair from server data only if both parse.
 * DumpServerRoot writes them out under the same keys.
 */
using System.Globalization;
using static Farlane.Game.DialogTriggerController;

namespace Farlane.Game;

/// <summary>Passes between two dates, both included. They are UTC, and written as 24/12/2026 18:00.</summary>
public sealed class DialogTrigger_DateTimeConstraints : DialogTriggerBase
{
    const string DateFormat = "dd/MM/yyyy HH:mm";

    public override TriggerConditions TriggerType => TriggerConditions.DateTimeInterval;

    [Authored] public string StartDate { get; set; } = "12/11/2015 18:11";
    [Authored] public string EndDate { get; set; } = "18/11/2015 18:11";

    public override bool CheckConstraint()
    {
        DateTime now = DCTime.GetCurrentTime();
        // An unreadable date parses to null, and a comparison with null is false, so the dialog
        // stays shut. An end of 18:00 still passes at 18:00:00 but not at 18:00:01.
        return Parse(StartDate) <= now && now <= Parse(EndDate);
    }

    /// <summary>Takes both dates or neither.</summary>
    public override bool GetDataFromFeatureState()
    {
        // Both are read before either is judged, so each unusable date gets its own warning.
        string? start = ReadDate(DialogServerPropertyNames.StartingDate, StartDate);
        string? end = ReadDate(DialogServerPropertyNames.EndingDate, EndDate);
        if (start is null || end is null)
            return false;
        StartDate = start;
        EndDate = end;
        return true;
    }

    public override string DumpServerRoot()
        => Dump(DialogServerPropertyNames.StartingDate, StartDate) + Dump(DialogServerPropertyNames.EndingDate, EndDate);

    static DateTime? Parse(string text)
        => DateTime.TryParseExact(text, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime date) ? date : null;

    string? ReadDate(string key, string current)
    {
        string text = FeatureState.GetStringWithDefault(current, StateRoot, key);
        if (Parse(text) is not null)
            return text;
        ServerValues.WarnOfUnusable(StateRoot, key, text);
        return null;
    }
}
