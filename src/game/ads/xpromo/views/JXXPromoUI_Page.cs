namespace Farlane.Game;

/// <summary>One game in the gallery: its picture, as large as fits without being squeezed, with the play button on it.</summary>
public sealed class JXXPromoUI_Page : PageComponent
{
    [Authored] RawImage m_picture = null!;
    [Authored] RawImage m_button = null!;
    [Authored] Text m_label = null!;

    /// <summary>Stands in for a picture that is missing or broken.</summary>
    [Authored] SceneObject m_missing = null!;

    Vector2 m_buttonPlace;

    public void Show(JXXPromoAd ad, string label)
    {
        JXXPResourceManager resources = JXXPromo.Resources;
        m_picture.Texture = resources.RequestFullScreenTexture(ad.FullScreenTexture);
        m_button.Texture = resources.RequestButtonTexture(ad.ButtonTexture);
        m_buttonPlace = ad.ButtonTexture.Resolution;
        m_label.Content = label;
        m_missing.Active = m_picture.Texture is null;
        m_button.Object.Active = m_picture.Texture is not null && m_button.Texture is not null;
        FitToPage();
    }

    public void Release()
    {
        JXXPromo.Resources?.ReleaseFullScreenTexture(m_picture);
        JXXPromo.Resources?.ReleaseButtonTexture(m_button);
    }

    /// <summary>The window may change its shape.</summary>
    protected override void Step() => FitToPage();

    static Vector2 SizeOf(Texture texture) => new(texture.Width, texture.Height);

    void FitToPage()
    {
        if (m_picture.Texture is not { } picture)
            return;
        Vector2 fits = Rect.Area.Size / SizeOf(picture);
        float scale = Math.Min(fits.X, fits.Y);
        m_picture.Rect.SizeDelta = SizeOf(picture) * scale;
        if (m_button.Texture is not { } button)
            return;
        m_button.Rect.SizeDelta = SizeOf(button) * scale;
        m_button.Rect.AnchoredPosition = (m_buttonPlace - SizeOf(picture) / 2) * new Vector2(scale, -scale);
    }
}
