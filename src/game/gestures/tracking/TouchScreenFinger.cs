namespace Farlane.Game;

/// <summary>Follows the touch at its own place in the list of touches, so later touches move down a slot when an earlier one ends.</summary>
public sealed class TouchScreenFinger : Finger
{
    public override bool SetState()
    {
        base.SetState();
        if (Index() >= Input.Touches.Count)
        {
            touchPhase = TouchPhase.Canceled;
            position = deltaPosition = Vector2.Zero;
            motionState = FingerMotionState.Inactive;
            return false;
        }
        Touch touch = Input.Touches[Index()];
        touchPhase = PhaseOf(touch);
        position = touch.Position;
        deltaPosition = touch.Delta;
        return true;
    }

    static TouchPhase PhaseOf(Touch touch) => touch.How switch
    {
        Touch.Phase.Began => TouchPhase.Began,
        Touch.Phase.Moved => TouchPhase.Moved,
        Touch.Phase.Stays => TouchPhase.Stationary,
        _ => TouchPhase.Ended,
    };
}
