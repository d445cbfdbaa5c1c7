namespace Farlane.Game;

/// <summary>Tells on the rings page that its bundles hold twice as much, and for how long.</summary>
public sealed class StorePromoStoreBanner : Component
{
    [Authored] SceneObject m_banner = null!;
    [Authored] Text m_title = null!;
    [Authored] Text m_timeLeft = null!;

    readonly PromoCountdown m_countdown = new("STORE_PROMO_TIME_LEFT");

    protected override void OnEnabled()
    {
        m_countdown.Reset();
        Refresh();
        StoreChanges.Add(Refresh);
    }

    protected override void Step()
    {
        if (m_banner.Active)
            m_countdown.WriteTo(m_timeLeft);
    }

    protected override void OnDisabled() => StoreChanges.Remove(Refresh);

    void Refresh()
    {
        m_banner.Active = StorePromoManager.Instance.IsActive(StorePromoManager.StorePromotionRoots.X2_rings);
        m_title.Content = StorePromoManager.Instance.GetActiveTitle() ?? "";
    }
}
