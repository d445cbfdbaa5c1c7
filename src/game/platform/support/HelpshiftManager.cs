namespace Farlane.Game;

/// <summary>The support desk: its questions and answers, and the count of its unread messages. The SDK finds this object by name.</summary>
public sealed class HelpshiftManager : MonoSingleton<HelpshiftManager>
{
    const float MinTimeBetweenCheckLoad = 20;

    /// <summary>A push token that came before the SDK was installed.</summary>
    static string tokenDevice = "";

    ISupportDesk? support;
    double lastTimeCheck;

    public int unreadMessengerCount { get; private set; }

    /// <summary>Before the scene's own is there, a bare one that can only keep a token.</summary>
    public static HelpshiftManager GetInstance() => Instance.Exists ? Instance : new HelpshiftManager();

    public void RefreshGetUnreadMess(bool isGetsever)
    {
        support?.RequestUnreadCount(isGetsever);
        lastTimeCheck = Time.Now;
    }

    public void didReceiveUnreadMessagesCount(string count)
    {
        unreadMessengerCount = int.TryParse(count, out int number) ? Math.Max(number, 0) : 0;
        if (MenuOptionsPanel.Instance.Exists)
            MenuOptionsPanel.Instance.RefreshAllAlerts(unreadMessengerCount);
        if (SettingsInfoManager.Instance.Exists)
            SettingsInfoManager.Instance.OnUnReadSettingChanged(unreadMessengerCount);
        Log.Info($"Helpshift Unread message count : {count}");
    }

    /// <summary>Opens the questions and answers. That reads the messages, so they are counted again a second later.</summary>
    public void onCustomDataClick()
    {
        lastTimeCheck = Time.Now - MinTimeBetweenCheckLoad + 1;
        var fields = new Dictionary<string, string[]>
        {
            ["account_id"] = ["sl", API.Instance.PlayerId ?? ""],
            ["age_id"] = ["n", $"{AgeGateController.Instance.UserAge}"],
            ["player_name"] = ["sl", PlayFabManager.LoginResult?.DisplayName ?? ""],
        };
        support?.ShowFaq(new Dictionary<string, object> { [ISupportDesk.IssueFieldsKey] = fields });
    }

    public void OnTokenReceived(string token)
    {
        support?.RegisterPushToken(token);
        tokenDevice = support is null ? token : "";
    }

    public void OnMessageReceived(IReadOnlyDictionary<string, string> data)
    {
        if (data.GetValueOrDefault("origin") == "helpshift")
            support?.HandlePush(new Dictionary<string, string>(data));
    }

    protected override void Wake()
    {
        base.Wake();
        Init();
    }

    protected override void Start() => RefreshGetUnreadMess(isGetsever: true);

    /// <summary>A run shows no badge and must not allocate, so the request waits for its end.</summary>
    protected override void Step()
    {
        if (Time.Now - lastTimeCheck > MinTimeBetweenCheckLoad && GameState.GetMode() != GameState.Mode.Game)
            RefreshGetUnreadMess(isGetsever: true);
    }

    void Init()
    {
        support = Loop.Doors.Platform.Sdk<ISupportDesk>();
        if (support is null)
            return;

        // A deployment names its own in the settings; the defaults have the right form and mean nothing.
        string apiKey = GameSettings.Text("support", "apiKey") ?? new string('0', 32);
        string domainName = GameSettings.Text("support", "domainName") ?? "support.farlane.test";
        string appId = GameSettings.Text("support", "appId") ?? "farlane_platform_00000000000000001-000000000000001";
        support.Install(apiKey, domainName, appId, getInstallConfig());
        support.RegisterCallbacks();
        RefreshGetUnreadMess(isGetsever: true);
        if (tokenDevice != "")
            OnTokenReceived(tokenDevice);
    }

    static Dictionary<string, object> getInstallConfig() => new()
    {
        [ISupportDesk.ReceiverKey] = "background_image",
        ["enableInAppNotification"] = "yes",
        ["enableDefaultFallbackLanguage"] = "yes",
        ["disableEntryExitAnimations"] = "no",
        ["enableInboxPolling"] = "no",
        ["enableLogging"] = "yes",
        ["enableAutomaticThemeSwitching"] = "yes",
        ["screenOrientation"] = -1,
        ["supportedFileFormats"] = (string[])["token"],
    };
}
