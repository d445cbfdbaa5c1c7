/*
 * Compares the date of the last showing, which LastShowingConstraint keeps and saves, with
 * today's, so a showing at 23:50 allows another at 00:10.
 */
using static Farlane.Game.DialogTriggerController;

namespace Farlane.Game;

/// <summary>Passes once in a calendar day, by UTC.</summary>
public sealed class DialogTrigger_OnceDailyConstraints : LastShowingConstraint
{
    public override TriggerConditions TriggerType => TriggerConditions.OnceDaily;

    public override bool CheckConstraint() => LastShown.Date != DCTime.GetCurrentTime().Date;

    public override bool GetDataFromFeatureState() => true;
}
