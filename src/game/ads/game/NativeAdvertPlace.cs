namespace Farlane.Game;

/// <summary>Where a page leaves room for a native advert. The network draws over it once the page rests, and again wherever it moves to.</summary>
public sealed class NativeAdvertPlace : PageComponent
{
    [Authored] bool m_hasFiveAssets;

    JXNativeAdMetaData m_layout = null!;
    Area m_lastArea;
    Area? m_shownAt;

    bool IsAvailable => m_hasFiveAssets ? ZVAds.IsNativeAdWith5AssetsAvailable() : ZVAds.IsNativeAdWith4AssetsAvailable();

    protected override void Wake() => m_layout = Need<JXNativeAdMetaData>();

    protected override void OnEnabled()
    {
        EventDispatch.RegisterInterests(this, "OnDialogShown", "OnDialogHidden", "3rdPartyInactive");
        if (!IsAvailable)
            Load();
    }

    protected override void LateStep()
    {
        Area area = Rect.OnScreen;
        bool isResting = area == m_lastArea;
        m_lastArea = area;
        if (m_shownAt is { } shownAt && shownAt != area)
            Close();
        else if (m_shownAt is null && isResting && IsAvailable)
            Show();
    }

    protected override void OnDisabled()
    {
        EventDispatch.UnregisterAllInterest(this);
        Close();
    }

    void Load()
    {
        if (m_hasFiveAssets)
            ZVAds.LoadNativeAdWith5Assets();
        else
            ZVAds.LoadNativeAdWith4Assets();
    }

    void Show()
    {
        m_shownAt = m_lastArea;
        string layout = m_layout.CreateMetaData(m_hasFiveAssets);
        if (m_hasFiveAssets)
            ZVAds.ShowNativeAdWith5Assets(layout);
        else
            ZVAds.ShowNativeAdWith4Assets(layout);
    }

    void Close()
    {
        m_shownAt = null;
        if (m_hasFiveAssets)
            ZVAds.CloseNativeAdWith5Assets();
        else
            ZVAds.CloseNativeAdWith4Assets();
    }

    void Event_OnDialogShown() => ZVAds.HideNativeAd();

    void Event_OnDialogHidden() => ZVAds.UnhideNativeAd();

    /// <summary>None is loaded while an advert covers the screen, so the place is empty if the window has changed meanwhile.</summary>
    void Event_3rdPartyInactive()
    {
        if (m_shownAt is null && !IsAvailable)
            Load();
    }
}
