namespace Farlane.Game;

/// <summary>Tracks the mouse as one finger, and its wheel as a pinch.</summary>
public sealed class MouseControl : FingerControl
{
    public const int mouseButtons = 5;

    /// <summary>The wheel's value for one notch.</summary>
    const float Notch = .1f;
    const float PixelsPerWheelValue = 200;

    [Authored] public float wheelPinchThreshold = .01f;

    bool pinchingMouseWheel;

    public override int FingerCount() => 1;

    public override Finger NewFinger(int index) => new MouseFinger();

    public override bool IsFingers() => false;

    protected override void Step()
    {
        base.Step();
        if (trackPinch && fingers is [var mouse])
            WatchWheel(mouse);
    }

    void WatchWheel(Finger mouse)
    {
        float wheel = Input.Wheel * Notch;
        bool wasPinching = pinchingMouseWheel;
        pinchingMouseWheel = Math.Abs(wheel) > wheelPinchThreshold;
        if (pinchingMouseWheel)
        {
            if (!wasPinching)
                RaisePinch(begins: true, mouse, mouse, PinchGesture.PinchDirection.Vertical, wheel * PixelsPerWheelValue);
            RaisePinch(begins: false, mouse, mouse, PinchGesture.PinchDirection.Vertical, wheel * PixelsPerWheelValue);
        }
        else if (wasPinching)
            RaisePinchEnd(mouse, mouse);
    }
}
