namespace Farlane.Game;

/// <summary>The page of the rivals on the road.</summary>
public sealed class MenuLeaderboard : MenuRoot
{
    public override void Show(object? parameters)
    {
        base.Show(parameters);
        GameAnalytics.SetPurchaseLocation(GameAnalytics.PurchaseLocations.StatsMenuResultScreen);
    }
}
