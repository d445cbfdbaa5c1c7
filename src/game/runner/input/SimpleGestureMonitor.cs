namespace Farlane.Game;

/// <summary>
/// Turns touches and mouse drags into swipes, taps and long presses. Its owner updates it once a frame, then asks. Each finger makes its
/// own swipes, so that one which rests on the glass neither swallows nor doubles another's.
/// </summary>
public sealed partial class SimpleGestureMonitor
{
    const float SwipeMillimetres = 7;
    const float SwipeShareOfWidth = 0.1f;
    const float GestureTimeout = 2;
    const int SwipesPerDrag = 2;

    // Of a swipe's length: a finger that has come so far in the direction of another one's swipe belongs to it.
    const float LeastShareOfJointSwipe = 0.25f;

    // In real seconds: how much later than the first another finger may swipe and still belong to it. Two thumbs in turn are slower.
    const double MostLag = 0.05;

    // By the number of the finger.
    readonly Drag[] m_drags = new Drag[Touch.FirstFinger + MostFingers];

    GestureDirection m_swipe;
    GestureDirection m_lastSwipe;
    int m_lastFinger;
    double m_lastSwipeAt;

    enum State
    {
        eIdle,
        eTrackingActiveTouch,
        eWaitingForNoTouch,
    }

    enum GestureDirection
    {
        eNone,
        eUp,
        eDown,
        eLeft,
        eRight,
    }

    /// <summary>Of the last swipe.</summary>
    public Vector2 GestureStartPosition { get; private set; }

    static float SwipeLength
    {
        get
        {
            float pixels = SwipeMillimetres * Screen.PixelsPerMillimetre;
            return pixels < 1 ? SwipeShareOfWidth * Screen.Width : pixels;
        }
    }

    public bool swipeUpDetected() => m_swipe == GestureDirection.eUp;

    public bool swipeDownDetected() => m_swipe == GestureDirection.eDown;

    public bool swipeLeftDetected() => m_swipe == GestureDirection.eLeft;

    public bool swipeRightDetected() => m_swipe == GestureDirection.eRight;

    /// <summary>Forgets taps too: the one on the pause button would strike when the run goes on.</summary>
    public void reset()
    {
        ClearFrameFlags();
        Array.Clear(m_drags);
        m_tapData.Clear();
        m_longPress = false;
    }

    public void Update()
    {
        ClearFrameFlags();
        Listing<Touch> touches = Input.Touches;
        for (int finger = 0; finger < m_drags.Length; finger++)
            if (TouchOf(finger, touches) is { } touch)
                Follow(touch, ref m_drags[finger]);
            else
                m_drags[finger] = default;

        // Only now: fingers that go together have all come as far as they are.
        for (int finger = 0; finger < m_drags.Length; finger++)
            if (m_drags[finger].State == State.eTrackingActiveTouch)
                SeekSwipe(finger);
        DetectTaps(touches);
    }

    static Touch? TouchOf(int finger, Listing<Touch> touches)
    {
        foreach (Touch touch in touches)
            if (touch.Finger == finger && !touch.IsCancelled)
                return touch;
        return null;
    }

    static GestureDirection DirectionOf(Vector2 movement)
    {
        if (Math.Abs(movement.Y) > Math.Abs(movement.X))
            return movement.Y < 0 ? GestureDirection.eDown : GestureDirection.eUp;
        return movement.X < 0 ? GestureDirection.eLeft : GestureDirection.eRight;
    }

    void ClearFrameFlags()
    {
        m_swipe = GestureDirection.eNone;
        m_tap = m_longPressStarted = m_longPressFinished = false;
    }

    void Follow(Touch touch, ref Drag drag)
    {
        // A finger can lift and come down again without a frame between in which it does not touch.
        if (touch.How == Touch.Phase.Began)
            drag = default;
        if (drag.State == State.eWaitingForNoTouch)
        {
            if (drag.Swipes < SwipesPerDrag)
                drag.State = State.eIdle;
            return;
        }
        if (drag.State == State.eIdle)
            drag = drag with { State = State.eTrackingActiveTouch, Start = touch.Position - touch.Delta, Time = 0 };
        drag.Movement = touch.Position - drag.Start;
        drag.Time += Time.Delta;
    }

    void SeekSwipe(int finger)
    {
        ref Drag drag = ref m_drags[finger];
        if (m_swipe == GestureDirection.eNone && GestureMonitorBlocker.GesturesAllowed && drag.Goes(DirectionOf(drag.Movement), SwipeLength))
            Swipe(finger);
        else if (drag.Time > GestureTimeout)
            drag.State = State.eWaitingForNoTouch;
    }

    /// <summary>Fingers that go together make one swipe.</summary>
    void Swipe(int finger)
    {
        Drag first = m_drags[finger];
        GestureDirection direction = DirectionOf(first.Movement);
        foreach (ref Drag drag in m_drags.AsSpan())
            if (drag.State == State.eTrackingActiveTouch && drag.Goes(direction, LeastShareOfJointSwipe * SwipeLength))
                drag = drag with { State = State.eWaitingForNoTouch, LastDirection = direction, Swipes = drag.Swipes + 1 };

        // One finger's own two can follow closer after a long frame, in which both were made.
        if (direction == m_lastSwipe && finger != m_lastFinger && Time.RealNow - m_lastSwipeAt < MostLag)
            return;
        m_swipe = m_lastSwipe = direction;
        m_lastFinger = finger;
        m_lastSwipeAt = Time.RealNow;
        GestureStartPosition = first.Start;
    }

    /// <summary>What a finger has done since it came down.</summary>
    struct Drag
    {
        public State State;
        public Vector2 Start;
        public Vector2 Movement;
        public float Time;
        public int Swipes;
        public GestureDirection LastDirection;

        /// <summary>It may bend into a second swipe, but going on the same way is still the first.</summary>
        public readonly bool Goes(GestureDirection direction, float length)
            => direction != LastDirection && DirectionOf(Movement) == direction && Math.Max(Math.Abs(Movement.X), Math.Abs(Movement.Y)) > length;
    }
}
