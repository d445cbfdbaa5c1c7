namespace Farlane.Services;

/// <summary>Plays the network of the offer wall. An offer is an advert that pays once a day, when it has been watched to the end.</summary>
sealed class OfferWall(AdMarket market, LocalServices services) : IOfferWall
{
    const string Network = AdMarket.Ironsource;
    const int RingsForAnOffer = 300;

    readonly HashSet<(long Day, Advert Offer)> m_tried = [];
    Advert[] m_offers = [];

    public bool IsReady => m_offers.Length > 0 && market.HasFill(Network);

    long Today => services.Clock.Now / (long)TimeSpan.SecondsPerDay;

    public void Load(Action done)
    {
        market.Note($"{Network}.load");
        market.Bridge.After(market.LoadSeconds, () =>
        {
            m_offers = market.HasFill(Network) ? [.. market.Adverts.Where(offer => !m_tried.Contains((Today, offer)))] : [];
            done();
        });
    }

    public void Show(Action<int> rewarded, Action closed)
    {
        market.Note($"{Network}.show");
        PlatformWindow window = services.Windows.Open("offers", leavingButton: "Close").On("Close", closed);
        SceneObject list = window.Part<Layout>("Content").Object;
        foreach (Advert offer in m_offers)
        {
            SceneObject row = Assets.Load<SceneObject>("platform/windows/offer_row").Copy(list);
            offer.ShowOn(row);
            row.Find("Rings")!.Need<Text>().Content = $"+{RingsForAnOffer}";
            window.On(row.Find("Try")!.Need<Button>(), () => Try(offer, rewarded, closed));
        }
    }

    void Try(Advert offer, Action<int> rewarded, Action closed) => market.Play(Network, isVideo: true, offer, how =>
    {
        if (how == IEngineAdsListener.Completion.Completed && m_tried.Add((Today, offer)))
            rewarded(RingsForAnOffer);
        closed();
    });
}
