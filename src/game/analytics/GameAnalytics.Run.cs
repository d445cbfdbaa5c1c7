namespace Farlane.Game;

// Stands in: every report is taken and dropped, since there are no handles to send records to yet.
public sealed partial class GameAnalytics
{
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
}
