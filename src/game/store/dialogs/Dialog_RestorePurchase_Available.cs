namespace Farlane.Game;

/// <summary>Offers a restore to a player who is about to buy what the store account owns.</summary>
public sealed class Dialog_RestorePurchase_Available : DialogRoot
{
    public void Trigger_RestorePurchaseConfirmed() => StorePurchases.RestorePurchases();

    public void Trigger_RestorePurchaseCancel() => StorePurchases.RejectRestorePurchase();

    public override void OnBack() => Trigger_RestorePurchaseCancel();
}
