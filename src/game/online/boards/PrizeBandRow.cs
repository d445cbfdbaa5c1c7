namespace Farlane.Game;

/// <summary>A band of ranks with its star rings and rings. Other prizes are not shown.</summary>
public sealed class PrizeBandRow : Component
{
    [Authored] Text m_ranks = null!;

    /// <summary>The parent of each is its whole line.</summary>
    [Authored] Text m_starRings = null!;
    [Authored] Text m_rings = null!;

    public void Show(LeaderboardPrizeEntry band)
    {
        m_ranks.Content = band.rankFrom == band.rankTo ? $"{band.rankFrom}" : $"{band.rankFrom}–{band.rankTo}";
        ShowLine(m_starRings, band.QuantityOf(StoreContent.CashStoreId));
        ShowLine(m_rings, band.QuantityOf(StoreContent.CoinStoreId));
    }

    static void ShowLine(Text amount, int quantity)
    {
        amount.Content = LanguageUtils.FormatNumber(quantity);
        amount.Object.Parent!.Active = quantity > 0;
    }
}
