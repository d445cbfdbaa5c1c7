using Form = System.Collections.Generic.OrderedDictionary<string, string>;

namespace Farlane.Game;

/// <summary>
/// The backend as the game sees it: it keeps one connection alive and the server's clock running. Every call answers exactly once,
/// on the main thread. What the other side does wrong is a warning in the log, since errors are faults of the game.
/// </summary>
public sealed partial class API
{
    public const int NO_CONNECTION_CODE = 99, FEATURE_DISABLE_CODE = -1, INVALID_REPLY_CODE = 402;
    public const string NO_CONNECTION_MESSAGE = "No connection", FEATURE_DISABLE_MESSAGE = "Feature is disable";

    const int SYNC_TIME_INTERVAL = 20, RECONNECT_INTERVAL = 10, LongestBackOff = 60, LongestStall = 60;
    const string API_APP_CONFIG = "/api/release/";
    const string API_DEVICE_LOGIN = "/api/device/";
    const string API_TIME = "/api/time/";
    const string API_LOGIN_GAME_SERVICE = "/api/account/google-play/";
    const string API_LOGOUT = "/api/account/logout/";

    readonly IAPIClient client;

    /// <summary>Calls that go on when the connect under way has ended, whether well or not.</summary>
    readonly List<Action> awaitingConnect = [];
    string deviceId = "", deviceInfo = "";
    string? fcmToken, playerId, scopeId, accessToken;
    int releaseId, continuousConnectErrors;
    double serverTime = Utils.UtcTimestamp, deviceTime = Utils.UtcTimestamp;
    double gameTime, nextSyncTime, nextReconnectTime, nextDropTime;
    bool connecting;

    public API(IAPIClient client)
    {
        this.client = client;
        playerId = client.LoadData("pid");
        scopeId = client.LoadData("sid");
        Instance = this;
    }

    public delegate void OnLoginDone(int resCode, string resMessage, bool accountChanged);

    /// <summary>After every successful connect. Who comes late asks <see cref="IsConnect"/> as well.</summary>
    public static event Action? OnConnected;

    /// <summary>The laptop has slept, or somebody has changed the device's clock.</summary>
    public static event Action? OnClockJumped;

    public enum Feature
    {
        IAPVerify = 1,
        CloudSave = 2,
        PayTM = 3,
    }

    /// <summary>Null until the boot has loaded its first scene.</summary>
    public static API Instance { get; private set; } = null!;

    /// <summary>There has been a connection since the start.</summary>
    public static bool IsConnected { get; private set; }

    /// <summary>Whole seconds since 1970 on the server's clock; on the device's while there is no client.</summary>
    public static long Time => Instance?.ServerTime ?? (long)Utils.UtcTimestamp;

    public static DateTime DateTime => Utils.FromTimestamp(Time);

    public long ServerTime => (long)serverTime;
    public string DeviceId => client.DeviceId;

    /// <summary>An access token is held.</summary>
    public bool IsConnect => accessToken is not null;

    /// <summary>The device's clock has jumped, and the server, which knows whether it was right to, has not answered since.</summary>
    public bool IsTimeInDoubt { get; private set; }

    /// <summary>Null until it has been fetched once.</summary>
    public ResAppConfig? AppConfig { get; private set; }
    public bool IsConfigReady => AppConfig is not null;
    public string? UpdateLink => AppConfig?.update_link is { Length: > 0 } link ? link : null;
    public string? UpdateVersion => AppConfig?.update_version is { Length: > 0 } version ? version : null;
    public bool ForceUpdate => UpdateLink is not null && AppConfig!.disable;

    public string? PlayerId
    {
        get => playerId;
        set
        {
            // The cache knows its records by their key alone.
            if (value != playerId)
                playerData.Clear();
            playerId = value;
            client.SaveData("pid", value);
        }
    }

    public string? SocialId
    {
        get => scopeId;
        set
        {
            scopeId = value;
            client.SaveData("sid", value);
        }
    }

    /// <summary>A connect is under way, or begins within so many seconds.</summary>
    public bool MayConnectWithin(float seconds) => !IsConnect && (connecting || nextReconnectTime <= gameTime + seconds);

    public bool FeatureEnable(Feature feature) => AppConfig?.features?.Contains((int)feature) == true;

    public void Activate(int releaseId, string deviceId, string deviceInfo, string? fcmToken)
    {
        this.releaseId = releaseId;
        this.deviceId = deviceId;
        this.deviceInfo = deviceInfo;
        this.fcmToken = fcmToken;
    }

    public void Update(double realTimeSinceStartup)
    {
        // On most systems real time stands still while a laptop sleeps. The day does not, but calls would wait for a clock that was set back.
        double now = Utils.UtcTimestamp, passed = now - deviceTime;
        serverTime += passed;
        deviceTime = now;
        if (Math.Abs(passed) > LongestStall)
        {
            IsTimeInDoubt = true;
            nextSyncTime = 0;
            OnClockJumped?.Invoke();
        }
        gameTime = realTimeSinceStartup;
        if (IsConnect && gameTime >= nextSyncTime)
            SyncTime();
        else if (!IsConnect && gameTime >= nextReconnectTime)
            Connect();
        if (!MayConnectWithin(0))
            GoOnWithCalls();
    }

    public void Connect()
    {
        if (connecting)
            return;
        connecting = true;
        string url = $"{UrlConfig.GetApiHost()}{API_APP_CONFIG}{releaseId}/";
        client.Log("BEGIN Connect");
        client.Log(url);
        client.Send<ResAppConfig>(url, new Form(), ConnectDevice);
    }

    public void Reconnect() => Connect();

    /// <summary>The next frame connects again.</summary>
    public void Disconnect()
    {
        accessToken = null;
        nextReconnectTime = 0;
    }

    /// <summary>
    /// True when the code says that the token is no longer valid. It is then dropped, but not one after another: a server that refuses
    /// each new one would else be asked for the next without a pause.
    /// </summary>
    public bool CheckReconnect(int responseCode)
    {
        if (!IsTokenRefusal(responseCode))
            return false;
        if (gameTime >= nextDropTime)
        {
            nextDropTime = gameTime + RECONNECT_INTERVAL;
            Disconnect();
        }
        return true;
    }

    public void LoginGameService(string socialId, string socialName, OnLoginDone? onDone)
    {
        var account = new Form { ["account_id"] = socialId, ["account_name"] = socialName };
        SwitchPlayer("Login", API_LOGIN_GAME_SERVICE, WithToken(account), _ => null, onDone);
    }

    public void Logout(OnLoginDone? onDone) => SwitchPlayer("Logout", API_LOGOUT, WithToken([]), login => login.scope_id, onDone);

    /// <summary>A call that bears the token. The callback gets null when it failed, and at once when there is no token.</summary>
    public void SendRequest<T>(string endpoint, Action<T?>? onResponseData, params (string Name, string Value)[] additionalReqData)
        where T : ISecureRes
    {
        if (!IsConnect)
        {
            onResponseData?.Invoke(null);
            return;
        }
        Form form = WithToken([]);
        foreach ((string name, string value) in additionalReqData)
            form[name] = value;
        SendWithToken<T>(endpoint, form, alsoSigned: null, reply =>
        {
            if (reply.code == 0)
                client.Log($"<b>SendRequest</b> {typeof(T).Name}: {WireJson.ForLog(reply.data!)}");
            onResponseData?.Invoke(reply.code == 0 ? reply.data : null);
        });
    }

    /// <summary>The signed call. A reply of code 0 has data, and all data that arrives has a good signature.</summary>
    /// <param name="host">Null is the API host.</param>
    public void Send<T>(string endpoint, Form data, string[] signFields, OnAPIResponse<T> onResponse, string? host = null) where T : ISecureRes
    {
        data["sign"] = Utils.Sign(client.ClientSecret, data, signFields);
        client.Send<T>((host ?? UrlConfig.GetApiHost()) + endpoint, data, reply =>
        {
            string? problem = reply.data is not { } record ? null
                : !Utils.Verify(client.ServerSecret, record.ToVerifiedString(), record.sign) ? "Invalid server signature"
                : reply.code != 0 ? null
                : record.time is < 0 or > uint.MaxValue ? "The server's time is not in seconds since 1970"
                : record is ResLogin { access_token: null or "" } ? "The server's login has no token"
                : null;
            try
            {
                onResponse(problem is null ? reply : new(INVALID_REPLY_CODE, problem));
            }
            catch (Exception fault)
            {
                client.LogError($"Send T error: {fault.Message}, stacktrace: {fault.StackTrace}, type: {typeof(T).Name}");
            }
        });
    }

    public void Invoke(Action action, bool delay) => client.Invoke(action, delay);

    public void Wait(float delay, Action callback) => client.Wait(delay, callback);

    static bool IsTokenRefusal(int responseCode) => responseCode is 405 or 406 or 407;

    void ConnectDevice(BaseMessage<ResAppConfig> release)
    {
        // Without it no payment could be reported, and a connect may come while the player is paying.
        AppConfig = release.data ?? AppConfig;
        var form = new Form { ["device_id"] = deviceId, ["release_id"] = $"{releaseId}", ["info"] = deviceInfo };
        if (!string.IsNullOrEmpty(fcmToken))
            form["token"] = fcmToken;
        Send<ResLogin>(API_DEVICE_LOGIN, form, ["device_id", "release_id", "info"], reply =>
        {
            if (reply.code == 0)
                BeginSession(reply.data!);
            else
                BackOff(reply);
            connecting = false;
            client.Log("END Connect");
        });
    }

    void BeginSession(ResLogin login)
    {
        Take(login, login.player_type != 0 ? login.scope_id : null);
        nextSyncTime = gameTime + SYNC_TIME_INTERVAL;
        continuousConnectErrors = 0;
        IsConnected = true;
        client.Log("Device connected");
        foreach (Action listener in Delegate.EnumerateInvocationList(OnConnected))
            client.Invoke(listener, delay: false);
    }

    void BackOff(BaseMessage<ResLogin> failure)
    {
        client.LogWarning($"ConnectError: {failure.message}, code: {failure.code}");
        continuousConnectErrors++;
        nextReconnectTime = gameTime + Math.Min(LongestBackOff, RECONNECT_INTERVAL * continuousConnectErrors);
    }

    void Take(ResLogin login, string? socialId)
    {
        accessToken = login.access_token;
        PlayerId = login.player_id;
        SocialId = socialId;
        SetTime(login.time);
    }

    void SyncTime()
    {
        nextSyncTime = gameTime + SYNC_TIME_INTERVAL;
        SendWithToken<ResTime>(API_TIME, WithToken([]), alsoSigned: null, TakeTime);
    }

    void TakeTime(BaseMessage<ResTime> reply)
    {
        if (reply.code == 0)
            SetTime(reply.data!.time);
    }

    void SetTime(double time)
    {
        serverTime = time;
        IsTimeInDoubt = false;
    }

    void SwitchPlayer(string what, string endpoint, Form form, Func<ResLogin, string?> socialIdOf, OnLoginDone? onDone)
    {
        if (!IsConnect)
        {
            client.Invoke(() => onDone?.Invoke(NO_CONNECTION_CODE, NO_CONNECTION_MESSAGE, accountChanged: false), delay: true);
            return;
        }
        client.Log($"BEGIN {what}");
        SendWithToken<ResLogin>(endpoint, form, "account_id", reply =>
        {
            bool accountChanged = reply.code == 0 && reply.data!.player_id != playerId;
            if (reply.code == 0)
            {
                Take(reply.data!, socialIdOf(reply.data!));
                client.Log($"Time: {ServerTime}");
            }
            onDone?.Invoke(reply.code, reply.Text, accountChanged);
            client.Log($"END {what}");
        });
    }

    /// <summary>Adds token and time behind the fields that the form has.</summary>
    Form WithToken(Form form)
    {
        form["access_token"] = accessToken ?? "";
        form["time"] = $"{ServerTime}";
        return form;
    }

    /// <summary>
    /// A failure is logged, and drops a token that is no longer valid. The server has done nothing for a call that bore such a token, so
    /// the call is sent once more with the next one. The caller hears of the refusal only when that cannot be.
    /// </summary>
    void SendWithToken<T>(string endpoint, Form form, string? alsoSigned, OnAPIResponse<T> onResponse, bool isRepeated = false) where T : ISecureRes
    {
        string[] signFields = alsoSigned is null ? ["access_token", "time"] : ["access_token", "time", alsoSigned];
        string? sender = playerId;
        Send<T>(endpoint, form, signFields, reply =>
        {
            if (reply.code != 0)
                client.LogWarning($"{endpoint}: {reply.message}, code: {reply.code}");
            if (CheckReconnect(reply.code) && !isRepeated)
                awaitingConnect.Add(Repeat);
            else
                onResponse(reply);

            void Repeat()
            {
                if (IsConnect && playerId == sender)
                    SendWithToken(endpoint, WithToken(form), alsoSigned, onResponse, isRepeated: true);
                else
                    onResponse(reply);
            }
        });
    }

    /// <summary>For the player a moment without a token is none without a connection. False when no connect is under way.</summary>
    bool TryAwaitConnect(Action call)
    {
        if (!MayConnectWithin(0))
            return false;
        awaitingConnect.Add(call);
        return true;
    }

    void GoOnWithCalls()
    {
        Action[] calls = [.. awaitingConnect];
        awaitingConnect.Clear();
        foreach (Action call in calls)
            client.Invoke(call, delay: false);
    }
}
