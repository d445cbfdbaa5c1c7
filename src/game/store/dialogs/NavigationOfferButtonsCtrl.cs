namespace Farlane.Game;

/// <summary>The two arrows with which the player steps from offer to offer, and to the active promotion.</summary>
public sealed class NavigationOfferButtonsCtrl : Component
{
    [Authored] SceneObject nextButton = null!;
    [Authored] SceneObject previousButton = null!;

    public void TriggerNext(int step)
    {
        Get<DialogRoot>(Reach.Parents)!.Close();
        Dialog_TargetedOffer.Instance.Trigger_Next(step);
    }

    protected override void OnEnabled() => nextButton.Active = previousButton.Active = Dialog_TargetedOffer.S_maxItemCount > 1;

    protected override void OnDisabled() => Dialog_TargetedOffer.EndStepping();
}
