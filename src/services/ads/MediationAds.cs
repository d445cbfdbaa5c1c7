using System.Text.Json;

namespace Farlane.Services;

/// <summary>Plays the network that keeps adverts ready by itself.</summary>
sealed class MediationAds(AdMarket market) : IMediationAds
{
    const string Network = AdMarket.Mas;
    const int StartFlag = 0, AdFlag = 1;
    const int Rewarded = 1, Interstitial = 2, Banner = 3;
    const int Error = -1, Opened = 1001, Closed = 1002, Reward = 2001;
    const int AtBottom = 32;

    double m_readyAt = double.PositiveInfinity;
    BannerPlace m_bannerPlace = BannerPlace.TopStrip;

    public Action<string>? Result { get; set; }

    public bool IsBannerReady => IsReady;
    public bool IsInterstitialReady => IsReady;
    public bool IsRewardedReady => IsReady;

    bool IsReady => market.HasFill(Network) && market.Bridge.Now >= m_readyAt;

    public void SetConsent(bool userConsent, bool underAgeOfConsent, bool doNotSell)
        => market.Note($"{Network}.consent", ("consent", userConsent), ("child", underAgeOfConsent));

    public void Start()
    {
        if (!market.IsOpen)
            return;
        LoadNext();
        market.Bridge.After(0, () => Send(StartFlag, new { success = 1 }));
    }

    public void SetBannerAlignment(int flags) => m_bannerPlace = (flags & AtBottom) != 0 ? BannerPlace.BottomStrip : BannerPlace.TopStrip;

    public void ShowBanner()
    {
        market.Banners.Show(m_bannerPlace);
        market.Bridge.After(0, () => Tell(Banner, Opened));
    }

    public void HideBanner() => market.Banners.Hide(m_bannerPlace);

    public void ShowInterstitial() => Show(Interstitial);

    public void ShowRewarded() => Show(Rewarded);

    void Show(int type)
    {
        if (!IsReady || market.FailsShows)
        {
            market.Bridge.After(0, () => Tell(type, Error));
            return;
        }
        LoadNext();
        market.Play(Network, isVideo: type == Rewarded, how =>
        {
            if (type == Rewarded && how == IEngineAdsListener.Completion.Completed)
                Tell(type, Reward);
            Tell(type, Closed);
        });
        Tell(type, Opened);
    }

    void LoadNext() => m_readyAt = market.Bridge.Now + market.LoadSeconds;

    void Tell(int type, int code) => Send(AdFlag, new { type, code });

    void Send(int flag, object data) => Result?.Invoke(JsonSerializer.Serialize(new { flag, data = JsonSerializer.Serialize(data) }));
}
