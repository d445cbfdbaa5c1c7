/*
 * Answers the game's calls to several Java plug-in classes from three sources: switches, fixed
 * values and the desktop. The constructor does the wiring, and the handlers read the switches only
 * when called. Permissions adds its notification request to the same class, under the name in
 * Global.
 */
namespace Farlane.Services;

/// <summary>The publisher's general plug-in: folders, the device and its country, the launch address, tokens and alerts.</summary>
public sealed class GlobalPlugin
{
    public const string Global = LocalBridge.Plugin + "ZVGlobal";

    /// <summary>
    /// Passed on to the desktop under the same name and with the same arguments.
    /// </summary>
    static readonly string[] s_leftToDesktop = ["GetInternalStoragePath", "GetExternalStoragePath", "GetPreferredLanguage", "LogFromMotraToLogCat"];

    readonly LocalServices m_services;
    /// <summary>
    /// Bridge time from which the device has an id: 0 for at once, infinity for never.
    /// </summary>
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
            .Answers("UpdateWallpaperMedia", arguments => arguments[0] is string file && PutAmongPictures(file))
            .Answers("IsDevicePortrait", _ => false)
            .Answers("IsRotationLocked", _ => false)
            .Answers("GetDeviceID", _ => services.Bridge.Now >= m_secondsUntilId.Value ? Machine.Id : null)
            .Answers("GetISOLocale_ThreeDigit", _ => Country)
            .Answers("GetCurrentLocale", _ => OfDesktop("GetCurrentLocale", Country))
            .Accepts("SetPushSoundTestValue");
        foreach (string method in s_leftToDesktop)
            global.Answers(method, arguments => OfDesktop(method, arguments));
        services.Bridge.Class(LocalBridge.Plugin + "TokenMap").Does("AddToken", TakeToken, isSecret: true);
        services.Bridge.Class(LocalBridge.Plugin + "ZVAlertView").Does("Display", ShowAlert);
        services.Bridge.Class(LocalBridge.Plugin + "DeviceHelper").Answers("getMACAddress", _ => "");
    }

    /// <summary>
    /// Null if the desktop's answer is not a string.
    /// </summary>
    string? Country => m_country.Value == "system" ? OfDesktop("GetISOLocale_ThreeDigit") as string : m_country.Value;

    object? OfDesktop(string method, params object?[] arguments) => m_services.Options.Desktop.Call(Global, method, arguments);

    /// <summary>The first token shows that the game's controller stands and can hear of the launch address.</summary>
    void TakeToken(object?[] arguments)
    {
        // Only the token named "AppVersion" sets this off, and only if a launch address is set.
        // The message carries the word "url"; the address itself is fetched with GetStoredURL.
        if (arguments[0] is "AppVersion" && m_url.Value != "")
            m_services.Bridge.Send("PlugInController", "SetDeepLinkType", "url");
    }

    void ShowAlert(object?[] arguments) => m_services.Windows.Open("alert", leavingButton: "Close")
        .Write("Title", $"{arguments[0]}")
        .Write("Text", $"{arguments[1]}")
        .Write("Label", $"{arguments[2]}")
        .On("Close");

    /// <summary>The game can only write into its profile. A script leaves the person's pictures alone.</summary>
    bool PutAmongPictures(string file)
    {
        try
        {
            // In a script the toast and the answer true still come, so the game goes the same way
            // as after a real copy.
            if (!m_services.Home.IsScripted)
                CopyToPictures(file);
            // Shown after the copy, so a failed one gives no toast, only the warning and false.
            m_services.Windows.Toast(PlatformWindow.Translate("PLATFORM_PICTURE_SAVED"), Assets.Load<Sprite>("ui/store_wallpapers"));
            return true;
        }
        catch (Exception fault) when (fault.IsFileFault())
        {
            Log.Warning($"{file} could not be put among the pictures: {fault.Message}");
            return false;
        }
    }

    static void CopyToPictures(string file)
    {
        // DoNotVerify returns the path even if the folder does not exist yet, and CreateDirectory
        // then makes it. An empty path means that the account has no such folder at all.
        string pictures = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.DoNotVerify);
        if (pictures == "")
            throw new DirectoryNotFoundException("this account has no folder for pictures");
        DirectoryInfo folder = Directory.CreateDirectory(Path.Combine(pictures, "Farlane"));
        // Only the file's own name is kept, so "a/b.png" lands as "b.png", and a picture of that
        // name already there is overwritten.
        File.WriteAllBytes(Path.Combine(folder.FullName, Path.GetFileName(file)), Loop.Doors.Files.Read(file));
    }

    /// <summary>
    /// The text is split at each blank, so the span itself must not contain one: "late" with two
    /// more words is refused like any unknown word.
    /// </summary>
    static double ReadLateness(string text) => text.Split(' ') switch
    {
        ["ok"] => 0,
        ["none"] => double.PositiveInfinity,
        ["late", var span] => Spans.Read(span).TotalSeconds,
        _ => throw new FormatException("ok, late SPAN or none is wanted"),
    };

    /// <summary>
    /// "USA" and "system" pass; "usa" and "US" throw.
    /// </summary>
    static string ReadCountry(string text)
        => text == "system" || text.Length == 3 && text.All(char.IsAsciiLetterUpper)
            ? text
            : throw new FormatException("system or three capital letters are wanted");
}
