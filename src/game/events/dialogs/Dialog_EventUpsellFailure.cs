using static Farlane.Game.EventDialogController;

namespace Farlane.Game;

/// <summary>The prize of a lost event, for less, one last time.</summary>
public sealed class Dialog_EventUpsellFailure : EventOfferDialog
{
    public string m_subtitle => SubtitleText;

    public void Trigger_Purchase() => Controller.Trigger_StartPurchaseOfExpiredEventReward();

    public void Trigger_FinalDecline() => Controller.Trigger_OnFinalOfferClose();
}
