namespace Farlane.Services;

/// <summary>The platform as the local services play it: Java classes, SDK faces, and their answers in time. Main thread only.</summary>
public sealed class LocalBridge : IPlatformBridge
{
    public const string Plugin = "net.nuvari.kelda.plugin.";

    /// <summary>A long frame must not swallow a whole count-down.</summary>
    const float LongestStep = .1f;

    readonly LocalServices m_services;
    readonly Dictionary<string, JavaClass> m_classes = [];
    readonly Dictionary<Type, object> m_faces = [];
    readonly List<Waiting> m_waiting = [];

    internal LocalBridge(LocalServices services)
    {
        m_services = services;
        services.Switches.Action("message", "OBJECT METHOD TEXT: a message from the platform to the game", SendLine);
    }

    public object Activity { get; } = new();

    /// <summary>Seconds of platform steps so far. Time scale 0 does not stop them.</summary>
    public double Now { get; private set; }

    /// <summary>The class of that name, to define its members on.</summary>
    public JavaClass Class(string name)
    {
        m_classes.TryAdd(name, new JavaClass(name, m_services.Home.Calls));
        return m_classes[name];
    }

    public void Provide<T>(T face) where T : class => m_faces.Add(typeof(T), face);

    /// <summary>In the platform step of a later frame, in the order asked for.</summary>
    public void After(double seconds, Action work)
    {
        // A millisecond of slack, or rounding would make every other wait a frame longer.
        double due = Now + seconds - .001;
        When(() => Now >= due, work);
    }

    /// <summary>In the first platform step of a later frame in which the condition holds.</summary>
    public void When(Func<bool> isDue, Action work) => m_waiting.Add(new Waiting(isDue, work, Time.FrameNumber));

    /// <summary>A message to the object of that name, in the next frame. Without a receiver nothing happens.</summary>
    public void Send(string receiver, string method, string text = "") => After(0, () => Scenes.Find(receiver)?.Send(method, text));

    public void Step()
    {
        Now += Math.Min(Time.RealDelta, LongestStep);
        m_services.Windows.Step();
        for (int i = 0; i < m_waiting.Count; i++)
        {
            Waiting waiting = m_waiting[i];
            if (waiting.Frame == Time.FrameNumber || !waiting.IsDue())
                continue;
            m_waiting.RemoveAt(i--);
            waiting.Work();
        }
    }

    public object? Call(string javaClass, string method, params object?[] arguments) => Known(javaClass, method).Call(method, arguments);

    public JavaObject New(string javaClass, params object?[] arguments) => (JavaObject)Call(javaClass, JavaClass.Constructor, arguments)!;

    public object? Field(string javaClass, string name) => Call(javaClass, name);

    public void RunOnUiThread(Action work) => After(0, work);

    public T? Sdk<T>() where T : class => m_faces.GetValueOrDefault(typeof(T)) as T;

    JavaClass Known(string javaClass, string method)
        => m_classes.GetValueOrDefault(javaClass) ?? throw new JavaException($"No method {method} in {javaClass}");

    void SendLine(string line)
    {
        if (line.Split(' ', 3) is not [var receiver, var method, .. var text])
            throw new FormatException("OBJECT METHOD TEXT is wanted");
        Send(receiver, method, text.FirstOrDefault(""));
    }

    readonly record struct Waiting(Func<bool> IsDue, Action Work, int Frame);
}
