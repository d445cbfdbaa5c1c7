namespace Farlane.Game;

/// <summary>Leads to the help of the market that has registered.</summary>
public sealed class MarketSupport : MonoSingleton<MarketSupport>
{
    IMarketSupport? currentMarketSupport;

    public string CurrentMarket { get; private set; } = "";

    public void SetMarketSupport(IMarketSupport marketSupport, string market)
    {
        currentMarketSupport = marketSupport;
        CurrentMarket = market;
    }

    public void OpenSupportPage() => currentMarketSupport?.OpenSupportPage();
}
