using static Farlane.Game.PlayerStats.DistanceNames;
using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

/// <summary>The statistics page: the best run and all runs together.</summary>
public sealed class StatsUI_PageContent : MenuRoot
{
    const int TenthsOfASecond = 10;

    // Read by bindings.
    public string m_bestScore = "";
    public string m_bestRunDistance = "";
    public string m_bestRingsBanked = "";
    public string m_bestRingStreaks = "";
    public string m_bestEnemiesKilled = "";
    public string m_bestEnemyCombo = "";
    public string m_totalTimePlayed = "";
    public string m_totalRuns = "";
    public string m_totalRingsBanked = "";
    public string m_totalDistance = "";
    public string m_totalXP = "";

    long m_minutesShown;

    public override void Show(object? parameters)
    {
        m_bestScore = LanguageUtils.FormatNumber(PlayerStats.GetLongStat(PlayerStats.LongStatNames.Score_Run_Best));
        m_bestRunDistance = Distance(Distance_Run_Best);
        m_bestRingsBanked = Number(RingsBanked_Run_Best);
        m_bestRingStreaks = Number(RingStreaks_Run_Best);
        m_bestEnemiesKilled = Number(Enemies_Run_Best);
        m_bestEnemyCombo = Number(EnemyStreaks_Run_Best);
        m_totalRuns = Number(NumberOfRuns_Total);
        m_totalRingsBanked = Number(RingsBanked_Total);
        m_totalDistance = Distance(DistanceRun_Total);
        m_totalXP = LanguageUtils.FormatNumber(XpSystem.XpAmount);
        m_minutesShown = -1;
        SetPlayedTime();
        base.Show(parameters);
    }

    protected override void Step()
    {
        if (IsShowing)
            SetPlayedTime();
    }

    static string Number(PlayerStats.StatNames name) => LanguageUtils.FormatNumber(PlayerStats.GetStat(name));

    static string Distance(PlayerStats.DistanceNames name)
        => $"{LanguageUtils.FormatNumber((long)PlayerStats.GetDistance(name))} {QVLanguage.Strings.GetString("STATS_DISTANCE")}";

    void SetPlayedTime()
    {
        TimeSpan total = TimeSpan.FromSeconds(PlayerStats.GetStat(TimePlayed_Total) / TenthsOfASecond + (long)PlayerStats.GetSecondsFromLastSaved());
        if ((long)total.TotalMinutes == m_minutesShown)
            return;
        m_minutesShown = (long)total.TotalMinutes;
        m_totalTimePlayed = total switch
        {
            { Days: > 0 } => QVLanguage.Strings.Format("STATS_TIME_DAYS_HOURS", total.Days, total.Hours),
            { Hours: > 0 } => QVLanguage.Strings.Format("STATS_TIME_MINUTES_HOURS", total.Hours, total.Minutes),
            _ => QVLanguage.Strings.Format("STATS_TIME_MINUTES", total.Minutes),
        };
    }
}
