/*
 * Combines four limits on runs, each lifted by a negative value, and passes when all of them hold.
 * MarkAsShown notes the total at the showing for IntervalInRuns and restarts RunsToday for
 * MinRunsToday; the session and total limits ignore showings. What it notes is saved per DialogId
 * and comes back on loading.
 */
using static Farlane.Game.DialogTriggerController;

namespace Farlane.Game;

/// <summary>Passes after enough runs: in this session, today, in all, and since the last showing.</summary>
public sealed class DialogTrigger_RunConstraints : DialogTriggerBase
{
    const int Never = -1;

    readonly RunsToday m_runsToday = new();
    int m_runsLastShown = Never;

    public override TriggerConditions TriggerType => TriggerConditions.NumberOfRuns;

    [Authored] public int MinRunCount { get; set; } = Off;

    /// <summary>Also holds back the first showing, as if there had been one before the first run.</summary>
    [Authored] public int IntervalInRuns { get; set; } = Off;

    /// <summary>The session needs more runs than this.</summary>
    [Authored] public int MinRunsSession { get; set; } = Off;

    [Authored] public int MinRunsToday { get; set; } = Off;

    public override bool CheckConstraint() => CheckSessionConstraint() && CheckRunsTodayConstraint() && CheckBaseRunConstraint();

    public override void MarkAsShown()
    {
        m_runsLastShown = TotalRuns;
        // After a showing the runs of today count from zero again, so MinRunsToday 3 asks for
        // three further runs.
        m_runsToday.Restart();
    }

    public override bool GetDataFromFeatureState()
    {
        IntervalInRuns = ServerValues.GetInt(StateRoot, DialogServerPropertyNames.IntervalInRuns, IntervalInRuns);
        MinRunCount = ServerValues.GetInt(StateRoot, DialogServerPropertyNames.MinRunCount, MinRunCount);
        MinRunsSession = ServerValues.GetInt(StateRoot, DialogServerPropertyNames.MinRunsSession, MinRunsSession);
        MinRunsToday = ServerValues.GetInt(StateRoot, DialogServerPropertyNames.MinRunsToday, MinRunsToday);
        // True if any limit is in force, even one that was authored and not sent by the server.
        return IntervalInRuns >= 0 || MinRunCount >= 0 || MinRunsSession >= 0 || MinRunsToday >= 0;
    }

    public override string DumpServerRoot()
        => Dump(DialogServerPropertyNames.IntervalInRuns, IntervalInRuns)
            + Dump(DialogServerPropertyNames.MinRunCount, MinRunCount)
            + Dump(DialogServerPropertyNames.MinRunsSession, MinRunsSession)
            + Dump(DialogServerPropertyNames.MinRunsToday, MinRunsToday);

    protected override void Event_OnGameDataSaveRequest()
    {
        PropertyStore.Store(DialogSavePropertyNames.DialogRunLastShown + DialogId, m_runsLastShown);
        m_runsToday.Save(DialogId);
    }

    protected override void Event_OnGameDataLoaded(ActiveProperties activeProperties)
    {
        m_runsToday.Load(activeProperties, DialogId);
        m_runsLastShown = activeProperties.GetIntWithDefault(DialogSavePropertyNames.DialogRunLastShown + DialogId, Never);
    }

    bool CheckSessionConstraint() => MinRunsSession < 0 || SessionRuns > MinRunsSession;

    /// <summary>
    /// RunsToday says no until the save is loaded, so with this limit set the dialog waits for it.
    /// </summary>
    bool CheckRunsTodayConstraint() => MinRunsToday < 0 || m_runsToday.HasReached(MinRunsToday);

    /// <summary>
    /// Shown at run 10 with an interval of 5, the dialog passes again at 15. Never shown counts as
    /// run -1, so the first showing needs 4 runs: 4 - (-1) = 5.
    /// </summary>
    bool CheckBaseRunConstraint() => TotalRuns >= MinRunCount && (IntervalInRuns < 0 || TotalRuns - m_runsLastShown >= IntervalInRuns);
}
