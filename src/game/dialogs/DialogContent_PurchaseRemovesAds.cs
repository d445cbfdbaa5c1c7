namespace Farlane.Game;

/// <summary>Explains, when the store's button is pressed, that any purchase ends the adverts.</summary>
public sealed class DialogContent_PurchaseRemovesAds : Component
{
    protected override void Wake() => EventDispatch.RegisterInterest("RemoveAdsButtonPressed", this);

    static void Event_RemoveAdsButtonPressed() => DialogStack.ShowDialog("Purchase Removes Ads Dialog");
}
