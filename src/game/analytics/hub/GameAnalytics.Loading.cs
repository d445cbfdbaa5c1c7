/*
 * Measures how long the boot and each return to the game take, by way of bootLoadingState. The
 * first game state after boot ends the boot measurement; from then on a pause leads to
 * waitingForResume, the resume to restore, and ReportLoadingTime back to waitingForPause. Loading
 * screens are reported apart from this by NotifyLoadScreen, whose counter starts again at each
 * restore. The static mappings turn screens and downloaded files into the stages.
 */
using static Farlane.Game.AnalyticMetaData;

namespace Farlane.Game;

// How long the player waits: for the idents, for the first page, and for the first frame after the window comes back.
public sealed partial class GameAnalytics
{
    static int m_loadTimeInSeconds;
    static int zqLoadingScreenCounter;

    BootLoadingState bootLoadingState;

    /// <summary>The loading time that was measured last, in seconds.</summary>
    public static float LoadStartTime { get; set; } = -1;

    /// <summary>
    /// A screen type without an arm here becomes Ignore and so goes unreported.
    /// </summary>
    public static LoadingStage LoadingScreenToLoadingStage(LoadingScreenProperties.ScreenType screenType) => screenType switch
    {
        LoadingScreenProperties.ScreenType.HalcyraLogo => LoadingStage.LoadingScreenHalcyra,
        LoadingScreenProperties.ScreenType.QVLogo => LoadingStage.LoadingScreenQV,
        LoadingScreenProperties.ScreenType.KestroLoading => LoadingStage.LoadingScreenZQ,
        _ => LoadingStage.Ignore,
    };

    public static LoadingStage FileDownloaderToLoadingStage(FileDownloader.Files file) => file switch
    {
        FileDownloader.Files.OfferState => LoadingStage.DownloadOfferState,
        FileDownloader.Files.ABConfig => LoadingStage.DownloadABConfig,
        FileDownloader.Files.FeatureStateAB => LoadingStage.DownloadFeatureStateAB,
        FileDownloader.Files.FeatureStateDefault => LoadingStage.DownloadFeatureStateDefault,
        FileDownloader.Files.ABTestingAB => LoadingStage.DownloadABTestingAB,
        FileDownloader.Files.ABTestingDefault => LoadingStage.DownloadABTestingDefault,
        FileDownloader.Files.StoreModifierAB => LoadingStage.DownloadStoreModifierAB,
        FileDownloader.Files.StoreModifierDefault => LoadingStage.DownloadStoreModifierDefault,
        _ => LoadingStage.Ignore,
    };

    /// <summary>
    /// Sends LoadStartTime as it stands, rounded to two decimals, so ReportLoadingTime has to set
    /// it first. Until something sets it, the value is -1.
    /// </summary>
    public void EventnewLoadingTime(string bootType)
    {
        // The text "NULL" suppresses the report; a null reference does not match it.
        if (bootType == "NULL")
            return;
        Send(to => to.EventnewLoadingTime, new NewLoadingTimeData { LoadingTime = Text(Math.Round(LoadStartTime, 2)), Type = bootType });
    }

    public void NotifyLoadScreen(LoadingScreenProperties? screen, float seconds, bool initialLoad)
    {
        LoadingStage stage = screen is null ? LoadingStage.Ignore : LoadingScreenToLoadingStage(screen.m_screenType);
        if (stage == LoadingStage.Ignore)
            return;
        // The counter rises only for this stage, since && stops earlier for the others. The first
        // such screen is reported, later ones are dropped until a restore sets the counter to 0.
        if (stage == LoadingStage.LoadingScreenZQ && ++zqLoadingScreenCounter > 1)
            return;
        Send(to => to.NotifyLoadScreen, new NewLoadingScreenCompleteData
        {
            ScreenName = $"{stage}",
            InitialLoad = $"{initialLoad}",
            Time = Text(Math.Round(seconds, 4)),
        });
    }

    protected override void OnAppPaused(bool isPaused)
    {
        // The restore state is included because the player may leave again before the next frame
        // has come.
        if (isPaused && bootLoadingState is (BootLoadingState.waitingForPause or BootLoadingState.restore))
            bootLoadingState = BootLoadingState.waitingForResume;
        else if (!isPaused && bootLoadingState == BootLoadingState.waitingForResume)
            StartRoutine(MeasureRestore());
    }

    IEnumerator MeasureRestore()
    {
        bootLoadingState = BootLoadingState.restore;
        // Lets the loading screen be reported once more after this return.
        zqLoadingScreenCounter = 0;
        double pauseTime = Time.RealNow;
        int frame = Time.FrameNumber;
        // Waits until the frame number moves on, so the measured time runs from the resume to the
        // next frame.
        while (Time.FrameNumber == frame)
            yield return null;
        // A pause or an advert may have changed the state during the wait, and the measured time
        // is then dropped.
        if (bootLoadingState == BootLoadingState.restore)
            ReportLoadingTime(Time.RealNow - pauseTime);
    }

    /// <summary>
    /// The order matters: the name of the present state is the reported type, so the state may move
    /// on only after the sending. A boot of 2.3456 seconds goes out as type "boot" with the time
    /// rounded to 2.35.
    /// </summary>
    void ReportLoadingTime(double seconds)
    {
        LoadStartTime = (float)seconds;
        EventnewLoadingTime($"{bootLoadingState}");
        bootLoadingState = BootLoadingState.waitingForPause;
    }

    void Event_StartGameState(GameState.Mode mode)
    {
        // The clock's own value serves as the boot time, with no start subtracted. Later game
        // states find another loading state and report nothing.
        if (bootLoadingState == BootLoadingState.boot)
            ReportLoadingTime(Time.RealNow);
    }

    // A full-screen advert pauses the game too, and coming back from it is no restore.
    void Event_3rdPartyActive() => bootLoadingState = BootLoadingState.ThirdPartyActive;

    void Event_3rdPartyInactive()
    {
        // Undoes only its own state, so a call out of turn leaves a measurement under way alone.
        if (bootLoadingState == BootLoadingState.ThirdPartyActive)
            bootLoadingState = BootLoadingState.waitingForPause;
    }

    void Event_OnAllAssetsLoaded() => m_loadTimeInSeconds = (int)Time.RealNow;
}
