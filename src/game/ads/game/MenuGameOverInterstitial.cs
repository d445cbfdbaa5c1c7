namespace Farlane.Game;

/// <summary>The advert between a run and its results. Whoever has watched a video in that run is spared it.</summary>
public sealed class MenuGameOverInterstitial : MenuRoot
{
    const int k_ad_show_timeout_ms = 3200;

    double m_timeRequested;
    bool m_adDisplayed;

    bool IsOverdue => !m_adDisplayed && (Time.RealNow - m_timeRequested) * 1000 > k_ad_show_timeout_ms;

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        m_timeRequested = Time.RealNow;
        m_adDisplayed = false;
        if (MenuReviveScreen.VideoReviveUsed)
            return;
        JXAdsCallbacks.onAdDisplayedEvent += OnInterstitialDisplayed;
        GameAnalytics.SetAdPosition(GameAnalytics.AdPosition.GameOver);
        JXInterstitialsManager.ShowInterstitial();
    }

    protected override void Step()
    {
        if (!IsShowing)
            return;
        if (IsOverdue)
            JXInterstitialsManager.CancelInterstitial();
        if (!JXInterstitialsManager.IsShowingAdvert())
            MoveToNextPage();
    }

    public override void Hide()
    {
        JXAdsCallbacks.onAdDisplayedEvent -= OnInterstitialDisplayed;
        base.Hide();
    }

    public override bool IsBackButtonAllowed() => false;

    public void MoveToNextPage()
    {
        MenuStack.SetForcedPageTrue();
        MenuStack.MoveToPage(MenuEnums.menu_game_over, true);
    }

    void OnInterstitialDisplayed(JXAds.SDKNetwork sdk, JXAds.AdType adType) => m_adDisplayed = true;
}
