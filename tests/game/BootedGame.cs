using System.Runtime.CompilerServices;

namespace Farlane.Tests;

/// <summary>The whole game with its real content, without a window, on a profile in memory. An error in the log fails the test.</summary>
public sealed class BootedGame
{
    readonly List<string> m_errors = [];
    readonly IWeb? m_web;

    /// <param name="web">Takes the place of the local services; the game then has no platform.</param>
    BootedGame(IWeb? web) => m_web = web;

    /// <summary>The player's own files; they outlive <see cref="Restart"/>.</summary>
    public MemoryFiles Profile { get; } = new();

    public NoWindow Window { get; } = new();
    public SteppedClock Clock { get; } = new() { UtcNow = ScriptedServices.FirstMoment };

    /// <summary>Their database, switches and calls outlive <see cref="Restart"/>.</summary>
    public ScriptedServices Services { get; } = new();

    /// <summary>Every bus event so far, with simple arguments behind its name: "StartGameState(Menu)".</summary>
    public List<string> Events { get; } = [];

    public List<string> Warnings { get; } = [];
    public List<string> Infos { get; } = [];

    /// <summary>In the main menu, with the question for the age and the lessons behind the player.</summary>
    public static BootedGame InMenu(IWeb? web = null) => new BootedGame(web).Boot(isNewcomer: false);

    /// <summary>In the main menu, with these lines for the switchboard set before the boot.</summary>
    public static BootedGame WithServices(params string[] switches) => new BootedGame(web: null).Boot(isNewcomer: false, switches);

    /// <summary>A true first start, behind the loading screen.</summary>
    public static BootedGame ForNewcomer(IWeb? web = null) => new BootedGame(web).Boot(isNewcomer: true);

    /// <summary>In the first frames of a run.</summary>
    public static BootedGame InRun()
    {
        BootedGame game = InMenu();
        MenuTriggers.Instance.Trigger_StartGame();
        game.StepUntil(() => !MenuTriggers.Instance.IsPreparing);
        return game;
    }

    /// <summary>Opens the game on files that another game has left.</summary>
    public static BootedGame On(IReadOnlyDictionary<string, byte[]> files)
    {
        var game = new BootedGame(web: null);
        foreach ((string name, byte[] bytes) in files)
            game.Profile.Write(name, bytes);
        return game.Boot(isNewcomer: true);
    }

    /// <summary>What a kill would leave on the disk at each moment of the deed: before it, and after every write and deletion.</summary>
    public List<Dictionary<string, byte[]>> ProfilesDuring(Action deed)
    {
        List<Dictionary<string, byte[]>> moments = [];
        void Keep() => moments.Add(Profile.List("user").ToDictionary(name => name, Profile.Read));
        var files = (ProfileOverContent)Loop.Doors.Files;
        Keep();
        files.Changed += Keep;
        deed();
        files.Changed -= Keep;
        return moments;
    }

    /// <summary>Closes the window and opens the game again.</summary>
    public void Restart()
    {
        App.Quit();
        Boot(isNewcomer: true);
    }

    /// <summary>Opens the game again on what was saved so far, as after a crash.</summary>
    public void Kill() => Boot(isNewcomer: true);

    /// <summary>Loads a scene of these objects over the game. They stand in line 2 of its file.</summary>
    public void LoadScene(string objects)
    {
        // Parsed content is shared between games by its name.
        string name = $"{Guid.NewGuid():N}/test";
        ((ProfileOverContent)Loop.Doors.Files).Added[$"scenes/{name}.xml"] = $"<scene>\n{objects}</scene>";
        Scenes.Load(name);
    }

    /// <summary>Opens the game on another device, which has never seen it.</summary>
    public void ChangeDevice(bool isNewcomer)
    {
        App.Quit();
        foreach (string name in Profile.List("user"))
            Profile.Delete(name);
        Boot(isNewcomer);
    }

    /// <summary>A line for the switchboard: "fault api:/api/time/ forged".</summary>
    public void Service(string line) => ScriptedServices.Switch(line);

    /// <summary>Moves the servers' clock on, as in "25h", or back, as in "-10m", and steps until the game is connected and has that time.</summary>
    public void SkipTime(string span)
    {
        Service($"clock.offset {(span[0] == '-' ? "" : "+")}{span}");
        API.Instance.Disconnect();
        StepUntil(() => API.Instance.IsConnect);
    }

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            Loop.Step();
            if (m_errors.Count > 0)
                Assert.Fail(string.Join('\n', m_errors));
        }
    }

    public void Pass(double seconds) => Step((int)Math.Round(seconds * 60));

    public void StepUntil(Func<bool> condition, double seconds = 30, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        for (double end = Time.RealNow + seconds; !condition(); Step())
            if (Time.RealNow > end)
                Assert.Fail($"Not within {seconds} s: {what}; dialog: {DialogStack.ShowingDialog}\n{string.Join('\n', Warnings)}");
    }

    /// <summary>The game hears of it in a frame that this steps.</summary>
    public void Happen(WindowEvent happening)
    {
        Window.Happen(happening);
        Step();
    }

    public void Press(Key key)
    {
        Happen(new WindowEvent.KeyDown(key));
        Happen(new WindowEvent.KeyUp(key));
    }

    /// <summary>What the game allocates meanwhile, in frames without a call to a server. Its events are not noted, since that would count.</summary>
    public long BytesOf(int frames)
    {
        EventDispatch.Raised -= Note;
        long bytes = 0;
        for (int i = 0; i < frames; i++)
        {
            bool wasCalling = WebRequest.AnyRunning;
            long allocated = Heap.BytesOf(() => Step());
            if (!wasCalling && !WebRequest.AnyRunning)
                bytes += allocated;
        }
        EventDispatch.Raised += Note;
        return bytes;
    }

    BootedGame Boot(bool isNewcomer, params string[] switches)
    {
        Startup.Begin(new Surroundings
        {
            Files = new ProfileOverContent(Profile),
            Window = Window,
            Clock = Clock,
            Internet = m_web ?? new EmptyWeb(),
            Services = m_web is null ? Services.Home : null,
            Log = Note,
        });
        Array.ForEach(switches, Service);
        EventDispatch.Raised += Note;
        if (!isNewcomer)
            ReturningPlayer.Prepare();
        FarlaneGame.Boot();
        StepUntil(() => GameState.IsSettled);
        return this;
    }

    void Note(LogLine line)
    {
        if (line.How == LogLine.Weight.Info)
            Infos.Add(line.Text);
        else
            (line.How == LogLine.Weight.Error ? m_errors : Warnings).Add(line.Text);
    }

    void Note(string name, object?[] arguments)
        => Events.Add(arguments is [Enum or bool or int or string] ? $"{name}({arguments[0]})" : name);
}
