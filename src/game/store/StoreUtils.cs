namespace Farlane.Game;

/// <summary>Stands in: questions to the store, which is never busy.</summary>
public static class StoreUtils
{
    public static bool IsStoreActive() => false;

    public static void HideStoreEntry(string name, bool isHidden)
    {
    }

    public static StoreContent.PaymentMethod GetItemPaymentMethod(StoreContent.StoreEntry storeOffer, bool nextUpgrade) => storeOffer.m_payment;
}
