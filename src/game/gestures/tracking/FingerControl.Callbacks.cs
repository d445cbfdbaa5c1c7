using static Farlane.Game.PinchGesture;
using static Farlane.Game.SwipeGesture;

namespace Farlane.Game;

// Who listens. Pinches, rotations and swipes are only looked for while somebody has asked for them.
public abstract partial class FingerControl
{
    static readonly List<BaseGesture> gestures = [];
    static int trackPinchCallbacks;
    static int trackRotateCallbacks;
    static int trackSwipeCallbacks;

    public delegate void FingerIsDownCallBackInternal(Finger finger, bool isDown);
    public delegate void FingerDownCallBackInternal(Finger finger);
    public delegate void FingerMovingCallBackInternal(Finger finger);
    public delegate void FingerUpCallBackInternal(Finger finger);

    public delegate void FingerStationaryBeginCallBackInternal(Finger finger, Vector2 fingerPos);
    public delegate void FingerStationaryCallBackInternal(Finger finger, float elapsedTime);
    public delegate void FingerStationaryEndCallBackInternal(Finger finger, Vector2 fingerPos, float elapsedTime);

    public delegate void FingerMoveBeginCallBackInternal(Finger finger, Vector2 fingerPos);
    public delegate void FingerMoveCallBackInternal(Finger finger, Vector2 fingerPos);
    public delegate void FingerMoveEndCallBackInternal(Finger finger, Vector2 fingerPos);

    public delegate void DownAndMovingBeginCallBackInternal(Finger finger);
    public delegate void DownAndMovingMoveCallBackInternal(Finger finger, Vector2 fingerPos, Vector2 delta);
    public delegate void DownAndMovingEndCallBackInternal(Finger finger);

    public delegate void PinchBeginCallBackInternal(Finger finger1, Finger finger2, PinchDirection pinchDirection, float magnitudeDelta);
    public delegate void PinchMoveCallBackInternal(Finger finger1, Finger finger2, PinchDirection pinchDirection, float magnitudeDelta);
    public delegate void PinchEndCallBackInternal(Finger finger1, Finger finger2);

    public delegate void RotateBeginCallBackInternal(Finger finger1, Finger finger2);
    public delegate void RotateMoveCallBackInternal(Finger finger1, Finger finger2, float rotationAngleDelta);
    public delegate void RotateEndCallBackInternal(Finger finger1, Finger finger2);

    public delegate void SwipeCallBackInternal(Finger[] fingers, SwipeSegmentList?[] segments, int fingersDown);
    public delegate void SwipeCancelCallBackInternal();
    public delegate void SwipeMoveCallBackInternal(Finger finger, SwipeDirection direction, int fingersDown);
    public delegate void SwipeSegmentCreate(SwipeSegment segment);

    public static event FingerIsDownCallBackInternal? _delegateIsDownInternal;
    public static event FingerDownCallBackInternal? _delegateFingerDownInternal;
    public static event FingerMovingCallBackInternal? _delegateFingerMovingInternal;
    public static event FingerUpCallBackInternal? _delegateFingerUpInternal;

    public static event FingerStationaryBeginCallBackInternal? _delegateFingerStationaryBeginInternal;
    public static event FingerStationaryCallBackInternal? _delegateFingerStationaryInternal;
    public static event FingerStationaryEndCallBackInternal? _delegateFingerStationaryEndInternal;

    public static event FingerMoveBeginCallBackInternal? _delegateFingerMoveBeginInternal;
    public static event FingerMoveCallBackInternal? _delegateFingerMoveInternal;
    public static event FingerMoveEndCallBackInternal? _delegateFingerMoveEndInternal;

    public static event DownAndMovingBeginCallBackInternal? _delegateDownAndMovingBeginInternal;
    public static event DownAndMovingMoveCallBackInternal? _delegateDownAndMovingMoveInternal;
    public static event DownAndMovingEndCallBackInternal? _delegateDownAndMovingEndInternal;

    public static event PinchBeginCallBackInternal? _delegatePinchBeginInternal;
    public static event PinchMoveCallBackInternal? _delegatePinchMoveInternal;
    public static event PinchEndCallBackInternal? _delegatePinchEndInternal;

    public static event RotateBeginCallBackInternal? _delegateRotateBeginInternal;
    public static event RotateMoveCallBackInternal? _delegateRotateMoveInternal;
    public static event RotateEndCallBackInternal? _delegateRotateEndInternal;

    public static event SwipeCallBackInternal? _delegateSwipeInternal;
    public static event SwipeCancelCallBackInternal? _delegateSwipeCancelInternal;
    public static event SwipeMoveCallBackInternal? _delegateSwipeMoveInternal;
    public static event SwipeSegmentCreate? _delegateSwipeSegmentCreate;

    public static bool trackPinch => trackPinchCallbacks > 0;
    public static bool trackRotate => trackRotateCallbacks > 0;
    public static bool trackSwipe => trackSwipeCallbacks > 0;
    public static bool track2FingerGestures => trackPinch || trackRotate;

    public static void AddPinchCallback() => trackPinchCallbacks++;

    public static void RemovePinchCallback() => trackPinchCallbacks = Math.Max(0, trackPinchCallbacks - 1);

    public static void AddRotateCallback() => trackRotateCallbacks++;

    public static void RemoveRotateCallback() => trackRotateCallbacks = Math.Max(0, trackRotateCallbacks - 1);

    public static void AddSwipeCallback() => trackSwipeCallbacks++;

    public static void RemoveSwipeCallback() => trackSwipeCallbacks = Math.Max(0, trackSwipeCallbacks - 1);

    public static void AddGesture(BaseGesture gesture)
    {
        gestures.Add(gesture);
        gesture.EnableGesture();
    }

    public static void RemoveGesture(BaseGesture gesture)
    {
        gestures.Remove(gesture);
        gesture.DisableGesture();
    }

    public static void RemoveAllGestures()
    {
        foreach (BaseGesture gesture in gestures)
            gesture.DisableGesture();
        gestures.Clear();
    }
}
