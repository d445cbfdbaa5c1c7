namespace Farlane.Game;

/// <summary>Stands in: adverts between runs. There are none.</summary>
public static class JXInterstitialsManager
{
    public static void LoadInterstitial()
    {
    }

    public static void ShowInterstitial()
    {
    }
}
