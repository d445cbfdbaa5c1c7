/*
 * Accepts the game's reports on sessions, runs, revives, the tutorial, currency and adverts.
 * StartSession is the one method with an effect: it changes static state that the class shares
 * through HaveDoneBootSessionStart and GetSessionNumber. The others read none of their arguments,
 * so they put no condition on values or on the order of calls.
 */
namespace Farlane.Game;

// Stands in: every report is taken and dropped, since there are no handles to send records to yet.
public sealed partial class GameAnalytics
{
    public void StartSession()
    {
        HaveDoneBootSessionStart = true;
        // The counter starts at 0, so the first session is number 1 and the next one 2. Each call
        // counts, even if no EndSession came between.
        m_sessionNumber++;
    }

    public void NotifyLoadScreen(LoadingScreenProperties screen, float seconds, bool initialLoad) { }
    public void InitialBoot() { }
    public void OpenLog() { }
    public void RepeatOpenLog(string totalOpen) { }
    public void GameUpdated(bool isFirstInstall) { }
    /// <summary>
    /// Leaves HaveDoneBootSessionStart and the session number as they are, so both still describe
    /// the last session started.
    /// </summary>
    public void EndSession() { }
    public void SessionEnded(string sessionLength, string sessionLengthTotal) { }
    public void AgeGateDialogShown(string dialogOption) { }
    public void AgeGateDataSubmitted() { }

    public void OnGameStart(float timeStart) { }
    public void RunStart(Characters.Type character) { }
    public void PlayerDeath(string reason) { }
    public void EndRun(string runStatus) { }
    public void OnGameEnd(int timeRetry, float timeOver, int score) { }
    public void ScoreChange(string titleScore, string score) { }
    public void GameFinishLogScore(string title) { }
    public void RepeatPlayLog(string totalRun) { }

    public void FreeReviveUsed() { }
    public void VideoReviveUsed() { }
    public void PaidReviveUsed() { }
    public void NewReviveScreenShown(bool isSuccess, string dialogType, string dialogMilestone, float dialogProgress, bool freeReviveAvailable, string freeReviveType) { }

    /// <summary>
    /// The array is neither kept nor changed, so the caller may go on using it.
    /// </summary>
    public void TutorialProgress(int[] tutorialCounts, int previousSection, float deceleration, float totalTime) { }
    public void TutorialProgressSkorrinJump(float deceleration) { }
    public void FtueEvent(string stepName) { }
    public void FtueRunStarted() { }
    public void FtueRunFinished() { }
    public void FtueFirstReviveScreen() { }
    public void LogTutorialComplete() { }

    public void eventnewRingsBenefitGranted(int qty) { }
    public void eventnewVornBenefitGranted(int qty, RingsRecievedReason reason) { }
    public void CharacterUpgraded(string upgrade, string character, string level, string xpAwarded) { }
    /// <summary>
    /// Takes the two values that the record AnalyticMetaData.GetWumCoin holds besides PlayerID, the
    /// amount already as text.
    /// </summary>
    public void GetWumCoin(string inSource, string inAmout) { }
    public void SpentWumCoin(string inItemName, string inAmout) { }
    public void GetWumCash(string inSource, string inAmout) { }
    public void SpentWumCash(string inItemName, string inAmout) { }

    public void WatchAdsFreeRevive() { }
    public void WatchAdsDoubleCoin() { }
    public void WatchAdsFreeCoin() { }
    public void newNativeAdsEvent(string adstatus, string eventType) { }
}
