namespace Farlane.Game;

/// <summary>Stands in: the time of day, which moves on at each spring.</summary>
public sealed class DayNightController : MonoSingleton<DayNightController>
{
    public enum TimeOfDay
    {
        day,
        sunset,
        night,
        sunrise,
    }

    public void ForceNextTimeOfDay(TimeOfDay timeOfDay)
    {
    }
}
