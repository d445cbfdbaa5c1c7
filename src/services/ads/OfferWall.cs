namespace Farlane.Services;

/// <summary>Plays the network of the offer wall. An offer is an advert that pays once a day, when it has been watched to the end.</summary>
sealed class OfferWall : IOfferWall
{
    const string Network = AdMarket.Ironsource;
    const int RingsForAnOffer = 300;
    const string Table = "CREATE TABLE IF NOT EXISTS tried_offer (day INTEGER, poster TEXT, PRIMARY KEY (day, poster)) STRICT";

    readonly AdMarket m_market;
    readonly LocalServices m_services;
    List<Advert> m_offers = [];

    public OfferWall(AdMarket market, LocalServices services)
    {
        m_market = market;
        m_services = services;
        services.Database.Define(Table);
    }

    public bool IsReady => m_offers.Count > 0 && m_market.HasFill(Network);

    long Today => m_services.Clock.Now / (long)TimeSpan.SecondsPerDay;

    public void Load(Action done)
    {
        long today = Today;
        if (m_market.HasFill(Network))
            m_services.Requests.Ask($"{Network}.load", m_market.LoadSeconds, ReadTried, TakeUntried, _ => Take([]));
        else
            m_market.Bridge.After(m_market.LoadSeconds, () => Take([]));

        List<string> ReadTried(Sql sql) => sql.Rows(row => row.GetString(0), "SELECT poster FROM tried_offer WHERE day = ?1", today);

        void TakeUntried(List<string> tried) => Take(m_market.Adverts.Where(offer => !tried.Contains(offer.Poster)));

        void Take(IEnumerable<Advert> offers)
        {
            m_offers = [.. offers];
            done();
        }
    }

    public void Show(Action<int> rewarded, Action closed)
    {
        m_market.Note($"{Network}.show");
        PlatformWindow window = m_services.Windows.Open("offers", leavingButton: "Close").On("Close", closed);
        SceneObject list = window.Part<Layout>("Content").Object;
        foreach (Advert offer in m_offers)
        {
            SceneObject row = Assets.Load<SceneObject>("platform/windows/offer_row").Copy(list);
            offer.ShowOn(row);
            row.Find("Rings")!.Need<Text>().Content = $"+{RingsForAnOffer}";
            window.On(row.Find("Try")!.Need<Button>(), () => Try(offer, rewarded, closed));
        }
    }

    void Try(Advert offer, Action<int> rewarded, Action closed) => m_market.Play(Network, isVideo: true, offer, how =>
    {
        // Not offered again while the next list is on its way.
        if (how == IEngineAdsListener.Completion.Completed && m_offers.Remove(offer))
        {
            long today = Today;
            m_services.Database.Post(sql => sql.Run("INSERT OR IGNORE INTO tried_offer VALUES (?1, ?2)", today, offer.Poster));
            rewarded(RingsForAnOffer);
        }
        closed();
    });
}
