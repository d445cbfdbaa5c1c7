namespace Farlane.Game;

/// <summary>Follows one touch until that ends, wherever it stands in the list of touches.</summary>
public sealed class TouchScreenFinger(TouchScreenControl control) : Finger
{
    int? m_touch;

    public override bool SetState()
    {
        base.SetState();
        foreach (Touch touch in Input.Touches)
            if (IsOwn(touch))
            {
                m_touch = touch.How == Touch.Phase.Ended ? null : touch.Finger;
                touchPhase = PhaseOf(touch);
                position = touch.Position;
                deltaPosition = touch.Delta;
                return true;
            }
        m_touch = null;
        touchPhase = TouchPhase.Canceled;
        deltaPosition = Vector2.Zero;
        motionState = FingerMotionState.Inactive;
        return false;
    }

    public bool Follows(Touch touch) => m_touch == touch.Finger;

    static TouchPhase PhaseOf(Touch touch) => touch.How switch
    {
        Touch.Phase.Began => TouchPhase.Began,
        Touch.Phase.Moved => TouchPhase.Moved,
        Touch.Phase.Stays => TouchPhase.Stationary,
        _ => TouchPhase.Ended,
    };

    /// <summary>A free slot takes the first touch that no other one follows.</summary>
    bool IsOwn(Touch touch) => m_touch is null ? touch.How != Touch.Phase.Ended && !control.IsFollowed(touch) : Follows(touch);
}
