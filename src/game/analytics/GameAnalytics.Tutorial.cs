namespace Farlane.Game;

// Stands in: every report is taken and dropped, since there are no handles to send records to yet.
public sealed partial class GameAnalytics
{
    public void TutorialProgress(int[] tutorialCounts, int previousSection, float deceleration, float totalTime) { }
    public void TutorialProgressSkorrinJump(float deceleration) { }
    public void FtueEvent(string stepName) { }
    public void FtueRunStarted() { }
    public void FtueRunFinished() { }
    public void FtueFirstReviveScreen() { }
    public void LogTutorialComplete() { }
}
