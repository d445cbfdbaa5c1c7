namespace Farlane.Game;

/// <summary>The overlay that holds the gallery of promoted games.</summary>
public sealed class JXXPromoUI_FullScreenPlacement : OverlayRoot
{
    public const string Name = "s_overlay_zimbad";

    [Authored] JXXPromoUI_FullScreenView m_FullScreenView = null!;

    public static bool IsOpen => OverlaySystem.Instance.IsOpen(Name);

    public void Show(JXXPromoAd[] ads, int indexFirstAdToShow, string? localisedText)
    {
        OverlaySystem.Instance.ShowOverlay(this);
        TopRingBarOverlay.Instance?.StoreButtonsEnabled = false;
        JXXPromo.DebugLog("Show the full-screen ad view.");
        m_FullScreenView.WillShow(ads, indexFirstAdToShow, localisedText);
        GameAnalytics.Instance.TrackZimbad();
    }

    public void CloseButtonClicked()
    {
        TopRingBarOverlay.Instance?.StoreButtonsEnabled = true;
        Close();
        JXXPromo.CloseFullScreenViewClicked();
    }

    protected override void Wake()
    {
        base.Wake();
        JXXPromo.RegisterFullScreenView(this);
    }

    protected override void Step()
    {
        if (!IsShowing || !Utils.IsBackKeyReleased || DialogStack.IsDialogShown)
            return;

        // Else the main menu would ask whether to quit.
        Input.Use(Key.Escape);
        QVUIEffectManager.Instance?.PlayAudioClip(QVAudioTypes.Negative);
        CloseButtonClicked();
    }

    protected override void OnDestroyed() => JXXPromo.UnregisterFullScreenView();
}
