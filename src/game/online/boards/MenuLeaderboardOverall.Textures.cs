namespace Farlane.Game;

// Avatars as textures, also those that a profile names by an address.
public sealed partial class MenuLeaderboardOverall
{
    const int MaxActiveDownload = 5, LargestAvatarBytes = 256 << 10;

    readonly Dictionary<string, Texture> downloadedTexture = [];
    int currentActiveDownload;

    /// <summary>Another player chose the address, so only https is fetched. A download that fails does not call back.</summary>
    public void GetTexture(string url, Action<string, Texture?> callback)
    {
        if (Avatars.IndexOf(url) is { } index)
            callback(url, Manager.GetAvatarTexture(index));
        else if (Uri.TryCreate(url, UriKind.Absolute, out Uri? address) && address.Scheme == Uri.UriSchemeHttps)
            StartRoutine(IEGetTexture(url, callback));
        else
            callback(url, null);
    }

    IEnumerator IEGetTexture(string url, Action<string, Texture?> callback)
    {
        while (currentActiveDownload > MaxActiveDownload && !downloadedTexture.ContainsKey(url))
            yield return null;
        if (!downloadedTexture.ContainsKey(url))
            yield return DownloadTexture(url);
        if (downloadedTexture.TryGetValue(url, out Texture? texture))
            callback(url, texture);
    }

    IEnumerator DownloadTexture(string url)
    {
        currentActiveDownload++;
        WebRequest request = new WebRequest(url) { Limit = WebRequest.DownloadLimit, LargestBody = LargestAvatarBytes }.Send();
        yield return request;
        currentActiveDownload--;
        var texture = new Texture(1, 1);
        if (request.Error is null && texture.Decode(request.Bytes))
            downloadedTexture[url] = texture;
        else
            Log.Warning(request.Error ?? "An avatar is no picture");
    }
}
