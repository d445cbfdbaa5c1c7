using System.Diagnostics;
using Farlane.Window;

namespace Farlane.Playtest;

/// <summary>The real game on one profile, stepped by a clock that never waits.</summary>
sealed class Session : IDisposable
{
    /// <summary>Unless it is measuring, a session draws one frame in so many: enough for a figure, and many times faster.</summary>
    const int SampleEvery = 120;
    const string FirstDevice = "A";

    static readonly Dictionary<string, (object?, int)> s_parsed = [];

    readonly Dictionary<string, BackgroundFiles> m_devices = [];
    readonly StagedWindow m_window;
    readonly SteppedClock m_clock;
    readonly Pictures m_pictures = new();
    readonly Typesetter m_typesetter;
    readonly Meter m_whole = new();
    BackgroundFiles m_files;
    Meter? m_measuring;
    Task? m_compiling;
    int m_frames;

    // The summary leaves loading out: it counts from the first settled frame of each start.
    bool m_isCounting;

    public Session(Options options, Report report)
    {
        (Options, Report) = (options, report);
        if (!options.IsHeadless)
            m_compiling = Compile();
        Profile = options.Profile ?? Directory.CreateTempSubdirectory("farlane-").FullName;
        m_files = FilesOf(FirstDevice);
        m_typesetter = new Typesetter(m_files);
        m_clock = new SteppedClock(1d / options.FramesPerSecond) { UtcNow = ScriptedServices.FirstMoment };
        Services = new ScriptedServices(Installation.ServicesOf(Profile), (int)options.Seed);
        Services.Home.Calls.Noted += report.Call;
        Ledger = new Ledger(options.Ledger);
        Passengers = [new Watchdog(), new RunnerLines(), Ledger, new SilenceAlarm()];
        if (options.Proofread.Length > 0)
            Proofreader.ReadAlong(this);
        (int width, int height) = options.Size;
        m_window = new StagedWindow(options.IsHeadless ? new NoWindow { Width = width, Height = height, PixelsPerMillimetre = 4 } : new GameWindow(width, height, m_files));
    }

    /// <summary>The folder of the first device's files.</summary>
    public string Profile { get; }

    public Options Options { get; }
    public Report Report { get; }
    public ScriptedServices Services { get; }

    /// <summary>Every device begins with a true first start.</summary>
    public bool IsNewcomer { get; set; }

    /// <summary>From the next start on; false is the platform "none".</summary>
    public bool HasPlatform { get; set; } = true;
    public Ear Ear => field ??= new Ear(Options.FramesPerSecond);
    public Hands Hands { get; } = new();
    public HeardEvents Events { get; } = new();
    public Ledger Ledger { get; }
    public SlowSteps SlowSteps { get; } = new();
    public List<IPassenger> Passengers { get; }

    /// <summary>Since the script began, over all restarts.</summary>
    public double Seconds => (double)m_frames / Options.FramesPerSecond;

    /// <summary>What the last frame shows; null before the first.</summary>
    public DrawList? Drawn => m_window.Drawn;

    public bool HasPictures => m_window.HasPictures && m_frames > 0;

    /// <param name="prepare">Runs when the services are there and the game is not yet.</param>
    public void Boot(bool isNewcomer, Action? prepare = null)
    {
        Start();
        prepare?.Invoke();
        if (!isNewcomer)
            ReturningPlayer.Prepare();
        FarlaneGame.Boot(preloads: Options.Ledger is null);
        Step();
        if (Options.Proofread is [var language, ..])
            QVLanguage.State.ForceCurrentLanguage(language);
    }

    /// <summary>Ends the game as the close button does and starts it again.</summary>
    public void Restart()
    {
        App.Quit();
        Boot(isNewcomer: true);
    }

    /// <summary>Ends the game and starts it on another profile, against the same servers.</summary>
    public void ChangeDevice(string name)
    {
        App.Quit();
        Ledger.ChangeProfile();
        m_files = FilesOf(name);
        Boot(IsNewcomer);
    }

    /// <summary>One scene alone, in place of the game.</summary>
    public void Show(string scene)
    {
        Start();
        Scenes.Load(scene);
        Step();
        m_isCounting = true;
    }

    public void Resize(WindowSize size)
    {
        m_window.Resize(size);
        Step();
    }

    public void Step()
    {
        if (Startup.Services is { HasKilledGame: true })
            Boot(isNewcomer: true);
        foreach (IPassenger passenger in Passengers)
            passenger.BeforeFrame(this);
        foreach (WindowEvent happening in Hands.Next())
            m_window.Happen(happening);
        m_frames++;
        Report.Seconds = Seconds;

        double cpuBefore = ThreadClock.Milliseconds;
        long bytes = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
        Loop.Step();
        double milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        double cpuMilliseconds = ThreadClock.Milliseconds - cpuBefore;
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        m_pictures.Finish();
        m_files.Finish();
        int events = Events.Tell(Report);
        if (m_isCounting)
            m_whole.Stepped(milliseconds, cpuMilliseconds, bytes, events);
        SlowSteps.Stepped(cpuMilliseconds, Seconds);
        m_isCounting |= GameState.IsSettled;
        m_measuring?.Stepped(milliseconds, cpuMilliseconds, bytes, events);

        if (m_window.HasPictures && (m_measuring is not null || m_frames % SampleEvery == 0))
            Draw();
    }

    public void Pass(double seconds) => PassUntil(() => false, seconds);

    public bool PassUntil(Func<bool> isOver, double seconds)
    {
        for (double left = Math.Round(seconds * Options.FramesPerSecond); !isOver(); left--)
        {
            if (left <= 0)
                return false;
            Step();
        }
        return true;
    }

    /// <summary>For whoever takes times. A person sits through the idents, which is time enough for it.</summary>
    public void FinishCompiling() => (m_compiling ??= Compile()).Wait();

    /// <summary>Draws every one of the next frames and tells what they cost.</summary>
    public void Measure(int frames)
    {
        FinishCompiling();
        m_window.Paint();
        m_measuring = new Meter();
        // Listening to the bus boxes its arguments, which the game itself does not. Without it the ledger knows no reasons.
        EventDispatch.Raised -= Hear;
        Passengers.Remove(Ledger);
        for (int i = 0; i < frames; i++)
            Step();
        EventDispatch.Raised += Hear;
        Passengers.Add(Ledger);
        Ledger.TakeStock();
        Report.Value("measured", m_measuring.Figures);
        m_measuring = null;
    }

    public void Summarise() => Report.Value("summary", m_whole.Figures);

    public void Dispose()
    {
        Startup.End();
        foreach (BackgroundFiles files in m_devices.Values)
            files.Dispose();
        m_window.Dispose();
        m_typesetter.Dispose();
        if (Options.Profile is null)
            Directory.Delete(Profile, recursive: true);
    }

    static Task Compile() => WarmUp.Code(typeof(Loop).Assembly, typeof(GameWindow).Assembly, typeof(FarlaneGame).Assembly);

    BackgroundFiles FilesOf(string device)
    {
        if (m_devices.TryGetValue(device, out BackgroundFiles? known))
            return known;
        string folder = device == FirstDevice ? Profile : Path.Combine(Profile, "devices", device);

        // Pictures may be taken while somebody edits the content.
        var files = new BackgroundFiles(new DiskFiles(folder, Installation.Content)) { Parsed = Options.IsHeadless ? s_parsed : null };

        // The game would draw its id at random, and the same script would not print the same lines.
        if (!files.Exists(Machine.IdFile))
            files.WriteText(Machine.IdFile, $"{Options.Seed:x16}{CRC32.Generate(device, CRC32.Case.AsIs):x16}");
        return m_devices[device] = files;
    }

    void Start()
    {
        m_isCounting = false;
        Ledger.Close();
        Startup.Begin(new Surroundings
        {
            Clock = m_clock,
            Window = m_window,
            Speaker = Ear,
            Files = m_files,
            Internet = new EmptyWeb(),
            Services = HasPlatform ? Services.Home : null,
            Typesetter = m_typesetter,
            Pictures = m_pictures,
            Log = Report.Logged,
        });
        Chance.Seed(Options.Seed);
        EventDispatch.Raised += Hear;
    }

    void Hear(string name, object?[] arguments)
    {
        Events.Hear(name, arguments);
        Ledger.Hear(name, arguments);
    }

    void Draw()
    {
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        double milliseconds = m_window.Paint();
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        double floor = m_window.Paint();
        if (m_isCounting)
            m_whole.Drew(milliseconds, floor, bytes, m_window.Cost);
        m_measuring?.Drew(milliseconds, floor, bytes, m_window.Cost);
    }
}
