/*
 * Counts touches that keep the location rules and ends the sequence when the pause grows too long.
 * Finger down opens a tap, a move can spoil it, and finger up judges it, counts it and sets the
 * timer again. Finger up and Step both go through WatchTimer, so an overdue sequence is cleared by
 * whichever comes first.
 */
namespace Farlane.Game;

/// <summary>Sends "GestureTap" for a short touch, or for the last of so many in a row, and measures their rate.</summary>
public sealed class TapGesture : BaseGesture
{
    const float ShortestWindow = .0001f;

    /// <summary>Which tap of a sequence is reported; 0 for every one.</summary>
    [Authored] public int taps;
    [Authored] public float maxTimeBetweensTaps = .4f;
    [Authored] public float maxTapDistance = 25;
    [Authored] public int tapRateTapsCount = 2;
    [Authored] public FingerLocation startsOnObject;
    [Authored] public FingerLocation movesOnObject;
    [Authored] public FingerLocation endsOnObject;
    [Authored] public bool enforceStationary;

    public float tapsPerMinute;

    readonly List<double> tapTimes = [];
    int tapsReceived;
    double lastTime;
    float _maxTimeBetweensTaps;
    bool gestureIsGoing;

    /// <summary>The real time at which the sequence is over; null while there is none.</summary>
    double? tapTimer;

    public override void EnableGesture()
    {
        base.EnableGesture();
        FingerControl._delegateFingerDownInternal += TapGestureFingerDown;
        FingerControl._delegateFingerMovingInternal += TapGestureDownAndMovingMove;
        FingerControl._delegateFingerUpInternal += TapGestureFingerUp;
        tapTimes.Clear();
    }

    public override void DisableGesture()
    {
        base.DisableGesture();
        FingerControl._delegateFingerDownInternal -= TapGestureFingerDown;
        FingerControl._delegateFingerMovingInternal -= TapGestureDownAndMovingMove;
        FingerControl._delegateFingerUpInternal -= TapGestureFingerUp;
    }

    protected override void Step() => WatchTimer();

    void TapGestureFingerDown(Finger fingerIn)
    {
        _maxTimeBetweensTaps = Math.Max(maxTimeBetweensTaps, ShortestWindow);
        // A further finger that lands off the target does not stop a tap already begun.
        gestureIsGoing |= FingerActivated(startsOnObject, fingerIn.position);
    }

    void TapGestureDownAndMovingMove(Finger fingerIn)
    {
        if (!enforceStationary && gestureIsGoing && !FingerActivated(movesOnObject, fingerIn.position))
            gestureIsGoing = false;
    }

    void TapGestureFingerUp(Finger fingerIn)
    {
        // Must come first, so that a late tap opens a new sequence instead of adding to the
        // overdue one.
        WatchTimer();
        if (!gestureIsGoing || !FingerActivated(endsOnObject, fingerIn.position) || enforceStationary && !fingerIn.onlyStationary)
        {
            clearTaps();
            return;
        }
        gestureIsGoing = false;
        if (lastTime > 0 && Time.Now - lastTime > _maxTimeBetweensTaps)
            clearTaps();
        if (Vector2.Distance(fingerIn.position, fingerIn.startPosition) > maxTapDistance)
        {
            tapTimes.Clear();
            return;
        }
        CountTap();
        // With taps at 2 the second tap reports, while a third quick one makes the count 3 and
        // stays silent.
        if (taps == 0 || tapsReceived == taps)
        {
            finger = fingerIn;
            GestureMessage("GestureTap");
        }
        tapTimer = Time.RealNow + _maxTimeBetweensTaps;
    }

    void CountTap()
    {
        tapsReceived++;
        lastTime = Time.Now;
        tapTimes.Add(lastTime);
        double seconds = lastTime - tapTimes[0];
        int measured = Math.Min(tapsReceived, tapRateTapsCount);
        // Taps are counted, not the gaps between them: two taps half a second apart give 60 * 2 /
        // 0.5 = 240. The first tap has no span yet and gives 0.
        tapsPerMinute = seconds > 0 ? (float)(60 * measured / seconds) : 0;
        // Drops the oldest time once the window is full. The first tap is kept even for a window
        // of 1, so the second has a time to measure from.
        if (tapsReceived > 1 && measured == tapRateTapsCount)
            tapTimes.RemoveAt(0);
    }

    void WatchTimer()
    {
        // A comparison with null is false, so nothing happens without a sequence.
        if (Time.RealNow > tapTimer)
            clearTaps();
    }

    void clearTaps()
    {
        tapTimer = null;
        tapTimes.Clear();
        tapsPerMinute = 0;
        tapsReceived = 0;
        lastTime = 0;
    }
}
