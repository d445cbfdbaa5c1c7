namespace Farlane.Game;

/// <summary>
/// Follows whichever touch stands at its place in the list of touches. When an earlier touch ends, the later ones move down: the last
/// finger lifts, and each before it comes down anew.
/// </summary>
public sealed class TouchScreenFinger : Finger
{
    public override bool SetState()
    {
        base.SetState();
        if (Index() >= Input.Touches.Count)
        {
            touchPhase = TouchPhase.Canceled;
            deltaPosition = Vector2.Zero;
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
