namespace Farlane.Tests;

/// <summary>A box of 200 x 200 pixels in the middle of the window, with gestures and their log, and fingers to move.</summary>
sealed class GestureBench
{
    public static readonly Vector2 Middle = new(500, 500);

    readonly NoWindow m_window = new() { Width = 1000, Height = 1000 };
    readonly int m_framesPerSecond;

    /// <param name="others">Further objects, which come first in the scene.</param>
    public GestureBench(string gestures, int framesPerSecond = 60, string others = "")
    {
        const string Table = "gestures/line_shapes.txt";
        m_framesPerSecond = framesPerSecond;
        var files = new MemoryFiles { [Table] = new DiskFiles("", Installation.Content).ReadText(Table) };
        files["scenes/s.xml"] = $"""
            <scene>
              <object name="Lens" position="0 0 -1000"><Camera fieldOfView="53.13"/></object>
              {others}
              <object name="Box"><BoxCollider size="200 200 1"/>{gestures}</object>
            </scene>
            """;
        Loop.Start(FarlaneGame.Setup(new Doors { Files = files, Window = m_window, Clock = new SteppedClock(1d / framesPerSecond), Log = Note }));
        Scenes.Load("s");
        Box = Scenes.Find("Box")!;
        Box.Add<GestureEvents>();
        Step(2);
        Box.Get<LineGesture>()?.RemoveLineFactoryType(LineFactory.LineType.M);
    }

    public SceneObject Box { get; }
    public List<string> Logged { get; } = [];

    /// <summary>The log without its values, and without lines that repeat the one before.</summary>
    public string Story
    {
        get
        {
            string[] lines = [.. Logged.Select(line => string.Join(' ', line.Split("  ")[^1].Split(' ').Take(2)))];
            return string.Join(", ", lines.Where((line, i) => i == 0 || line != lines[i - 1]));
        }
    }

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
            Loop.Step();
    }

    public void Pass(double seconds) => Step((int)Math.Round(seconds * m_framesPerSecond));

    public void Happen(params WindowEvent[] happenings)
    {
        foreach (WindowEvent happening in happenings)
            m_window.Happen(happening);
        Step();
    }

    /// <summary>One frame in which finger i does this at places[i].</summary>
    public void Fingers(Touch.Phase how, params Vector2[] places) => Happen([.. places.Select((place, finger) => new WindowEvent.Touched(new Touch(finger, how, place)))]);

    /// <summary>Fingers come down, go where the function says from share 0 to 1, and lift.</summary>
    public void Move(double seconds, Func<float, Vector2[]> placesAt)
    {
        int frames = Math.Max(1, (int)Math.Round(seconds * m_framesPerSecond));
        Fingers(Touch.Phase.Began, placesAt(0));
        for (int i = 1; i <= frames; i++)
            Fingers(Touch.Phase.Moved, placesAt((float)i / frames));
        Fingers(Touch.Phase.Ended, placesAt(1));
        Step();
    }

    public void Stroke(double secondsALeg, params Vector2[] corners) => Move(secondsALeg * (corners.Length - 1), share => [Along(corners, share)]);

    public void Tap(Vector2 place) => Move(0, _ => [place]);

    public static Vector2 Along(Vector2[] corners, float share)
    {
        float legs = share * (corners.Length - 1);
        int leg = Math.Min((int)legs, corners.Length - 2);
        return Vector2.Lerp(corners[leg], corners[leg + 1], legs - leg);
    }

    void Note(LogLine line)
    {
        if (line.How != LogLine.Weight.Info)
            Assert.Fail(line.Text);
        Logged.Add(line.Text);
    }
}
