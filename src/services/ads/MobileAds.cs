namespace Farlane.Services;

/// <summary>Plays the network that also serves the banners.</summary>
sealed class MobileAds(AdMarket market) : IMobileAds
{
    const string Network = AdMarket.Admob;

    public IMobileRewardedAd Rewarded { get; } = new FullScreenAd(market, "", isVideo: true);

    public int MediumRectangleWidth => Banners.RectangleWidth;

    public void Start(string appId) => market.Note($"{Network}.start", ("app", appId));

    public IMobileAd CreateInterstitial(string unitId) => new FullScreenAd(market, unitId, isVideo: false);

    public IMobileBanner CreateBanner(string unitId, BannerPlace place) => new Banner(market, unitId, place);

    abstract class Ad(AdMarket market, string ownUnitId) : IMobileAd
    {
        public event Action? Loaded;
        public event Action<string>? FailedToLoad;
        public event Action? Opening;
        public event Action? Closed;

        public bool IsLoaded { get; protected set; }
        public string AdapterClassName => "LocalAdmobAdapter";

        protected AdMarket Market => market;

        public void Load(AdRequest request) => Load(request, ownUnitId);

        public void Load(AdRequest request, string unitId)
        {
            market.Note($"{Network}.load", ("unit", unitId), ("child", request.ChildDirected));
            market.Bridge.After(market.LoadSeconds, () =>
            {
                IsLoaded = market.HasFill(Network) && !market.FailsShows;
                if (IsLoaded)
                    Loaded?.Invoke();
                else
                    Fail();
            });
        }

        public abstract void Show();

        protected void Fail() => FailedToLoad?.Invoke("There is no advert");

        protected void Open() => Opening?.Invoke();

        protected void Close() => Closed?.Invoke();
    }

    sealed class FullScreenAd(AdMarket market, string unitId, bool isVideo) : Ad(market, unitId), IMobileRewardedAd
    {
        public event Action? Rewarded;

        public override void Show()
        {
            bool canShow = IsLoaded && Market.HasFill(Network) && !Market.FailsShows;
            IsLoaded = false;
            if (!canShow)
            {
                Market.Bridge.After(0, Fail);
                return;
            }
            Market.Play(Network, isVideo, how =>
            {
                if (isVideo && how == IEngineAdsListener.Completion.Completed)
                    Rewarded?.Invoke();
                Close();
            });
            Open();
        }
    }

    sealed class Banner(AdMarket market, string unitId, BannerPlace place) : Ad(market, unitId), IMobileBanner
    {
        public float WidthInPixels => Market.Banners.PixelsOf(place).X;

        public override void Show()
        {
            if (IsLoaded)
                Market.Banners.Show(place);
        }

        public void Hide() => Market.Banners.Hide(place);

        public void SetPosition(int x, int y)
        {
            if (place == BannerPlace.MediumRectangle)
                Market.Banners.MoveRectangle(new Vector2(x, y));
        }
    }
}
