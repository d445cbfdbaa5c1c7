/*
 * Spaces the showings of a dialog by real time and can hold back the first one by play time.
 * CheckConstraint picks the one interval in force and asks WasDialogShownInTimeSpan, which
 * measures from the LastShown that LastShowingConstraint keeps and saves. Server data may replace
 * all four numbers.
 */
using static Farlane.Game.DialogTriggerController;

namespace Farlane.Game;

/// <summary>Passes when the last showing is long enough ago. One interval applies: hours before minutes, minutes before days.</summary>
public sealed class DialogTrigger_TimeIntervalConstraints : LastShowingConstraint
{
    public enum IntervalType
    {
        hours,
        minutes,
        days,
    }

    public override TriggerConditions TriggerType => TriggerConditions.TimeInterval;

    /// <summary>Hours of play before the first showing.</summary>
    [Authored] public float InitialIntervalInHours { get; set; } = Off;

    [Authored] public int IntervalInDays { get; set; } = Off;
    [Authored] public float IntervalInHours { get; set; } = Off;
    [Authored] public float IntervalInMinutes { get; set; } = Off;

    public override bool CheckConstraint()
    {
        // Before loading, LastShown is still in the year 1 and would look long past, so the check
        // fails until then.
        if (!IsLoaded || PlayTime.Hours < InitialIntervalInHours)
            return false;
        // With 12 hours and 30 minutes both set, only the 12 hours count. Zero or less means not
        // set; with no interval set the dialog passes from here on.
        if (IntervalInHours > 0)
            return !WasDialogShownInTimeSpan(IntervalInHours, IntervalType.hours);
        if (IntervalInMinutes > 0)
            return !WasDialogShownInTimeSpan(IntervalInMinutes, IntervalType.minutes);
        return IntervalInDays < 1 || !WasDialogShownInTimeSpan(IntervalInDays, IntervalType.days);
    }

    public override bool GetDataFromFeatureState()
    {
        IntervalInDays = ServerValues.GetInt(StateRoot, DialogServerPropertyNames.IntervalInDays, IntervalInDays);
        IntervalInHours = ServerValues.GetFloat(StateRoot, DialogServerPropertyNames.IntervalInHours, IntervalInHours);
        IntervalInMinutes = ServerValues.GetFloat(StateRoot, DialogServerPropertyNames.IntervalInMinutes, IntervalInMinutes);
        InitialIntervalInHours = ServerValues.GetFloat(StateRoot, DialogServerPropertyNames.InitialIntervalInHours, InitialIntervalInHours);
        // An authored number is enough for true, not only one from the server.
        return IntervalInDays >= 0 || IntervalInHours >= 0 || IntervalInMinutes >= 0 || InitialIntervalInHours >= 0;
    }

    public override string DumpServerRoot()
        => Dump(DialogServerPropertyNames.InitialIntervalInHours, InitialIntervalInHours)
            + "<-- Only use one of these: --> \n\t"
            + Dump(DialogServerPropertyNames.IntervalInDays, IntervalInDays)
            + Dump(DialogServerPropertyNames.IntervalInHours, IntervalInHours)
            + Dump(DialogServerPropertyNames.IntervalInMinutes, IntervalInMinutes);

    bool WasDialogShownInTimeSpan(float timeSpan, IntervalType interval)
    {
        // Either way: a clock that ran ahead may have dated the showing.
        TimeSpan passed = (DCTime.GetCurrentTime() - LastShown).Duration();
        // The limit itself still lies within the span: with 90 minutes and a showing at 22:00,
        // 23:30 fails and the next moment passes. The Total values are needed because the Hours
        // part of a 25-hour span is 1.
        return interval switch
        {
            IntervalType.hours => passed.TotalHours <= timeSpan,
            IntervalType.minutes => passed.TotalMinutes <= timeSpan,
            _ => passed.TotalDays <= timeSpan,
        };
    }
}
