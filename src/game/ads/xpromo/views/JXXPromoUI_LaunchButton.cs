namespace Farlane.Game;

/// <summary>The icon of one promoted game. A press opens the gallery on it and moves the button on to the next game.</summary>
public sealed class JXXPromoUI_LaunchButton : Component
{
    [Authored] SceneObject m_Content = null!;
    [Authored] RawImage m_IconImage = null!;

    JXXPromoAd[] m_ads = [];
    int m_currentAd;
    int m_impressionCount;

    public bool IsShowing => m_Content.Active;

    public void TryActivateLaunchButton(string? firstAd, JXXPromoAd[] adList)
    {
        m_ads = adList;
        TryShow(Math.Max(0, Array.FindIndex(adList, ad => ad.Name == firstAd)));
    }

    public void LaunchButtonClicked()
    {
        // The gallery would lie over the run.
        if (MenuTriggers.Instance.IsPreparing)
            return;
        JXXPromo.FullScreenViewRequestedFromLaunchButton(m_currentAd);
        if (m_ads.Length > 1)
            TryShow(m_currentAd + 1);
    }

    protected override void OnEnabled()
    {
        m_impressionCount = 0;
        JXXPromo.LaunchButtonPlacementActive(this);
    }

    protected override void OnDisabled()
    {
        Hide();
        JXXPromo.LaunchButtonPlacementInactive();
    }

    /// <summary>The first game from that one on whose icon is there.</summary>
    void TryShow(int from)
    {
        JXXPromo.Resources.ReleaseIconTexture(m_IconImage);
        for (int tried = 0; tried < m_ads.Length && m_IconImage.Texture is null; tried++)
        {
            m_currentAd = (from + tried) % m_ads.Length;
            m_IconImage.Texture = JXXPromo.Resources.RequestIconTexture(m_ads[m_currentAd].IconTexture);
        }
        m_Content.Active = m_IconImage.Texture is not null;
        if (!IsShowing)
            return;
        JXXPromo.Resources.PrepareGallery(m_ads, m_currentAd);
        JXXPromo.OnShowLaunchButton(m_ads[m_currentAd], m_impressionCount++);
    }

    void Hide()
    {
        m_Content.Active = false;
        JXXPromo.Resources?.ReleaseIconTexture(m_IconImage);
    }
}
