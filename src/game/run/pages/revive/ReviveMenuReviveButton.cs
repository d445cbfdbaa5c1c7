namespace Farlane.Game;

/// <summary>Sits on each button of the revive page that needs no video.</summary>
public sealed class ReviveMenuReviveButton : Component
{
    QVButton m_HLbutton = null!;
    bool m_isWaitingForPurchase;

    /// <summary>The price; read by a binding.</summary>
    public string m_tokensDisplayString => MenuReviveScreen.ReviveCost.ToString();

    protected override void Wake()
    {
        m_HLbutton = Need<QVButton>();
        EventDispatch.RegisterInterest("OnStorePurchaseCompleted", this);
    }

    protected override void OnDisabled() => m_isWaitingForPurchase = false;

    public void Trigger_ContinueGame_Paid()
    {
        if (!m_HLbutton.IsInteractable() || m_isWaitingForPurchase)
            return;
        m_isWaitingForPurchase = true;
        MenuReviveScreen.StoreEntry.m_cost.m_playerCost[0] = MenuReviveScreen.ReviveCost;

        // A store that is busy refuses, and then tells of no end.
        if (StorePurchases.RequestPurchase(MenuReviveScreen.StoreEntryName, StorePurchases.LowCurrencyResponse.PurchaseCurrencyAndItem) is null)
            m_isWaitingForPurchase = false;
    }

    public void Trigger_ContinueGame_Free() => ParentalGateController.Instance.CheckRequestSetAge(_ => ContinueForFree(), true, false);

    /// <summary>Not while a payment is under way: its star rings would go on a revive that nobody gets.</summary>
    public void Trigger_ContinueGame_Cancel()
    {
        if (m_HLbutton.IsInteractable() && !StorePurchases.IsPurchaseInProgress())
            EventDispatch.GenerateEvent("OnContinueGameCancel");
    }

    void ContinueForFree()
    {
        if (m_HLbutton.IsInteractable())
            EventDispatch.GenerateEvent("OnContinueGameOk", true);
    }

    void Event_OnStorePurchaseCompleted(StoreContent.StoreEntry? entry, StorePurchases.Result result)
    {
        if (!m_isWaitingForPurchase || entry != MenuReviveScreen.StoreEntry)
            return;
        m_isWaitingForPurchase = false;
        if (result == StorePurchases.Result.Success)
            EventDispatch.GenerateEvent("OnContinueGameOk", false);
    }
}
