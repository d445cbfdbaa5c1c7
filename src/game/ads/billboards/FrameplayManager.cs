namespace Farlane.Game;

/// <summary>The session with the network that fills the <see cref="Billboards"/>.</summary>
public sealed class FrameplayManager : MonoSingleton<FrameplayManager>
{
    /// <summary>What the SDK's thread hands to the main thread. The queue is its own lock.</summary>
    readonly Queue<Action> ExecuteOnMainThread = [];

    /// <summary>Null is the main camera.</summary>
    [Authored] Camera? m_registerCamera;
    [Authored] string m_dataAsset = "";

    /// <summary>Seconds that a start waits for its session. No second one is asked for meanwhile.</summary>
    [Authored] float m_duration = 500;

    Routine? m_start;
    bool m_isWanted;
    bool m_pause;

    /// <summary>The session has started. Written on the SDK's thread too.</summary>
    public bool IsValid { get; private set; }

    static IBillboardAds? Sdk => Loop.Doors.Platform.Sdk<IBillboardAds>();

    /// <summary>Null while there is nothing to show.</summary>
    public static Texture? PictureFor(int adSpace) => Instance is { IsValid: true } ? Sdk!.PictureFor(adSpace) : null;

    public void Initialize(string? playerID, string gender, int age, string languague)
    {
        m_isWanted = true;
        if (Sdk is { } sdk && m_start is not { IsRunning: true })
            m_start = StartRoutine(InitProcess(sdk, playerID, gender is "Male" or "Female" ? gender : "Unknown", Math.Max(age, -1), languague));
    }

    /// <summary>Also ends a session that has yet to start.</summary>
    public void Shutdown()
    {
        m_isWanted = false;
        if (Sdk is not { HasSession: true } sdk)
            return;
        sdk.Pause();
        sdk.DeregisterCamera();
        sdk.Shutdown();
        IsValid = false;
    }

    public void Pause(bool active)
    {
        m_pause = active;
        OnPause(active);
    }

    public void SetCamera(Camera cam)
    {
        m_registerCamera = cam;
        RegisterCamera();
    }

    protected override void OnEnabled() => OnPause(m_pause);

    protected override void Step()
    {
        if (!IsValid)
            return;
        lock (ExecuteOnMainThread)
            while (ExecuteOnMainThread.TryDequeue(out Action? work))
                work();
    }

    protected override void OnDisabled() => OnPause(true);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Shutdown();
    }

    static void OnPause(bool active)
    {
        if (Sdk is not { HasSession: true } sdk)
            return;
        if (active)
            sdk.Pause();
        else
            sdk.Unpause();
    }

    IEnumerator InitProcess(IBillboardAds sdk, string? playerID, string gender, int age, string language)
    {
        if (sdk.HasSession)
        {
            OnSucceedStartSession();
            yield break;
        }
        sdk.StartSession(m_dataAsset, age, gender, playerID, language, OnSucceedStartSession);
        for (float waited = 0; !sdk.HasSession && waited < m_duration; waited += Time.Delta)
            yield return null;
    }

    /// <summary>On any thread.</summary>
    void OnSucceedStartSession()
    {
        m_pause = false;
        IsValid = true;
        lock (ExecuteOnMainThread)
            ExecuteOnMainThread.Enqueue(TakeUpSession);
    }

    void TakeUpSession()
    {
        if (m_isWanted)
            RegisterCamera();
        else
            Shutdown();
    }

    void RegisterCamera()
    {
        if (Sdk is not { HasSession: true } sdk || (m_registerCamera ?? Camera.Main) is not { } camera || sdk.RegisteredCamera == camera)
            return;
        if (sdk.RegisteredCamera is not null)
            sdk.DeregisterCamera();
        sdk.RegisterCamera(camera);
    }
}
