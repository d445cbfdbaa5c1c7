/*
 * Follows one finger through handlers that FingerControl calls: the begin handler clears the
 * state, each move looks for the step onto the target and then off it, and the finished swipe
 * decides. slicing is true while the finger is over the target, sliced once it has left. The
 * message goes out only if sliced is set and the stroke reduces to one segment in a wanted
 * direction.
 */
using static Farlane.Game.SwipeGesture;

namespace Farlane.Game;

/// <summary>Sends "GestureSlice" for a straight stroke of one finger that entered the target and left it again.</summary>
public sealed class SliceGesture : BaseGesture
{
    [Authored] public SwipeDirection restrictDirection;

    public SwipeDirection sliceDirection;

    // Where the finger entered and left, in the world.
    public Vector3 sliceStartPosition;
    public Vector3 sliceEndPosition;
    public SwipeSegment? swipeSegment;

    bool slicing;
    bool sliced;

    public override void EnableGesture()
    {
        base.EnableGesture();
        FingerControl.AddSwipeCallback();
        // The delegates are static, so a handler left on them would still be called after
        // DisableGesture.
        FingerControl._delegateSwipeInternal += SliceGestureOnSwipe;
        FingerControl._delegateDownAndMovingBeginInternal += SliceGestureDownAndMovingBegin;
        FingerControl._delegateDownAndMovingMoveInternal += SliceGestureDownAndMovingMove;
    }

    public override void DisableGesture()
    {
        base.DisableGesture();
        FingerControl.RemoveSwipeCallback();
        FingerControl._delegateSwipeInternal -= SliceGestureOnSwipe;
        FingerControl._delegateDownAndMovingBeginInternal -= SliceGestureDownAndMovingBegin;
        FingerControl._delegateDownAndMovingMoveInternal -= SliceGestureDownAndMovingMove;
    }

    void SliceGestureDownAndMovingBegin(Finger fingerIn) => slicing = sliced = false;

    void SliceGestureDownAndMovingMove(Finger fingerIn, Vector2 fingerPos, Vector2 delta)
    {
        bool isOver = IsOnObject(fingerPos);
        // Testing sliced keeps the first crossing: a finger that comes back later in the stroke
        // does not overwrite the two positions. A stroke that begins on the target counts as
        // entering at its first move there.
        if (isOver && !slicing && !sliced)
        {
            finger = fingerIn;
            slicing = true;
            sliceStartPosition = ScreenToWorldPosition(fingerPos);
        }
        else if (!isOver && slicing)
        {
            slicing = false;
            sliced = true;
            sliceEndPosition = ScreenToWorldPosition(fingerPos);
        }
    }

    void SliceGestureOnSwipe(Finger[] fingersIn, SwipeSegmentList?[] segmentsList, int fingersDown)
    {
        if (fingersDown > 1)
            return;
        finger = fingersIn[0];
        if (segmentsList[0] is not { } stroke || fingerControl.TryToMakeOneSegment(stroke) is not [var only])
            return;
        swipeSegment = only;
        if (sliced && DirectionMatches(only.direction, restrictDirection))
        {
            sliceDirection = only.direction;
            GestureMessage("GestureSlice");
        }
        sliced = false;
    }
}
