using static Farlane.Game.Finger;

namespace Farlane.Game;

/// <summary>
/// The bottom of the gesture library: reads the pointers once a frame, takes each <see cref="Finger"/> through down, stationary,
/// moving and up, and raises the callbacks that the gestures listen to. What the gestures see of it is static.
/// </summary>
public abstract partial class FingerControl : Component
{
    /// <summary>Squared pixels that a finger must go from where it came down before it counts as moving.</summary>
    public static float moveThresholdSquared = 25;

    static FingerControl? _factory;

    // For the author's own scripts; the library does not read these five.
    [Authored] public float pinchDeltaScale = 1;
    [Authored] public float maxTapTime = .8f;
    [Authored] public float swipeDirectionTolerance = .2f;
    [Authored] public float initializeLongPressTime = 1.5f;
    [Authored] public float pinchMinimumDistance = .5f;

    /// <summary>One for each slot.</summary>
    public Finger[] fingers = null!;

    public int activeFingers { get; private set; }

    /// <summary>The tracker that woke last.</summary>
    public static FingerControl? Factory() => _factory;

    public abstract int FingerCount();

    public abstract Finger NewFinger(int index);

    /// <summary>True for a touch device.</summary>
    public abstract bool IsFingers();

    protected override void Wake()
    {
        _factory = this;
        fingers = new Finger[FingerCount()];
        for (int i = 0; i < fingers.Length; i++)
        {
            fingers[i] = NewFinger(i);
            fingers[i].SetIndex(i);
        }
    }

    protected override void Start()
    {
        SetSectors(vertHorizHalfDegreeThreshold);
        previousPositions = [.. fingers.Select(_ => new Vector2[previousPositionsEnd + 1])];
    }

    protected override void Step()
    {
        if (fingers is null)
        {
            Log.Error("FingerControl error, data has disappeared - need to restart");
            return;
        }
        activeFingers = 0;
        foreach (Finger finger in fingers)
        {
            UpdateFinger(finger);
            if (finger.motionState != FingerMotionState.Inactive)
                activeFingers++;
        }
        if (track2FingerGestures && activeFingers <= 2)
            WatchTwoFingers();
        else if (!track2FingerGestures && activeFingers == 0)
            AllFingersInactive();
    }

    protected override void OnDestroyed() => AllFingersInactive();

    public virtual void UpdateFinger(Finger finger)
    {
        bool hasInput = finger.SetState() && finger.touchPhase is not (TouchPhase.Ended or TouchPhase.Canceled);
        if (!hasInput && !finger.isDown)
            return;
        switch (finger.touchPhase)
        {
            case TouchPhase.Ended or TouchPhase.Canceled:
                Lift(finger);
                break;
            case TouchPhase.Began when finger.isDown:
                // Another mouse button has taken over: without the lift the swipe would wait for the first one for good.
                Lift(finger);
                TouchDown(finger);
                break;
            case var _ when !finger.isDown:
                TouchDown(finger);
                break;
            case TouchPhase.Stationary:
                Rest(finger);
                break;
            case TouchPhase.Moved:
                Move(finger);
                break;
        }
    }

    static float TimeStationary(Finger finger) => (float)(Time.Now - finger.timeSpentStationary);

    void TouchDown(Finger finger)
    {
        finger.Down(finger.position);
        ProcessSwipeBegin(finger);
        finger.onlyStationary = true;
        finger.motionState = FingerMotionState.Stationary;
        finger.touchPhase = TouchPhase.Stationary;
        _delegateIsDownInternal?.Invoke(finger, true);
        _delegateFingerDownInternal?.Invoke(finger);
    }

    void Move(Finger finger)
    {
        _delegateFingerMovingInternal?.Invoke(finger);
        if (finger.motionState != FingerMotionState.Moving)
        {
            if (!finger.hasMoved && Vector2.DistanceSquared(finger.position, finger.startPosition) <= moveThresholdSquared)
            {
                Rest(finger);
                return;
            }
            BeginMoving(finger);
        }
        RecordPosition(finger);
        if (finger.deltaPosition == Vector2.Zero)
            return;
        ProcessSwipeMove(finger);
        if (finger.motionState == FingerMotionState.Moving)
            _delegateFingerMoveInternal?.Invoke(finger, finger.position);
        if (finger.downAndMoving)
            _delegateDownAndMovingMoveInternal?.Invoke(finger, finger.position, finger.deltaPosition);
    }

    static void BeginMoving(Finger finger)
    {
        if (finger.motionState == FingerMotionState.Stationary)
        {
            finger.onlyStationary = false;
            EndState(finger);
        }
        finger.motionState = FingerMotionState.Moving;
        _delegateFingerMoveBeginInternal?.Invoke(finger, finger.startPosition);
        if (finger.hasMoved)
            return;
        finger.downAndMoving = true;
        finger.downAndMovingStartTime = Time.Now;
        _delegateDownAndMovingBeginInternal?.Invoke(finger);
        finger.hasMoved = true;
    }

    /// <summary>A finger that has moved stays moving until it lifts.</summary>
    static void Rest(Finger finger)
    {
        if (finger.motionState != FingerMotionState.Stationary)
        {
            if (possibleSwipe || finger.hasMoved)
                return;
            EndState(finger);
            finger.motionState = FingerMotionState.Stationary;
            finger.timeSpentStationary = Time.Now;
            finger.stationaryPosition = finger.position;
            _delegateFingerStationaryBeginInternal?.Invoke(finger, finger.position);
        }
        _delegateFingerStationaryInternal?.Invoke(finger, TimeStationary(finger));
    }

    void Lift(Finger finger)
    {
        ProcessSwipeEnd(finger);
        if (finger.hasMoved || finger.downAndMoving)
            _delegateDownAndMovingEndInternal?.Invoke(finger);
        else
            EndState(finger);
        finger.Up();
        _delegateIsDownInternal?.Invoke(finger, false);
        _delegateFingerUpInternal?.Invoke(finger);
    }

    /// <summary>Makes the finger inactive and tells that its moving or its standing is over.</summary>
    static void EndState(Finger finger)
    {
        FingerMotionState ended = finger.motionState;
        finger.motionState = FingerMotionState.Inactive;
        if (ended == FingerMotionState.Moving)
            _delegateFingerMoveEndInternal?.Invoke(finger, finger.position);
        else if (ended == FingerMotionState.Stationary)
            _delegateFingerStationaryEndInternal?.Invoke(finger, finger.position, TimeStationary(finger));
    }
}
