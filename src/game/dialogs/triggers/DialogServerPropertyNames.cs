namespace Farlane.Game;

/// <summary>The keys under a trigger's root in the server's flags.</summary>
public static class DialogServerPropertyNames
{
    public const string KillSwitch = "KillSwitch";
    public const string AllowInFTUE = "AllowInFTUE";
    public const string TriggersToAdd = "TriggersToAdd";
    public const string TriggersToRemove = "TriggersToRemove";
    public const string TimesToShow = "TimesToShow";
    public const string MinRunCount = "MinRunCount";
    public const string IntervalInRuns = "IntervalInRuns";
    public const string IntervalInDays = "IntervalInDays";
    public const string IntervalInHours = "IntervalInHours";
    public const string InitialIntervalInHours = "InitialIntervalInHours";
    public const string IntervalInMinutes = "IntervalInMinutes";
    public const string StartingDate = "StartingDate";
    public const string EndingDate = "EndingDate";
    public const string MinRunsToday = "MinRunsToday";
    public const string MinRunsSession = "MinRunsSession";
    public const string FacebookLogin = "FacebookLogin";
    public const string InternetConnection = "InternetConnection";
    public const string PlatformsDisabled = "PlatformsDisabled";
}
