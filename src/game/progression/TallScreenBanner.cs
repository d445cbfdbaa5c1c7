namespace Farlane.Game;

/// <summary>The advert at the foot of the daily pages and the boards, for which only a window twice as high as wide has room.</summary>
static class TallScreenBanner
{
    internal static bool Show(MenuRoot page)
    {
        if (Screen.Height < 2 * Screen.Width)
            return false;
        Log.Info($"Screen size is enough to display banner, showing in {page.Object.Name}");
        JXBannerAdManager.ShowBannerAdBottom();
        return true;
    }

    /// <summary>Whatever the window's shape, which may have changed since.</summary>
    internal static void Hide() => JXBannerAdManager.HideBannerAdBottom();
}
