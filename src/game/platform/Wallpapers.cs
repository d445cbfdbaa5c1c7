namespace Farlane.Game;

/// <summary>Stands in: pictures that are saved for the player. There are none, so the store does not offer them.</summary>
public static class Wallpapers
{
    public static bool CanDeliver => false;

    public static void Award(StoreContent.StoreEntry entry)
    {
    }
}
