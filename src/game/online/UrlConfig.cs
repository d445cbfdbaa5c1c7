namespace Farlane.Game;

/// <summary>Where the servers are, without a "/" at the end. The settings may name others; the defaults are the local services.</summary>
public static class UrlConfig
{
    const string LocalStoreWebHost = "http://store.farlane.test";

    /// <summary>The store's pages can be opened on this machine only.</summary>
    public static bool IsStoreLocal => GetStoreWebHost() == LocalStoreWebHost;

    public static string GetApiHost() => Host("ProductionApiHost", "http://api.farlane.test");

    public static string GetLogHost() => Host("ProductionLogHost", "http://log.farlane.test");

    public static string GetCdnHost() => Host("ProductionCdnHost", "http://cdn.farlane.test");

    public static string GetStoreWebHost() => Host("storeWebHost", LocalStoreWebHost);

    /// <summary>With exactly one "/" between them, so no path can take the host's place.</summary>
    public static string Join(string host, string path) => $"{host.TrimEnd('/')}/{path.TrimStart('/')}";

    static string Host(string setting, string local) => (GameSettings.Text(setting) ?? local).TrimEnd('/');
}
