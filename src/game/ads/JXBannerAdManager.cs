namespace Farlane.Game;

/// <summary>Stands in: banners on pages. There are none.</summary>
public static class JXBannerAdManager
{
    /// <summary>Shows a banner that is ready and answers true; else it asks for one to be loaded.</summary>
    public static bool ShowOrLoad(bool isLarge) => false;

    public static void ShowBannerAdBottom()
    {
    }

    public static void HideBannerAdBottom()
    {
    }

    public static void CloseBannerAd(bool isLarge, bool isHide = false)
    {
    }
}
