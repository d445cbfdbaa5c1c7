namespace Farlane.Game;

/// <summary>Events for the log host from outside the hub. The operations for a push service do nothing: the game has none that takes tags.</summary>
public static class ZVAnalytics
{
    static readonly Dictionary<string, string> data = [];

    /// <summary>Kept until the next event is logged.</summary>
    public static void AddParameter(string key, string value) => data[key] = value;

    public static void LogEventWithParameters(string EventName)
    {
        Analytics.Track(EventName, data);
        data.Clear();
    }

    public static void LogEvent(string EventName)
    {
        data.Clear();
        LogEventWithParameters(EventName);
    }

    /// <summary>The value travels as the name of a parameter.</summary>
    public static void LogTrackingEvent(string EventName, string Value)
    {
        AddParameter(Value, "");
        LogEventWithParameters(EventName);
    }

    public static string GetLaunchAction() => "";

    public static bool SetCustomSessionData(string Key, string Value) => true;

    public static void Start() { }
    public static void EnableMetrics(bool enableMetrics) { }
    public static void LogPushEventWithParameters(string paramName, string paramValue) { }
    public static void LogPushTagWithParameters(string paramName, string paramValue, string paramType) { }
    public static void LogPushTagWithTimestamp(string paramName) { }
    public static void UpdatePushTags() { }
    public static void DelayEventWithParameters(string EventName) { }
}
