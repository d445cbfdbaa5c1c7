namespace Farlane.Services;

/// <summary>
/// The servers and SDKs that the game talks to, on this machine, for one start of the game. docs/services.md says how to add to
/// them. Nothing here keeps state in statics.
/// </summary>
public sealed class LocalServices
{
    readonly List<object> m_features = [];
    readonly Listener m_listener;

    public LocalServices(ServiceHome home, ServiceOptions options)
    {
        Home = home;
        Options = options;
        Switches = new Switchboard(home);
        Database = new Database(home);
        Clock = new ServiceClock(this);
        Files = new ServerFiles(this);
        Routes = new Routes(this);
        Bridge = new LocalBridge(this);
        Windows = new PlatformWindows(Bridge);
        Requests = new SdkRequests(this);
        m_listener = new Listener(this);

        Network = Switches.Toggle("network", isOn: true, "Reachability, and every connection");
        Switches.Action("fault", Faults.Usage, home.Faults.Set);
        Switches.Action("reset", "Empties the database; preferences and saves stay", _ => Database.Post(Database.Empty));
        Bridge.Provide<ISwitchboard>(Switches);
        AddFeatures();
    }

    public ServiceHome Home { get; }
    public ServiceOptions Options { get; }
    public Switchboard Switches { get; }
    public Database Database { get; }
    public ServiceClock Clock { get; }
    public ServerFiles Files { get; }
    public Routes Routes { get; }
    public LocalBridge Bridge { get; }
    public SdkRequests Requests { get; }
    public PlatformWindows Windows { get; }

    /// <summary>In a script or test, whoever steps the game then boots it anew without a save.</summary>
    public bool HasKilledGame { get; private set; }

    public Setting<bool> Network { get; }

    public bool HasNetwork => Network.Value;

    /// <summary>The port on the loopback, once the listener is there; null when it could not start.</summary>
    public Task<int?> Port => m_listener.Port;

    /// <summary>A feature that was added before the caller.</summary>
    public T Get<T>() => m_features.OfType<T>().Single();

    /// <summary>Returns at once: database and listener open on other threads.</summary>
    public void Start()
    {
        Database.Open();
        m_listener.Start();
    }

    public void Stop()
    {
        m_listener.Stop();
        Database.Close();
    }

    /// <summary>Plays a crash.</summary>
    internal void KillGame()
    {
        HasKilledGame = true;
        if (!Home.IsScripted)
            System.Diagnostics.Process.GetCurrentProcess().Kill();
    }

    /// <summary>Each brings its own routes, tables, switches, Java classes and faces.</summary>
    void AddFeatures()
    {
        m_features.Add(new Release(this));
        m_features.Add(new Players(this));
        m_features.Add(new Accounts(this));
        m_features.Add(new CloudSlots(this));
        m_features.Add(new GamesService(this));
        m_features.Add(new WordFilter(this));
        m_features.Add(new Profiles(this));
        m_features.Add(new Inbox(this));
        m_features.Add(new Boards(this));
        m_features.Add(new GameBackend(this));
        m_features.Add(new RedeemCodes(this));
        m_features.Add(new EventLog(this));
        m_features.Add(new Attribution(this));
        m_features.Add(new Orders(this));
        m_features.Add(new Billing(this));
        m_features.Add(new Transactions(this));
        m_features.Add(new Gateway(this));
        m_features.Add(new NativeBilling(this));
        m_features.Add(new ConfigFiles(this));
        m_features.Add(new ContentHost(this));
        m_features.Add(new LiveEvents(this));
        m_features.Add(new GlobalPlugin(this));
        m_features.Add(new Permissions(this));
        m_features.Add(new WebPages(this));
        m_features.Add(new AdMarket(this));
        m_features.Add(new PublisherKit(this));
        m_features.Add(new Notices(this));
        m_features.Add(new PushMessaging(this));
        m_features.Add(new SupportDesk(this));
        m_features.Add(new ShareSheet(this));
    }
}
