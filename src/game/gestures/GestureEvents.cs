/*
 * Turns gesture messages into log lines by matching names: a gesture sends a string such as
 * "GestureLongPress", and the method here with that name takes it. No method here calls another,
 * so a rename on either side breaks the pair without a compile error. Handlers that print details
 * take the sending gesture as parameter and read the fields it filled before sending; the others
 * only note that the message came.
 */
using static Farlane.Game.GestureText;

namespace Farlane.Game;

/// <summary>Writes every gesture message that its object gets to the log.</summary>
public sealed class GestureEvents : Component
{
    /// <summary>
    /// Adds M to the shapes already listed, since false keeps the list; a shape that is listed
    /// already is not added twice. Without a LineGesture on the object or its children nothing
    /// happens.
    /// </summary>
    protected override void Start() => Get<LineGesture>(Reach.Children)?.AddLineFactoryType(LineFactory.LineType.M, false);

    void GestureTap(TapGesture tap) => Log.Info($"TapGesture  tap happened {tap.taps}");

    void GestureLongPress(LongPressGesture press) => Log.Info($"LongPressGesture  happened {press.longPressTime}");

    void GestureStartTouch(TouchGesture touch) => Log.Info($"GestureStartTouch  start touch {Of(touch.finger!.startPosition)}");

    void GestureMoveTouch(TouchGesture touch) => Log.Info($"GestureStartTouch  touch moving {Of(touch.finger!.position)}");

    void GestureEndTouch(TouchGesture touch) => Log.Info($"GestureEndTouch  end touch {Of(touch.finger!.endPosition)}");

    void GestureSwipe(SwipeGesture swipe)
        => Log.Info($"SwipeGesture  swipe happened {swipe.swipeDirection} went from {Of(swipe.startPosition)} to {Of(swipe.endPosition)}");

    void GestureSwipeMove(SwipeGesture swipe) => Log.Info($"SwipeGesture  move happened {Of(swipe.swipePosition)} with direction {swipe.swipeDirection}");

    void GestureSwipeEnd(SwipeGesture swipe) => Log.Info($"SwipeGesture  end swipe happened {Of(swipe.endPosition)}");

    void GestureSlice(SliceGesture slice) => Log.Info($"GestureSlice  slice happened {slice.sliceDirection}");

    void GestureStartDrag() => Log.Info("GestureStartDrag  drag started");

    void GestureMoveDrag(DragGesture drag) => Log.Info($"GestureMoveDrag  drag moving {drag.dragPosition}");

    void GestureEndDrag() => Log.Info("GestureEndDrag  drag ended");

    void GestureStartPinch() => Log.Info("PinchGesture  pinch started");

    void GestureMovePinch(PinchGesture pinch) => Log.Info($"PinchGesture  pinching {pinch.pinchAction} for {pinch.pinchDirection}");

    void GestureEndPinch() => Log.Info("PinchGesture  pinch ended");

    void GestureStartRotate() => Log.Info("GestureStartRotate  rotate started");

    void GestureMoveRotate(RotateGesture rotate) => Log.Info($"GestureStartRotate  rotating on axis {rotate.rotateAxis} by {rotate.rotationAngleDelta}");

    void GestureEndRotate() => Log.Info("GestureStartRotate  rotate ended");

    /// <summary>
    /// The type can be None here, when the gesture has returnSwipeAlways set and the stroke fitted
    /// no shape.
    /// </summary>
    void GestureLineSwipe(LineGesture line) => Log.Info($"LineGesture  happened {line.swipedLineType}");

    /// <summary>
    /// The reason may be empty, because some comparisons fail without leaving one.
    /// </summary>
    void GestureLineSwipeFailure(LineGesture line) => Log.Info($"LineGesture  finshed on failure {line.errorString}");
}
