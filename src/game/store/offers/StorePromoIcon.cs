namespace Farlane.Game;

/// <summary>The button of the active promotion on the main menu, with the time that is left.</summary>
public sealed class StorePromoIcon : Component
{
    [Authored] SceneObject m_promoIconButton = null!;
    [Authored] Image m_promoIconImage = null!;
    [Authored] Text m_promoIconText = null!;

    readonly PromoCountdown m_countdown = new("STORE_PROMO_TIME_LEFT_NO_PREFIX");

    public void OpenDialog() => StorePromoManager.Instance.ShowActiveDialog();

    protected override void OnEnabled()
    {
        m_countdown.Reset();
        Refresh();
        StoreChanges.Add(Refresh);
    }

    protected override void Step()
    {
        if (m_promoIconButton.Active)
            m_countdown.WriteTo(m_promoIconText);
    }

    protected override void OnDisabled() => StoreChanges.Remove(Refresh);

    void Refresh()
    {
        m_promoIconImage.Sprite = StorePromoManager.Instance.GetActiveIconSprite();
        m_promoIconButton.Active = m_promoIconImage.Sprite is not null;
    }
}
