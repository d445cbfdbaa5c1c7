namespace Farlane.Game;

/// <summary>Asks before the game is left.</summary>
public sealed class Dialog_QuitConfirmation : DialogRoot
{
    [Authored] Text m_body = null!;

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

    /// <summary>Nobody leaves in the belief that all is safe when it is not.</summary>
    public override void Show(object? parameters)
    {
        base.Show(parameters);
        m_body.Id = PropertyStore.IsOnDisk ? "DIALOG_QUIT_BODY" : "SAVE_WRITE_FAILED_BODY";
    }

    public void QuitApp()
    {
        LiveTiles.UpdateLiveTile();
        App.Quit();
    }
}
