namespace Farlane.Game;

/// <summary>What an entry of the store costs, or that it is not on sale.</summary>
public sealed class PriceTag : Component
{
    [Authored] Image m_currency = null!;
    [Authored] Text m_amount = null!;
    [Authored] Sprite m_ring = null!;
    [Authored] Sprite m_starRing = null!;

    public void Show(StoreContent.StoreEntry? entry)
    {
        bool isOnSale = StorePurchases.IsOnSale(entry);
        m_currency.Object.Active = isOnSale;
        m_currency.Sprite = entry?.m_payment == StoreContent.PaymentMethod.StarRings ? m_starRing : m_ring;
        m_amount.Content = isOnSale ? LanguageUtils.FormatNumber(entry!.m_cost.m_playerCost[0]) : QVLanguage.Strings.GetString("STORE_UNAVAILABLE");
    }
}
