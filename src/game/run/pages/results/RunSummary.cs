namespace Farlane.Game;

/// <summary>What the run that has just ended did besides scoring, in the place where rivals stand when there are any.</summary>
public sealed class RunSummary : Component
{
    [Authored] Text m_distance = null!;
    [Authored] Text m_enemies = null!;
    [Authored] Text m_streaks = null!;

    protected override void OnEnabled()
    {
        long metres = (long)PlayerStats.GetDistance(PlayerStats.DistanceNames.DistanceRun_Run);
        m_distance.Content = $"{LanguageUtils.FormatNumber(metres)} {QVLanguage.Strings.GetString("STATS_DISTANCE")}";
        m_enemies.Content = LanguageUtils.FormatNumber(PlayerStats.GetStat(PlayerStats.StatNames.Enemies_Run));
        m_streaks.Content = LanguageUtils.FormatNumber(PlayerStats.GetStat(PlayerStats.StatNames.RingStreaks_Run));
    }
}
