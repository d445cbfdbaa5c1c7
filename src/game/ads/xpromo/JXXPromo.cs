namespace Farlane.Game;

/// <summary>
/// Promotes the publisher's other games. Once in each start it brings the settings file and the pictures up to date, and it connects
/// the launch button and the gallery with the game's handler.
/// </summary>
public static class JXXPromo
{
    const int IconPoolSize = 8, MainImagePoolSize = 3;

    static JXXPDownloadManager m_downloadManager = null!;
    static JXXPromoUI_LaunchButton? m_launchButton;
    static JXXPromoUI_FullScreenPlacement? m_fullScreenPlacement;
    static JXXPromoMetaData? m_metaData;

    /// <summary>Null until it is initialised.</summary>
    public static Configuration Config { get; private set; } = null!;

    public static JXXPResourceManager Resources { get; private set; } = null!;

    /// <summary>Only the first call counts.</summary>
    public static void Initialise(Configuration config)
    {
        if (Config is not null)
            return;
        Config = config;
        var auxObject = new SceneObject("Aux Object For JX Cross Promo");
        auxObject.OutliveScenes();
        m_downloadManager = new JXXPDownloadManager(auxObject.Add<SomethingHere>());
        DebugLog("JXXPromoDownloadManager : Initialise");
        Resources = new JXXPResourceManager(m_downloadManager, IconPoolSize, MainImagePoolSize);
        DebugLog("JXXPromoResourceManager : Initialise");
        ServerSync();
    }

    public static void LaunchButtonPlacementActive(JXXPromoUI_LaunchButton launchButton)
    {
        m_launchButton = launchButton;
        Resources?.AllowRetries();
        TryActivateLaunchButton();
    }

    public static void LaunchButtonPlacementInactive() => m_launchButton = null;

    public static void RegisterFullScreenView(JXXPromoUI_FullScreenPlacement fullScreenView) => m_fullScreenPlacement = fullScreenView;

    public static void UnregisterFullScreenView() => m_fullScreenPlacement = null;

    public static void FullScreenViewRequestedFromLaunchButton(int adClicked)
    {
        if (Config.AppHandler.OnFullScreenViewRequestedFromLaunchButton(m_metaData!.allAds[adClicked]))
            m_fullScreenPlacement?.Show(m_metaData.allAds, adClicked, m_metaData.FindPressToPlayString(Config.LanguageId));
    }

    public static void OnShowLaunchButton(JXXPromoAd ad, int impressionNumber) => Config.AppHandler.OnShowLaunchButton(ad, impressionNumber);

    public static void OnShowFullScreenView(JXXPromoAd ad) => Config.AppHandler.OnShowFullScreenView(ad);

    public static void PlayForFreeButtonClicked(JXXPromoAd ad) => Config.AppHandler.OpenStorePage(ad);

    public static void CloseFullScreenViewClicked() => Config?.AppHandler.OnCloseFullScreenView();

    internal static void JXXPDownloadCompleteCallback(bool success)
    {
        DebugLog($"JXXPDownloadCompleteCallback success: {success}");
        TryActivateLaunchButton();
    }

    internal static void DebugLog(string message)
    {
        if (Config is { DebugOutput: true })
            Log.Info(message);
    }

    static void ServerSync()
    {
        if (Config.VersionChanged)
            Resources.DownloadMetaData(Config.MetaUrl, MetaDataDownloadCallback);
        else
            MetaDataDownloadCallback(true);
    }

    /// <summary>After a failed download the copy on the device serves.</summary>
    static void MetaDataDownloadCallback(bool success)
    {
        DebugLog($"MetaDataDownloadCallback: {success}");
        if (Resources.RequestMetaData() is not { Length: > 0 } text)
        {
            DebugLog("Metadata is null or empty");
            return;
        }
        m_metaData = JXXPromoDataParser.ParseMetadata(text, Config);
        if (m_metaData is null)
            return;
        if (!m_metaData.IsSystemEnabled)
        {
            DebugLog("System is disabled!");
            return;
        }
        Resources.VerifyAdResources(m_metaData.allAds);
        TryActivateLaunchButton();
    }

    static void TryActivateLaunchButton()
    {
        if (m_metaData is not { IsSystemEnabled: true } || m_downloadManager.HasPendingDownloads)
            return;
        if (m_launchButton is { IsShowing: false } && Config.AppHandler.CanShowLaunchButton())
            m_launchButton.TryActivateLaunchButton(m_metaData.FirstAd, m_metaData.allAds);
    }

    public sealed record Configuration
    {
        public required IJXXPromoHandler AppHandler { get; init; }
        public required string PersistentDataPath { get; init; }

        /// <summary>Chooses the label of the play buttons.</summary>
        public string? LanguageId { get; set; }

        /// <summary>Chooses a block of the settings file, through its router.</summary>
        public required Version AppVersion { get; init; }
        public required string RouterPropertyName { get; init; }
        public required string MetaUrl { get; init; }

        /// <summary>The settings file is downloaded again; else the copy on the device serves.</summary>
        public bool VersionChanged { get; init; }
        public bool DebugOutput { get; init; }
    }
}
