namespace Farlane.Game;

/// <summary>The platform's general services. What the platform throws reaches the caller.</summary>
public static class ZVPlugin
{
    public const string GlobalClass = Package + "ZVGlobal";
    public const string ApplicationId = "net.nuvari.kelda";
    public const string Package = ApplicationId + ".plugin.";

    public static string StorePage => $"{UrlConfig.GetStoreWebHost()}/store/apps/details?id={ApplicationId}";

    static IPlatformBridge Bridge => Loop.Doors.Platform;

    // Moments of the game's life that this platform's plug-in has no use for.
    public static void Init() { }
    public static void OnActivate() { }
    public static void OnDeactivate() { }

    /// <summary>A folder of the files door, as is the next.</summary>
    public static string GetInternalStoragePath() => Ask("GetInternalStoragePath") ?? "user";

    public static string GetExternalStoragePath() => Ask("GetExternalStoragePath") ?? "user/backup";

    /// <summary>The address with which the game was started.</summary>
    public static string GetStoredURL() => Ask("GetStoredURL") ?? "";

    /// <summary>The three letters of the machine's country.</summary>
    public static string? GetISOLocale() => Ask("GetISOLocale_ThreeDigit");

    /// <summary>The system's language as a culture id.</summary>
    public static string? GetPreferredLanguage() => Ask("GetPreferredLanguage");

    public static bool IsNetworkConnected() => Internet.ConnectionAvailable();

    public static void SetToken(string TokenName, string TokenValue) => Bridge.Call(Package + "TokenMap", "AddToken", TokenName, TokenValue);

    public static void SetPushSoundTestValue(bool isCustom) => Bridge.Call(GlobalClass, "SetPushSoundTestValue", isCustom);

    public static void DisplayUIAlertView(string Title, string Message, string btnTitle)
        => Bridge.Call(Package + "ZVAlertView", "Display", Title, Message, btnTitle);

    public static void LogNative(string message) => Bridge.Call(GlobalClass, "LogFromMotraToLogCat", message);

    public static void RequestNotificationPermissions() => Bridge.Call(GlobalClass, "ZVRequestNotificationPermissions");

    public static void CopyToClipboard(string text) => App.Clipboard = text;

    public static void OpenRatePage() => ZVWebView.OpenWebWindow(StorePage);

    /// <summary>Tells false when nothing was written. The name comes from a server, so one that would lead elsewhere is refused.</summary>
    public static void SaveTextureToPhotoAlbum(Texture textureToSave, string wallpaperName, Action<bool> tell) => textureToSave.EncodePngSoon(picture =>
    {
        string? folder = Ask("FindWallpaperSaveDir");
        string name = wallpaperName.Replace("_ipad", "").Trim();
        bool isPlain = name.Length > 0 && !name.AsSpan().ContainsAny(@"/\:");
        if (folder is null || !isPlain)
        {
            Finish(null);
            return;
        }
        string path = $"{folder}{name}.png";
        Loop.Doors.Files.WriteSoon(path, picture, refusal =>
        {
            if (refusal is not null)
                Log.Warning($"{path} could not be written: {refusal.Message}");
            Finish(refusal is null ? path : null);
        });

        void Finish(string? saved)
        {
            object? isAmongPictures = Bridge.Call(GlobalClass, "UpdateWallpaperMedia", saved);
            tell(saved is not null && isAmongPictures is not false);
        }
    });

    static string? Ask(string method) => Bridge.Call(GlobalClass, method) is string { Length: > 0 } answer ? answer : null;
}
