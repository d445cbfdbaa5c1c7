namespace Farlane.Game;

/// <summary>Stands in: what the player has paid for.</summary>
public static class PaidUser
{
    public static bool RemovedAds => false;
}
