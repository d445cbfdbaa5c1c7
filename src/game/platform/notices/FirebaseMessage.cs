namespace Farlane.Game;

/// <summary>Starts the push SDK, and hands its token and its messages to the support desk.</summary>
public sealed class FirebaseMessage : Component
{
    const string LOGTAG = "FirebaseMessage";
    const string topic = "KeldaTest";

    IPushMessaging? m_messaging;

    public string dependencyStatus { get; private set; } = "UnavailableOther";

    protected override void Start()
    {
        m_messaging = Loop.Doors.Platform.Sdk<IPushMessaging>();
        m_messaging?.CheckDependencies(OnDependenciesChecked);
    }

    protected override void OnDestroyed()
    {
        m_messaging?.MessageReceived -= OnMessageReceived;
        m_messaging?.TokenReceived -= OnTokenReceived;
    }

    static void OnTokenReceived(string token) => HelpshiftManager.GetInstance().OnTokenReceived(token);

    static void OnMessageReceived(IReadOnlyDictionary<string, string> data) => HelpshiftManager.GetInstance().OnMessageReceived(data);

    static void LogTaskCompletion(string? failure, string operation)
    {
        if (failure is not null)
            Log.Info($"[{LOGTAG}] [{operation} failed: {failure}]");
    }

    void OnDependenciesChecked(string status)
    {
        dependencyStatus = status;
        if (status == IPushMessaging.Available)
            InitializeFirebase(m_messaging!);
        else
            Log.Info($"[{LOGTAG}] [Could not resolve all Firebase dependencies: {status}]");
    }

    static void InitializeFirebase(IPushMessaging messaging)
    {
        messaging.TokenRegistrationOnInit = false;
        messaging.MessageReceived += OnMessageReceived;
        messaging.TokenReceived += OnTokenReceived;
        messaging.Subscribe(topic, failure => LogTaskCompletion(failure, "Subscribing"));
        messaging.RequestPermission(failure => LogTaskCompletion(failure, "Asking for permission"));
    }
}
