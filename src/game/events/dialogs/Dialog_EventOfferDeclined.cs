/*
 * Shows the controller's two body texts and the discount; going back runs the failure path again,
 * which can bring back the last offer, while declining clears the lost event and its forced prize.
 */
using static Farlane.Game.EventDialogController;

namespace Farlane.Game;

/// <summary>Asks before the last offer is gone for good.</summary>
public sealed class Dialog_EventOfferDeclined : EventDialog
{
    public string m_bodyText => BodyOneText;
    public string m_bodyTwoText => BodyTwoText;
    public string m_discountAmount => QVLanguage.Strings.Format("DIALOG_EVENT_DISCOUNT", DiscountAmountText);

    public void Trigger_GoBack() => Controller.Trigger_FailureDialogClosed();

    public void Trigger_Decline() => Controller.Trigger_DeclineConfirmed();
}
