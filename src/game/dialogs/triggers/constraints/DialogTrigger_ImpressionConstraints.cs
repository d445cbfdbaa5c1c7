/*
 * Counts the showings of one dialog across sessions and compares the count with TimesToShow. The
 * count comes from the save, goes up in MarkAsShown and is stored on a save request. Until it is
 * loaded it is null, which fails the check and stays null when incremented.
 */
using static Farlane.Game.DialogTriggerController;

namespace Farlane.Game;

/// <summary>Passes until the dialog has been shown so many times in all.</summary>
public sealed class DialogTrigger_ImpressionConstraints : DialogTriggerBase
{
    /// <summary>Null until the save is loaded.</summary>
    int? m_timesShown;

    public override TriggerConditions TriggerType => TriggerConditions.NumberOfImpressions;

    [Authored] public int TimesToShow { get; set; } = Off;

    string SaveKey => DialogSavePropertyNames.DialogTimesShown + DialogId;

    /// <summary>
    /// With TimesToShow 3, counts of 0, 1 and 2 pass and 3 doesn't.
    /// </summary>
    public override bool CheckConstraint() => m_timesShown < TimesToShow;

    public override void MarkAsShown() => m_timesShown++;

    public override bool GetDataFromFeatureState()
    {
        int before = TimesToShow;
        TimesToShow = ServerValues.GetInt(StateRoot, DialogServerPropertyNames.TimesToShow, TimesToShow);
        return TimesToShow != before;
    }

    public override string DumpServerRoot() => Dump(DialogServerPropertyNames.TimesToShow, TimesToShow);

    protected override void Event_OnGameDataSaveRequest()
    {
        // Before loading there is no count, and storing one would overwrite the saved number.
        if (m_timesShown is { } timesShown)
            PropertyStore.Store(SaveKey, timesShown);
    }

    protected override void Event_OnGameDataLoaded(ActiveProperties activeProperties) => m_timesShown = activeProperties.GetInt(SaveKey);
}
