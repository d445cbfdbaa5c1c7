using static Farlane.Game.GameAnalytics.PurchaseLocations;

namespace Farlane.Game;

/// <summary>The page of the wheel, which cannot be left during a spin.</summary>
public sealed class MenuWheelOfFortune : MenuRoot
{
    [Authored] WheelOfFortuneDisplay m_wheel = null!;

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        bool isFromResults = GameAnalytics.GetPurchaseLocation()
            is ResultScreen or MissionsMenuResultScreen or DCScreenResultScreen or Plus_WOFScreenResultScreen;
        GameAnalytics.SetPurchaseLocation(isFromResults ? WOFScreenResultScreen : WOFScreen);
        GameAnalytics.SetAdPosition(GameAnalytics.AdPosition.WheelOfFortune);
        TallScreenBanner.Show(this);
    }

    public override void Hide()
    {
        base.Hide();
        TallScreenBanner.Hide();
    }

    public override bool IsBackButtonAllowed() => m_wheel.CanLeave;
}
