namespace Farlane.Game;

/// <summary>
/// The game backend, which keeps the player's name, avatar and scores. It logs in with the backend's player id after every connect.
/// A request that fails is logged, and its caller hears of it only where it passes a callback for that.
/// </summary>
public static class PlayFabManager
{
    const int UsualRows = 100;
    const string NamePreference = "Known Player Name", AvatarPreference = "Known Player Avatar";

    /// <summary>The backend's player whose login is complete or under way. Null again when it fails.</summary>
    static string? s_customId;

    /// <summary>After each completed login.</summary>
    public static event Action? OnInitialized;
    public static event Action? OnPlayerProfileChanged;

    public static bool IsLoggedIn => LoginResult is not null;

    /// <summary>A login is complete or may still complete.</summary>
    public static bool IsLoginExpected => s_customId is not null;

    /// <summary>The game backend's own id of the player.</summary>
    public static string? ID { get; private set; }
    public static BackendProfile? LoginResult { get; private set; }

    /// <summary>Without a login it is that of the last one, so that nobody loses name and face with the connection.</summary>
    public static string DisplayName => LoginResult?.DisplayName ?? Preferences.Text(NamePreference) ?? "";

    /// <inheritdoc cref="DisplayName"/>
    public static string? AvatarUrl => LoginResult?.AvatarUrl ?? Preferences.Text(AvatarPreference);

    static IGameBackend? Backend => Loop.Doors.Platform.Sdk<IGameBackend>();

    public static void FollowConnection()
    {
        API.OnConnected += Init;
        if (API.IsConnected)
            Init();
    }

    /// <summary>After a login that failed, and after the device has changed its player.</summary>
    public static void LogInIfNeeded()
    {
        if (API.Instance.IsConnect && s_customId != API.Instance.PlayerId)
            Init();
    }

    public static void Init()
    {
        if (Backend is not { } backend || API.Instance is not { AppConfig.playfab_id: { } titleId, PlayerId: { } player })
            return;
        backend.TitleId = titleId;
        backend.CollectFocusTime = false;
        backend.CollectDeviceInfo = false;
        // Who knows the whole id can log in with it.
        Log.Info($"<b>Start login to PlayFab with custom ID</b>: …{player[^Math.Min(4, player.Length)..]}");
        Login(player);
    }

    public static void Login(string id)
    {
        s_customId = id;
        Backend?.Login(id, profile => OnLoggedIn(id, profile), OnLoginError);
    }

    /// <summary>Not by the game's own chance, whose course would then hang on when the login is answered.</summary>
    public static void SetRandomAvatar() => SetAvatarUrl(Avatars.UrlOf(new Random(Time.UtcNow.GetHashCode()).Next(Avatars.Count)));

    /// <summary>The choice shows at once. The service stores it before it answers the loads that the change sets off.</summary>
    public static void SetAvatarUrl(string url)
    {
        if (LoginResult is null)
            return;
        Backend?.SetAvatar(url, () => { }, OnRequestError);
        ChangeProfile(LoginResult with { AvatarUrl = url });
    }

    public static void SetPlayerName(string name, Action? onDone, Action? onFailed = null)
        => Backend?.SetDisplayName(name, _ =>
        {
            onDone?.Invoke();
            if (LoginResult is not null)
                ChangeProfile(LoginResult with { DisplayName = name });
        }, ErrorThen(onFailed));

    public static void SetPlayerData(IReadOnlyDictionary<string, string> data, Action onDone, Action? onFailed = null)
        => Backend?.SetPlayerData(data, onDone, ErrorThen(onFailed));

    public static void GetLeaderboard(string name, int startPosition, int maxResultCount, Action<BoardPage> onLoaded, Action? onFailed = null)
        => Backend?.GetBoard(name, startPosition, maxResultCount, onLoaded, ErrorThen(onFailed));

    /// <summary>The rows around the player.</summary>
    /// <param name="version">Null is the current one.</param>
    public static void GetPlayerLeaderboardInfo(string name, int? version, int? maxResultCount, Action<BoardRow[]> onLoaded)
        => Backend?.GetBoardAround(name, version, maxResultCount, onLoaded, OnRequestError);

    // The game itself makes none of the following requests.
    public static void GetPlayerData(string[] keys, Action<Dictionary<string, string>> onLoaded)
    {
        if (LoginResult is not null)
            Backend?.GetPlayerData(LoginResult.PlayerId, keys, onLoaded, OnRequestError);
    }

    public static void GetProfile()
    {
        if (LoginResult is not null)
            Backend?.GetProfile(LoginResult.PlayerId, _ => { }, OnRequestError);
    }

    public static void GetLeaderboard(string name, Action<BoardPage> onLoaded) => GetLeaderboard(name, 0, UsualRows, onLoaded);

    public static void GetPlayerLeaderboardScore(string[] names, Action<int[]> onLoaded) => Backend?.GetStatistics(names, onLoaded, OnRequestError);

    public static void SetLeaderboardScore(string[] names, int[] scores, Action<bool> onDone)
        => Backend?.SetStatistics(names, scores, () => onDone(true), ErrorThen(() => onDone(false)));

    public static void CallCloudScript()
        => Backend?.RunScript("helloWorld", new() { ["inputValue"] = "All" }, _ => { }, error => LogError(error.Message));

    public static void GetUTC(Action<DateTime> onLoaded) => Backend?.GetTime(onLoaded, OnRequestError);

    static void OnLoggedIn(string customId, BackendProfile profile)
    {
        // The device has changed its player meanwhile, and that login is under way.
        if (customId != s_customId)
            return;
        ID = profile.PlayerId;
        if (!string.IsNullOrEmpty(profile.DisplayName))
        {
            Complete(profile);
            return;
        }
        Backend?.SetDisplayName(FirstName(customId), name =>
        {
            if (customId == s_customId)
                Complete(profile with { DisplayName = name, AvatarUrl = null });
        }, OnLoginError);
    }

    /// <summary>Everybody reads it on the boards, so it must not tell the id, with which the player logs in.</summary>
    static string FirstName(string customId) => $"Player{CRC32.Generate(customId, CRC32.Case.AsIs) % 1_000_000:000000}";

    static void Complete(BackendProfile profile)
    {
        Keep(profile);
        OnInitialized?.Invoke();
        if (string.IsNullOrEmpty(profile.AvatarUrl))
            SetRandomAvatar();
    }

    static void ChangeProfile(BackendProfile profile)
    {
        Keep(profile);
        OnPlayerProfileChanged?.Invoke();
    }

    static void Keep(BackendProfile profile)
    {
        LoginResult = profile;
        Preferences.Set(NamePreference, profile.DisplayName ?? "");
        Preferences.Set(AvatarPreference, profile.AvatarUrl ?? "");
    }

    static void OnLoginError(BackendError error)
    {
        s_customId = null;
        OnRequestError(error);
    }

    static Action<BackendError> ErrorThen(Action? onFailed) => error =>
    {
        OnRequestError(error);
        onFailed?.Invoke();
    };

    static void OnRequestError(BackendError error)
    {
        IEnumerable<string> details = error.Details?.Select(field => $"- {field.Key}{string.Concat(field.Value.Select(text => $"{text} | "))}\n") ?? [];
        LogError($"API error: {error.Endpoint}, message: {error.Message}\nDetails: {string.Concat(details)}");
    }

    /// <summary>A warning, because an error in the log is a fault of the game.</summary>
    static void LogError(string message) => Log.Warning($"<b><color=#009999>PlayFab</color> <color=red>Error</color></b>: {message}");
}
