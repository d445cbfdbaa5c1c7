using static Farlane.Game.PinchGesture;

namespace Farlane.Game;

// Pinch and rotation: the first two fingers move against each other.
public abstract partial class FingerControl
{
    /// <summary>Pixels by which the distance of the fingers must change in a frame.</summary>
    public static float pinchRotateMinimumMoveDifference = .02f;

    /// <summary>The dot product of the fingers' directions must be below this.</summary>
    public static float rotationDotProductVariance = -.7f;

    /// <summary>Degrees since touch-down at which a rotation begins.</summary>
    public static float minRotateAmount = .5f;

    [Authored] public float pinchDotProductVariance = -.7f;

    (Finger First, Finger Second)? twoFinger;
    bool pinching;
    bool rotating;

    /// <summary>Radians, positive counter-clockwise.</summary>
    public static float SignedAngle(Vector2 from, Vector2 to) => MathF.Atan2(from.X * to.Y - from.Y * to.X, Vector2.Dot(from, to));

    internal static float SignedDegrees(Vector2 from, Vector2 to) => float.RadiansToDegrees(SignedAngle(from, to));

    protected static void RaisePinch(bool begins, Finger first, Finger second, PinchDirection direction, float magnitudeDelta)
    {
        if (begins)
            _delegatePinchBeginInternal?.Invoke(first, second, direction, magnitudeDelta);
        else
            _delegatePinchMoveInternal?.Invoke(first, second, direction, magnitudeDelta);
    }

    protected static void RaisePinchEnd(Finger first, Finger second) => _delegatePinchEndInternal?.Invoke(first, second);

    static bool MovesNow(Finger finger) => finger is { hasMoved: true, touchPhase: Finger.TouchPhase.Moved };

    void WatchTwoFingers()
    {
        if (activeFingers != 2)
        {
            EndTwoFingers();
            return;
        }
        Finger first = fingers[0], second = fingers[1];
        twoFinger = (first, second);
        if (!MovesNow(first) || !MovesNow(second))
            return;
        Vector2 before = first.previousPosition - second.previousPosition;
        Vector2 now = first.position - second.position;
        float magnitudeDelta = now.Length() - before.Length();
        if (Math.Abs(magnitudeDelta) < pinchRotateMinimumMoveDifference)
            return;
        // Not a number when one of them stands still, and then below no bound.
        float dot = Vector2.Dot(Vector2.Normalize(first.deltaPosition), Vector2.Normalize(second.deltaPosition));
        if (trackRotate && dot < rotationDotProductVariance)
            Rotate(first, second, before, now);
        if (trackPinch && dot < pinchDotProductVariance)
        {
            bool begins = !pinching;
            pinching = true;
            RaisePinch(begins, first, second, CalculatePinchDirection(first.position, second.position), magnitudeDelta);
        }
    }

    /// <summary>The first move carries the whole angle since touch-down, so that what is turned stays under the fingers.</summary>
    void Rotate(Finger first, Finger second, Vector2 before, Vector2 now)
    {
        float degrees = SignedDegrees(rotating ? before : first.startPosition - second.startPosition, now);
        if (!rotating)
        {
            if (Math.Abs(degrees) < minRotateAmount)
                return;
            rotating = true;
            _delegateRotateBeginInternal?.Invoke(first, second);
        }
        _delegateRotateMoveInternal?.Invoke(first, second, degrees);
    }

    void EndTwoFingers()
    {
        if (twoFinger is not var (first, second))
            return;
        if (pinching)
            RaisePinchEnd(first, second);
        if (rotating)
            _delegateRotateEndInternal?.Invoke(first, second);
        pinching = rotating = false;
        twoFinger = null;
    }
}
