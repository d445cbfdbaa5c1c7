namespace Farlane.Services;

/// <summary>The publisher's general plug-in: folders, the device and its country, the launch address, tokens.</summary>
public sealed class GlobalPlugin
{
    public const string Global = LocalBridge.Plugin + "ZVGlobal";

    readonly LocalServices m_services;
    readonly Setting<double> m_secondsUntilId;
    readonly Setting<string> m_country;
    readonly Setting<string> m_url;
    readonly Setting<bool> m_hasPictures;

    internal GlobalPlugin(LocalServices services)
    {
        m_services = services;
        Switchboard switches = services.Switches;
        m_secondsUntilId = switches.Field("bridge.deviceid", "ok", "ok, late SPAN or none", ReadLateness);
        m_country = switches.Field("bridge.country", switches.ByPlace("system", "USA"), "system, or three letters like USA", ReadCountry);
        m_url = switches.Field("bridge.url", "", "The address with which the game was started", text => text);
        m_hasPictures = switches.Toggle("bridge.pictures", isOn: true, "There is a folder for wallpapers");

        JavaClass global = services.Bridge.Class(Global)
            .Answers("GetStoredURL", _ => m_url.Value)
            .Answers("FindWallpaperSaveDir", _ => m_hasPictures.Value ? OfDesktop("FindWallpaperSaveDir") : null)
            .Answers("IsDevicePortrait", _ => false)
            .Answers("IsRotationLocked", _ => false)
            .Answers("GetDeviceID", _ => services.Bridge.Now >= m_secondsUntilId.Value ? Machine.Id : null)
            .Answers("GetISOLocale_ThreeDigit", _ => Country)
            .Accepts("SetPushSoundTestValue")
            .Accepts("UpdateWallpaperMedia")
            .Accepts("ZVRequestNotificationPermissions");
        foreach (string method in (string[])["GetInternalStoragePath", "GetExternalStoragePath", "GetPreferredLanguage", "LogFromMotraToLogCat", "OpenURL", "OpenURLInGameWebView"])
            global.Answers(method, arguments => OfDesktop(method, arguments));
        services.Bridge.Class(LocalBridge.Plugin + "TokenMap").Accepts("AddToken", isSecret: true);
        services.Bridge.Class(LocalBridge.Plugin + "DeviceHelper").Answers("getMACAddress", _ => "");
    }

    string? Country => m_country.Value == "system" ? OfDesktop("GetISOLocale_ThreeDigit") as string : m_country.Value;

    object? OfDesktop(string method, params object?[] arguments) => m_services.Options.Desktop.Call(Global, method, arguments);

    static double ReadLateness(string text) => text.Split(' ') switch
    {
        ["ok"] => 0,
        ["none"] => double.PositiveInfinity,
        ["late", var span] => Spans.Read(span).TotalSeconds,
        _ => throw new FormatException("ok, late SPAN or none is wanted"),
    };

    static string ReadCountry(string text)
        => text == "system" || text.Length == 3 && text.All(char.IsAsciiLetterUpper)
            ? text
            : throw new FormatException("system or three capital letters are wanted");
}
