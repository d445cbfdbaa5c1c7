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

    const float FirstRetry = 2, LongestRetry = 60;

    /// <summary>The last download has failed, so the cloud may hold what this save has not met.</summary>
    bool m_hasMissedCloud;

    /// <summary>Something has changed during a synchronisation, which may have missed it.</summary>
    bool m_isResyncDue;

    /// <summary>Only Complete lets a new synchronisation begin, so there is one at a time.</summary>
    public CloudSaveState currentCloudSaveState { get; private set; }

    /// <summary>Another device may go on from an older save, or this one from what another has left behind.</summary>
    bool IsBehind => currentCloudSaveState == CloudSaveState.Error || m_hasMissedCloud || CloudStore.IsUploadDue;

    /// <summary>On the menu or the results. Whoever plays again from the results may not see the menu all evening.</summary>
    static bool IsBetweenRuns => GameState.GetMode() == GameState.Mode.Menu || GameOverScreen.EndGameActiveAndFinished;

    public static void ReSyncData()
    {
        if (Instance is { currentCloudSaveState: CloudSaveState.Complete })
            Instance.StartRoutine(Instance.SilenceSyncData(callFromResync: true));
        else
            Instance?.m_isResyncDue = true;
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
        if (currentCloudSaveState == CloudSaveState.ShowConflictDialog)
            StartRoutine(LetPlayerChoose(isPostponed: true));
    }

    /// <summary>The player is asked only at a start and after a failure. Any other synchronisation uploads whatever the cloud holds.</summary>
    public IEnumerator SilenceSyncData(bool callFromResync)
    {
        bool isCatchingUp = IsBehind;
        if (callFromResync && !isCatchingUp && !CloudStore.IsMainValueChange())
            yield break;
        currentCloudSaveState = CloudSaveState.GetDataFromCloud;
        CloudStore.ReturnState download = default;
        yield return CloudStore.LoadDataFromCloud(result => download = result);

        m_hasMissedCloud = download == CloudStore.ReturnState.Fail || !API.Instance.IsConnect;
        if (download == CloudStore.ReturnState.Success && (isCatchingUp || !callFromResync) && IsConflict())
        {
            // Before the menu opens, so that no gift is claimed on a save that is about to go.
            if (GameState.GetMode() == GameState.Mode.Undefined && CloudStore.HasCloudGoneOn())
                yield return CloudStore.LoadGameFromCloud(CloudSaveComplete);
            else
                yield return LetPlayerChoose();
            yield break;
        }
        if (download != CloudStore.ReturnState.Fail)
        {
            currentCloudSaveState = CloudSaveState.SaveDataToCloud;
            yield return CloudStore.SaveDataToCloud(null);
        }
        CloudSaveComplete();
    }

    /// <summary>A save that was given up on another device does not undo that by itself, even if it holds more of everything.</summary>
    static bool IsConflict()
        => !SavePast.Contains(CloudStore.CurrentCloudData)
            && (CloudStore.HasCloudGoneOn()
                || DialogContent_CloudConflict.Instance.BuildListsCheckIfShouldDisplay()
                || SavePast.IsGivenUpFor(CloudStore.CurrentCloudData));

    /// <summary>What a device holds that has never been played is only what every newcomer gets.</summary>
    static bool HoldsMoreThanCloud()
    {
        DialogContent_CloudConflict content = DialogContent_CloudConflict.Instance;
        content.CheckRecommendedSaveGame();
        return PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total) > 0 && content.GetGeneratedBenefitList_Local().Count > 0;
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
            for (float seconds = FirstRetry; IsBehind; seconds = Math.Min(2 * seconds, LongestRetry))
            {
                yield return Wait.Seconds(seconds);
                yield return Wait.Until(() => API.Instance.IsConnect && IsBetweenRuns);
                if (!API.Instance.IsConfigReady)
                    API.Instance.Reconnect();
                else if (currentCloudSaveState == CloudSaveState.Error)
                    yield return LinkAccount();
                else if (API.Instance.FeatureEnable(API.Feature.CloudSave))
                    ReSyncData();
            }
        }
    }

    IEnumerator LetPlayerChoose(bool isPostponed = false)
    {
        // A late answer finds the main menu open already.
        bool isOnMenu = !isPostponed && MenuMainMenu.Instance is { IsShowing: true };
        currentCloudSaveState = isOnMenu ? CloudSaveState.ShowConflictDialog : CloudSaveState.WaitShowConflictDialog;
        yield return Wait.Until(() => currentCloudSaveState != CloudSaveState.WaitShowConflictDialog);
        yield return Wait.Until(() => MenuMainMenu.Instance.IsShowing && DialogQueue.IsClear);
        if (currentCloudSaveState != CloudSaveState.ShowConflictDialog)
            yield break;

        // A player who takes turns between two devices has nothing to choose.
        if (CloudStore.HasCloudGoneOn() || SavePast.IsAccountNew && !HoldsMoreThanCloud())
        {
            Dialog_CloudConflict.Keep(Dialog_CloudConflict.RecommendedSaveGame.Cloud);
            yield break;
        }

        // Again, because the player may have run or spent since the download.
        DialogContent_CloudConflict.Instance.CheckRecommendedSaveGame();
        Dialog_CloudConflict.Display();
    }

    /// <summary>The device plays for another account now. Its save replaces this one, and the player is asked when that would cost anything.</summary>
    IEnumerator TakeSaveOfAccount()
    {
        currentCloudSaveState = CloudSaveState.GetDataFromCloud;
        CloudStore.ReturnState download = default;
        yield return CloudStore.LoadDataFromCloud(result => download = result);

        if (download == CloudStore.ReturnState.Fail)
        {
            currentCloudSaveState = CloudSaveState.Error;
            yield break;
        }
        if (download == CloudStore.ReturnState.Success && (HoldsMoreThanCloud() || GameState.GetMode() != GameState.Mode.Undefined))
        {
            StartRoutine(LetPlayerChoose());
            yield break;
        }
        if (download == CloudStore.ReturnState.NoData)
        {
            Log.Info("Save to cloud");
            yield return CloudStore.SaveDataToCloud(null);
        }
        else
            yield return CloudStore.LoadGameFromCloud(null);
        CloudSaveComplete();
    }
}
