using static Farlane.Game.DialogTriggerController;

namespace Farlane.Game;

/// <summary>Passes once in a calendar day, by UTC.</summary>
public sealed class DialogTrigger_OnceDailyConstraints : LastShowingConstraint
{
    public override TriggerConditions TriggerType => TriggerConditions.OnceDaily;

    public override bool CheckConstraint()
    {
        DateTime now = DCTime.GetCurrentTime();
        return LastShown.Day < now.Day || LastShown.Month < now.Month || LastShown.Year < now.Year;
    }

    public override bool GetDataFromFeatureState() => true;
}
