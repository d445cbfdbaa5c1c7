namespace Farlane.Game;

/// <summary>Stands in: the offer wall. There is none.</summary>
public static class ZVAds
{
    public static bool IsGameOffersAvailable() => false;

    public static void Update()
    {
    }

    public static void ShowGameOffers()
    {
    }
}
