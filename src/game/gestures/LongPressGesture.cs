/*
 * Times a press from the newest finger and reports it once the wait is over. Finger events keep
 * the list of fingers and the flag that says whether a press is still possible; both the per-frame
 * step and each finger movement then test the clock. Once the flag has dropped, through drift, a
 * lifted finger, a wrong place or the report itself, only a finger that comes down on an empty
 * list raises it again.
 */
namespace Farlane.Game;

/// <summary>Sends "GestureLongPress", once, when fingers have been held still. Each further finger starts the time anew.</summary>
public sealed class LongPressGesture : BaseGesture
{
    [Authored] public FingerLocation pressLocation;
    [Authored] public float longPressTime = 1.5f;
    [Authored] public float maxPressDistance = 20;
    [Authored] public FingerCountRestriction restrictFingerCount;

    /// <summary>Seconds held when it was reported.</summary>
    public float timeDifference;

    /// <summary>
    /// In order of arrival; the first becomes the reported finger.
    /// </summary>
    readonly List<Finger> fingersUsed = [];
    bool possiblePress;
    double lastStartTime;

    public override void EnableGesture()
    {
        base.EnableGesture();
        FingerControl._delegateFingerDownInternal += GestureDownAndMovingBegin;
        FingerControl._delegateFingerMovingInternal += GestureDownAndMovingMove;
        FingerControl._delegateFingerUpInternal += GestureDownAndMovingEnd;
        possiblePress = false;
    }

    public override void DisableGesture()
    {
        base.DisableGesture();
        FingerControl._delegateFingerDownInternal -= GestureDownAndMovingBegin;
        FingerControl._delegateFingerMovingInternal -= GestureDownAndMovingMove;
        FingerControl._delegateFingerUpInternal -= GestureDownAndMovingEnd;
        possiblePress = false;
    }

    /// <summary>
    /// A finger that rests quite still may cause no movement events, so the clock is tested here as
    /// well.
    /// </summary>
    protected override void Step() => CheckLongPress();

    void GestureDownAndMovingBegin(Finger fingerIn)
    {
        CleanFingers(fingersUsed);
        if (fingersUsed.Count == 0)
        {
            timeDifference = 0;
            possiblePress = true;
        }
        if (fingersUsed.Contains(fingerIn))
            return;
        fingersUsed.Add(fingerIn);
        // With 1.5 seconds to wait, fingers landing at 10.0 and 11.0 make the press due at 12.5,
        // not 11.5.
        lastStartTime = Time.Now;
        possiblePress &= FingerActivated(pressLocation, fingerIn.position);
    }

    void GestureDownAndMovingMove(Finger fingerIn)
    {
        // Measured from where the finger came down, so slow drift adds up: 20 pixels still pass by
        // default, 21 do not.
        possiblePress &= Vector2.Distance(fingerIn.position, fingerIn.startPosition) <= maxPressDistance;
        CheckLongPress();
    }

    void GestureDownAndMovingEnd(Finger fingerIn)
    {
        fingersUsed.Remove(fingerIn);
        CleanFingers(fingersUsed);
        possiblePress = false;
    }

    void CheckLongPress()
    {
        if (!possiblePress || Time.Now - lastStartTime < longPressTime)
            return;
        // Dropped before the count is checked, so a press with the wrong number of fingers is used
        // up too and is not tried again on the next frame.
        possiblePress = false;
        if (!FingerCountGood(fingersUsed.Count, restrictFingerCount))
            return;
        finger = fingersUsed[0];
        timeDifference = (float)(Time.Now - lastStartTime);
        GestureMessage("GestureLongPress");
    }
}
