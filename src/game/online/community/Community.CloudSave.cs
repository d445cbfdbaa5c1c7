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

    /// <summary>In seconds. Dialogs no longer wait for a cloud that has failed until the last hopeful one.</summary>
    const float FirstRetry = 0.5f, LastHopefulRetry = 8, LongestRetry = 60;

    const float SecondsBetweenLooks = 60;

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
        && (Instance.currentCloudSaveState == CloudSaveState.ShowConflictDialog || Instance.m_hasMissedCloud && IsCloudExpected);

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
        bool mayAsk = IsBehind || !callFromResync;
        if (!mayAsk && !CloudStore.IsMainValueChange())
            yield break;
        CloudStore.ReturnState download = default;
        yield return Download(result => download = result);

        if (download == CloudStore.ReturnState.Success && mayAsk && !m_hasMissedCloud && IsConflict())
        {
            // Before the menu opens, so that no gift is claimed on a save that is about to go.
            if (GameState.GetMode() == GameState.Mode.Undefined && HasNothingToChoose())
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
            yield return LetPlayerChoose();
            yield break;
        }

        Dialog_CloudConflict.Instance.Dismiss();
        if (!MenuMainMenu.Instance.IsShowing || !CloudStore.CurrentCloudData.MainValue.SequenceEqual(shown))
        {
            yield return Wait.Until(() => Dialog_CloudConflict.Instance.IsHidden);
            yield return Synchronise();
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

    /// <summary>A save that was given up on another device does not undo that by itself, even if it holds more of everything.</summary>
    static bool IsConflict()
        => !SavePast.Contains(CloudStore.CurrentCloudData)
            && (CloudStore.HasCloudGoneOn()
                || DialogContent_CloudConflict.Instance.BuildListsCheckIfShouldDisplay()
                || SavePast.IsGivenUpFor(CloudStore.CurrentCloudData));

    /// <summary>
    /// The player takes turns between two devices, or has done nothing here since the last upload and would lose nothing. A new account's
    /// save is taken over too, unless that would cost anything.
    /// </summary>
    static bool HasNothingToChoose()
    {
        if (CloudStore.HasCloudGoneOn())
            return true;
        bool holdsMore = HoldsMoreThanCloud();
        return SavePast.IsAccountNew ? !holdsMore
            : CloudStore.IsUntouched() && DialogContent_CloudConflict.Instance.GetGeneratedBenefitList_Local().Count == 0;
    }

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

    /// <summary>
    /// The game may lie open on the menu while the player goes on with another device. Without following, he would come back to the old
    /// save, play on, and have two.
    /// </summary>
    IEnumerator FollowOtherDevices()
    {
        while (true)
        {
            double next = Time.RealNow + SecondsBetweenLooks;
            yield return Wait.Until(
                () => Time.RealNow > next && currentCloudSaveState == CloudSaveState.Complete && !IsBehind && IsCloudExpected && IsAtRest);
            yield return Download(null);

            // A device that has followed sends the same save once more. Two open ones would else follow each other for ever.
            bool isOther = !m_hasMissedCloud && !SavePast.Contains(CloudStore.CurrentCloudData);

            // Who has pressed Play meanwhile would else send his next run over it.
            m_hasMissedCloud |= isOther && !IsAtRest;
            if (isOther && IsAtRest && CloudStore.HasCloudGoneOn())
                yield return CloudStore.LoadGameFromCloud(EndConflict);
            else
                CloudSaveComplete();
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

    /// <summary>Asks on the main menu when nothing is in the way, and about what the cloud holds then: the other device may go on meanwhile.</summary>
    IEnumerator LetPlayerChoose(bool isPostponed = false)
    {
        // A late answer finds the main menu open already.
        bool isOnMenu = !isPostponed && MenuMainMenu.Instance is { IsShowing: true };
        currentCloudSaveState = isOnMenu ? CloudSaveState.ShowConflictDialog : CloudSaveState.WaitShowConflictDialog;
        if (isOnMenu && DialogQueue.IsGoodMoment)
        {
            if (HasNothingToChoose())
                yield return CloudStore.LoadGameFromCloud(EndConflict);
            else
                Dialog_CloudConflict.Display();
            yield break;
        }
        yield return Wait.Until(() => currentCloudSaveState != CloudSaveState.WaitShowConflictDialog);
        yield return Wait.Until(
            () => currentCloudSaveState != CloudSaveState.ShowConflictDialog || MenuMainMenu.Instance.IsShowing && DialogQueue.IsGoodMoment);
        if (currentCloudSaveState == CloudSaveState.ShowConflictDialog)
            StartRoutine(Synchronise());
    }

    void EndConflict()
    {
        EventDispatch.GenerateEvent("CloudConflictResolved");
        CloudSaveComplete();
        MenuMainMenu.Instance.UpdateTututorialSystemUi();
    }

    IEnumerator Synchronise()
    {
        m_hasMissedCloud = true;
        if (SavePast.IsAccountNew)
            yield return TakeSaveOfAccount();
        else
            StartRoutine(SilenceSyncData(callFromResync: false));
    }

    /// <summary>The device plays for another account now. Its save replaces this one, and the player is asked when that would cost anything.</summary>
    IEnumerator TakeSaveOfAccount()
    {
        CloudStore.ReturnState download = default;
        yield return Download(result => download = result);

        if (m_hasMissedCloud)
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
