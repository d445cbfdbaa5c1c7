/*
 * Turns the pinch events of the finger tracker into messages and, if wanted, into changes of the
 * target's scale. A pinch has to be accepted at its beginning, by its place and by whether it
 * opens or closes; a flag then lets its moves and its end through. Moves arrive as pixels and are
 * added to the scale, axis by axis, according to the direction in which the fingers lie. Enabling
 * and disabling must stay paired, as both the tracker's pinch callback and the three handlers are
 * added in one and removed in the other.
 */
namespace Farlane.Game;

/// <summary>Scales its target with two fingers or the mouse wheel. Sends "GestureStartPinch", "GestureMovePinch" and "GestureEndPinch".</summary>
public sealed class PinchGesture : BaseGesture
{
    /// <summary>Fingers that are fewer pixels apart along an axis lie across it.</summary>
    const float AxisTolerance = 50;

    /// <summary>Off for the messages alone.</summary>
    [Authored] public bool doPinch = true;
    [Authored] public bool keepAspectRatio;
    [Authored] public FingerLocation fingerLocation;
    [Authored] public PinchAction pinchAction;
    /// <summary>
    /// A pinch that leaves this direction is ended, not paused; All lets every direction through.
    /// </summary>
    [Authored] public PinchDirection restrictDirection;

    /// <summary>Scale per pixel.</summary>
    [Authored] public float pinchScaleFactor = .01f;

    public PinchDirection pinchDirection;
    public Finger? pinchFinger1;
    public Finger? pinchFinger2;

    /// <summary>Pixels by which the fingers parted in the last step.</summary>
    public float pinchMagnitudeDelta;

    Vector3 originalScale;
    bool pinching;

    /// <summary>How a pinch may begin.</summary>
    public enum PinchAction
    {
        Both,
        Close,
        Open,
    }

    public enum PinchDirection
    {
        All,
        Vertical,
        LeftDiagonal,
        Horizontal,
        RightDiagonal,
    }

    public static PinchDirection CalculatePinchDirection(Vector2 position1, Vector2 position2)
    {
        // Points from the finger with the smaller Y to the one with the larger, so the order of
        // the fingers does not matter and Y is not negative. For (100, 300) and (200, 100) it is
        // (-100, 200), which is a LeftDiagonal.
        Vector2 upwards = position1.Y > position2.Y ? position1 - position2 : position2 - position1;
        // Tested first, so fingers that are close together on both axes count as Horizontal.
        if (upwards.Y < AxisTolerance)
            return PinchDirection.Horizontal;
        if (Math.Abs(upwards.X) < AxisTolerance)
            return PinchDirection.Vertical;
        return upwards.X < 0 ? PinchDirection.LeftDiagonal : PinchDirection.RightDiagonal;
    }

    protected override void Start()
    {
        base.Start();
        originalScale = Transform.LocalScale;
    }

    public override void EnableGesture()
    {
        base.EnableGesture();
        FingerControl.AddPinchCallback();
        FingerControl._delegatePinchBeginInternal += BeginPinch;
        FingerControl._delegatePinchMoveInternal += Pinch;
        FingerControl._delegatePinchEndInternal += EndPinch;
    }

    public override void DisableGesture()
    {
        base.DisableGesture();
        FingerControl.RemovePinchCallback();
        FingerControl._delegatePinchBeginInternal -= BeginPinch;
        FingerControl._delegatePinchMoveInternal -= Pinch;
        FingerControl._delegatePinchEndInternal -= EndPinch;
    }

    public void RestoreObject() => Target?.LocalScale = originalScale;

    public void ScaleTargetX(float scaleValue) => Scale(axis: 0, scaleValue);

    public void ScaleTargetY(float scaleValue) => Scale(axis: 1, scaleValue);

    public void ScaleTargetZ(float scaleValue) => Scale(axis: 2, scaleValue);

    public void ScaleTargetXY(float scaleValueX, float scaleValueY)
    {
        ScaleTargetX(scaleValueX);
        ScaleTargetY(scaleValueY);
    }

    /// <summary>A step that would shrink the axis to nothing is left out.</summary>
    void Scale(int axis, float pixels)
    {
        // The scale is a copy, so nothing changes on the target until it is assigned back below.
        if (Target is not { LocalScale: var scale } target)
            return;
        // At the default factor, -30 pixels take .3 off: a scale of 1 becomes .7, while one of .2
        // would fall to -.1 and is left as it is.
        scale[axis] += pinchScaleFactor * pixels;
        if (pixels >= 0 || scale[axis] > 0)
            target.LocalScale = scale;
    }

    void BeginPinch(Finger finger1, Finger finger2, PinchDirection direction, float magnitudeDelta)
    {
        // A change of exactly 0 passes for either action. Only the beginning is tested, so a pinch
        // that began by opening may close again later.
        bool goesWrongWay = magnitudeDelta > 0 && pinchAction == PinchAction.Close || magnitudeDelta < 0 && pinchAction == PinchAction.Open;
        if (goesWrongWay || !FingerActivated(fingerLocation, finger1.position))
            return;
        pinching = true;
        pinchDirection = direction;
        Tell("GestureStartPinch", finger1, finger2);
    }

    void Pinch(Finger finger1, Finger finger2, PinchDirection direction, float magnitudeDelta)
    {
        fingerCount = 2;
        // This clears the flag, so the end is sent once and the check below stops this move. Later
        // moves stay ignored, even back in the right direction, until another pinch begins.
        if (restrictDirection != PinchDirection.All && direction != restrictDirection)
            EndPinch(finger1, finger2);
        if (!pinching)
            return;
        pinchMagnitudeDelta = magnitudeDelta;
        pinchDirection = direction;
        // Sent before the scaling, so receivers still see the target's scale from before this
        // step.
        Tell("GestureMovePinch", finger1, finger2);
        if (!doPinch)
            return;
        // Horizontal changes X alone, Vertical Y alone, and diagonals both; keepAspectRatio passes
        // the step to both axes whatever the direction. Z is left to direct callers of
        // ScaleTargetZ.
        if (keepAspectRatio || direction != PinchDirection.Vertical)
            ScaleTargetX(magnitudeDelta);
        if (keepAspectRatio || direction != PinchDirection.Horizontal)
            ScaleTargetY(magnitudeDelta);
    }

    void EndPinch(Finger finger1, Finger finger2)
    {
        // When a forbidden direction has already ended the pinch, the tracker's own end event must
        // not send a second message.
        if (!pinching)
            return;
        pinching = false;
        Tell("GestureEndPinch", finger1, finger2);
    }

    /// <summary>
    /// The fingers are stored before the message goes out, so that receivers can read them from the
    /// gesture.
    /// </summary>
    void Tell(string message, Finger finger1, Finger finger2)
    {
        pinchFinger1 = finger1;
        pinchFinger2 = finger2;
        GestureMessage(message);
    }
}
