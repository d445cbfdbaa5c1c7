/*
 * Runs two ways of turning side by side: twist events, which bring their angle ready-made, and
 * single finger events, from which the angle around the object's centre is worked out here. Each
 * has its own flag, and both end in the same method, which turns the target and sends the move
 * message. While two fingers twist, circling is held back so that one movement does not turn the
 * target twice. The lift of the last finger clears all flags, whichever way was in use.
 */
namespace Farlane.Game;

/// <summary>
/// Turns its target with a twist of two fingers, or with one that circles it. Sends "GestureStartRotate", "GestureMoveRotate" and,
/// whenever the last finger lifts, "GestureEndRotate".
/// </summary>
public sealed class RotateGesture : BaseGesture
{
    [Authored] public bool doRotate = true;

    /// <summary>Nearer to the object's centre, in squared world units, a circling finger is ignored.</summary>
    [Authored] public float minSqrDistanceToCenter = 5;
    [Authored] public FingerLocation fingerLocation;
    [Authored] public RotateAxis rotateAxis = RotateAxis.Z;
    [Authored] public FingerCountRestriction restrictFingerCount;

    public Finger? rotateFinger1;

    /// <summary>Null while one finger circles.</summary>
    public Finger? rotateFinger2;

    /// <summary>Degrees of the last step, counter-clockwise on the screen.</summary>
    public float rotationAngleDelta;
    public bool isDown;

    Quaternion originalRotation;
    /// <summary>
    /// Set only by an accepted twist; it also keeps circling off while two fingers are down.
    /// </summary>
    bool rotating2Finger;
    /// <summary>
    /// Set at the first accepted circling step and kept until the last finger lifts.
    /// </summary>
    bool rotatingAround;

    // Of the circling finger, in the world: from where it came down to the centre, and both points at its last step.
    Vector3 startDir;
    /// <summary>
    /// Kept along with the point, so that the earlier direction is taken from where the centre was
    /// then, even if the object has moved since.
    /// </summary>
    Vector3 prevCenter;
    Vector3 prevPosition;

    public enum RotateAxis
    {
        X,
        Y,
        Z,
    }

    Vector3 Axis => rotateAxis switch
    {
        RotateAxis.X => Vector3.UnitX,
        RotateAxis.Y => Vector3.UnitY,
        _ => Vector3.UnitZ,
    };

    protected override void Start()
    {
        base.Start();
        originalRotation = Transform.Rotation;
    }

    public override void EnableGesture()
    {
        base.EnableGesture();
        FingerControl.AddRotateCallback();
        FingerControl._delegateRotateBeginInternal += BeginTwist;
        FingerControl._delegateRotateMoveInternal += Twist;
        FingerControl._delegateRotateEndInternal += EndTwist;
        FingerControl._delegateFingerDownInternal += BeginCircle;
        FingerControl._delegateFingerMovingInternal += Circle;
        FingerControl._delegateFingerUpInternal += EndCircle;
    }

    public override void DisableGesture()
    {
        base.DisableGesture();
        FingerControl.RemoveRotateCallback();
        FingerControl._delegateRotateBeginInternal -= BeginTwist;
        FingerControl._delegateRotateMoveInternal -= Twist;
        FingerControl._delegateRotateEndInternal -= EndTwist;
        FingerControl._delegateFingerDownInternal -= BeginCircle;
        FingerControl._delegateFingerMovingInternal -= Circle;
        FingerControl._delegateFingerUpInternal -= EndCircle;
    }

    public void RestoreObject() => Transform.Rotation = originalRotation;

    /// <summary>Degrees about the target's own axis.</summary>
    public void Rotate(float angle)
    {
        // With doRotate off, the move message is left out along with the turn.
        if (!doRotate || Target is not { } target)
            return;
        // A value outside the enum turns nothing, although the message is still sent; without this
        // test Axis would fall back to Z.
        if (Enum.IsDefined(rotateAxis))
            target.Turn(Quaternion.CreateFromAxisAngle(Axis, float.DegreesToRadians(angle)));
        // Carries no angle of its own: receivers read rotationAngleDelta, which the gesture's
        // handlers set before they call this. A direct call leaves the former value there.
        GestureMessage("GestureMoveRotate");
    }

    void BeginTwist(Finger finger1, Finger finger2)
    {
        // Only the first finger has to be in the right place; the second may lie anywhere.
        if (!FingerActivated(fingerLocation, finger1.position))
            return;
        Keep(finger1, finger2);
        rotating2Finger = true;
        GestureMessage("GestureStartRotate");
    }

    void Twist(Finger finger1, Finger finger2, float degrees)
    {
        if (!rotating2Finger)
            return;
        fingerCount = 2;
        if (!FingerCountGood(fingerCount, restrictFingerCount))
            return;
        // Fingers and angle must be stored before the turn, since that also sends the message.
        Keep(finger1, finger2);
        rotationAngleDelta = degrees;
        Rotate(degrees);
    }

    void EndTwist(Finger finger1, Finger finger2)
    {
        // If the lift of the last finger was handled first, the flag is already down and the twist
        // adds no end message.
        if (!rotating2Finger)
            return;
        Keep(finger1, finger2);
        rotating2Finger = false;
        GestureMessage("GestureEndRotate");
    }

    void BeginCircle(Finger fingerIn)
    {
        Vector3 centre = GetBounds().Centre;
        startDir = centre - PointBeside(centre, fingerIn.startPosition);
        fingerCount = ActiveCount();
        isDown = true;
    }

    void Circle(Finger fingerIn)
    {
        // Refreshed first because the check below reads it.
        fingerCount = ActiveCount();
        if (!MayCircle() || GetBounds() is var bounds && bounds == emptyBounds)
            return;
        // Brought to the centre's distance from the camera, so that both points can be compared in
        // world units.
        Vector3 point = PointBeside(bounds.Centre, fingerIn.position);
        Vector3 now = point - bounds.Centre;
        Vector3 before = prevPosition - prevCenter;
        // The squared length saves a root: the default of 5 keeps out fingers within about 2.24
        // units of the centre. A step that is dropped here leaves the previous point alone, so the
        // next accepted angle covers the way since the last accepted one.
        if (now.LengthSquared() < minSqrDistanceToCenter || Math.Abs(now.Length() - before.Length()) < FingerControl.pinchRotateMinimumMoveDifference)
            return;
        // Read before the flag is raised, as the choices below depend on its old value.
        bool isFirstStep = !rotatingAround;
        rotatingAround = true;
        // The first step has no earlier one to compare with and uses the direction from the touch
        // down. Z is dropped, so the angle is measured in the world's XY plane.
        rotationAngleDelta = FingerControl.SignedDegrees((isFirstStep ? startDir : before).AsVector2(), now.AsVector2());
        Keep(fingerIn, null);
        prevPosition = point;
        prevCenter = bounds.Centre;
        // The first step only announces the rotation, and the target turns from the second on. If
        // a twist is already running, its start message has been sent and is not repeated.
        if (!isFirstStep)
            Rotate(rotationAngleDelta);
        else if (!rotating2Finger)
            GestureMessage("GestureStartRotate");
    }

    void EndCircle(Finger fingerIn)
    {
        fingerCount = ActiveCount();
        // While other fingers remain, the flags stay up and the rotation can go on.
        if (fingerCount > 0)
            return;
        rotating2Finger = isDown = rotatingAround = false;
        Keep(fingerIn, null);
        GestureMessage("GestureEndRotate");
    }

    /// <summary>
    /// Expects a fresh fingerCount. A running twist blocks circling only at exactly two fingers.
    /// </summary>
    bool MayCircle()
        => Target is not null && !(fingerCount == 2 && rotating2Finger) && FingerCountGood(fingerCount, restrictFingerCount) && FingerActivated(fingerLocation);

    /// <summary>Under the fingers, as far from the camera as the centre is.</summary>
    Vector3 PointBeside(Vector3 centre, Vector2 fingerPos)
    {
        // Falls back from the main camera to the gesture's own, and to the world's origin if there
        // is neither.
        Vector3 eye = (Camera.Main ?? theCamera)?.Transform.Position ?? Vector3.Zero;
        return ScreenToWorldPosition(CalcPosForAllFingers(fingerPos), Vector3.Distance(eye, centre));
    }

    void Keep(Finger finger1, Finger? finger2)
    {
        rotateFinger1 = finger1;
        rotateFinger2 = finger2;
    }
}
