namespace Farlane.Game;

public sealed class TimeInstanceConfig : MonoSingleton<TimeInstanceConfig>
{
    const double MostHours = 24;

    /// <summary>Hours by which the days of this region begin before those of UTC.</summary>
    public double offsetHourConfig => Math.Clamp(BuildRegionConfig.Current.Time.offsetHourConfig, -MostHours, MostHours);
}
