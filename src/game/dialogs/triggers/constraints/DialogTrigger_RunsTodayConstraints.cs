/*
 * Leaves counting, saving and loading to RunsToday and sets only the limit that its count must
 * reach.
 */
using static Farlane.Game.DialogTriggerController;

namespace Farlane.Game;

/// <summary>Passes after enough runs within a day.</summary>
public sealed class DialogTrigger_RunsTodayConstraints : DialogTriggerBase
{
    readonly RunsToday m_runsToday = new();

    public override TriggerConditions TriggerType => TriggerConditions.NumberOfRuns;

    [Authored] public int MinRunsToday { get; set; } = Off;

    /// <summary>
    /// Fails until the save is loaded. With a limit of 3 and a day begun at 40 total runs, it
    /// passes from 43 on, until a new day begins at the current total.
    /// </summary>
    public override bool CheckConstraint() => m_runsToday.HasReached(MinRunsToday);

    /// <summary>
    /// The next showing needs the full number of runs again.
    /// </summary>
    public override void MarkAsShown() => m_runsToday.Restart();

    public override bool GetDataFromFeatureState()
    {
        MinRunsToday = ServerValues.GetInt(StateRoot, DialogServerPropertyNames.MinRunsToday, MinRunsToday);
        return MinRunsToday != Off;
    }

    public override string DumpServerRoot() => Dump(DialogServerPropertyNames.MinRunsToday, MinRunsToday);

    protected override void Event_OnGameDataSaveRequest() => m_runsToday.Save(DialogId);

    protected override void Event_OnGameDataLoaded(ActiveProperties activeProperties) => m_runsToday.Load(activeProperties, DialogId);
}
