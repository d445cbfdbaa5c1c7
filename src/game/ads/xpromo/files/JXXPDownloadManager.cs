namespace Farlane.Game;

/// <summary>Downloads files, each name once at a time. A file reaches the device whole or not at all.</summary>
public sealed class JXXPDownloadManager(Component auxBehaviour)
{
    const long LargestFile = 8 << 20;

    readonly HashSet<string> m_currentlyDownloading = [];

    public bool HasPendingDownloads => m_currentlyDownloading.Count > 0;

    /// <summary>A request for a file that is on its way is dropped, and its callback never called.</summary>
    public void StartDownload(string file, string uri, Action<bool> downloadCompleteCallback)
    {
        if (m_currentlyDownloading.Add(file))
            auxBehaviour.StartRoutine(Download(file, uri, downloadCompleteCallback));
        else
            JXXPromo.DebugLog($"JXXPromoDownloadManager : File {Path.GetFileName(file)} already being downloaded");
    }

    /// <summary>The addresses come from a server's file: only https, or the content host itself.</summary>
    static bool MayFetch(string uri)
        => Uri.TryCreate(uri, UriKind.Absolute, out Uri? address)
            && (address.Scheme == Uri.UriSchemeHttps || uri.StartsWith($"{UrlConfig.GetCdnHost()}/", StringComparison.Ordinal));

    IEnumerator Download(string file, string uri, Action<bool> downloadCompleteCallback)
    {
        JXXPromo.DebugLog("JXXPromoDownloadManager : Starting download : "
            + $"localFileName - {Path.GetFileName(file)} localDestinationFolder - {Path.GetDirectoryName(file)} uri - {uri}");
        WebRequest? request = MayFetch(uri) ? new WebRequest(uri) { Limit = WebRequest.DownloadLimit, LargestBody = LargestFile }.Send() : null;
        yield return request;
        if (request is { Error: null })
        {
            JXXPromo.DebugLog("JXXPromoDownloadManager : Download success. Will move file to localDestination folder.");
            Loop.Doors.Files.WriteSoon(file, request.Bytes, refusal =>
            {
                if (refusal is not null)
                    ProfileWrites.Report(refusal);
                Finish(true);
            });
            yield break;
        }
        Log.Warning($"Asset bundle download error: {uri} is not downloaded: {request?.Error ?? "the address is not allowed"}");
        Finish(false);

        void Finish(bool isFetched)
        {
            m_currentlyDownloading.Remove(file);
            downloadCompleteCallback(isFetched);
        }
    }
}
