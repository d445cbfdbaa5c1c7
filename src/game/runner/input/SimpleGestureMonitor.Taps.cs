namespace Farlane.Game;

// Taps and long presses, of several fingers at once.
public sealed partial class SimpleGestureMonitor
{
    const int MostFingers = 5;
    const float TapShareOfSwipe = 0.9f;
    const float LongestTap = 0.3f;
    const float LongPressTime = 0.4f;

    readonly List<TapDetectionData> m_tapData = new(MostFingers);

    bool m_tap;
    bool m_longPress;
    bool m_longPressStarted;
    bool m_longPressFinished;
    Vector2 m_tapPoint;
    Vector2 m_longPressPoint;

    readonly record struct TapDetectionData(int Finger, Vector2 DownPoint, float HeldTime = 0, bool HasMoved = false, bool IsFinished = false);

    /// <summary>Of a tap, in pixels.</summary>
    public static float LongestSlip => TapShareOfSwipe * SwipeLength;

    public bool tapDetected() => m_tap;

    public float getTapX() => m_tapPoint.X;

    public float getTapY() => m_tapPoint.Y;

    /// <summary>In the frame in which it begins.</summary>
    public bool longPressDetected() => m_longPressStarted;

    public bool longPressActive() => m_longPress;

    public bool longPressFinished() => m_longPressFinished;

    public float getLongPressX() => m_longPressPoint.X;

    public float getLongPressY() => m_longPressPoint.Y;

    void DetectTaps(Listing<Touch> touches)
    {
        for (int i = 0; i < m_tapData.Count; i++)
            m_tapData[i] = m_tapData[i] with { IsFinished = true };
        foreach (Touch touch in touches)
            Note(touch);

        bool wasLongPress = m_longPress;
        m_longPress = false;
        foreach (TapDetectionData finger in m_tapData)
            Judge(finger);
        m_tapData.RemoveAll(static finger => finger.IsFinished);
        m_longPressStarted = m_longPress && !wasLongPress;
        m_longPressFinished = wasLongPress && !m_longPress;
    }

    void Note(Touch touch)
    {
        int at = IndexOf(touch.Finger);
        if (at < 0)
        {
            // It may have made a whole swipe within its first frame.
            if (m_tapData.Count < MostFingers)
                m_tapData.Add(new TapDetectionData(touch.Finger, touch.Position - touch.Delta));
            return;
        }
        TapDetectionData finger = m_tapData[at];
        bool hasEnded = touch.How == Touch.Phase.Ended;
        m_tapData[at] = finger with
        {
            IsFinished = hasEnded,
            HeldTime = finger.HeldTime + (hasEnded ? 0 : Time.Delta),
            HasMoved = finger.HasMoved || touch.IsCancelled || Vector2.Distance(touch.Position, finger.DownPoint) > LongestSlip,
        };
    }

    int IndexOf(int finger)
    {
        int at = m_tapData.Count - 1;
        while (at >= 0 && m_tapData[at].Finger != finger)
            at--;
        return at;
    }

    void Judge(TapDetectionData finger)
    {
        if (finger.HasMoved)
            return;
        if (finger.IsFinished && finger.HeldTime <= LongestTap && !m_tap)
            (m_tap, m_tapPoint) = (true, finger.DownPoint);
        if (!finger.IsFinished && finger.HeldTime >= LongPressTime)
            (m_longPress, m_longPressPoint) = (true, finger.DownPoint);
    }
}
