namespace Farlane.Game;

// Stands in: every report is taken and dropped, since there are no handles to send records to yet.
public sealed partial class GameAnalytics
{
    public void WatchAdsFreeRevive() { }
    public void WatchAdsDoubleCoin() { }
    public void WatchAdsFreeCoin() { }
    public void newNativeAdsEvent(string adstatus, string eventType) { }
}
