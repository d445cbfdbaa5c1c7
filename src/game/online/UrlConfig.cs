namespace Farlane.Game;

/// <summary>Where the servers are. The settings may name others.</summary>
public static class UrlConfig
{
    public static string GetApiHost() => GameSettings.Text("ProductionApiHost") ?? "http://api.farlane.test";

    public static string GetStoreWebHost() => GameSettings.Text("storeWebHost") ?? "http://store.farlane.test";
}
