namespace Farlane.Game;

/// <summary>What the game says it runs on, whatever it really runs on: servers know bundles and live events for this platform only.</summary>
public static class Platform
{
    public const string Name = "android";
    public const string Store = "google";

    /// <summary>The setting "platform": "iphone" brings that platform's rules for children, such as the parental gate.</summary>
    public static bool IsIPhone => GameSettings.Text("platform") == "iphone";

    /// <summary>False when the game was started without servers and SDKs.</summary>
    public static bool HasServices => Loop.Doors.Platform is not NoPlatform;

    public static string PlatformPostFix() => " - Android";
}
