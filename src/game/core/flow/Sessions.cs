namespace Farlane.Game;

/// <summary>Counts the player's sessions, and saves whenever one ends.</summary>
public sealed class Sessions : Component
{
    const int TenthsOfASecond = 10;

    protected override void Start()
    {
        EventDispatch.RegisterInterest("SessionStarted", this);
        LoadEvent.RegisterInterest(this, LoadEvent.Dependency.PlayerStats);
    }

    protected override void OnAppPaused(bool isPaused)
    {
        if (isPaused)
        {
            PropertyStore.Save(PropertyStore.SaveMode.Immediate);
            GameAnalytics.Instance.EndSession();
        }
        else if (GameAnalytics.HaveDoneBootSessionStart)
            GameAnalytics.Instance.StartSession();
    }

    protected override void OnAppQuit()
    {
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        int secondsInAll = PlayerStats.GetStat(PlayerStats.StatNames.TimePlayed_Total) / TenthsOfASecond;
        GameAnalytics.Instance.SessionEnded($"{(int)Time.RealNow}", $"{secondsInAll}");
    }

    // No desktop announces a session, so the first load stands for it.
    void Event_OnGameDataLoaded(ActiveProperties activeProperties)
    {
        if (!PropertyStore.IsSaveGameLoaded())
            Event_SessionStarted();
    }

    void Event_SessionStarted() => PlayerStats.IncreaseStat(PlayerStats.StatNames.NumberOfGamingSessions_Total, 1);
}
