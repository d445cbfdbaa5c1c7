namespace Farlane.Game;

/// <summary>Downloads files, each name once at a time. A file comes into a folder of its own and takes its place when it is whole.</summary>
public sealed class JXXPDownloadManager
{
    const string INCOMING_FOLDER = "grid_incoming";

    readonly HashSet<string> m_currentlyDownloading = [];
    readonly Component m_auxBehaviour;
    readonly string m_incomingFolder = $"{JXXPromo.Config.PersistentDataPath}/{INCOMING_FOLDER}";

    /// <summary>Deletes what an earlier run has left half done.</summary>
    public JXXPDownloadManager(Component auxBehaviour)
    {
        m_auxBehaviour = auxBehaviour;
        ProfileWrites.Try(() => Loop.Doors.Files.WriteSoon(files => files.DeleteFolder(m_incomingFolder)));
    }

    public bool HasPendingDownloads => m_currentlyDownloading.Count > 0;

    /// <summary>A request for a file that is on its way is dropped, and its callback never called.</summary>
    public void StartDownload(string file, string uri, Action<bool> downloadCompleteCallback)
    {
        if (m_currentlyDownloading.Add(file))
            m_auxBehaviour.StartRoutine(Download(file, uri, downloadCompleteCallback));
        else
            JXXPromo.DebugLog($"JXXPromoDownloadManager : File {Path.GetFileName(file)} already being downloaded");
    }

    IEnumerator Download(string file, string uri, Action<bool> downloadCompleteCallback)
    {
        string name = Path.GetFileName(file);
        string incoming = $"{m_incomingFolder}/{name}";
        JXXPromo.DebugLog("JXXPromoDownloadManager : Starting download : "
            + $"localFileName - {name} localDestinationFolder - {Path.GetDirectoryName(file)} uri - {uri}");
        JXXPCrossPromoDownloader? download = JXXPCrossPromoDownloader.MayFetch(uri) ? new(uri, incoming) : null;
        yield return download;
        bool isFetched = download is { Error: null };
        if (isFetched)
            JXXPromo.DebugLog("JXXPromoDownloadManager : Download success. Will move file to localDestination folder.");
        else
            Log.Warning($"Asset bundle download error: {uri} is not downloaded: {download?.Error ?? "the address is not allowed"}");

        Loop.Doors.Files.WriteSoon(PutAway, refusal =>
        {
            if (refusal is not null)
                ProfileWrites.Report(refusal);
            m_currentlyDownloading.Remove(file);
            downloadCompleteCallback(isFetched && refusal is null);
        });

        void PutAway(IFiles files)
        {
            if (isFetched)
                files.Move(incoming, file);
            else
                files.Delete(incoming);
        }
    }
}
