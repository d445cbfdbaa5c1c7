namespace Farlane.Game;

/// <summary>The platform's own cloud storage, which this platform does not have. The save travels through <see cref="CloudStore"/>.</summary>
public static class CloudStorage
{
    public static string DeviceDesc => Machine.Model;

    public static string GetCloudProperty(string name, bool fromLocal) => "0";

    public static void Sync()
    {
    }

    public static void EventGoogleSync()
    {
    }
}
