namespace Farlane.Tests;

/// <summary>One page in a window of 1000 x 1000 pixels, a unit a pixel, with hands to work it.</summary>
sealed class PageBench
{
    public PageBench(string children, params (string Name, string Text)[] more)
    {
        string page = $"""<scene><object name="Page"><Canvas/><CanvasScaler design="1000 1000"/><CanvasGroup/><Raycaster/>{children}</object></scene>""";
        var files = new MemoryFiles { ["scenes/s.xml"] = page };
        foreach ((string name, string text) in more)
            files[name] = text;
        Loop.Start(FarlaneGame.Setup(new Doors { Files = files, Window = Window, Clock = Clock, Log = line => Faults.Add(line.Text) }));
        Scenes.Load("s");
        Page = Scenes.Find("Page")!;
        Step();
    }

    public NoWindow Window { get; } = new() { Width = 1000, Height = 1000, PixelsPerMillimetre = 4 };
    public SteppedClock Clock { get; } = new();
    public SceneObject Page { get; }
    List<string> Faults { get; } = [];

    /// <summary>An object with an image and whatever else is given, by its middle from the middle of its parent.</summary>
    public static string Box(string name, string position, string inside = "", string size = "100 100")
        => $"""<object name="{name}"><RectTransform position="{position}" size="{size}"/><Image/>{inside}</object>""";

    public T Get<T>(string path) where T : class => Page.Find(path)!.Need<T>();

    /// <summary>The boxes of the quads in the last picture, in drawing order.</summary>
    public Area[] Quads => [.. Window.Drawn!.Corners.ToArray().Chunk(4).Select(quad => Engine.Quads.Around(quad))];

    public Area BoxOf(string path) => Get<RectTransform>(path).OnScreen;

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
            Loop.Step();
        Assert.Empty(Faults);
    }

    public void Finger(Touch.Phase how, Vector2 at, int finger = 0)
    {
        Window.Happen(new WindowEvent.Touched(new Touch(finger, how, at)));
        Step();
    }

    public void Tap(string path, int finger = 0) => Drag(BoxOf(path).Centre, Vector2.Zero, finger);

    public void Drag(Vector2 from, Vector2 way, int finger = 0)
    {
        const int Frames = 5;
        Finger(Touch.Phase.Began, from, finger);
        for (int i = 1; i <= Frames; i++)
            Finger(Touch.Phase.Moved, from + way * i / Frames, finger);
        Finger(Touch.Phase.Ended, from + way, finger);
    }

    public void Strike(params Key[] keys)
    {
        foreach (Key key in keys)
        {
            Window.Happen(new WindowEvent.KeyDown(key));
            Step();
            Window.Happen(new WindowEvent.KeyUp(key));
            Step();
        }
    }
}
