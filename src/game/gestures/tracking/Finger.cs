using static Farlane.Game.SwipeGesture;

namespace Farlane.Game;

/// <summary>What the tracker knows of one finger slot. Positions are pixels from the lower left, times are seconds of game time.</summary>
public class Finger
{
    public bool isDown;

    /// <summary>It has gone beyond the move threshold since it came down.</summary>
    public bool hasMoved;
    public bool downAndMoving;
    public bool onlyStationary;
    public bool longPressSent;
    public bool possibleSwipe = true;
    public bool usingMouse;
    public FingerMotionState motionState = FingerMotionState.Inactive;
    public SwipeDirection swipeDirection = SwipeDirection.None;

    /// <summary>When the present stationary period began.</summary>
    public double timeSpentStationary;
    public double startTime;

    /// <summary>-1 until the first move.</summary>
    public double downAndMovingStartTime;

    public TouchPhase touchPhase = TouchPhase.Ended;
    public Vector2 position;
    public Vector2 deltaPosition;
    public TouchPhase previousTouchPhase = TouchPhase.Ended;
    public Vector2 previousPosition;
    public Vector2 previousDeltaPosition;
    public Vector2 stationaryPosition;
    public Vector2 startPosition;

    /// <summary>Where it lifted, while swipes are tracked; else where it came down.</summary>
    public Vector2 endPosition;
    public Vector2 tapStartPosition;

    int _index;

    public enum FingerMotionState
    {
        Stationary,
        Moving,
        Inactive,
    }

    public enum TouchPhase
    {
        Began,
        Moved,
        Stationary,
        Ended,
        Canceled,
    }

    /// <summary>The same place, measured from the upper left.</summary>
    public static Vector2 ScreenVectorToGui(Vector2 screenVector) => new(screenVector.X, Screen.Height - screenVector.Y);

    public virtual int Index() => _index;

    public virtual void SetIndex(int index) => _index = index;

    public virtual void Down(Vector2 at)
    {
        swipeDirection = SwipeDirection.None;
        isDown = true;
        hasMoved = longPressSent = downAndMoving = false;
        motionState = FingerMotionState.Inactive;
        stationaryPosition = startPosition = endPosition = at;
        startTime = timeSpentStationary = Time.Now;
        downAndMovingStartTime = -1;
    }

    public virtual void Up() => isDown = downAndMoving = false;

    /// <summary>Reads this frame's input. False when there is none for this slot.</summary>
    public virtual bool SetState()
    {
        previousTouchPhase = touchPhase;
        previousPosition = position;
        previousDeltaPosition = deltaPosition;
        return true;
    }
}
