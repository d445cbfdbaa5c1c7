namespace Farlane.Game;

/// <summary>Leads to the store while there are adverts to end and nothing better to offer.</summary>
public sealed class RemoveAdsButton : ShowMenu
{
    /// <summary>Read by a binding.</summary>
    public bool m_showRemoveAdsButton;

    public void UpdateButtonVisibility()
        => m_showRemoveAdsButton = !PaidUser.RemovedAds
            && StorePromoManager.Instance.GetActivePromotion() is null
            && !OfferState.CanDisplayAll()
            && StorePurchases.CanCoverShortfall(StoreContent.PaymentMethod.Rings, 1);

    public void ShowStore()
    {
        Show();
        EventDispatch.GenerateEvent("RemoveAdsButtonPressed");
    }

    protected override void OnEnabled()
    {
        UpdateButtonVisibility();
        StoreChanges.Add(UpdateButtonVisibility);
    }

    protected override void OnDisabled() => StoreChanges.Remove(UpdateButtonVisibility);
}
