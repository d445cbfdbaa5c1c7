/*
 * Reports swipes of one or more fingers from the events that FingerControl raises. Moves are
 * checked against the rules and sent on at once. At the lift, AreStraight takes the finger
 * directions from the strokes, Combine merges them into one start, end and direction, and the
 * length and restriction tests follow. Results lie in public fields, written before the message
 * goes out so that receivers can read them. SliceGesture shares DirectionMatches.
 */
namespace Farlane.Game;

/// <summary>Sends "GestureSwipeMove" while fingers swipe, "GestureSwipe" when they lift after one straight stroke, and then "GestureSwipeEnd".</summary>
public sealed class SwipeGesture : BaseGesture
{
    [Authored] public SwipeDirection restrictDirection;
    [Authored] public FingerCountRestriction restrictFingerCount;
    [Authored] public FingerLocation startsOnObject = FingerLocation.Always;
    [Authored] public FingerLocation movesOnObject = FingerLocation.Always;
    [Authored] public FingerLocation endsOnObject = FingerLocation.Always;
    [Authored] public float minGestureLength = 75;
    [Authored] public float maxTime = 1.5f;

    // Of the swipe or move that was reported last; for several fingers, their middle.
    public SwipeDirection swipeDirection;
    public int swipeFingerCount;
    public Vector2 swipePosition;
    public Vector2 startPosition;
    public Vector2 endPosition;

    bool swiping;

    /// <summary>Any and six classes for restrictions, then the eight directions clockwise from Up, named by their angle to it.</summary>
    public enum SwipeDirection
    {
        Any,
        LeftDiagonal,
        RightDiagonal,
        Vertical,
        Horizontal,
        AnyCross,
        AnyPlus,
        Up,
        Plus45,
        Right,
        Plus135,
        Down,
        Minus135,
        Left,
        Minus45,
        None,
    }

    /// <summary>
    /// Equality comes first, so a restriction to one of the eight directions accepts just that one.
    /// The classes group them: Plus45 passes RightDiagonal and AnyCross but not AnyPlus. Under Any
    /// everything passes, None included.
    /// </summary>
    public static bool DirectionMatches(SwipeDirection direction, SwipeDirection directionRestrict) => direction == directionRestrict || directionRestrict switch
    {
        SwipeDirection.Any => true,
        SwipeDirection.LeftDiagonal => direction is SwipeDirection.Minus45 or SwipeDirection.Plus135,
        SwipeDirection.RightDiagonal => direction is SwipeDirection.Plus45 or SwipeDirection.Minus135,
        SwipeDirection.Vertical => direction is SwipeDirection.Up or SwipeDirection.Down,
        SwipeDirection.Horizontal => direction is SwipeDirection.Left or SwipeDirection.Right,
        SwipeDirection.AnyCross => direction is SwipeDirection.Plus45 or SwipeDirection.Plus135 or SwipeDirection.Minus135 or SwipeDirection.Minus45,
        SwipeDirection.AnyPlus => direction is SwipeDirection.Up or SwipeDirection.Right or SwipeDirection.Down or SwipeDirection.Left,
        _ => false,
    };

    /// <summary>Any for what is not one of the eight.</summary>
    public static SwipeDirection GetReverseDirection(SwipeDirection direction) => FingerControl.Turned(direction, 4);

    /// <summary>
    /// A stroke read backward runs the other way, four of the eight steps round: Up becomes Down.
    /// </summary>
    public static SwipeDirection GetDirection(bool isForward, SwipeDirection direction) => isForward ? direction : GetReverseDirection(direction);

    public override void EnableGesture()
    {
        base.EnableGesture();
        FingerControl.AddSwipeCallback();
        FingerControl._delegateSwipeInternal += SwipeGestureOnSwipe;
        FingerControl._delegateSwipeMoveInternal += SwipeGestureOnSwipeMove;
        FingerControl._delegateSwipeCancelInternal += SwipeGestureOnSwipeCancel;
    }

    public override void DisableGesture()
    {
        base.DisableGesture();
        FingerControl.RemoveSwipeCallback();
        FingerControl._delegateSwipeInternal -= SwipeGestureOnSwipe;
        FingerControl._delegateSwipeMoveInternal -= SwipeGestureOnSwipeMove;
        FingerControl._delegateSwipeCancelInternal -= SwipeGestureOnSwipeCancel;
    }

    void SwipeGestureOnSwipeMove(Finger fingerIn, SwipeDirection direction, int fingersDown)
    {
        // Set before the rules are tested, so a cancel sends "GestureSwipeEnd" even if no move has
        // passed them.
        swiping = true;
        swipePosition = CalcPosForAllFingers(fingerIn.position);
        if (IsGestureIgnored || !IsWanted(direction, fingersDown) || !FingerActivated(movesOnObject, fingerIn.position))
            return;
        finger = fingerIn;
        swipeDirection = direction;
        swipeFingerCount = fingersDown;
        startPosition = fingerIn.startPosition;
        GestureMessage("GestureSwipeMove");
    }

    void SwipeGestureOnSwipeCancel()
    {
        if (swiping)
            GestureMessage("GestureSwipeEnd");
    }

    void SwipeGestureOnSwipe(Finger[] tracked, SwipeSegmentList?[] segmentsList, int fingersDown)
    {
        swiping = false;
        if (IsGestureIgnored)
        {
            // The lift uses up the request to ignore: it is cleared here, and neither message is
            // sent for this swipe.
            ClearIgnoreGesture();
            return;
        }
        // Measured from the start of the first tracked finger. Exactly maxTime still passes;
        // anything longer stops here without a message.
        if (Time.Now - tracked[0].startTime > maxTime)
            return;
        // Fingers that lift and come back take part again and again, so there may be more of them than slots.
        Finger[] swipers = tracked[..Math.Clamp(fingersDown, 1, tracked.Length)];
        // The order matters: AreStraight writes the directions that Combine reads, and Combine
        // sets startPosition, endPosition and swipeDirection for the two tests after it. IsWanted
        // gets fingersDown itself, so seven touches over five slots are still judged as seven.
        if (AreStraight(swipers, segmentsList) && Combine(swipers) && IsLongEnough() && IsWanted(swipeDirection, fingersDown))
        {
            swipeFingerCount = fingersDown;
            SetFingers(tracked, fingersDown);
            GestureMessage("GestureSwipe");
        }
        GestureMessage("GestureSwipeEnd");
    }

    /// <summary>Gives each finger the direction of its stroke; false when one has gone round a corner.</summary>
    static bool AreStraight(Finger[] swipers, SwipeSegmentList?[] segmentsList)
    {
        for (int i = 0; i < swipers.Length; i++)
        {
            // A finger without segments does not spoil the swipe. It keeps the swipeDirection it
            // already has, and Combine reads that.
            if (segmentsList[i] is not { Count: > 0 } stroke)
                continue;
            if (fingerControl.TryToMakeOneSegment(stroke) is not [var only])
                return false;
            swipers[i].swipeDirection = only.direction;
        }
        return true;
    }

    /// <summary>The direction of most fingers, and the mean start and end of those that go the first one's way. False when they disagree.</summary>
    bool Combine(Finger[] swipers)
    {
        SwipeDirection first = swipeDirection = swipers[0].swipeDirection;
        if (!swipers.All(swiper => StartsAndEndsWell(swiper) && FingerControl.FriendlySwipeDirections(swiper.swipeDirection, first)))
            return false;
        // Holds at least the first finger, so the divisions below never have a zero divisor. With
        // starts at (100, 0) and (200, 0) the common start is (150, 0).
        Finger[] alike = Array.FindAll(swipers, swiper => swiper.swipeDirection == first);
        startPosition = alike.Aggregate(Vector2.Zero, (sum, swiper) => sum + swiper.startPosition) / alike.Length;
        endPosition = alike.Aggregate(Vector2.Zero, (sum, swiper) => sum + swiper.endPosition) / alike.Length;
        // A tie goes to the lower enum value, because the groups are sorted before MaxBy takes the
        // first highest: Plus45 and Up, if friendly, give Up. Reordering SwipeDirection would
        // change this. The positions above still follow the first finger's direction.
        swipeDirection = swipers.CountBy(swiper => swiper.swipeDirection).OrderBy(votes => votes.Key).MaxBy(votes => votes.Value).Key;
        return true;
    }

    bool StartsAndEndsWell(Finger swiper) => FingerActivated(startsOnObject, swiper.startPosition) && FingerActivated(endsOnObject, swiper.endPosition);

    /// <summary>
    /// Measures the combined positions, not each finger. With the default, a stroke from (100, 100)
    /// to (100, 175) is just long enough.
    /// </summary>
    bool IsLongEnough() => Vector2.Distance(startPosition, endPosition) >= minGestureLength;

    bool IsWanted(SwipeDirection direction, int fingersDown) => FingerCountGood(fingersDown, restrictFingerCount) && DirectionMatches(direction, restrictDirection);
}
