using static Farlane.Game.StoreContent;
using static Farlane.Game.ZVAndroidPermissionsManager;

namespace Farlane.Game;

/// <summary>
/// Downloads the wallpapers that the player was granted and saves them among the pictures, never during a run. The save lists each
/// as owed until it has been tried, and a failure until it has been told, so neither a late permission nor a restart loses one.
/// </summary>
public sealed class Wallpapers : MonoSingleton<Wallpapers>
{
    const string OwedProperty = "OwedWallpapers";
    const string UntoldFailureProperty = "UntoldWallpaperFailure";
    const int BundleVersion = 1;
    const double SecondsBetweenPermissionChecks = 1;

    readonly List<DownloadingWallpapers> m_papersToDownload = [];
    readonly List<DownloadingWallpapers> m_papersToAward = [];
    State m_state = State.BlockAwards;

    /// <summary>The platform does not tell when a permission is granted in its settings, so it is asked while something is owed.</summary>
    double m_nextPermissionCheck = double.PositiveInfinity;

    [Flags]
    enum State
    {
        Downloading = 1,
        Error = 2,
        BlockAwards = 4,
        Awarding = 8,
    }

    /// <summary>Without the platform there is no permission to save one, so the store does not offer them.</summary>
    public static bool CanDeliver => Platform.HasServices;

    static bool MaySave => ZVAndroidPermissionsManager.Instance.IsPermissionGranted(AndroidPermission.WRITE_EXTERNAL_STORAGE);

    static IEnumerable<StoreEntry> WallpaperEntries => StockList.Where(entry => entry.m_type == EntryType.Wallpaper);

    static IEnumerable<string> Owed
    {
        get => PropertyStore.ActiveProperties.GetList(OwedProperty);
        set => PropertyStore.Store(OwedProperty, string.Join(',', value));
    }

    static bool HasUntoldFailure
    {
        get => PropertyStore.ActiveProperties.GetBool(UntoldFailureProperty);
        set => PropertyStore.Store(UntoldFailureProperty, value);
    }

    /// <summary>True for the pack of all when the player has some of them: the rest comes cheaper one by one.</summary>
    public static bool IsPartlyOwned(StoreEntry entry)
        => entry.m_type == EntryType.Wallpaper && !OneShot_IsPurchased(entry) && SinglesOf(entry).Exists(OneShot_IsPurchased);

    public static void Award(StoreEntry? wallpaperEntry)
    {
        if (wallpaperEntry?.m_type != EntryType.Wallpaper)
            return;
        CheckRelatedWallpaperStates(wallpaperEntry);
        Owed = Owed.Union([wallpaperEntry.m_identifier]);
        Instance.AwardOwedWallpapers();
        if (!MaySave)
            ZVAndroidPermissionsManager.Instance.RequestPermission(AndroidPermission.WRITE_EXTERNAL_STORAGE,
                _ => Instance.AwardOwedWallpapers(), requestDialogOnDecline: true);
    }

    protected override void Start()
        => EventDispatch.RegisterInterests(this, "OnNewGameAboutToStart", "OnTransitionStarted", "MainMenuActive", "OnGameFinished");

    protected override void Step()
    {
        if (Time.RealNow >= m_nextPermissionCheck && !Has(State.BlockAwards))
            AwardOwedWallpapers();
        if (m_papersToDownload.Count > 0 && !Has(State.Downloading | State.Awarding))
            StartRoutine(DownloadWallpaperBundles());
        if (m_papersToAward.Count > 0 && !Has(State.Downloading | State.Awarding | State.BlockAwards))
            StartRoutine(UpdatePendingAwards());
    }

    /// <summary>The first empty name ends the list.</summary>
    static string[] NamesOf(StoreEntry entry) => [.. entry.m_wallpaperResources.TakeWhile(name => !string.IsNullOrEmpty(name))];

    static StoreEntry? FindWallpaperStoreEntry(string name) => WallpaperEntries.FirstOrDefault(entry => NamesOf(entry).SequenceEqual([name]));

    static List<StoreEntry> SinglesOf(StoreEntry entry) => [.. NamesOf(entry).Select(FindWallpaperStoreEntry).OfType<StoreEntry>()];

    /// <summary>Who owns a bundle owns its wallpapers, and who owns all of those owns the bundle.</summary>
    static void CheckRelatedWallpaperStates(StoreEntry entry)
    {
        SinglesOf(entry).ForEach(OneShot_MarkPurchased);
        foreach (StoreEntry related in WallpaperEntries.Where(BundleWallpapersAllPurchased))
            OneShot_MarkPurchased(related);
    }

    static bool BundleWallpapersAllPurchased(StoreEntry entry) => SinglesOf(entry) is { Count: > 0 } singles && singles.TrueForAll(OneShot_IsPurchased);

    static void SetDownloading(DownloadingWallpapers group, bool isDownloading)
    {
        foreach (StoreEntry entry in group.m_awardedEntries.Append(group.m_rootEntry))
        {
            entry.Set(StoreEntry.State.Downloading, isDownloading);
            entry.m_downloadProgress = 0;
        }
    }

    static void Save(StoreEntry single, Bundle bundle, Action<bool> tell)
    {
        string name = NamesOf(single)[0] + (FeatureSupport.IsLowEndDevice() ? "-low" : "");
        bundle.LoadPictureSoon(name, picture =>
        {
            if (picture is not null)
            {
                ZVPlugin.SaveTextureToPhotoAlbum(picture, name, tell);
                return;
            }
            Log.Warning($"The wallpaper {name} is missing or broken");
            tell(false);
        });
    }

    /// <summary>Any one of them.</summary>
    bool Has(State flags) => (m_state & flags) != 0;

    void AwardOwedWallpapers()
    {
        List<StoreEntry> waiting = [.. WallpaperEntries.Where(entry => Owed.Contains(entry.m_identifier) && !IsUnderWay(entry))];
        bool lacksPermission = waiting.Count > 0 && !MaySave;
        m_nextPermissionCheck = lacksPermission ? Time.RealNow + SecondsBetweenPermissionChecks : double.PositiveInfinity;
        if (!lacksPermission)
            waiting.ForEach(StoreEntriesToDownload);
    }

    bool IsUnderWay(StoreEntry entry) => m_papersToDownload.Concat(m_papersToAward).Any(group => group.m_rootEntry == entry);

    void StoreEntriesToDownload(StoreEntry entry)
    {
        var group = new DownloadingWallpapers(entry, SinglesOf(entry).FindAll(single => !IsUnderWay(single)));
        SetDownloading(group, isDownloading: true);
        m_papersToDownload.Add(group);
    }

    IEnumerator DownloadWallpaperBundles()
    {
        m_state |= State.Downloading;
        // Groups may join the list meanwhile.
        for (int i = 0; i < m_papersToDownload.Count && !Has(State.Error); i++)
            yield return Download(m_papersToDownload[i]);
        m_papersToAward.AddRange(m_papersToDownload);
        m_papersToDownload.Clear();
        m_state &= ~State.Downloading;
    }

    IEnumerator Download(DownloadingWallpapers group)
    {
        foreach (StoreEntry single in group.m_awardedEntries)
        {
            string address = BundleLocations.GetReferencedPath(NamesOf(single)[0], "motra3d", "wallpaper");
            Loading<Bundle?> loading = Bundle.Download(address, BundleVersion);
            while (!loading.IsDone)
            {
                single.m_downloadProgress = loading.Progress;
                group.m_rootEntry.m_downloadProgress = (group.m_loadedBundles.Count + loading.Progress) / group.m_awardedEntries.Count;
                yield return null;
            }
            if (loading.Error is not null || loading.Result is not { } bundle)
            {
                Log.Warning($"The wallpaper {address} cannot be fetched: {loading.Error ?? "that is no sound bundle"}");
                single.m_downloadProgress = 0;
                group.m_rootEntry.m_downloadProgress = 0;
                m_state |= State.Error;
                yield break;
            }
            single.m_downloadProgress = 1;
            group.m_loadedBundles.Add(bundle);
        }
        group.m_rootEntry.m_downloadProgress = 1;
    }

    /// <summary>One failed download drops the saving of the whole pass. The entries stay owned, and a press fetches them again.</summary>
    IEnumerator UpdatePendingAwards()
    {
        m_state |= State.Awarding;
        bool errored = Has(State.Error);
        bool hasFailed = errored;
        foreach ((StoreEntry single, Bundle bundle) in m_papersToAward.SelectMany(group => group.m_awardedEntries.Zip(group.m_loadedBundles)))
        {
            yield return Wait.Until(() => !Has(State.BlockAwards));
            if (!errored)
            {
                bool? isSaved = null;
                Save(single, bundle, saved => isSaved = saved);
                yield return Wait.Until(() => isSaved is not null);
                hasFailed |= isSaved is false;
            }
            bundle.Unload(andAssets: true);
            yield return null;
        }
        HasUntoldFailure |= hasFailed;
        Owed = Owed.Except(m_papersToAward.Select(group => group.m_rootEntry.m_identifier));
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        m_papersToAward.ForEach(group => SetDownloading(group, isDownloading: false));
        m_papersToAward.Clear();
        m_state &= ~(State.Error | State.Awarding);
        if (m_papersToDownload.Count == 0)
            DialogQueue.Add(TellOutcome);
    }

    static void TellOutcome()
    {
        DialogContent_GeneralInfo.Type outcome = HasUntoldFailure
            ? DialogContent_GeneralInfo.Type.WallpaperDownloadFail
            : DialogContent_GeneralInfo.Type.WallpaperDownloadSuccess;
        HasUntoldFailure = false;
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        DialogContent_GeneralInfo.Display(outcome);
    }

    void Event_OnNewGameAboutToStart() => m_state |= State.BlockAwards;

    void Event_OnTransitionStarted() => m_state |= State.BlockAwards;

    void Event_OnGameFinished() => m_state &= ~State.BlockAwards;

    void Event_MainMenuActive()
    {
        m_state &= ~State.BlockAwards;
        AwardOwedWallpapers();
        if (HasUntoldFailure && !Owed.Any())
            DialogQueue.Add(TellOutcome);
    }

    /// <summary>One granted entry, the single wallpapers that it stands for, and their bundles as far as they have come.</summary>
    sealed record DownloadingWallpapers(StoreEntry m_rootEntry, List<StoreEntry> m_awardedEntries)
    {
        public List<Bundle> m_loadedBundles { get; } = [];
    }
}
