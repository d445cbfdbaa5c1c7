using static Farlane.Game.DialogTriggerController;

namespace Farlane.Game;

/// <summary>Passes early in a session only. Despite its name the number is an upper limit.</summary>
public sealed class DialogTrigger_RunsSessionConstraints : DialogTriggerBase
{
    public override TriggerConditions TriggerType => TriggerConditions.NumberOfRuns;

    [Authored] public int MinRunsSession { get; set; } = Off;

    public override bool CheckConstraint() => SessionRuns < MinRunsSession;

    public override bool GetDataFromFeatureState()
    {
        MinRunsSession = ServerValues.GetInt(StateRoot, DialogServerPropertyNames.MinRunsSession, MinRunsSession);
        return MinRunsSession != Off;
    }

    public override string DumpServerRoot() => Dump(DialogServerPropertyNames.MinRunsSession, MinRunsSession);
}
