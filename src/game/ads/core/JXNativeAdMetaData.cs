namespace Farlane.Game;

/// <summary>Measures the areas that a page has laid out for a native advert, for the network that draws into them.</summary>
public sealed class JXNativeAdMetaData : Component
{
    [Authored] RectTransform m_advertRect = null!;
    [Authored] RectTransform m_iconRect = null!;
    [Authored] RectTransform m_titleRect = null!;
    [Authored] RectTransform m_textRect = null!;
    [Authored] RectTransform m_callToActionRect = null!;
    [Authored] RectTransform m_privacyRect = null!;
    [Authored] RectTransform? m_imageRect;

    /// <summary>"advertX=0.1|advertY=…": the advert in shares of the screen and its parts in shares of the advert, from the upper left.</summary>
    public string CreateMetaData(bool isFiveAssetsAd)
    {
        Area advert = m_advertRect.OnScreen;
        List<string> fields =
        [
            CalculateComponentData("advert", advert, within: new Area(0, 0, Screen.Width, Screen.Height)),
            CalculateComponentData("icon", m_iconRect.OnScreen, advert),
            CalculateComponentData("title", m_titleRect.OnScreen, advert),
            CalculateComponentData("text", m_textRect.OnScreen, advert),
            CalculateComponentData("callToAction", m_callToActionRect.OnScreen, advert),
            CalculateComponentData("privacy", m_privacyRect.OnScreen, advert),
        ];
        if (isFiveAssetsAd)
            fields.Add(CalculateComponentData("image", m_imageRect!.OnScreen, advert));
        fields.Add($"screenWidth={Screen.Width}|screenHeight={Screen.Height}");
        return string.Join('|', fields);
    }

    static string CalculateComponentData(string name, Area area, Area within)
    {
        Vector2 corner = new Vector2(area.X - within.X, within.High.Y - area.High.Y) / within.Size;
        Vector2 size = area.Size / within.Size;
        return $"{name}X={corner.X}|{name}Y={corner.Y}|{name}Width={size.X}|{name}Height={size.Y}";
    }
}
