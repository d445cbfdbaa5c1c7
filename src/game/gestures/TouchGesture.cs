/*
 * Follows a touch of one or more fingers. The down and move handlers refresh the common position
 * and the finger count, then let KeepsRules judge them; the up handler waits for the last finger
 * before it closes the touch. isDown tells that a touch is in progress, gestureIsGoing that its
 * start was reported, and moves are sent only in that second state.
 */
namespace Farlane.Game;

/// <summary>Sends "GestureStartTouch", "GestureMoveTouch" and "GestureEndTouch": from the first finger down to the last one up.</summary>
public sealed class TouchGesture : BaseGesture
{
    [Authored] public FingerLocation startsOnObject = FingerLocation.Always;
    [Authored] public FingerLocation movesOnObject = FingerLocation.Always;
    [Authored] public FingerLocation endsOnObject = FingerLocation.Always;
    [Authored] public FingerCountRestriction restrictFingerCount;

    /// <summary>The rules are applied to the middle of all fingers, not to each.</summary>
    [Authored] public bool averagePoint = true;

    /// <summary>For the first five slots: that finger keeps the rules.</summary>
    public readonly bool[] isActives = new bool[5];
    public bool isDown;
    public Vector2 touchPositionStart;
    public Vector2 touchPosition;
    public Vector2 touchPositionEnd;

    /// <summary>Pixels from start to end.</summary>
    public float touchMagnitude;

    bool averageActive;
    bool sentSomething;
    bool gestureIsGoing;

    public bool isActive => averageActive || isActives.Take(fingerCount).All(active => active);

    public override void EnableGesture()
    {
        base.EnableGesture();
        FingerControl._delegateFingerDownInternal += TouchGestureDownAndMovingBegin;
        FingerControl._delegateFingerMovingInternal += TouchGestureDownAndMovingMove;
        FingerControl._delegateFingerUpInternal += TouchGestureDownAndMovingEnd;
    }

    public override void DisableGesture()
    {
        base.DisableGesture();
        FingerControl._delegateFingerDownInternal -= TouchGestureDownAndMovingBegin;
        FingerControl._delegateFingerMovingInternal -= TouchGestureDownAndMovingMove;
        FingerControl._delegateFingerUpInternal -= TouchGestureDownAndMovingEnd;
    }

    void TouchGestureDownAndMovingBegin(Finger fingerIn)
    {
        finger = fingerIn;
        touchPositionStart = touchPosition = CalcPosForAllFingers(fingerIn.startPosition);
        fingerCount = ActiveCount();
        bool isGood = KeepsRules(startsOnObject, fingerIn.startPosition);
        SetActive(fingerIn, isGood);
        averageActive = isGood && averagePoint;
        // Only the first finger can start the gesture, since isDown is set below whether or not it
        // kept the rules. If it failed, later fingers and moves send nothing until all have
        // lifted.
        sentSomething = isGood && !isDown;
        if (sentSomething)
        {
            GestureMessage("GestureStartTouch");
            gestureIsGoing = true;
        }
        isDown = true;
    }

    void TouchGestureDownAndMovingMove(Finger fingerIn)
    {
        touchPosition = CalcPosForAllFingers(fingerIn.position);
        fingerCount = ActiveCount();
        bool isGood = gestureIsGoing && KeepsRules(movesOnObject, fingerIn.position);
        SetActive(finger, isGood);
        averageActive = isGood && averagePoint;
        // A broken rule only pauses the messages: gestureIsGoing stays set, so they resume with
        // the next good move.
        if (!isGood)
            return;
        finger = fingerIn;
        GestureMessage("GestureMoveTouch");
        sentSomething = true;
    }

    void TouchGestureDownAndMovingEnd(Finger fingerIn)
    {
        SetActive(fingerIn, false);
        fingerCount = ActiveCount();
        averageActive &= fingerCount > 1;
        if (fingerCount > 0)
            return;
        isDown = false;
        touchPositionEnd = touchPosition;
        // The lift computes no new middle, so touchPosition is that of the latest down or move.
        // Each finger that comes down sets touchPositionStart anew, and the length runs from
        // there: (0, 0) to (30, 40) gives 50.
        touchMagnitude = Vector2.Distance(touchPosition, touchPositionStart);
        // The end rule looks at the last finger's own position, even when averagePoint is on.
        if (sentSomething && FingerActivated(endsOnObject, fingerIn.endPosition))
        {
            finger = fingerIn;
            GestureMessage("GestureEndTouch");
        }
        sentSomething = gestureIsGoing = false;
    }

    /// <summary>
    /// Reads touchPosition and fingerCount, so callers must set both for the current event first.
    /// </summary>
    bool KeepsRules(FingerLocation location, Vector2 ownPosition)
        => FingerActivated(location, averagePoint ? touchPosition : ownPosition) && FingerCountGood(fingerCount, restrictFingerCount);

    void SetActive(Finger? which, bool active)
    {
        // Without a finger, or for a slot past the fifth, nothing is recorded.
        if (which?.Index() is int slot && slot < isActives.Length)
            isActives[slot] = active;
    }
}
