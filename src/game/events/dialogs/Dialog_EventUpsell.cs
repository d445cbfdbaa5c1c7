namespace Farlane.Game;

/// <summary>The player has come far enough to buy the prize for less.</summary>
public sealed class Dialog_EventUpsell : EventOfferDialog
{
    public void Trigger_Purchase() => Controller.Trigger_StartPurchaseOfEventReward();
}
