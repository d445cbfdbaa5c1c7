namespace Farlane.Game;

/// <summary>Stands in: fetches a configuration file from the server. It keeps no local copy yet.</summary>
public sealed class FileDownloader
{
    const float DefaultTimeout = 5;

    static SomethingHere? s_auxBehaviour;

    public FileDownloader(Files file, bool keepAndUseLocalCopy)
    {
        if (!s_auxBehaviour.Exists)
            s_auxBehaviour = new SceneObject("Aux Object For FileDownloader").Add<SomethingHere>();
        Loading = s_auxBehaviour.StartRoutine(DownloadServerFile(GetFinalURL(file, GetUrl(file))));
    }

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

    /// <summary>Yield it, then look at <see cref="Error"/>.</summary>
    public Routine Loading { get; }

    public string? Text { get; private set; }
    public string? Error { get; private set; }

    public static string GetUrl(Files file) => file switch
    {
        Files.OfferState => "offers_default.lson",
        Files.FeatureStateAB or Files.FeatureStateDefault => "state_default.lson",
        Files.ABTestingAB or Files.ABTestingDefault => "abtesting_default.lson",
        Files.StoreModifierAB or Files.StoreModifierDefault => "storemodifier_default.lson",
        _ => "",
    };

    public static string GetFinalURL(Files file, string url)
        => $"{UrlConfig.GetApiHost()}/config/{VersionIdentifiers.Current}/{url}?random={Time.UtcNow.Ticks}";

    IEnumerator DownloadServerFile(string finalUrl)
    {
        while (!PropertyStore.IsSaveGameLoaded() || ServerConfig.IsFrozen)
            yield return null;
        WebRequest request = new WebRequest(finalUrl).Send();
        for (float elapsed = 0; !request.IsDone && elapsed <= DefaultTimeout; elapsed += Time.Delta)
            yield return null;
        Error = request.IsDone ? request.Error : "FileDownloader timed out";
        Text = Error is null ? request.Text : null;
        request.Cancel();
    }
}
