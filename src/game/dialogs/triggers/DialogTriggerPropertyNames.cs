/*
 * Maps trigger names to the constraint classes behind them. It also names the request event and
 * lets server data be read for a component that may be null. NumberOfRuns, MinimumRunsSession and
 * MinimumRunsToday lead to classes that all report TriggerConditions.NumberOfRuns, so the name
 * tells them apart and the trigger type doesn't.
 */
namespace Farlane.Game;

/// <summary>The names by which the server and the bus reach the triggers.</summary>
public static class DialogTriggerPropertyNames
{
    /// <summary>
    /// DialogTriggerManager registers for this name and handles it in Event_RequestDialog, so the
    /// value and the method's name belong together.
    /// </summary>
    public const string DialogEvent = "RequestDialog";

    /// <summary>The case of a name counts.</summary>
    [Kept]
    public static readonly IReadOnlyDictionary<string, Type> s_listOfTriggerTypes = new Dictionary<string, Type>
    {
        ["DateTimeInterval"] = typeof(DialogTrigger_DateTimeConstraints),
        ["FacebookLogin"] = typeof(DialogTrigger_FacebookLoginConstraints),
        ["NumberOfImpressions"] = typeof(DialogTrigger_ImpressionConstraints),
        ["OnceDaily"] = typeof(DialogTrigger_OnceDailyConstraints),
        ["PlatformConditioned"] = typeof(DialogTrigger_PlatformConstraints),
        ["NumberOfRuns"] = typeof(DialogTrigger_RunConstraints),
        ["MinimumRunsSession"] = typeof(DialogTrigger_RunsSessionConstraints),
        ["MinimumRunsToday"] = typeof(DialogTrigger_RunsTodayConstraints),
        ["TimeInterval"] = typeof(DialogTrigger_TimeIntervalConstraints),
        ["OnceSession"] = typeof(DialogTrigger_OnceSessionConstraints),
        ["InternetConnectivity"] = typeof(DialogTrigger_InternetConnectivityConstraints),
        ["HighScore"] = typeof(DialogTrigger_HighScoreConstraints),
    };

    public static bool GetDataFromFeatureState(DialogTriggerBase? componentToParse) => componentToParse?.GetDataFromFeatureState() == true;
}
