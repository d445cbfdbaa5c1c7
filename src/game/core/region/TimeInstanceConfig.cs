namespace Farlane.Game;

public sealed class TimeInstanceConfig : MonoSingleton<TimeInstanceConfig>
{
    /// <summary>Hours by which the days of this region begin before those of UTC.</summary>
    public double offsetHourConfig => BuildRegionConfig.Current.Time.offsetHourConfig;
}
