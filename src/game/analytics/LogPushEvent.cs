namespace Farlane.Game;

/// <summary>For a button whose presses a push service shall hear of.</summary>
public sealed class LogPushEvent : Component
{
    [Authored] string Param1 = "";
    [Authored] string Param2 = "";

    public void OnClick() => ZVAnalytics.LogPushEventWithParameters(Param1, Param2);
}
