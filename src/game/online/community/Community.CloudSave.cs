namespace Farlane.Game;

// When the save goes to the cloud, and when the cloud's copy comes back.
public sealed partial class Community
{
    public enum CloudSaveState
    {
        None,
        Authenticate,
        GetDataFromCloud,
        Complete,
        SaveDataToCloud,
        WaitShowConflictDialog,
        ShowConflictDialog,
        Error,
    }

    /// <summary>Which of the two saves stays.</summary>
    enum Choice
    {
        Local,
        Cloud,
        LeftToPlayer,
    }

    /// <summary>In seconds. Dialogs no longer wait for a cloud that has failed until the last hopeful one.</summary>
    const float FirstRetry = 0.5f, LastHopefulRetry = 8, LongestRetry = 60;

    /// <summary>Time for the first retry.</summary>
    const float LongestWaitForCloud = 1;

    /// <summary>Until the next download succeeds, the cloud may hold what this save has not met.</summary>
    bool m_hasMissedCloud;
    float m_retry = FirstRetry;

    /// <summary>Something has changed during a synchronisation, which may have missed it.</summary>
    bool m_isResyncDue;

    /// <summary>Only Complete lets a new synchronisation begin, so there is one at a time.</summary>
    public CloudSaveState currentCloudSaveState { get; private set; }

    /// <summary>
    /// The cloud's save may take this one's place as soon as the player is on the main menu. What a dialog gave him there before would be
    /// lost, so the others wait.
    /// </summary>
    public static bool IsSaveInDoubt => MenuMainMenu.Instance is { IsShowing: true }
        && !IsConflictPostponed
        && (Instance.currentCloudSaveState == CloudSaveState.ShowConflictDialog || IsCloudAwaited);

    /// <summary>It has not answered yet, and may hold what this save has not met.</summary>
    public static bool IsCloudAwaited => Instance.m_hasMissedCloud && IsCloudExpected;

    /// <summary>The player has left the question open. It comes again when he next comes home.</summary>
    public static bool IsConflictPostponed => Instance.currentCloudSaveState == CloudSaveState.WaitShowConflictDialog;

    static bool IsCloudExpected => API.Instance.IsConnect
        && (!API.Instance.IsConfigReady || API.Instance.FeatureEnable(API.Feature.CloudSave))
        && Instance.m_retry <= LastHopefulRetry;

    /// <summary>Another device may go on from an older save, or this one from what another has left behind.</summary>
    bool IsBehind => m_hasMissedCloud || CloudStore.IsUploadDue;

    bool IsIdle => currentCloudSaveState is CloudSaveState.Complete or CloudSaveState.Error;

    /// <summary>
    /// On the menu or the results, since whoever plays again from there may not see the menu all evening. Or still behind the loading
    /// screen, before a daily reward can be claimed on an old save.
    /// </summary>
    static bool IsBetweenRuns
        => GameState.GetMode() is GameState.Mode.Menu or GameState.Mode.Undefined || GameOverScreen.EndGameActiveAndFinished;

    static bool IsAtRest => MenuMainMenu.Instance is { IsShowing: true } && DialogQueue.IsGoodMoment;

    public static void ReSyncData()
    {
        if (Instance is { currentCloudSaveState: CloudSaveState.Complete })
            Instance.StartRoutine(Instance.SilenceSyncData(callFromResync: true));
        else
            Instance?.m_isResyncDue = true;
    }

    /// <summary>
    /// For the first menu, which opens on the reward of the day or of a mission: claimed on an old save, it would make two of them.
    /// </summary>
    public IEnumerator AwaitCloud()
    {
        double end = Time.RealNow + LongestWaitForCloud;
        while (Time.RealNow < end && IsCloudAwaited)
            yield return null;
    }

    public void CloudSaveComplete()
    {
        currentCloudSaveState = CloudSaveState.Complete;
        if (!m_isResyncDue)
            return;
        m_isResyncDue = false;
        ReSyncData();
    }

    /// <summary>Both saves stay as they are, and the question comes again at the next showing of the main menu.</summary>
    public void PostponeConflict()
    {
        if (currentCloudSaveState != CloudSaveState.ShowConflictDialog)
            return;
        currentCloudSaveState = CloudSaveState.WaitShowConflictDialog;
        StartRoutine(SynchroniseOnMenu());
    }

    /// <summary>Who comes back to a game that lies open may have played on another device. He would go on from the old save, and have two.</summary>
    protected override void OnAppFocused(bool hasFocus)
    {
        if (hasFocus && IsAtRest && currentCloudSaveState == CloudSaveState.Complete)
            Synchronise();
    }

    /// <summary>Nothing is uploaded before it was compared with what another device may have sent meanwhile.</summary>
    public IEnumerator SilenceSyncData(bool callFromResync)
    {
        if (callFromResync && !IsBehind && !CloudStore.IsMainValueChange())
            yield break;
        CloudStore.ReturnState download = default;
        yield return Download(result => download = result);

        if (download == CloudStore.ReturnState.Success && !m_hasMissedCloud && Compare() is not Choice.Local and var choice)
        {
            yield return LeaveLocal(choice);
            yield break;
        }
        if (SavePast.IsAccountNew && m_hasMissedCloud)
        {
            currentCloudSaveState = CloudSaveState.Error;
            yield break;
        }
        if (download == CloudStore.ReturnState.NoData || download == CloudStore.ReturnState.Success && !CloudStore.IsUpToDate())
        {
            currentCloudSaveState = CloudSaveState.SaveDataToCloud;
            yield return CloudStore.SaveDataToCloud(null);
        }
        CloudSaveComplete();
    }

    /// <summary>Carries the player's choice out, unless the cloud holds another save by now than he was shown. Then he is asked anew.</summary>
    public IEnumerator Keep(Dialog_CloudConflict.RecommendedSaveGame chosen)
    {
        if (currentCloudSaveState != CloudSaveState.ShowConflictDialog)
            yield break;
        SaveGameTools.eProperty[] shown = CloudStore.CurrentCloudData.MainValue;
        m_hasMissedCloud = true;
        ScreenBlockController.Instance.Block(true);
        yield return Download(null);
        ScreenBlockController.Instance.Block(false);
        if (m_hasMissedCloud)
        {
            Dialog_Message.Tell("DIALOG_FB_NO_CONNECTION_TITLE", "NO_INTERNET_CONNECTION");
            currentCloudSaveState = CloudSaveState.ShowConflictDialog;
            yield return SynchroniseOnMenu();
            yield break;
        }

        Dialog_CloudConflict.Instance.Dismiss();
        if (!MenuMainMenu.Instance.IsShowing || !CloudStore.CurrentCloudData.MainValue.SequenceEqual(shown))
        {
            yield return Wait.Until(() => Dialog_CloudConflict.Instance.IsHidden);
            Synchronise();
            yield break;
        }
        if (chosen == Dialog_CloudConflict.RecommendedSaveGame.Cloud)
        {
            yield return CloudStore.LoadGameFromCloud(EndConflict);
            yield break;
        }
        currentCloudSaveState = CloudSaveState.SaveDataToCloud;
        SavePast.GiveUp(CloudStore.CurrentCloudData);
        yield return CloudStore.SaveDataToCloud(_ => EndConflict());
    }

    static Choice Compare()
    {
        CloudStore.CloudData cloud = CloudStore.CurrentCloudData;
        if (!SavePast.IsAccountNew && SavePast.Contains(cloud))
            return Choice.Local;

        // The player takes turns between two devices.
        if (CloudStore.HasCloudGoneOn())
            return Choice.Cloud;

        DialogContent_CloudConflict content = DialogContent_CloudConflict.Instance;
        bool isCloudWorthMore = content.BuildListsCheckIfShouldDisplay();
        bool wouldLoseNothing = content.GetGeneratedBenefitList_Local().Count == 0;

        // What a device holds that has never been played is only what every newcomer gets.
        if (SavePast.IsAccountNew)
            return wouldLoseNothing || PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total) == 0 ? Choice.Cloud : Choice.LeftToPlayer;

        // A save that was given up on another device does not undo that by itself, even if it holds more of everything.
        if (!isCloudWorthMore && !SavePast.IsGivenUpFor(cloud))
            return Choice.Local;
        return wouldLoseNothing && CloudStore.IsUntouched() ? Choice.Cloud : Choice.LeftToPlayer;
    }

    /// <summary>
    /// Tries again between runs what could not reach the cloud. Else the player would go on from an old save, here or on his other
    /// device, and had to give up one of two later.
    /// </summary>
    IEnumerator CatchUp()
    {
        while (true)
        {
            yield return Wait.Until(() => IsBehind);
            for (m_retry = FirstRetry; IsBehind; m_retry = Math.Min(2 * m_retry, LongestRetry))
            {
                yield return Wait.Seconds(m_retry);
                yield return Wait.Until(() => !IsBehind || API.Instance.IsConnect && IsBetweenRuns && IsIdle);
                if (!IsBehind)
                    break;
                if (!API.Instance.IsConfigReady)
                    API.Instance.Reconnect();
                else if (currentCloudSaveState == CloudSaveState.Error)
                    yield return LinkAccount();
                else if (API.Instance.FeatureEnable(API.Feature.CloudSave))
                    ReSyncData();
            }
            m_retry = FirstRetry;
        }
    }

    IEnumerator Download(Action<CloudStore.ReturnState>? done)
    {
        currentCloudSaveState = CloudSaveState.GetDataFromCloud;
        CloudStore.ReturnState download = default;
        yield return CloudStore.LoadDataFromCloud(result => download = result);

        // Without a connection it was only the device's copy of what the cloud held.
        m_hasMissedCloud = download == CloudStore.ReturnState.Fail || !API.Instance.IsConnect;
        done?.Invoke(download);
    }

    /// <summary>Before the menu opens, or on it when nothing is in the way.</summary>
    IEnumerator LeaveLocal(Choice choice)
    {
        bool isStart = GameState.GetMode() == GameState.Mode.Undefined;
        if (choice == Choice.Cloud && (isStart || IsAtRest))
        {
            yield return CloudStore.LoadGameFromCloud(isStart ? CloudSaveComplete : EndConflict);
            yield break;
        }
        bool isOnMenu = MenuMainMenu.Instance is { IsShowing: true };
        currentCloudSaveState = isOnMenu ? CloudSaveState.ShowConflictDialog : CloudSaveState.WaitShowConflictDialog;
        if (IsAtRest)
            Dialog_CloudConflict.Display();
        else
            StartRoutine(SynchroniseOnMenu());
    }

    /// <summary>The other device may have gone on by then, so the cloud is asked again.</summary>
    IEnumerator SynchroniseOnMenu()
    {
        yield return Wait.Until(() => currentCloudSaveState != CloudSaveState.WaitShowConflictDialog);
        yield return Wait.Until(() => currentCloudSaveState != CloudSaveState.ShowConflictDialog || IsAtRest);
        if (currentCloudSaveState == CloudSaveState.ShowConflictDialog)
            Synchronise();
    }

    void EndConflict()
    {
        EventDispatch.GenerateEvent("CloudConflictResolved");
        CloudSaveComplete();
        MenuMainMenu.Instance.UpdateTututorialSystemUi();
    }

    Routine Synchronise()
    {
        m_hasMissedCloud = true;
        return StartRoutine(SilenceSyncData(callFromResync: false));
    }
}
