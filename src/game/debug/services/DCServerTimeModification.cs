namespace Farlane.Game;

/// <summary>Moves the clock of the local servers by hours, to try what is daily or timed.</summary>
public sealed class DCServerTimeModification : Component
{
    const int HoursADay = 24;

    /// <summary>Added by these buttons since the game started.</summary>
    public static int HoursToAddToServerTime { get; private set; }

    public string m_HoursToAdd => $"{HoursToAddToServerTime}";

    public void DecreaseHours() => Add(-1);

    public void IncreaseHours() => Add(1);

    public void Add24Hours() => Add(HoursADay);

    static void Add(int hours)
    {
        if (Loop.Doors.Platform.Sdk<ISwitchboard>()?.Set("clock.offset", $"{hours:+0;-0}h") is { } problem)
        {
            Log.Warning(problem);
            return;
        }
        HoursToAddToServerTime += hours;

        // Connecting anew fetches the time now, not at the next sync.
        API.Instance?.Disconnect();
    }
}
