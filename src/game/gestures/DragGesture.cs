namespace Farlane.Game;

/// <summary>Moves its target in x and y with the first finger. Sends "GestureStartDrag", "GestureMoveDrag" and "GestureEndDrag".</summary>
public sealed class DragGesture : BaseGesture
{
    /// <summary>The share of the remaining way that the target makes in a second.</summary>
    const float Briskness = 25;

    [Authored] public DragPosition dragPosition;
    [Authored] public FingerLocation fingerLocation;
    [Authored] public FingerCountRestriction restrictFingerCount;

    /// <summary>Off for the messages alone.</summary>
    [Authored] public bool doDrag = true;
    [Authored] public XYRestriction restrictDirection;

    // The band of the window along a restricted direction: shares up to 1, above that pixels.
    [Authored] public float restrictScreenMin;
    [Authored] public float restrictScreenMax = 1;

    // The target's local position when the drag began and ended.
    public Vector3 startPoint;
    public Vector3 endPoint;

    Vector3 targetPoint;
    Vector3 originalPosition;
    bool draggingObject;

    // The offset at which the target was grabbed, and by how many fingers.
    Vector3 worldDelta;
    int dragFingerCount;

    public enum DragPosition
    {
        /// <summary>The target keeps its offset to the finger.</summary>
        Relative,
        Centred,
        NoDrag,
    }

    bool MayDrag => dragPosition != DragPosition.NoDrag && FingerCountGood(ActiveCount(), restrictFingerCount);

    protected override void Start()
    {
        base.Start();
        originalPosition = Transform.Position;
    }

    public override void EnableGesture()
    {
        base.EnableGesture();
        FingerControl._delegateDownAndMovingBeginInternal += BeginDrag;
        FingerControl._delegateDownAndMovingMoveInternal += Drag;
        FingerControl._delegateDownAndMovingEndInternal += EndDrag;
        doDrag &= Target is not null;
        StayInPlace();
    }

    public override void DisableGesture()
    {
        base.DisableGesture();
        FingerControl._delegateDownAndMovingBeginInternal -= BeginDrag;
        FingerControl._delegateDownAndMovingMoveInternal -= Drag;
        FingerControl._delegateDownAndMovingEndInternal -= EndDrag;
    }

    public void RestoreObject()
    {
        Transform.Position = originalPosition;
        StayInPlace();
    }

    protected override void Step()
    {
        if (doDrag && Target is { } target && target.Position != targetPoint)
            target.Position = Vector3.Lerp(target.Position, targetPoint, Math.Min(1, Time.Delta * Briskness));
    }

    void StayInPlace() => targetPoint = Target?.Position ?? targetPoint;

    void BeginDrag(Finger fingerIn)
    {
        if (!MayDrag || Target is not { } target || !FingerActivated(fingerLocation, fingerIn.position))
            return;
        draggingObject = true;
        startPoint = target.LocalPosition;
        dragFingerCount = 0;
        if (fingerIn.Index() == 0)
            finger = fingerIn;
        GestureMessage("GestureStartDrag");
    }

    void Drag(Finger fingerIn, Vector2 fingerPos, Vector2 delta)
    {
        if (!draggingObject || fingerIn != finger || !MayDrag)
            return;
        if (doDrag && Target is { } target)
            Aim(target.Position, CalcWorldPosForAllFingers(KeptInBand(fingerPos)));
        GestureMessage("GestureMoveDrag");
    }

    void EndDrag(Finger fingerIn)
    {
        dragFingerCount = 0;
        if (!draggingObject || fingerIn != finger)
            return;
        draggingObject = false;
        endPoint = Target?.LocalPosition ?? endPoint;
        GestureMessage("GestureEndDrag");
    }

    Vector2 KeptInBand(Vector2 fingerPos)
    {
        if (restrictDirection == XYRestriction.AllDirections || restrictScreenMin <= 0 && restrictScreenMax == 1)
            return fingerPos;
        int axis = restrictDirection == XYRestriction.XDirecton ? 0 : 1;
        float Pixels(float bound) => bound > 1 ? bound : bound * (axis == 0 ? Screen.Width : Screen.Height);
        fingerPos[axis] = Math.Min(Math.Max(fingerPos[axis], Pixels(restrictScreenMin)), Pixels(restrictScreenMax));
        return fingerPos;
    }

    /// <summary>When a finger comes or goes the target is grabbed anew, so that it does not jump to the fingers' new middle.</summary>
    void Aim(Vector3 now, Vector3 underFingers)
    {
        if (restrictDirection == XYRestriction.YDirection)
            underFingers.X = now.X;
        else if (restrictDirection == XYRestriction.XDirecton)
            underFingers.Y = now.Y;
        if (dragPosition == DragPosition.Centred)
        {
            targetPoint = underFingers;
            return;
        }
        Vector3 flat = underFingers with { Z = 0 };
        if (dragFingerCount != ActiveCount())
            worldDelta = now - flat;
        dragFingerCount = ActiveCount();
        targetPoint = worldDelta + flat;
    }
}
