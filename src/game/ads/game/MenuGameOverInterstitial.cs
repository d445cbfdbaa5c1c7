namespace Farlane.Game;

/// <summary>What lies between a run and its results: now and then an advert, and mission rewards that were left behind.</summary>
public sealed class MenuGameOverInterstitial : MenuRoot
{
    const int k_ad_show_timeout_ms = 3200;
    const int BusySignAfterMs = 400;

    /// <summary>Networks without an advert may take seconds to say so. An advert covers the sign.</summary>
    [Authored] SceneObject m_busySign = null!;

    double m_timeRequested;
    bool m_adDisplayed;

    double PassedMs => (Time.RealNow - m_timeRequested) * 1000;

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        m_timeRequested = Time.RealNow;
        m_adDisplayed = m_busySign.Active = false;

        // Whoever has watched a video in that run is spared the advert.
        if (!AdvertStates.IsResultScreenDue || MenuReviveScreen.VideoReviveUsed)
            return;
        JXAdsCallbacks.onAdDisplayedEvent += OnInterstitialDisplayed;
        GameAnalytics.SetAdPosition(GameAnalytics.AdPosition.GameOver);
        JXInterstitialsManager.ShowInterstitial();
    }

    protected override void Step()
    {
        if (!IsShowing)
            return;
        m_busySign.Active = PassedMs > BusySignAfterMs;
        if (!m_adDisplayed && PassedMs > k_ad_show_timeout_ms)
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

        // Until he takes a reward its slot stands still, and a player who always runs again would never come to it.
        MenuStack.MoveToPage(MissionTracker.IsRewardLeftBehind ? MenuEnums.menu_post_run_missions : MenuEnums.menu_game_over, true);
    }

    void OnInterstitialDisplayed(JXAds.SDKNetwork sdk, JXAds.AdType adType) => m_adDisplayed = true;
}
