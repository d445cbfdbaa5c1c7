namespace Farlane.Game;

/// <summary>Stands in: the layer over the advert networks.</summary>
public static class JXAds
{
    public static bool IsShowingAdvert() => false;
}
