namespace Farlane.Game;

/// <summary>Asks the platform for permissions, one request at a time. The platform answers with messages to this object.</summary>
public sealed class ZVAndroidPermissionsManager : MonoSingleton<ZVAndroidPermissionsManager>
{
    const string JavaClass = ZVPlugin.Package + "ZVPermissionsManager";

    readonly Queue<PermissionRequest> m_pendingRequests = [];
    PermissionRequest? m_currentRequest;
    bool m_isDebug = true;

    public delegate void RequestCallback(List<PermissionResult> results);

    public delegate void RequestCallbackSimple(bool isGranted);

    /// <summary>The numbers are the platform's.</summary>
    public enum AndroidPermission
    {
        NONE = -1,
        CAMERA = 1,
        GET_ACCOUNTS = 2,
        ACCESS_FINE_LOCATION = 3,
        ACCESS_COARSE_LOCATION = 4,
        RECORD_AUDIO = 5,
        READ_PHONE_STATE = 6,
        BODY_SENSORS = 7,
        READ_EXTERNAL_STORAGE = 8,
        WRITE_EXTERNAL_STORAGE = 9,
    }

    static IPlatformBridge Bridge => Loop.Doors.Platform;

    /// <param name="requestDialogOnDecline">After a refusal the platform may ask the game to explain why it needs the permission.</param>
    public void RequestPermission(AndroidPermission permission, RequestCallbackSimple? requestCallback, bool requestDialogOnDecline)
        => RequestPermission(new PermissionRequest([permission], requestDialogOnDecline) { CallbackSimple = requestCallback });

    public void RequestPermissions(AndroidPermission[] permissions, RequestCallback? requestCallback, bool requestDialogOnDecline)
        => RequestPermission(new PermissionRequest(permissions, requestDialogOnDecline) { Callback = requestCallback });

    public void RequestPermission(PermissionRequest permissionRequest)
    {
        DebugLog(m_currentRequest is null
            ? "(Motra) Making a new permission request."
            : "(Motra) Already requesting a permission. Adding a new request to the queue.");
        m_pendingRequests.Enqueue(permissionRequest);
        MakeNextRequest();
    }

    public bool IsPermissionGranted(AndroidPermission permission) => Bridge.Call(JavaClass, "IsPermissionGranted", Bridge.Activity, (int)permission) is true;

    public void OpenPermissions() => Bridge.Call(JavaClass, "OpenPermissionSettings");

    public void SetDebugging(bool isDebug)
    {
        m_isDebug = isDebug;
        Bridge.Call(JavaClass, "SetDebugging", isDebug);
    }

    public void DebugLog(string message)
    {
        if (m_isDebug)
            Bridge.Call(JavaClass, "DebugLog", message);
    }

    /// <param name="resultText">"9:0" or "1:0,5:1": each permission with 0 for granted.</param>
    public void PermissionRequestCallbackFromNative(string resultText)
    {
        try
        {
            if (m_currentRequest is { } request)
                Answer(request, Parse(resultText));
        }
        finally
        {
            m_currentRequest = null;
            MakeNextRequest();
        }
    }

    public void DialogRetryRequestCallbackFromNative(string permission) => Explain(permission, openAppSettings: false);

    public void DialogAppSettingsRequestCallbackFromNative(string permission) => Explain(permission, openAppSettings: true);

    protected override void Wake()
    {
        base.Wake();
        Object.Name = nameof(ZVAndroidPermissionsManager);
        SetDebugging(m_isDebug);
        DebugLog("(Motra) Permissions Manager is initialised");
    }

    void MakeNextRequest()
    {
        if (m_currentRequest is not null || !m_pendingRequests.TryDequeue(out m_currentRequest))
            return;
        int[] codes = [.. m_currentRequest.Permissions.Select(permission => (int)permission)];
        Bridge.Call(JavaClass, "RequestPermissions", Bridge.Activity, codes, m_currentRequest.RequestDialogOnDecline);
    }

    /// <summary>Whoever asked is called back whatever the text was: a permission that it does not name counts as denied.</summary>
    void Answer(PermissionRequest request, List<PermissionResult> results)
    {
        foreach (AndroidPermission asked in request.Permissions)
            if (!results.Exists(result => result.Permission == asked))
                results.Add(new PermissionResult(asked, IsGranted: false));
        foreach (PermissionResult result in results)
            DebugLog($"(Motra) Permission: {result.Permission} = {result.IsGranted}");
        request.Callback?.Invoke(results);
        request.CallbackSimple?.Invoke(results.Exists(result => result.IsGranted && request.Permissions.Contains(result.Permission)));
    }

    List<PermissionResult> Parse(string resultText)
    {
        DebugLog($"(Motra) Decoding a received result: {resultText}");
        List<PermissionResult> results = [];
        foreach (string pair in resultText.Split(','))
        {
            if (pair.Split(':', 2) is not [var left, var right] || !int.TryParse(left, out int code) || !int.TryParse(right, out int state))
                continue;
            DebugLog($"(Motra) Decoded permission: {(AndroidPermission)code} = {(state == 0 ? "Granted" : "Denied")}");
            results.Add(new PermissionResult((AndroidPermission)code, IsGranted: state == 0));
        }
        return results;
    }

    void Explain(string permission, bool openAppSettings)
    {
        DebugLog($"(Motra) Recieved Dialog Request: {permission}");
        if (int.TryParse(permission, out int code) && code == (int)AndroidPermission.WRITE_EXTERNAL_STORAGE)
            Dialog_StoragePermission.Display(openAppSettings);
    }

    public sealed record PermissionRequest(AndroidPermission[] Permissions, bool RequestDialogOnDecline)
    {
        public RequestCallback? Callback { get; init; }
        public RequestCallbackSimple? CallbackSimple { get; init; }
    }

    public sealed record PermissionResult(AndroidPermission Permission, bool IsGranted);
}
