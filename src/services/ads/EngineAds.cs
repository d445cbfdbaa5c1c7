/*
 * Answers through the listener, later than the call itself, by way of the bridge's After. Load
 * enters a unit id in m_loaded when the network has fill, and Show takes it out, so each show
 * needs a load of its own. AdMarket.Play puts up the panel and hands back how it ended.
 */
namespace Farlane.Services;

/// <summary>Plays the network that is asked first. A unit whose id contains "rewarded" is a video.</summary>
sealed class EngineAds(AdMarket market) : IEngineAds
{
    const string Network = AdMarket.Motra;

    readonly HashSet<string> m_loaded = [];

    public bool IsInitialised { get; private set; }
    public bool IsSupported => market.IsOpen;

    public void Initialise(string gameId, bool testMode, IEngineAdsListener listener)
    {
        market.Note($"{Network}.initialise", ("game", gameId));
        market.Bridge.After(0, () =>
        {
            // Two calls may both be waiting; only the first to arrive is answered.
            if (IsInitialised)
                return;
            IsInitialised = true;
            listener.OnInitializationComplete();
        });
    }

    public void Load(string unitId, IEngineAdsListener listener) => market.Bridge.After(market.LoadSeconds, () =>
    {
        if (market.HasFill(Network))
        {
            m_loaded.Add(unitId);
            listener.OnMotraAdsAdLoaded(unitId);
        }
        else
            listener.OnMotraAdsFailedToLoad(unitId, "NO_FILL", "There is no advert");
    });

    public void Show(string unitId, IEngineAdsListener listener)
    {
        // Remove comes first, so a show that fails for another reason uses up the load too.
        if (!m_loaded.Remove(unitId) || !market.HasFill(Network) || market.FailsShows)
        {
            market.Bridge.After(0, () => listener.OnMotraAdsShowFailure(unitId, "NOT_READY", "The advert cannot be shown"));
            return;
        }
        market.Bridge.After(0, () => listener.OnMotraAdsShowStart(unitId));
        market.Play(Network, unitId.Contains("rewarded"), how => listener.OnMotraAdsShowComplete(unitId, how));
    }
}
