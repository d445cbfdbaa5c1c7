namespace Farlane.Game;

/// <summary>For developers: shows the star ring's dialog once for each of its reasons. It grants nothing.</summary>
public sealed class MenuStarRingsRewardsDialogsPanel : Component
{
    public void CycleStarRingRewardsDialogs()
    {
        StopRoutines();
        StartRoutine(ShowNextDialog());
    }

    static IEnumerator ShowNextDialog()
    {
        foreach (StarRingsRewards.Reason reason in Enum.GetValues<StarRingsRewards.Reason>())
        {
            yield return Wait.Until(() => !DialogStack.IsDialogShown);
            Dialog_StarRingReward.Display(reason);
        }
    }
}
