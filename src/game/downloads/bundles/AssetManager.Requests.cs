/*
 * Settles whether each bundle can be opened now, must be downloaded or cannot be had, and turns a
 * request into queue entries and one answer. Request locates the names, queues the pending ones,
 * registers the callbacks and then starts the DownloadBundles loop unless one is running. The
 * record's m_status carries the outcome between these steps and to the loop, which takes its work
 * from m_downloadQueue.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Farlane.Game;

// Where each bundle comes from: the package, the cache or the content host.
public sealed partial class AssetManager
{
    readonly AssetBundleRequestList m_requestList = new();
    bool m_firstExecution = true;

    public static BundleStatus GetStatus(string bundleName) => RecordOf(bundleName)?.m_status ?? BundleStatus.NotAvailable;

    /// <param name="isAllowFallback">The US English variant will do.</param>
    public static bool GetIsReady(string bundleName, bool isAllowFallback) => RecordOf(bundleName) switch
    {
        null => false,
        { m_status: BundleStatus.Ready } => true,
        { m_language: 0 } => false,
        _ => isAllowFallback && EnglishOf(bundleName)?.m_status == BundleStatus.Ready,
    };

    /// <summary>Answers exactly once, perhaps before it returns: null when all are ready, else what went wrong.</summary>
    public static void RequestBundles(string[] bundleNameList, Action<string?>? onBundlesReady, Action<float>? onBundlesProgress)
        => Instance.Request([.. bundleNameList.Distinct()], onBundlesReady, onBundlesProgress);

    /// <summary>Finds the status of each anew. False when one of them cannot be had.</summary>
    public static bool LocateAssetBundles(string[] bundleNameList)
    {
        bool areAvailable = true;
        foreach (string name in bundleNameList)
        {
            BundleDescription? bundle = RecordOf(name);
            // A bundle in download keeps its status; located anew it could turn Pending and be
            // queued a second time.
            if (bundle is { m_status: not BundleStatus.Downloading })
                bundle.m_status = Locate(bundle);
            // No early exit, so the names after a missing one are located too. An unknown name
            // counts as not available.
            areAvailable &= bundle is { m_status: not BundleStatus.NotAvailable };
        }
        return areAvailable;
    }

    /// <summary>
    /// Locating comes first, since GetIsReady only reads the status that it leaves.
    /// </summary>
    public static bool ValidateBundles(string[] bundleNameList)
        => LocateAssetBundles(bundleNameList) && bundleNameList.All(name => GetIsReady(name, isAllowFallback: false));

    void Request(string[] names, Action<string?>? onBundlesReady, Action<float>? onBundlesProgress)
    {
        // The first request gives the whole catalogue its statuses. The result is ignored, so a
        // missing bundle that nobody asked for does not fail the request.
        if (m_firstExecution)
        {
            m_firstExecution = false;
            LocateAssetBundles(GetBundleNames());
        }
        // One missing bundle fails the request before anything is queued. Past this point each
        // name has a record, which the null-forgiving operator below relies on.
        if (!LocateAssetBundles(names))
        {
            onBundlesReady?.Invoke($"Could not locate all asset bundles - feature state valid: {FeatureState.Valid}");
            return;
        }
        // Bundles that are already downloading are not queued again, yet AddRequest can still wait
        // for them.
        foreach (BundleDescription bundle in names.Select(name => RecordOf(name)!).Where(bundle => bundle.m_status == BundleStatus.Pending))
        {
            Log.Info($"download bundleName = {bundle.m_bundleName}");
            bundle.m_bundleURI = UrlConfig.Join(UrlConfig.GetCdnHost(), ServerEntryOf(bundle)!);
            bundle.m_status = BundleStatus.Downloading;
            m_downloadQueue.Enqueue(bundle);
        }
        // Registered before the loop is started, so that no completion is missed. A variant whose
        // English one is ready is not waited for, though its own download stays queued.
        m_requestList.AddRequest(names, onBundlesReady, onBundlesProgress);
        if (m_downloadQueue.Count > 0 && !m_isDownloadCoroutineRunning)
            StartRoutine(DownloadBundles());
    }

    /// <summary>Pending always means that the server names a file.</summary>
    static BundleStatus Locate(BundleDescription bundle)
    {
        if (!IsAvailableOnCurrentPlatform(bundle))
            return BundleStatus.NotAvailable;
        // A packaged bundle is Ready by its mode alone; the file is not looked for here.
        if (bundle.IncludeMode == BundleIncludeMode.IncludeInBuild)
            return ReadyFrom(GenStreamingAssetsPathForBundle(bundle));

        string? entry = ServerEntryOf(bundle);
        // The cache is asked even when the server names no file, and a hit there saves the
        // download.
        if (AssetBundleCache.FindFileInCache(bundle, entry) is { } cached)
            return ReadyFrom(cached);
        if (entry is not null)
            return BundleStatus.Pending;
        if (FeatureState.Valid)
        {
            Log.Warning($"Could not find asset bundle for asset with ref name {bundle.m_bundleName} - there might be a problem with the state default LSON!");
            return BundleStatus.NotAvailable;
        }
        // Without a valid feature state, a missing entry does not rule the bundle out: the record
        // takes the file of the packaged English variant and becomes Ready with it.
        return EnglishOf(bundle.m_bundleName) is { IncludeMode: BundleIncludeMode.IncludeInBuild } english
            ? ReadyFrom(GenStreamingAssetsPathForBundle(english))
            : BundleStatus.NotAvailable;

        BundleStatus ReadyFrom(string file)
        {
            bundle.m_bundleFilename = file;
            return BundleStatus.Ready;
        }
    }

    static BundleDescription? EnglishOf(string bundleName) => Find(bundleName, QVLanguageState.Language.English_US);

    /// <summary>The path becomes an address and a file name, so anything but a plain path to a file of this very bundle counts as none.</summary>
    static string? ServerEntryOf(BundleDescription bundle)
    {
        if (FeatureState.GetStringWithDefault(null, CONTENT_MANAGER_ROOT, bundle.m_bundleName) is not { } entry)
            return null;
        // The file name must parse, carry this bundle's name and end in a CRC of digits only that
        // fits 32 bits: 4294967295 passes, 4294967296 does not.
        bool isSound = PlainBundlePath().IsMatch(entry)
            && ParseBundleFilename(entry) is { } file
            && file.m_bundleName == bundle.m_bundleName
            && uint.TryParse(file.m_CRC, NumberStyles.None, CultureInfo.InvariantCulture, out _);
        if (!isSound)
            Log.Warning($"The server's path for the bundle {bundle.m_bundleName} is refused");
        return isSound ? entry : null;
    }

    /// <summary>
    /// No folder may start with a dot, which rules out "..", and the file name has no dot before
    /// its extension. \z also refuses a trailing line break, which $ would let through.
    /// </summary>
    [GeneratedRegex(@"\A/?([A-Za-z0-9_-][A-Za-z0-9_.-]*/)*[A-Za-z0-9_-]{1,200}\.motra3d\z")]
    private static partial Regex PlainBundlePath();
}
