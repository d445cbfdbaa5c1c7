using static Farlane.Game.VersionIdentifiers;

namespace Farlane.Game;

/// <summary>
/// Brings events into the manager's list: those that come with the game, and those that the server's flags name. The server's
/// files and their bundles are kept on the device, so that an event goes on without a network.
/// </summary>
public sealed class FestiveEventFileDownloader : Component
{
    public const string s_folderPath = "assets/event";

    const string BuiltInFolder = "EventManager";
    const string masterLocalEventFileListName = "MasterFileList_local.txt";
    const string m_eventRoot = "eventConfigFiles";
    const string m_baseEventPropertyName = "eventConfig";
    const string CachedUrlCountProperty = "EventSystem_CachedUrlCount";

    /// <summary>Addresses from which nothing usable came. Each is reported once, not at every refresh.</summary>
    static readonly HashSet<string> s_missing = [];

    /// <summary>Texts that were no event. Each is reported once, not at every refresh.</summary>
    readonly HashSet<string> m_rejected = [];
    readonly List<string> m_retrievedConfigUrls = [];

    static FestiveEventManager Manager => FestiveEventManager.Instance;

    public static string GetPlatformCompatabilityString() => "google";

    public static string GetPlatformPathString() => "android";

    public static string CombinePaths(string value1, string value2) => UrlConfig.Join(value1, value2);

    /// <summary>The folder of an address, with its last "/".</summary>
    public static string GetUrlRootPath(string url) => url[..(url.LastIndexOf('/') + 1)];

    public static string BuildPathForAssetBundleDownload(string basePath, string directory, string fileName, string platform)
        => CombinePaths(CombinePaths(basePath, directory), $"{fileName}{platform}.motra3d");

    public static string BuildPathForLocalisationFile(string basePath, string directory, string fileName)
        => CombinePaths(CombinePaths(basePath, directory), $"{fileName}.txt");

    /// <summary>From beside the event's file, else from the game's own content.</summary>
    public static IEnumerator DownloadEventAssetBundles(FestiveEvent fe)
    {
        yield return GetAssetBundleForEvent(BundleIn(GetUrlRootPath(fe.m_assetbundleUrl)), fe);
        if (!fe.AreFilesInAssetBundle())
            yield return GetAssetBundleForEvent(BundleIn(s_folderPath), fe);

        string BundleIn(string folder) => BuildPathForAssetBundleDownload(
            folder, $"{fe.m_sEventName}_assetbundles", $"u5_{fe.m_sEventName.ToLowerInvariant()}", $"_{GetPlatformPathString()}");
    }

    public static void GetLocalisationFile(FestiveEvent fe)
    {
        if (fe.m_bAssetsReady && fe.m_sLocalisationFileName is { } name)
            fe.m_sLocalisationText ??= fe.GetText(name);
        fe.m_bLocalisationReady = !string.IsNullOrEmpty(fe.m_sLocalisationText);
    }

    /// <summary>For texts that lie on a server by themselves, and not in the event's bundle.</summary>
    public static IEnumerator GetLocalisationForEvent(string urlPrimary, string urlAlternative, FestiveEvent fe, bool blockRetry = false)
    {
        WebRequest request = new WebRequest(urlPrimary) { Limit = WebRequest.DownloadLimit }.Send();
        yield return request;
        if (request is { Error: null, Received: > 0 })
            fe.m_sLocalisationText = request.Text;
        else if (!blockRetry)
            yield return GetLocalisationForEvent(urlAlternative, urlPrimary, fe, blockRetry: true);
    }

    public static int GetCachedConfigUrlCount() => PropertyStore.ActiveProperties.GetInt(CachedUrlCountProperty);

    public static List<string> GetListOfCachedConfigUrls()
    {
        IEnumerable<int> indices = Enumerable.Range(0, Math.Max(GetCachedConfigUrlCount(), 0));
        return [.. indices.Select(index => PropertyStore.ActiveProperties.GetStringWithDefault(CachedUrlProperty(index), "")).Where(url => url != "")];
    }

    public IEnumerator DownloadAndProcessConfigFiles()
    {
        List<EventFileInfo> files = [.. BuiltInFiles().Select(path => new EventFileInfo(MPFile.ReadAllText(path), null, path))];
        bool isLocalOnly = m_retrievedConfigUrls.Count == 0;
        foreach (string url in isLocalOnly ? GetListOfCachedConfigUrls() : [.. m_retrievedConfigUrls])
        {
            FileDownloader download = isLocalOnly ? new(url) : new(url, cacheDownload: false, loadLocal: true, remoteURL: true);
            yield return download.Loading;
            if (!string.IsNullOrEmpty(download.Text))
                files.Add(new EventFileInfo(download.Text, isLocalOnly ? null : download, url));
            else if (s_missing.Add(url))
                Log.Warning($"The event's file {url} cannot be fetched, and the device has no copy");
        }
        while (!Manager.IsInMenu)
            yield return null;

        List<string> goodUrls = [];
        foreach (EventFileInfo file in files)
        {
            if (Read(file) is not { } fe)
                continue;
            if (file._downloader is { } download)
            {
                goodUrls.Add(download.FileName);
                download.SaveLocalCopy();
            }
            if (fe.m_iConfig_FormatVersion == FestiveEventManager.CONFIG_FORMAT_VERSION)
                Merge(fe);
        }
        if (!isLocalOnly)
            CacheConfigUrls(goodUrls);
    }

    protected override void Wake() => EventDispatch.RegisterInterest("FeatureStateReady", this);

    static string CachedUrlProperty(int index) => $"EventSystem_CachedConfig_{index}";

    static IEnumerator GetAssetBundleForEvent(string place, FestiveEvent fe)
    {
        bool isRemote = place.Contains("://");
        Loading<Bundle?> loading = isRemote ? Bundle.Download(place, fe.m_iAssetBundleVersion) : Bundle.Open(place);
        yield return loading;
        fe.m_aEventAssetsBundleAssets = loading.Error is null ? loading.Result : null;
        if (isRemote && !fe.AreFilesInAssetBundle() && s_missing.Add(place))
            Log.Warning($"The event {fe.m_sEventName} lacks its bundle {place}: {loading.Error ?? "that is no sound one"}");
    }

    static IEnumerable<string> BuiltInFiles()
    {
        string list = CombinePaths(BuiltInFolder, masterLocalEventFileListName);
        string[] listed = MPFile.Exists(list)
            ? MPFile.ReadAllText(list).Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            : [];
        IEnumerable<string> found = MPDirectory.DirectoryInfo(BuiltInFolder)
            .Where(entry => entry.extension == ".txt")
            .Select(entry => Path.GetFileName(entry.fullName))
            .Where(name => !name.Contains("_local") && !name.Contains("ocalisation"));
        return found.Concat(listed.Select(name => name.Contains(".txt") ? name : $"{name}.txt"))
            .Select(name => CombinePaths(BuiltInFolder, name))
            .Distinct()
            .Where(MPFile.Exists);
    }

    /// <summary>In one save, so that a game that is closed during the downloads keeps its old list.</summary>
    static void CacheConfigUrls(List<string> urls)
    {
        if (urls.SequenceEqual(GetListOfCachedConfigUrls()))
            return;
        for (int index = 0; index < Math.Max(urls.Count, GetCachedConfigUrlCount()); index++)
            PropertyStore.Store(CachedUrlProperty(index), urls.ElementAtOrDefault(index) ?? "");
        PropertyStore.Store(CachedUrlCountProperty, urls.Count);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    static int GetIndexOfConfig(FestiveEvent fe)
        => Manager.FestiveEventList().FindLastIndex(known => known.m_sEventName == fe.m_sEventName && known.m_sEventUniqueID == fe.m_sEventUniqueID);

    /// <summary>A higher version replaces the event that is known; the same version can only change its state.</summary>
    static void Merge(FestiveEvent fe)
    {
        FestiveEvent? known = Manager.FestiveEventList().ElementAtOrDefault(GetIndexOfConfig(fe));
        if (known is null || known.m_iConfigVersion < fe.m_iConfigVersion)
        {
            if (known is not null)
                Manager.RemoveEventFromSystem(known);
            Manager.FestiveEventList().Add(fe);
        }
        else if (known.m_iConfigVersion == fe.m_iConfigVersion)
            known.m_iEventState = fe.m_iEventState;
    }

    /// <summary>Null for a file that is no event, or one for a later game.</summary>
    FestiveEvent? Read(EventFileInfo file)
    {
        if (m_rejected.Contains(file._text))
            return null;
        if (FestiveEvent.CreateEventFromLSONData(LSONFaster.Create(file._text, LSONFaster.LSONFlags.None)) is not { } fe)
        {
            m_rejected.Add(file._text);
            return null;
        }
        fe.m_assetbundleUrl = file._assetBundleUrl;
        return CheckVersionNumbers(fe.m_sMinGameVersion, Current) == VersionStatus.Higher ? null : fe;
    }

    void Event_FeatureStateReady()
    {
        m_retrievedConfigUrls.Clear();
        while (FeatureState.GetStringWithDefault("", m_eventRoot, $"{m_baseEventPropertyName}_{m_retrievedConfigUrls.Count}") is { Length: > 0 } path)
            m_retrievedConfigUrls.Add(CombinePaths(UrlConfig.GetCdnHost(), path));

        // The way home from the results has new flags, but no loading screen.
        Manager.refreshEventConfigs = true;
    }

    /// <param name="_downloader">Null for a file that did not come over the network in this pass.</param>
    sealed record EventFileInfo(string _text, FileDownloader? _downloader, string _assetBundleUrl);
}
