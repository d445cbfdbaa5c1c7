using System.Text;

namespace Farlane.Game;

// One loop fetches the queued bundles, one after the other, into a folder of their own. One that is whole and checked moves to the cache.
public sealed partial class AssetManager
{
    const int POLLING_NETWORK_ATTEMPTS = 3;
    const float POLLING_NETWORK_DELAY = 2;
    const int INVALID_BUNDLE_ATTEMPTS = 5;

    /// <summary>A body of so many bytes or fewer that is no bundle is a message from the server.</summary>
    const int INVALID_DOWNLOAD_SIZE = 1024;

    readonly Queue<BundleDescription> m_downloadQueue = [];
    bool m_isDownloadCoroutineRunning;

    /// <summary>Both count for one run of the loop: a request for several bundles hears of every failure with its last one.</summary>
    string? m_errorsOfRun;
    int m_invalidOfRun;

    static string IncomingFolder => $"{ZVPlugin.GetInternalStoragePath()}/incoming";

    public static string? ConcatenateErrorMessage(string? errorMessage, string? downloadError)
    {
        if (string.IsNullOrEmpty(downloadError))
            return errorMessage;
        return string.IsNullOrEmpty(errorMessage) ? downloadError : $"{errorMessage}\n{downloadError}";
    }

    static IEnumerator WaitForConnection()
    {
        for (int attempt = 0; attempt < POLLING_NETWORK_ATTEMPTS; attempt++)
        {
            if (Internet.ConnectionAvailable())
                yield break;
            yield return Wait.Seconds(POLLING_NETWORK_DELAY);
        }
        Log.Warning("WaitForConnection timed out - giving up on attempt to download bundles.");
    }

    IEnumerator DownloadBundles()
    {
        m_isDownloadCoroutineRunning = true;
        m_errorsOfRun = null;
        m_invalidOfRun = 0;
        EmptyIncoming();
        while (m_downloadQueue.Count > 0)
        {
            yield return WaitForConnection();
            if (!Internet.ConnectionAvailable())
            {
                m_errorsOfRun = "No internet connection available!";
                break;
            }
            BundleDescription bundle = m_downloadQueue.Dequeue();
            yield return Download(bundle);
            if (m_invalidOfRun > INVALID_BUNDLE_ATTEMPTS)
            {
                AddError($"Too many invalid bundles - giving up! - count: {m_invalidOfRun}");
                break;
            }
            m_requestList.NotifyDownloadComplete(bundle.m_bundleName, m_errorsOfRun);
        }
        EndRun();
    }

    static void EmptyIncoming() => ProfileWrites.Try(() => Loop.Doors.Files.WriteSoon(files => files.DeleteFolder(IncomingFolder)));

    /// <summary>Whoever waits for a bundle that is still queued is told too, or would wait for ever.</summary>
    void EndRun()
    {
        BundleDescription[] abandoned = [.. m_downloadQueue];
        string? errors = m_errorsOfRun;
        m_downloadQueue.Clear();
        m_isDownloadCoroutineRunning = false;
        EmptyIncoming();
        foreach (BundleDescription bundle in abandoned)
            bundle.m_status = BundleStatus.Pending;
        foreach (BundleDescription bundle in abandoned)
            m_requestList.NotifyDownloadComplete(bundle.m_bundleName, errors);
    }

    IEnumerator Download(BundleDescription bundle)
    {
        string fileName = Path.GetFileName(bundle.m_bundleURI);
        string incoming = $"{IncomingFolder}/{fileName}";
        var download = new AssetBundleDownloader(bundle.m_bundleURI, incoming);
        while (!download.IsDone)
        {
            // The few bytes of a message must not fill the bar.
            m_requestList.NotifyDownloadProgress(bundle.m_bundleName, download.BytesReceived > INVALID_DOWNLOAD_SIZE ? download.GetProgress() : 0);
            yield return null;
        }
        if (download.Error is not null)
        {
            AddError($"Asset bundle download error: {download.Error}");
            bundle.m_status = BundleStatus.Pending;
            yield break;
        }

        string cacheFile = $"{AssetBundleCache.FolderOf(bundle)}/{fileName}";
        Coroutine<bool> insertion = this.StartCoroutine<bool>(m_assetBundleCache.InsertFile(bundle, incoming, cacheFile));
        yield return insertion.routine;
        if (insertion.result)
        {
            bundle.m_bundleFilename = cacheFile;
            bundle.m_status = BundleStatus.Ready;
            yield break;
        }
        AddError(download.BytesReceived > INVALID_DOWNLOAD_SIZE
            ? $"Bundle failed validation: {bundle.m_bundleName}"
            : $"Message from server: {Encoding.UTF8.GetString(MPFile.TryRead(incoming) ?? [])}");
        m_invalidOfRun++;
        m_downloadQueue.Enqueue(bundle);
    }

    void AddError(string error)
    {
        m_errorsOfRun = ConcatenateErrorMessage(m_errorsOfRun, error);
        Log.Warning(error);
    }
}
