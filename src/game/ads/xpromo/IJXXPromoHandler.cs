namespace Farlane.Game;

/// <summary>The game's side of the cross-promotion: it may forbid a placement, and hears what the player does.</summary>
public interface IJXXPromoHandler
{
    bool CanShowLaunchButton() => true;

    /// <param name="impressionNumber">From 0, since the button last became active.</param>
    void OnShowLaunchButton(JXXPromoAd ad, int impressionNumber) { }

    /// <summary>False keeps the gallery closed.</summary>
    bool OnFullScreenViewRequestedFromLaunchButton(JXXPromoAd ad) => true;

    void OnShowFullScreenView(JXXPromoAd ad) { }

    void OpenStorePage(JXXPromoAd ad);

    void OnCloseFullScreenView() { }
}
