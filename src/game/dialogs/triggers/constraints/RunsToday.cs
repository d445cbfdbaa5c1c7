namespace Farlane.Game;

/// <summary>Counts a dialog's runs of "today": a span of 24 hours from its last showing, or from the first look after such a span.</summary>
sealed class RunsToday
{
    DateTime m_currentDayTracking;
    int m_runCountAtDate = -1;
    bool m_dataLoaded;

    static int TotalRuns => PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total);

    public bool HasReached(int runs)
    {
        CheckIfNewDay();
        return m_dataLoaded && TotalRuns - m_runCountAtDate >= runs;
    }

    public void Restart()
    {
        m_currentDayTracking = DCTime.GetCurrentTime();
        m_runCountAtDate = TotalRuns;
    }

    public void Save(string dialogId)
    {
        PropertyStore.Store(DialogSavePropertyNames.DialogDateTracked + dialogId, SavedDate.Write(m_currentDayTracking));
        PropertyStore.Store(DialogSavePropertyNames.RunCountAtDate + dialogId, m_runCountAtDate);
    }

    /// <summary>A day that is missing or unreadable is long past, so a new one begins.</summary>
    public void Load(ActiveProperties saved, string dialogId)
    {
        m_currentDayTracking = saved.GetDateTime(DialogSavePropertyNames.DialogDateTracked + dialogId);
        m_runCountAtDate = saved.GetIntWithDefault(DialogSavePropertyNames.RunCountAtDate + dialogId, TotalRuns);
        m_dataLoaded = true;
        CheckIfNewDay();
    }

    void CheckIfNewDay()
    {
        // Either way: a clock that ran ahead may have dated the day.
        if (Math.Abs((DCTime.GetCurrentTime() - m_currentDayTracking).TotalDays) > 1)
            Restart();
    }
}
