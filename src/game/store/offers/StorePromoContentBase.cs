namespace Farlane.Game;

/// <summary>A view of the active promotion that counts its time down.</summary>
public class StorePromoContentBase : Component
{
    [Authored] Text m_timeLeft = null!;

    readonly PromoCountdown m_countdown = new("STORE_PROMO_TIME_LEFT");

    protected static StorePromoManager Promotions => StorePromoManager.Instance;

    public void OpenDialog() => Promotions.ShowActiveDialog();

    protected virtual void UpdateContent()
    {
    }

    protected override void OnEnabled()
    {
        m_countdown.Reset();
        UpdateContent();
    }

    protected override void Step() => m_countdown.WriteTo(m_timeLeft);
}
