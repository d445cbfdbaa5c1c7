namespace Farlane.Game;

/// <summary>The looks that all buy buttons share.</summary>
public sealed class StoreEntryAppearanceManager : MonoSingleton<StoreEntryAppearanceManager>
{
    [Authored] public Sprite m_vkrIcon = null!;
    [Authored] public Sprite m_goldRingIcon = null!;
    [Authored] public Sprite m_watchVideoIcon = null!;

    /// <summary>For whatever can be bought.</summary>
    [Authored] public StoreEntryEffect RealCurrency { get; private set; } = new();
    [Authored] public StoreEntryEffect Video { get; private set; } = new();
    [Authored] public StoreEntryEffect Disabled { get; private set; } = new();

    /// <summary>For what is the player's, and can still be pressed.</summary>
    [Authored] public StoreEntryEffect Download { get; private set; } = new();
    [Authored] public StoreEntryEffect CommingSoon { get; private set; } = new();

    public Sprite? IconOf(StoreContent.PaymentMethod payment) => payment switch
    {
        StoreContent.PaymentMethod.Rings => m_goldRingIcon,
        StoreContent.PaymentMethod.StarRings => m_vkrIcon,
        _ => null,
    };

    public void SetStoreItemAppearance(StoreEntryEffect style, Image face, Text label)
    {
        face.Sprite = style.m_buttonFace;
        face.Colour = style.m_TintColor;
        label.Colour = style.m_mainTextColor;
        label.Rim = style.m_effectColor;
    }

    public sealed class StoreEntryEffect
    {
        [Authored] public Sprite? m_buttonFace;
        [Authored] public Colour m_TintColor = Colour.White;
        [Authored] public Colour m_mainTextColor = Colour.Black;

        /// <summary>The outline of the text.</summary>
        [Authored] public Colour m_effectColor = new(0, 0, 0, .3333f);
    }
}
