using static Farlane.Game.SwipeGesture;

namespace Farlane.Game;

// Cuts the path of each moving finger into straight pieces. Fingers that come down while a swipe is open join it.
public abstract partial class FingerControl
{
    /// <summary>The oldest entry of a finger's history. Turns are only looked for once it is filled.</summary>
    const int previousPositionsEnd = 15;

    /// <summary>The entry from which the present direction is measured.</summary>
    const int previousPositionsTurn = 4;

    /// <summary>A piece of fewer pixels changes its direction without being cut.</summary>
    public static float swipeChangeMaxDistance = 50;

    static bool possibleSwipe;

    /// <summary>A piece of fewer pixels changes to a neighbouring direction without being cut.</summary>
    [Authored] public float swipeChangeSecondaryMaxDistance = 100;
    [Authored] public float minSwipeDistance = 2;

    // Of the open swipe: the fingers that are still down, all that took part, and each slot's pieces.
    int swipeFingerCount;
    int swipeFingersCount;
    SwipeSegmentList?[]? segmentLists;

    // For each slot, the newest first. Zero marks an empty entry.
    Vector2[][] previousPositions = [];
    bool previousPositionTurn;

    public static bool IsSwiping() => possibleSwipe;

    /// <summary>A list of one new piece where the stroke is straight enough, else the same list: others read the stroke too.</summary>
    public SwipeSegmentList TryToMakeOneSegment(SwipeSegmentList segments)
    {
        if (segments.Count <= 1)
            return segments;
        SwipeDirection direction = GetSwipeDirection(segments[0].startPosition, segments[^1].startPosition);
        if (segments.Exists(piece => !FriendlySwipeDirections(piece.direction, direction) && piece.distance > swipeChangeSecondaryMaxDistance))
            return segments;
        var whole = new SwipeSegment(null);
        whole.Copy(segments[0]);
        whole.CombineToSingleAfter(true, direction, segments[^1]);
        return [whole];
    }

    int SegmentListFingerIndex(Finger finger) => fingers.Length < 2 ? 0 : finger.Index();

    void ProcessSwipeBegin(Finger finger)
    {
        if (!trackSwipe)
            return;
        if (swipeFingerCount == 0 || segmentLists is null)
        {
            possibleSwipe = true;
            swipeFingersCount = 0;
            segmentLists = new SwipeSegmentList?[fingers.Length];
            clearPreviousPositions(-1);
        }
        SwipeSegmentList pieces = segmentLists[SegmentListFingerIndex(finger)] ??= [];
        pieces.Add(new SwipeSegment(null));
        pieces[0].startPosition = finger.startPosition;
        swipeFingerCount++;
        swipeFingersCount++;
    }

    void RecordPosition(Finger finger)
    {
        Vector2[] history = previousPositions[SegmentListFingerIndex(finger)];
        Array.Copy(history, 0, history, 1, previousPositionsEnd);
        history[0] = finger.position;
    }

    /// <summary>A negative index clears every slot.</summary>
    void clearPreviousPositions(int index)
    {
        for (int slot = 0; slot < previousPositions.Length; slot++)
            if (index < 0 || index == slot)
                Array.Clear(previousPositions[slot]);
        previousPositionTurn = false;
    }

    void ProcessSwipeMove(Finger finger)
    {
        if (!possibleSwipe)
        {
            CancelPossibleSwipe();
            return;
        }
        if (getLastSegment(finger) is not { } piece)
            return;
        SwipeDirection direction = FindDirection(finger, piece);
        if (piece.direction == SwipeDirection.None)
            piece.Initalize(finger, finger.startPosition, direction);
        else if (piece.direction != direction || previousPositionTurn)
            Turn(finger, piece, direction);
        finger.swipeDirection = piece.direction;
        _delegateSwipeMoveInternal?.Invoke(finger, piece.direction, swipeFingersCount);
    }

    /// <summary>That of the whole piece, unless the last few frames went another way.</summary>
    SwipeDirection FindDirection(Finger finger, SwipeSegment piece)
    {
        Vector2[] history = previousPositions[SegmentListFingerIndex(finger)];
        SwipeDirection lately = GetSwipeDirection(history[previousPositionsTurn], history[0]);
        if (history[previousPositionsEnd] == Vector2.Zero || lately == piece.direction)
            return GetSwipeDirection(piece.startPosition, finger.position);
        previousPositionTurn = true;
        return lately;
    }

    void Turn(Finger finger, SwipeSegment piece, SwipeDirection direction)
    {
        float length = Vector2.Distance(finger.position, piece.startPosition);
        bool bends = length < swipeChangeMaxDistance || length < swipeChangeSecondaryMaxDistance && FriendlySwipeDirections(piece.direction, direction);
        if (bends)
            piece.direction = direction;
        else if (piece.direction != direction)
            SwipeChangeDirection(finger, piece, direction);
        previousPositionTurn = false;
    }

    void SwipeChangeDirection(Finger finger, SwipeSegment piece, SwipeDirection direction)
    {
        int slot = SegmentListFingerIndex(finger);
        piece.endPosition = previousPositionTurn ? previousPositions[slot][previousPositionsTurn] : finger.position;
        if (!IsASwipe(piece, finger))
            return;
        SwipeSegmentList pieces = segmentLists![slot]!;
        Complete(piece, finger);
        var next = new SwipeSegment(piece);
        next.Initalize(finger, piece.endPosition, direction);
        pieces.Add(next);
        clearPreviousPositions(slot);
    }

    bool IsASwipe(SwipeSegment piece, Finger finger) => finger.possibleSwipe && piece.Length >= minSwipeDistance;

    static void Complete(SwipeSegment piece, Finger finger)
    {
        float velocity = piece.Length / (float)(Time.Now - finger.downAndMovingStartTime);
        piece.Set(GetSwipeDirection(piece.startPosition, piece.endPosition), piece.Length, velocity);
        _delegateSwipeSegmentCreate?.Invoke(piece);
    }

    /// <summary>A finger that came down before swipes were tracked joins now.</summary>
    SwipeSegment? getLastSegment(Finger finger)
    {
        int slot = SegmentListFingerIndex(finger);
        if (segmentLists is not null && segmentLists[slot] is not { Count: > 0 })
            ProcessSwipeBegin(finger);
        return segmentLists?[slot] is [.., var last] ? last : null;
    }

    void ProcessSwipeEnd(Finger finger)
    {
        if (segmentLists is null)
            return;
        finger.endPosition = finger.position;
        if (getLastSegment(finger) is not { } piece)
            return;
        SwipeSegmentList?[] lists = segmentLists;
        SwipeSegmentList pieces = lists[SegmentListFingerIndex(finger)]!;
        piece.endPosition = finger.position;
        VerifySwipeSegments(pieces);
        if (!possibleSwipe || !finger.hasMoved && !finger.downAndMoving)
        {
            CancelPossibleSwipe();
            return;
        }
        bool isSwipe = IsASwipe(piece, finger);
        if (!isSwipe)
            pieces.RemoveAt(pieces.Count - 1);
        if (--swipeFingerCount != 0)
        {
            _delegateSwipeCancelInternal?.Invoke();
            return;
        }
        if (isSwipe)
            Complete(piece, finger);
        else if (pieces.Count > 0)
            finger.endPosition = pieces[^1].endPosition;
        if (pieces.Count > 0)
            _delegateSwipeInternal?.Invoke(fingers, lists, swipeFingersCount);
        CancelPossibleSwipe();
    }

    /// <summary>Joins the last two pieces when they run the same way.</summary>
    static void VerifySwipeSegments(SwipeSegmentList pieces)
    {
        if (pieces is not [.., var before, var last] || before.direction != last.direction)
            return;
        before.Merge(last);
        pieces.RemoveAt(pieces.Count - 1);
    }

    void CancelPossibleSwipe()
    {
        CloseSwipe();
        _delegateSwipeCancelInternal?.Invoke();
    }

    void AllFingersInactive()
    {
        CloseSwipe();
        swipeFingersCount = 0;
    }

    void CloseSwipe()
    {
        segmentLists = null;
        possibleSwipe = false;
        swipeFingerCount = 0;
    }
}
