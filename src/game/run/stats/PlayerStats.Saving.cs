/*
 * Copies the counters to PropertyStore.characterSave.playerStats when a save is requested, and
 * back when one has been loaded. Entries are keyed by the text of the enum names, and names ending
 * in _Run are left out both ways. Loading fills the counters, then the dates, and then begins a
 * new session unless the data came from the cloud. Session time reaches the total through
 * CountSessionTime, which both saving and GetTimePlayedTotal_Seconds call.
 */
using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

// The record in the character save, and the time of the session, which is counted whenever that is written.
public sealed partial class PlayerStats
{
    const string VersionProperty = "VersionID";

    double m_sessionTime;

    /// <summary>Tenths of a second of this session that the total holds already.</summary>
    int m_lastSessionTimeSaved;
    /// <summary>
    /// Set at the opening for a fresh save or a changed version. The main menu then asks for a
    /// save, and writing the record clears it.
    /// </summary>
    bool m_needsSave;

    public static float GetSecondsFromLastSaved() => (float)(Instance.m_sessionTime - (double)Instance.m_lastSessionTimeSaved / TenthsOfASecond);

    /// <summary>Whole seconds.</summary>
    public static float GetTimePlayedTotal_Seconds()
    {
        if (!Instance.Exists)
            return 0;
        Instance.CountSessionTime();
        return GetStat(TimePlayed_Total) / TenthsOfASecond;
    }

    void CountSessionTime()
    {
        // Whole tenths are taken from the full session time, so no fraction is lost between calls:
        // at 12.34 seconds with 120 tenths saved, 123 - 120 = 3 are added.
        int tenths = (int)(m_sessionTime * TenthsOfASecond);
        IncreaseStat(TimePlayed_Total, tenths - m_lastSessionTimeSaved);
        SetStat(TimePlayed_Session, tenths);
        m_lastSessionTimeSaved = tenths;
    }

    void Event_OnGameDataSaveRequest()
    {
        CountSessionTime();
        PropertyStore.CheckOrCreate(ref PropertyStore.characterSave.playerStats);
        PlayerStatsSave save = PropertyStore.characterSave.playerStats;
        foreach (StatNames name in Lasting<StatNames>())
            save.m_trackedStats[$"{name}"] = s_currentStats[name];
        foreach (LongStatNames name in Enum.GetValues<LongStatNames>())
            save.m_trackedLongStats[$"{name}"] = s_currentStats[name];
        foreach (DistanceNames name in Lasting<DistanceNames>())
            save.m_trackedDistances[$"{name}"] = s_currentStats[name];
        foreach (DateNames name in Enum.GetValues<DateNames>())
            save.m_trackedDates[$"{name}"] = (s_currentStats[name] - DateTime.UnixEpoch).TotalSeconds;
        save.version = VersionIdentifiers.Current;
        PropertyStore.Store(VersionProperty, VersionIdentifiers.Current);
        m_needsSave = false;
    }

    void Event_OnGameDataLoaded(ActiveProperties activeProperties)
    {
        PlayerStatsSave? save = PropertyStore.characterSave.playerStats;
        if (save is not null)
            LoadCounters(save);
        // DefaultDate asks whether NumberOfSessions_Total is 0, so the dates come after the
        // counters are loaded and before this session is counted.
        foreach (DateNames name in Enum.GetValues<DateNames>())
            SetDate(name, SavedDate(save, name) ?? DefaultDate(name));

        // The cloud's copy arrives in a session that has been counted.
        if (activeProperties.IsFromRemote)
            return;
        // The save holds the _Session counters too, so those of the last session have just been
        // loaded and must go.
        ZeroAllEndingIn("_Session");
        Count(NumberOfSessions_Total);
        ReportOpening(activeProperties);
    }

    void Event_MainMenuActive()
    {
        if (m_needsSave)
            PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    static IEnumerable<TName> Lasting<TName>() where TName : struct, Enum => Enum.GetValues<TName>().Except(EndingIn<TName>("_Run"));

    /// <summary>
    /// A name that the save does not hold gets 0. The _Run counters are not touched, so a load
    /// leaves them as they are.
    /// </summary>
    static void LoadCounters(PlayerStatsSave save)
    {
        foreach (StatNames name in Lasting<StatNames>())
            s_currentStats[name] = save.m_trackedStats.GetValueOrDefault($"{name}");
        foreach (LongStatNames name in Enum.GetValues<LongStatNames>())
            s_currentStats[name] = save.m_trackedLongStats.GetValueOrDefault($"{name}");
        foreach (DistanceNames name in Lasting<DistanceNames>())
            s_currentStats[name] = save.m_trackedDistances.GetValueOrDefault($"{name}");

        // The same as the high score, which alone travels between devices.
        s_currentStats[LongStatNames.Score_Run_Best] = PropertyStore.characterSave.scoreTracker.highestScore;
    }

    static DateTime? SavedDate(PlayerStatsSave? save, DateNames name)
    {
        if (save is null || !save.m_trackedDates.TryGetValue($"{name}", out double seconds))
            return null;
        // Reckoned in double, so that an absurd number fails the range check instead of
        // overflowing. DateTime.MinValue comes out as 0 ticks and passes; out of range means null,
        // for which the caller puts in the default.
        double ticks = DateTime.UnixEpoch.Ticks + Math.Round(seconds) * TimeSpan.TicksPerSecond;
        return ticks >= 0 && ticks < DateTime.MaxValue.Ticks ? new DateTime((long)ticks) : null;
    }

    // The starter pack is for new players only.
    static DateTime DefaultDate(DateNames name)
    {
        // With yesterday as the last day played, a run on the same day finds no gap in CountDay.
        if (name != DateNames.StarterPackDate)
            return Today.AddDays(-1);
        return GetStat(NumberOfSessions_Total) == 0 ? DCTime.GetCurrentTime() : DateTime.MinValue;
    }

    void ReportOpening(ActiveProperties activeProperties)
    {
        if (PropertyStore.freshSaveGame)
        {
            GameAnalytics.Instance.InitialBoot();
            GameAnalytics.Instance.OpenLog();
            m_needsSave = true;
        }
        else if (activeProperties.GetString(VersionProperty) != VersionIdentifiers.Current)
        {
            GameAnalytics.Instance.GameUpdated(false);
            m_needsSave = true;
        }
        if (GetStat(NumberOfSessions_Total) > 1)
            GameAnalytics.Instance.RepeatOpenLog($"{GetStat(NumberOfSessions_Total)}");
    }
}
