namespace Farlane.Game;

/// <summary>Says what a restore brings back, before it is started from the options.</summary>
public sealed class Dialog_RestorePurchase_Warning : DialogRoot
{
    public void Trigger_RestorePurchaseConfirmed() => StorePurchases.RestorePurchases();
}
