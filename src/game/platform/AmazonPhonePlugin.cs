namespace Farlane.Game;

/// <summary>Widgets on the home screen of one kind of phone. This platform has none.</summary>
public static class AmazonPhonePlugin
{
    public static void init() { }
    public static void SetLocalisedStrings() { }
    public static void SetLocalisedStrings(long newHighScore) { }
    public static void OnAppGainedFocus() { }
    public static void OnAppTerminate() { }
}
