namespace Farlane.Game;

/// <summary>The mouse as a finger. Its index is the number of the button that is held. Once dragged, it counts as moving until the next press.</summary>
public sealed class MouseFinger : Finger
{
    int _virtualIndex;

    public MouseFinger() => usingMouse = true;

    public override int Index() => _virtualIndex;

    public override void SetIndex(int index) => _virtualIndex = index;

    public override bool SetState()
    {
        base.SetState();
        deltaPosition = Input.Mouse - position;
        position = Input.Mouse;
        touchPhase = GetTouchPhase();
        return true;
    }

    TouchPhase GetTouchPhase()
    {
        for (int button = 0; button < MouseControl.mouseButtons; button++)
        {
            Key key = Key.MouseLeft + button;
            // A click that is shorter than a frame is pressed without being held.
            if (!Input.IsHeld(key) && !Input.IsPressed(key))
                continue;
            SetIndex(button);
            if (Input.IsPressed(key) && previousTouchPhase != TouchPhase.Began)
                return TouchPhase.Began;
            return deltaPosition.LengthSquared() < 1 ? TouchPhase.Stationary : TouchPhase.Moved;
        }
        return touchPhase is TouchPhase.Ended or TouchPhase.Canceled ? TouchPhase.Canceled : TouchPhase.Ended;
    }
}
