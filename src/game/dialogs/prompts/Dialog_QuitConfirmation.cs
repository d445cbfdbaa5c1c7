namespace Farlane.Game;

/// <summary>Asks before the game is left.</summary>
public sealed class Dialog_QuitConfirmation : DialogRoot
{
    public static void Display()
    {
        DialogStack.ShowDialog("Quit Confirmation Dialog");
        ShowInterstitialAd();
    }

    public static bool IsExitAdsFeature() => FeatureState.GetBoolWithDefault(false, "exitAd", "enable");

    public static void ShowInterstitialAd()
    {
        if (!IsExitAdsFeature())
            return;
        GameAnalytics.SetAdPosition(GameAnalytics.AdPosition.QuitMenu);
        JXInterstitialsManager.ShowInterstitial();
    }

    public void QuitApp()
    {
        LiveTiles.UpdateLiveTile();
        App.Quit();
    }
}
