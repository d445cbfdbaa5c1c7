namespace Farlane.Game;

// Stands in: every report is taken and dropped, since there are no handles to send records to yet.
public sealed partial class GameAnalytics
{
    public void StartSession()
    {
        HaveDoneBootSessionStart = true;
        m_sessionNumber++;
    }

    public void NotifyLoadScreen(LoadingScreenProperties screen, float seconds, bool initialLoad) { }
    public void InitialBoot() { }
    public void OpenLog() { }
    public void RepeatOpenLog(string totalOpen) { }
    public void GameUpdated(bool isFirstInstall) { }
    public void EndSession() { }
    public void SessionEnded(string sessionLength, string sessionLengthTotal) { }
    public void AgeGateDialogShown(string dialogOption) { }
    public void AgeGateDataSubmitted() { }
}
