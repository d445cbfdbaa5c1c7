namespace Farlane.Game;

/// <summary>A toy to tap, hold, drag, pinch, turn and slice, and a pad that names the shape drawn on it. It says what was recognised.</summary>
public sealed class GestureGallery : Component
{
    [Authored] Text m_caption = null!;
    [Authored] Text m_shape = null!;
    [Authored] Text m_reason = null!;
    [Authored] Ink m_ink = null!;
    [Authored] LineGesture m_lines = null!;
    [Authored] DragGesture m_drag = null!;
    [Authored] PinchGesture m_pinch = null!;

    /// <summary>One finger that circles the toy; switched off while the pad is drawn on.</summary>
    [Authored] RotateGesture m_circling = null!;

    Vector2 m_lastMouse;

    /// <summary>The mouse brings the wheel, the touch screen the second finger: the tracker is that of whichever was used last.</summary>
    protected override void Step()
    {
        bool isMouseUsed = Input.Mouse != m_lastMouse || Input.Wheel != 0;
        bool isScreenTouched = Input.Touches is [{ How: Touch.Phase.Began }, ..] && !Input.IsHeld(Key.MouseLeft) && !Input.IsPressed(Key.MouseLeft);
        m_lastMouse = Input.Mouse;
        if (isScreenTouched)
            TrackWith<TouchScreenControl>();
        else if (isMouseUsed)
            TrackWith<MouseControl>();
    }

    void TrackWith<T>() where T : FingerControl, new()
    {
        if (FingerControl.Factory() is T)
            return;
        FingerControl.Factory()?.Destroy();
        Object.Add<T>();
    }

    /// <summary>To the library the end of a long press is a tap too.</summary>
    void GestureTap(TapGesture tap)
    {
        if (Time.Now - tap.finger!.startTime < FingerControl.Factory()!.maxTapTime)
            m_caption.Content = tap.tapsPerMinute > 0 ? $"Tap, {tap.tapsPerMinute:0} a minute" : "Tap";
    }

    void GestureLongPress()
    {
        m_caption.Content = "Long press";
        m_drag.RestoreObject();
        m_pinch.RestoreObject();
        m_circling.RestoreObject();
    }

    void GestureMoveDrag() => m_caption.Content = "Drag";

    /// <summary>Behind the pad or outside the window nobody could take hold of the toy again.</summary>
    void GestureEndDrag()
    {
        Vector2 place = m_drag.finger!.position;
        bool isInWindow = place.X >= 0 && place.X <= Screen.Width && place.Y >= 0 && place.Y <= Screen.Height;
        if (!isInWindow || m_lines.IsOnObject(place))
            m_drag.RestoreObject();
    }

    void GestureMovePinch() => m_caption.Content = "Pinch";

    void GestureMoveRotate() => m_caption.Content = "Turn";

    void GestureSlice(SliceGesture slice) => m_caption.Content = $"Slice {slice.sliceDirection}";

    void GestureStartTouch(TouchGesture touch)
    {
        m_circling.doRotate = false;
        bool continuesDrawing = m_lines is { performingSwipe: true, swipeList: [[var first, ..], ..] } && m_lines.IsOnObject(first.startPosition);
        if (!continuesDrawing)
        {
            m_lines.ClearSwipe();
            m_ink.Clear();
        }
        m_caption.Content = m_shape.Content = m_reason.Content = "";
        m_ink.BeginStroke(touch.touchPosition);
    }

    void GestureMoveTouch(TouchGesture touch) => m_ink.LineTo(touch.touchPosition);

    void GestureEndTouch() => m_circling.doRotate = true;

    void GestureLineSwipe(LineGesture lines)
    {
        bool isShape = lines.swipedLineType != LineFactory.LineType.None;
        m_shape.Content = isShape ? $"{lines.swipedLineType}" : "No shape";
        m_reason.Content = isShape ? $"{lines.lineIdentificationUsed}" : lines.errorString;
    }
}
