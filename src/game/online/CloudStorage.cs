namespace Farlane.Game;

/// <summary>Stands in: the copy of the save in the cloud. There is none.</summary>
public static class CloudStorage
{
    public static void EventGoogleSync() => Sync();

    public static void Sync()
    {
    }
}
