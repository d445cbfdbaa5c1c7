namespace Farlane.Services;

/// <summary>The names under which the one listener plays several servers. ".test" resolves nowhere else.</summary>
public static class Hosts
{
    public const string Api = "api", Log = "log", Cdn = "cdn", Store = "store";

    const string Domain = ".farlane.test";

    /// <summary>The address leads to the local services, and not out of the machine.</summary>
    public static bool IsRouted(string address)
        => Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && uri.Scheme == "http" && uri.Host.EndsWith(Domain, StringComparison.Ordinal);

    /// <summary>"api" of "api.farlane.test"; null for a name that is not served.</summary>
    internal static string? ShortNameOf(string host)
        => host.EndsWith(Domain, StringComparison.Ordinal) && host[..^Domain.Length] is (Api or Log or Cdn or Store) and var name ? name : null;
}
