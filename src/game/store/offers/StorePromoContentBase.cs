namespace Farlane.Game;

/// <summary>A view of the active promotion that counts its time down. As a dialog it closes when that promotion is bought or over.</summary>
public class StorePromoContentBase : Component
{
    [Authored] Text m_timeLeft = null!;

    readonly PromoCountdown m_countdown = new("STORE_PROMO_TIME_LEFT");
    StorePromoManager.StorePromotionRoots? m_shownPromotion;

    protected static StorePromoManager Promotions => StorePromoManager.Instance;

    public void OpenDialog() => Promotions.ShowActiveDialog();

    protected virtual void UpdateContent()
    {
    }

    protected override void OnEnabled()
    {
        m_shownPromotion = Promotions.GetActivePromotion()?.m_promoID;
        m_countdown.Reset();
        UpdateContent();
    }

    protected override void Step()
    {
        m_countdown.WriteTo(m_timeLeft);
        if (m_shownPromotion is { } promotion && !Promotions.IsActive(promotion))
            Get<DialogRoot>(Reach.Parents)?.Close();
    }
}
