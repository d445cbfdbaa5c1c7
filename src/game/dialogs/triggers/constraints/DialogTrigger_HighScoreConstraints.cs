using static Farlane.Game.DialogTriggerController;

namespace Farlane.Game;

/// <summary>Passes after a run that set a best score, until the next run begins.</summary>
public sealed class DialogTrigger_HighScoreConstraints : DialogTriggerBase
{
    int? m_runsHighScore;

    public override TriggerConditions TriggerType => TriggerConditions.HighScore;

    public override bool CheckConstraint() => m_runsHighScore == TotalRuns;

    protected override void Start() => EventDispatch.RegisterInterest("HighScoreAchieved", this);

    void Event_HighScoreAchieved() => m_runsHighScore = TotalRuns;
}
