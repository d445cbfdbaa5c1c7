namespace Farlane.Game;

/// <summary>Stands in: the backend client. Without one, the server's clock is the machine's.</summary>
public sealed class API
{
    public static API? Instance => null;

    public string PlayerId => "";
    public string DeviceId => "";

    /// <summary>Whole seconds since 1970.</summary>
    public static long Time => Utilities.ToUnixTime(Engine.Time.UtcNow) / 1000;

    public static DateTime DateTime => DateTime.UnixEpoch.AddSeconds(Time);
}
