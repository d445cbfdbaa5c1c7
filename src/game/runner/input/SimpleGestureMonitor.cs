namespace Farlane.Game;

/// <summary>Turns touches and mouse drags into swipes, taps and long presses. Its owner updates it once a frame, then asks.</summary>
public sealed partial class SimpleGestureMonitor
{
    const float SwipeMillimetres = 7;
    const float SwipeShareOfWidth = 0.1f;
    const float GestureTimeout = 2;
    const int SwipesPerDrag = 2;
    const int NoFinger = -1;

    State m_state = State.eIdle;
    GestureDirection m_swipe;
    GestureDirection m_lastGestureDirection;
    int m_numContinuousGestures;
    int m_followedFinger = NoFinger;

    // How far the followed finger has moved in a frame lately.
    float m_pace;
    Vector2 m_gestureStartPositionDelta;
    float m_gestureTime;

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

    public void reset()
    {
        ClearFrameFlags();
        m_followedFinger = NoFinger;
        m_state = State.eIdle;
        m_numContinuousGestures = 0;
    }

    public void Update()
    {
        ClearFrameFlags();
        Listing<Touch> touches = Input.Touches;
        if (touches.Count == 0)
            BeginNewDrag();
        else
            Follow(FastestOf(touches));
        DetectTaps(touches);
    }

    /// <summary>Many a screen tells of a finger in every second frame only. Another one that rests beside it must not take over meanwhile.</summary>
    Touch FastestOf(Listing<Touch> touches)
    {
        Touch fastest = touches[0];
        float highest = -1;
        foreach (Touch touch in touches)
        {
            bool isFollowed = touch.Finger == m_followedFinger;
            float pace = Math.Max(touch.Delta.Length(), isFollowed ? m_pace : 0);
            if (pace > highest || (pace == highest && isFollowed))
                (fastest, highest) = (touch, pace);
        }
        m_pace = fastest.Delta.Length();
        return fastest;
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

    void BeginNewDrag()
    {
        m_state = State.eIdle;
        m_numContinuousGestures = 0;
        m_lastGestureDirection = GestureDirection.eNone;
    }

    void Follow(Touch touch)
    {
        // A drag is one finger's: others that come or go neither cut its swipe short nor let it count twice.
        if (touch.How == Touch.Phase.Began || touch.Finger != m_followedFinger)
            BeginNewDrag();
        if (m_state == State.eWaitingForNoTouch)
        {
            if (m_numContinuousGestures < SwipesPerDrag)
                m_state = State.eIdle;
            return;
        }
        if (m_state == State.eIdle)
            BeginGesture(touch);

        EvaluateSwipe(m_gestureStartPositionDelta + touch.Position - GestureStartPosition);
        m_gestureTime += Time.Delta;
        bool isOver = m_swipe != GestureDirection.eNone || m_gestureTime > GestureTimeout;
        m_state = isOver ? State.eWaitingForNoTouch : State.eTrackingActiveTouch;
    }

    void BeginGesture(Touch touch)
    {
        m_followedFinger = touch.Finger;
        GestureStartPosition = touch.Position;
        m_gestureStartPositionDelta = touch.Delta;
        m_gestureTime = 0;
    }

    /// <summary>A drag may bend into a second swipe, but going on the same way is still the first.</summary>
    void EvaluateSwipe(Vector2 movement)
    {
        GestureDirection direction = DirectionOf(movement);
        float length = Math.Max(Math.Abs(movement.X), Math.Abs(movement.Y));
        if (length <= SwipeLength || direction == m_lastGestureDirection || !GestureMonitorBlocker.GesturesAllowed)
            return;
        m_swipe = m_lastGestureDirection = direction;
        m_numContinuousGestures++;
    }
}
