namespace Farlane.Game;

/// <summary>Fetches the settings file or a picture.</summary>
public sealed class JXXPCrossPromoDownloader(string address, string targetFilePath) : StreamedDownload(address, targetFilePath, LargestFile)
{
    const long LargestFile = 8 << 20;

    /// <summary>The addresses come from a server's file: only https, or the content host itself.</summary>
    public static bool MayFetch(string uri)
        => Uri.TryCreate(uri, UriKind.Absolute, out Uri? address)
            && (address.Scheme == Uri.UriSchemeHttps || uri.StartsWith($"{UrlConfig.GetCdnHost()}/", StringComparison.Ordinal));
}
