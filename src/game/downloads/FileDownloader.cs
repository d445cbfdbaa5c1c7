using static Farlane.Game.PlayerStats;

namespace Farlane.Game;

/// <summary>
/// Fetches one text file from a server, and falls back to the copy that an earlier download left on the device. Yield
/// <see cref="Loading"/>, then look at <see cref="Error"/>. No download begins during a run.
/// </summary>
public sealed partial class FileDownloader
{
    const float DefaultTimeout = 5;
    const string DefaultState = "state_default.lson";
    const string DefaultABTesting = "abtesting_default.lson";
    const string DefaultStoreModifier = "storemodifier_default.lson";
    const string DefaultOfferState = "offers_default.lson";

    /// <summary>In the order of <see cref="Files"/>.</summary>
    static readonly string[] s_urls =
        ["", "", DefaultOfferState, "", DefaultState, DefaultState, DefaultABTesting, DefaultABTesting, DefaultStoreModifier, DefaultStoreModifier];

    static FileDownloadAux? s_auxBehaviour;

    readonly bool m_expectsLson;

    public FileDownloader(Files file, bool keepAndUseLocalCopy)
    {
        if (file == Files.HalcyraTime)
        {
            Text = $"{API.Time}";
            return;
        }
        m_expectsLson = true;
        string url = GetUrl(file);
        Loading = Start(DownloadServerFile(url, GetFinalURL(file, url), keepAndUseLocalCopy, keepAndUseLocalCopy));
    }

    /// <summary>Reads the copy kept under that name, without the network.</summary>
    public FileDownloader(string localFileURL) => Loading = Start(LoadFromDeviceCache(localFileURL));

    /// <summary>Any address. One that is not remote is asked as it stands, and neither kept nor looked for on the device.</summary>
    public FileDownloader(string url, bool cacheDownload, bool loadLocal, bool remoteURL)
        => Loading = Start(DownloadServerFile(url, remoteURL ? Uncached(url) : url, cacheDownload && remoteURL, loadLocal && remoteURL));

    public enum Files
    {
        HalcyraTime,
        GC6,
        OfferState,
        ABConfig,
        FeatureStateAB,
        FeatureStateDefault,
        ABTestingAB,
        ABTestingDefault,
        StoreModifierAB,
        StoreModifierDefault,
    }

    /// <summary>Null for the server's time, which is there at once.</summary>
    public Routine? Loading { get; }

    public string? Text { get; private set; }

    /// <summary>Null when there is a text, be it the server's or the copy.</summary>
    public string? Error { get; private set; }

    /// <summary>The name under which the copy is kept.</summary>
    public string FileName { get; private set; } = "";

    public static string GetUrl(Files file) => s_urls[(int)file];

    public static string GetFinalURL(Files file, string url)
    {
        string address = Uncached($"{UrlConfig.GetApiHost()}/config/{VersionIdentifiers.Current}/{url}");
        if (file is Files.OfferState or Files.ABConfig)
            address += $"&mid={Uri.EscapeDataString(UserIdentification.Current)}";
        return file == Files.ABConfig ? address + PlayerProfile() : address;
    }

    /// <summary>Chooses the file of an A/B variant.</summary>
    public static void TweakABTestingURLs(Files file, string fileName)
    {
        string? usual = file switch
        {
            Files.FeatureStateAB => DefaultState,
            Files.ABTestingAB => DefaultABTesting,
            Files.StoreModifierAB => DefaultStoreModifier,
            _ => null,
        };
        if (usual is not null)
            s_urls[(int)file] = s_urls[(int)file].Replace(usual, fileName);
    }

    public static void CreateAuxObjectIfRequired()
    {
        if (!s_auxBehaviour.Exists)
            s_auxBehaviour = new SceneObject("Aux Object For FileDownloader").Add<FileDownloadAux>();
    }

    /// <summary>Takes the text from the game's own content in place of a server. The path "TIME" gives the device's clock.</summary>
    public IEnumerator FakeDownloadFile(string filename, string path, bool cacheDownload, bool loadLocal)
    {
        while (!MayDownload)
            yield return null;
        FileName = filename;
        if (path == "TIME")
            Text = $"{(long)Utils.UtcTimestamp}";
        else if (MPFile.Exists(path))
            Text = MPFile.ReadAllText(path);
        else
            Log.Warning($"file {filename} not found at {path}");
    }

    static bool MayDownload => PropertyStore.IsSaveGameLoaded() && !ServerConfig.IsFrozen;

    static Routine Start(IEnumerator steps)
    {
        CreateAuxObjectIfRequired();
        return s_auxBehaviour!.StartRoutine(steps);
    }

    /// <summary>No cache on the way has seen this address before.</summary>
    static string Uncached(string url) => $"{url}?random={Time.UtcNow.Ticks}";

    static string PlayerProfile()
    {
        const int TenthsOfANewPlayer = 100, TenthsAnHour = 36_000;

        int tenths = GetStat(StatNames.TimePlayed_Total);
        return $"&new={(tenths < TenthsOfANewPlayer ? "true" : "false")}"
            + $"&missions={GetStat(StatNames.MissionsCompleted_Total)}"
            + $"&runs={GetStat(StatNames.NumberOfRuns_Total)}"
            + $"&distance={(int)(GetDistance(DistanceNames.DistanceRun_Total) / 1000)}"
            + $"&shop_purchases={GetStat(StatNames.ShopPurchases_Total)}"
            + $"&inapp_purchases={GetStat(StatNames.InAppPurchases_Total)}"
            + $"&time_played={(float)tenths / TenthsAnHour:N2}"
            + $"&platform={Platform.Name}"
            + $"&version={VersionIdentifiers.Current.Replace('.', '_')}"
            + $"&actual_cohort={ABTesting.Cohort}";
    }

    IEnumerator DownloadServerFile(string filename, string finalUrl, bool cacheDownload, bool loadLocal)
    {
        while (!MayDownload)
            yield return null;
        FileName = filename;
        WebRequest request = new WebRequest(finalUrl) { Limit = WebRequest.DownloadLimit }.Send();
        for (float elapsed = 0; !request.IsDone && elapsed <= DefaultTimeout; elapsed += Time.Delta)
            yield return null;
        Error = request.IsDone ? request.Error ?? CheckContent(request.Text) : "FileDownloader timed out";
        Text = Error is null ? request.Text : null;
        request.Cancel();

        if (Error is null && cacheDownload)
            SaveLocalCopy(FileName);
        else if (Error is not null && loadLocal)
            LoadLocalCopy(FileName);
    }

    /// <summary>An error page under status 200 must not take the place of the good copy.</summary>
    string? CheckContent(string text)
        => m_expectsLson && !LSONFaster.IsPlausible(text) ? $"The server's answer for {FileName} is no configuration" : null;

    IEnumerator LoadFromDeviceCache(string localFileURL)
    {
        while (ServerConfig.IsFrozen)
            yield return null;
        FileName = localFileURL;
        LoadLocalCopy(localFileURL);
    }
}
