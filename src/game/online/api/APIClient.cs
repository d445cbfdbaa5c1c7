using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Farlane.Game;

/// <summary>Makes the <see cref="API"/>, gives it its turn in every frame, and posts its forms.</summary>
public sealed class APIClient : Component, IAPIClient
{
    const string deviceIdSaveKey = "kld_deviceid_save";
    const string DeviceHelper = ZVPlugin.Package + "DeviceHelper";

    API api = null!;
    Analytics analytics = null!;

    /// <summary>On the engine's real time, which no change of the device's clock moves.</summary>
    double startTime;

    public string ClientSecret { get; private set; } = "";
    public string ServerSecret { get; private set; } = "";
    public string DeviceId { get; private set; } = "";

    static string DeviceInfo
        => $"{Machine.Model} | {Machine.System} | {RuntimeInformation.OSArchitecture.ToString().ToLowerInvariant()} | "
            + $"RAM {Machine.MemoryInMegabytes / 1024f:0.00}GB | {Machine.Graphics}";

    static int ReleaseId
    {
        get
        {
            var version = new Version(VersionIdentifiers.Current);
            return 10_000_000 + version.Major * 100_000 + version.Minor * 1000 + version.Build;
        }
    }

    public void Log(string message) => Engine.Log.Info(message);

    public void LogError(string message) => Engine.Log.Error(message);

    public void LogWarning(string message) => Engine.Log.Warning(message);

    public void SaveData(string? key, string? value)
    {
        if (key is not null && value is not null)
            Preferences.Set(key, value);
    }

    public string? LoadData(string key) => Preferences.Text(key);

    public void DeleteData(string? key)
    {
        if (key is not null)
            LocalWipe.Run(this);
    }

    public void Invoke(Action action, bool delay)
    {
        if (delay)
        {
            StartRoutine(InvokeAfter(null, action));
            return;
        }
        try
        {
            action();
        }
        catch (Exception fault)
        {
            Engine.Log.Fault(fault, this);
        }
    }

    public void Wait(float delay, Action callback) => StartRoutine(InvokeAfter(Engine.Wait.Seconds(delay), callback));

    public void Send<T>(string url, IReadOnlyDictionary<string, string> data, OnAPIResponse<T> onResponse) where T : ResponseData
        => StartRoutine(Post(url, data, onResponse));

    protected override void Wake()
    {
        if (API.Instance is not null)
        {
            Object.Destroy();
            return;
        }
        startTime = Time.RealNow;
        ClientSecret = OnlineSettings.ClientSecret;
        ServerSecret = OnlineSettings.ServerSecret;
        DeviceId = FindDeviceId();
        api = new API(this);
        analytics = new Analytics(this, api);
        Object.OutliveScenes();
    }

    protected override void Start() => api.Activate(ReleaseId, DeviceId, DeviceInfo, fcmToken: null);

    protected override void Step()
    {
        api.Update(Time.RealNow - startTime);
        analytics.Update();
    }

    IEnumerator InvokeAfter(Wait? wait, Action action)
    {
        yield return wait;
        Invoke(action, delay: false);
    }

    IEnumerator Post<T>(string url, IReadOnlyDictionary<string, string> data, OnAPIResponse<T> onResponse) where T : ResponseData
    {
        WebRequest request = new WebRequest(url) { Form = data }.Send();
        yield return request;
        BaseMessage<T> reply = request.Error is { } error ? new(API.NO_CONNECTION_CODE, error) : Read<T>(request.Text);
        Invoke(() => onResponse(reply), delay: false);
    }

    BaseMessage<T> Read<T>(string body) where T : ResponseData
    {
        if (WireJson.Read<T>(body) is { } reply)
            return reply;
        LogWarning($"Invalid server message: {WireJson.ForLog(body)}");
        return new(API.INVALID_REPLY_CODE, "Invalid server message");
    }

    static string FindDeviceId()
    {
        if (Preferences.Text(deviceIdSaveKey) is { Length: > 0 } kept)
            return kept;
        string id = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(MacAddress() ?? Machine.Id)));
        Preferences.Set(deviceIdSaveKey, id);
        return id;
    }

    static string? MacAddress()
    {
        try
        {
            return Loop.Doors.Platform.Call(DeviceHelper, "getMACAddress") is string { Length: > 0 } address ? address : null;
        }
        catch (JavaException)
        {
            // Not every platform has the helper.
            return null;
        }
    }
}
