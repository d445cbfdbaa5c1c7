namespace Farlane.Playtest;

/// <summary>A player's hands: they reach the game as window events alone, a few in each frame.</summary>
sealed class Hands
{
    const float SwipeMillimetres = 24;
    const int SwipeFrames = 3;

    readonly Queue<WindowEvent[]> m_frames = [];
    Vector2 m_finger;

    public bool IsBusy => m_frames.Count > 0;

    /// <summary>Taps and swipes come from a touch screen: the mouse neither moves nor clicks.</summary>
    public bool UsesTouch { get; set; }

    /// <summary>What happens in the coming frame.</summary>
    public WindowEvent[] Next() => m_frames.TryDequeue(out WindowEvent[]? events) ? events : [];

    /// <summary>All of these in one frame, after what the hands are doing already.</summary>
    public void Happen(params WindowEvent[] events) => m_frames.Enqueue(events);

    public void Press(Key key)
    {
        Happen(new WindowEvent.KeyDown(key));
        Happen(new WindowEvent.KeyUp(key));
    }

    /// <summary>A window tells of the keys as well; the game heeds those of digits.</summary>
    public void Type(string text)
    {
        foreach (char digit in text.Where(char.IsAsciiDigit))
            Press(Key.D0 + (digit - '0'));
        Happen(new WindowEvent.TextTyped(text));
    }

    public void Hover(Vector2 place) => Happen(new WindowEvent.MouseMoved(place));

    public void Down(Vector2 place)
    {
        m_finger = place;
        Point(Touch.Phase.Began, new WindowEvent.MouseMoved(place), new WindowEvent.KeyDown(Key.MouseLeft));
    }

    public void Up() => Point(Touch.Phase.Ended, new WindowEvent.KeyUp(Key.MouseLeft));

    public void Tap(Vector2 place)
    {
        Down(place);
        Happen();
        Up();
    }

    public void Drag(Vector2 from, Vector2 to, int frames) => Stroke([from, to], frames);

    public void Stroke(Vector2[] corners, int framesALeg)
    {
        Down(corners[0]);
        foreach ((Vector2 from, Vector2 to) in corners.Zip(corners.Skip(1)))
            for (int i = 1; i <= framesALeg; i++)
            {
                m_finger = Vector2.Lerp(from, to, (float)i / framesALeg);
                Point(Touch.Phase.Moved, new WindowEvent.MouseMoved(m_finger));
            }
        Up();
    }

    /// <summary>Several fingers on a touch screen at once, each along its own line.</summary>
    public void Fingers(Vector2[] from, Vector2[] to, int frames)
    {
        void All(Touch.Phase how, float share)
            => Happen([.. from.Zip(to).Select((way, finger) => new WindowEvent.Touched(new Touch(Touch.FirstFinger + finger, how, Vector2.Lerp(way.First, way.Second, share))))]);

        All(Touch.Phase.Began, 0);
        for (int i = 1; i <= frames; i++)
            All(Touch.Phase.Moved, (float)i / frames);
        All(Touch.Phase.Ended, 1);
    }

    public void Swipe(string direction)
    {
        Vector2 towards = direction switch
        {
            "left" => -Vector2.UnitX,
            "right" => Vector2.UnitX,
            "up" => Vector2.UnitY,
            "down" => -Vector2.UnitY,
            _ => throw new ScriptFailure($"{direction} is no direction"),
        };
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        float length = MathF.Max(SwipeMillimetres * Screen.PixelsPerMillimetre, MathF.Min(middle.X, middle.Y) / 2);
        Drag(middle, middle + towards * length, SwipeFrames);
    }

    void Point(Touch.Phase how, params WindowEvent[] ofMouse)
    {
        var finger = new WindowEvent.Touched(new Touch(UsesTouch ? Touch.FirstFinger : Touch.MouseFinger, how, m_finger));
        Happen(UsesTouch ? [finger] : [.. ofMouse, finger]);
    }
}
