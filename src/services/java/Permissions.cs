/*
 * Answers permission requests according to two switches, and keeps granted codes in the
 * preferences. Request and RequestNotifications both go through Decide, which calls its callback
 * now, on a button or after a wait; the callback then sends the result to the game. The settings
 * window writes to the same stored codes but sends no message, so the game sees a change there
 * only when it next asks.
 */
namespace Farlane.Services;

/// <summary>The platform's permissions, and its question about notifications. Every request gets exactly one answer.</summary>
public sealed class Permissions
{
    const string Receiver = "ZVAndroidPermissionsManager", NotificationReceiver = "RemoteNotificationPermissions";
    const string GrantedPreference = "GrantedPermissions";

    static readonly string[] s_manners = ["grant", "ask", "deny", "silent"];

    /// <summary>As a phone shows them: each stands for one or two of the game's codes.</summary>
    static readonly (string TextId, int[] Codes)[] s_groups =
    [
        ("PLATFORM_STORAGE", [8, 9]),
        ("PLATFORM_CAMERA", [1]),
        ("PLATFORM_ACCOUNTS", [2]),
        ("PLATFORM_LOCATION", [3, 4]),
        ("PLATFORM_MICROPHONE", [5]),
        ("PLATFORM_PHONE", [6]),
        ("PLATFORM_SENSORS", [7]),
    ];

    readonly LocalBridge m_bridge;
    readonly PlatformWindows m_windows;
    readonly Setting<string> m_permissionManner;
    readonly Setting<string> m_notificationManner;
    /// <summary>
    /// Codes refused since the start of the game. They are not stored, and a later grant does not
    /// remove them.
    /// </summary>
    readonly HashSet<int> m_refusedBefore = [];
    bool m_hasRefusedNotifications;

    internal Permissions(LocalServices services)
    {
        m_bridge = services.Bridge;
        m_windows = services.Windows;
        m_permissionManner = services.Switches.Choice("bridge.permission", "grant", s_manners, "The answer to a request for a permission");
        m_notificationManner = services.Switches.Choice("bridge.notifications", "grant", s_manners, "The answer about notifications");

        m_bridge.Class(LocalBridge.Plugin + "ZVPermissionsManager")
            .Accepts("SetDebugging")
            .Does("DebugLog", arguments => Log.Info($"{arguments[0]}"))
            .Does("OpenPermissionSettings", _ => ShowSettings())
            .Does("RequestPermissions", arguments => Request((int[])arguments[1]!, wantsDialog: (bool)arguments[2]!))
            .Answers("IsPermissionGranted", arguments => Granted.Contains((int)arguments[1]!));
        m_bridge.Class(GlobalPlugin.Global).Does("ZVRequestNotificationPermissions", _ => RequestNotifications());
    }

    /// <summary>
    /// True until a request is refused, so also before the first one.
    /// </summary>
    public bool AllowsNotifications => !m_hasRefusedNotifications;

    /// <summary>A device remembers them between starts of the game.</summary>
    static IEnumerable<int> Granted
    {
        // Read anew at each use. Without a stored text the split gives one empty piece, which
        // becomes 0; the setter drops zeros, so adding 8 to nothing stores "8".
        get => (Preferences.Text(GrantedPreference) ?? "").Split(',').Select(code => int.TryParse(code, out int number) ? number : 0);
        set => Preferences.Set(GrantedPreference, string.Join(',', value.Where(code => code != 0)));
    }

    static void Set(int[] codes, bool isGranted) => Granted = isGranted ? Granted.Union(codes) : Granted.Except(codes);

    void Request(int[] codes, bool wantsDialog)
    {
        // Codes that are all granted already are confirmed without asking, even if the manner is
        // "deny". An empty request counts as such too.
        string manner = codes.All(Granted.Contains) ? "grant" : m_permissionManner.Value;
        IEnumerable<string> names = s_groups.Where(group => group.Codes.Intersect(codes).Any()).Select(group => PlatformWindow.Translate(group.TextId));
        // The manner "silent" ends as a refusal, but without the dialog messages that would follow
        // one.
        Decide(manner, string.Join(", ", names), isGranted => Answer(codes, isGranted, wantsDialog && manner != "silent"));
    }

    void Answer(int[] codes, bool isGranted, bool wantsDialog)
    {
        // A refusal takes nothing away: codes granted earlier stay granted.
        if (isGranted)
            Set(codes, isGranted: true);
        // 0 means granted and 1 refused. If 8 was granted before and a request for 8 and 1 is
        // refused, the game gets "8:0,1:1".
        string results = string.Join(',', codes.Select(code => $"{code}:{(Granted.Contains(code) ? 0 : 1)}"));
        m_bridge.Send(Receiver, "PermissionRequestCallbackFromNative", results);
        foreach (int code in codes.Except(Granted))
        {
            // Recorded even if no dialog is wanted, so a silent refusal counts as the first.
            // Refusing code 1 twice with dialogs sends the retry message, then the one about the
            // app settings.
            bool isFirstRefusal = m_refusedBefore.Add(code);
            if (wantsDialog)
                m_bridge.Send(Receiver, isFirstRefusal ? "DialogRetryRequestCallbackFromNative" : "DialogAppSettingsRequestCallbackFromNative", $"{code}");
        }
    }

    void RequestNotifications() => Decide(m_notificationManner.Value, PlatformWindow.Translate("PLATFORM_NOTIFICATIONS"), AnswerNotifications);

    void AnswerNotifications(bool isGranted)
    {
        m_hasRefusedNotifications = !isGranted;
        m_bridge.Send(NotificationReceiver, isGranted ? "OnAcceptedPermissions" : "OnDismissedPermissions");
    }

    /// <summary>
    /// "grant" and "deny" call back before this method returns, "ask" when a button is pressed, and
    /// "silent" with a refusal once the usual patience has passed.
    /// </summary>
    void Decide(string manner, string subject, Action<bool> answer)
    {
        if (manner == "ask")
            m_windows.Open("permission", leavingButton: "Deny").Write("Title", subject).On("Allow", () => answer(true)).On("Deny", () => answer(false));
        else if (manner == "silent")
            m_bridge.After(SdkRequests.UsualPatience, () => answer(false));
        else
            answer(manner == "grant");
    }

    void ShowSettings()
    {
        PlatformWindow window = m_windows.Open("permission_settings", leavingButton: "Close").On("Close");
        SceneObject list = window.Part<Layout>("Content").Object;
        foreach ((string textId, int[] codes) in s_groups)
        {
            SceneObject row = Assets.Load<SceneObject>("platform/windows/toggle_row").Copy(list);
            row.Name = textId;
            row.Need<Text>(Reach.Children).Id = textId;
            Toggle toggle = row.Need<Toggle>(Reach.Children);
            // A group shows as on if any of its codes is granted. The state is set before the
            // handler is added, so showing a half-granted group does not store its other code.
            toggle.IsOn = codes.Any(Granted.Contains);
            // Switches all codes of the group together and stores them at once: storage off
            // removes 8 and 9.
            toggle.OnChange.Add(isOn => Set(codes, isOn));
        }
    }
}
