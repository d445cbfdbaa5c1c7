using static Farlane.Game.LineFactory;

namespace Farlane.Game;

/// <summary>
/// Collects strokes of one finger and asks the <see cref="LineFactory"/> which of its shapes they are. Sends "GestureLineSwipe" or
/// "GestureLineSwipeFailure". While one of its shapes has several strokes it waits a moment after each.
/// </summary>
public sealed class LineGesture : BaseGesture
{
    const double NotWaiting = -1;

    [Authored] public LineSwipeDirection restrictLineSwipeDirection = LineSwipeDirection.Anywhere;

    /// <summary>The shapes to look for; of those that fit equally well, the first wins.</summary>
    [Authored] public LineType[] lineFactoryLineType = [];
    [Authored] public FingerLocation startsOnObject = FingerLocation.Always;
    [Authored] public FingerLocation endsOnObject = FingerLocation.Always;

    /// <summary>The most lenient mode that is tried.</summary>
    [Authored] public LineIdentification lineIdentification = LineIdentification.Sloppy;

    /// <summary>Strokes that are no shape are sent as "GestureLineSwipe" too.</summary>
    [Authored] public bool returnSwipeAlways;

    /// <summary>Pixels.</summary>
    [Authored] public float matchPositionDiff = 50;

    /// <summary>A share of the shortest piece.</summary>
    [Authored] public float matchLengthDiffPercent = .5f;
    [Authored] public float maxTimeBetweenLines = .8f;

    /// <summary>The strokes, until the first of the next shape arrives.</summary>
    public readonly List<SwipeSegmentList> swipeList = [];

    /// <summary>The stroke, when there was only one.</summary>
    public SwipeSegmentList? swipeSegments;
    public LineType swipedLineType;
    public LineIdentification lineIdentificationUsed;
    public LineSwipeBase? usedLineSwipe;
    public SwipeSegmentList? compressedSwipeSegments;
    public SwipeSegmentList?[]? compressedSwipeSegmentsList;

    /// <summary>Why nothing was recognised; else empty.</summary>
    public string errorString = "";
    public bool performingSwipe;

    LineFactory? lineFactory;
    Finger? lastFinger;
    Vector2 fingerStartPos;
    Vector2 fingerEndPos;
    double endSwipeTime = NotWaiting;
    bool finishedSwipe = true;

    public delegate void LineCallBack(LineGesture gesture);

    /// <summary>Told before each "GestureLineSwipe".</summary>
    public event LineCallBack? eventHandlers_Line;

    public enum LineSwipeDirection
    {
        Forward,
        Backward,
        Either,

        /// <summary>Either, and a closed shape may begin at any piece.</summary>
        Anywhere,
    }

    public enum LineIdentification
    {
        /// <summary>One piece for each segment.</summary>
        Precise,

        /// <summary>Surplus pieces are merged.</summary>
        Clean,

        /// <summary>Neighbouring directions count too, and all tolerances are wider.</summary>
        Sloppy,
    }

    /// <summary>With so many strokes it does not wait for another.</summary>
    public int maxCompoundLines { get; private set; }
    public int maxCompoundLineSegments { get; private set; }
    public bool thereAreCompound => maxCompoundLines > 0;
    public bool useLineFactory => lineFactory is not null;

    public override void EnableGesture()
    {
        base.EnableGesture();
        FingerControl.AddSwipeCallback();
        FingerControl._delegateSwipeInternal += SwipeGestureOnSwipe;
        foreach (LineType type in lineFactoryLineType)
            VerifyType(type);
    }

    public override void DisableGesture()
    {
        base.DisableGesture();
        FingerControl.RemoveSwipeCallback();
        FingerControl._delegateSwipeInternal -= SwipeGestureOnSwipe;
    }

    public void RegisterLineCallback(LineCallBack callback) => eventHandlers_Line += callback;

    public LineFactory UseLineFactory() => lineFactory ??= Factory();

    public LineSwipeBase? GetLineSwipeDef(LineType lineType) => UseLineFactory().GetLineSwipe(lineType);

    public bool HaveLineFactoryType(LineType lineType) => lineFactoryLineType.Contains(lineType);

    public int GetFactoryTypesCount() => lineFactoryLineType.Length;

    /// <summary>None empties the list.</summary>
    public void AddLineFactoryType(LineType lineType, bool clearList)
    {
        UseLineFactory();
        if (clearList || lineType == LineType.None)
        {
            lineFactoryLineType = [];
            maxCompoundLines = maxCompoundLineSegments = 0;
        }
        if (lineType == LineType.None || HaveLineFactoryType(lineType))
            return;
        lineFactoryLineType = [.. lineFactoryLineType, lineType];
        VerifyType(lineType);
    }

    public void RemoveLineFactoryType(LineType lineType)
    {
        if (useLineFactory)
            lineFactoryLineType = Array.FindAll(lineFactoryLineType, listed => listed != lineType);
    }

    public void ClearSwipe()
    {
        swipeList.Clear();
        ClearSwipeTime();
        finishedSwipe = true;
    }

    public void ClearSwipeTime() => endSwipeTime = NotWaiting;

    public void EvaluateSwipe()
    {
        finishedSwipe = true;
        if (swipeList.Count == 0)
            return;
        performingSwipe = false;
        usedLineSwipe = null;
        bool isInPlace = FingerActivated(startsOnObject, fingerStartPos) && FingerActivated(endsOnObject, fingerEndPos);
        swipeSegments = isInPlace && swipeList is [var only] ? only : null;
        // Some comparisons fail without a reason, and must not show that of an earlier drawing.
        LineSwipeBase.lastError = "";
        swipedLineType = isInPlace ? FindLineType(swipeList) : LineType.None;
        errorString = swipedLineType == LineType.None ? LineSwipeBase.lastError : "";
        if (swipedLineType != LineType.None || isInPlace && returnSwipeAlways)
            ReportSwipe();
        else
            GestureMessage("GestureLineSwipeFailure");
    }

    public LineType FindLineType(List<SwipeSegmentList> listOfSwipes)
    {
        if (lineFactory is null)
            return LineType.None;
        LineType found = lineFactory.FindLineType(
            lineFactoryLineType, listOfSwipes, lineIdentification, restrictLineSwipeDirection, matchPositionDiff, matchLengthDiffPercent);
        if (lineFactory.GetLineSwipe(found) is { } shape)
            lineIdentificationUsed = shape.identificationUsed;
        return found;
    }

    /// <summary>A stroke that is being drawn when the time runs out still joins the others.</summary>
    protected override void Step()
    {
        if (!thereAreCompound || endSwipeTime <= 0 || Time.Now <= endSwipeTime)
            return;
        if (!FingerControl.IsSwiping())
            EvaluateSwipe();
        ClearSwipeTime();
    }

    void VerifyType(LineType lineType)
    {
        LineFactory table = UseLineFactory();
        if (!table.IsCompound(lineType))
            return;
        maxCompoundLines = Math.Max(maxCompoundLines, table.GetCount(lineType));
        maxCompoundLineSegments = Math.Max(maxCompoundLineSegments, table.GetMaxSegmentCount(lineType));
    }

    void SwipeGestureOnSwipe(Finger[] tracked, SwipeSegmentList?[] segmentsList, int fingersDown)
    {
        if (finishedSwipe)
            ClearSwipe();
        if (fingersDown > 1 || segmentsList is not [{ } stroke, ..])
            return;
        lastFinger = tracked[0];
        if (swipeList.Count == 0)
            fingerStartPos = lastFinger.startPosition;
        fingerEndPos = lastFinger.endPosition;
        performingSwipe = true;
        swipeList.Add(stroke);
        if (swipeList.Count < maxCompoundLines)
        {
            finishedSwipe = false;
            endSwipeTime = Time.Now + maxTimeBetweenLines;
            return;
        }
        ClearSwipeTime();
        EvaluateSwipe();
    }

    void ReportSwipe()
    {
        finger = lastFinger;
        eventHandlers_Line?.Invoke(this);
        // With one candidate it is clear which shape was missed.
        LineType meant = swipedLineType == LineType.None && lineFactoryLineType is [var only] ? only : swipedLineType;
        usedLineSwipe = lineFactory?.GetLineSwipe(meant)?.GetUsedLineSwipe();
        compressedSwipeSegments = usedLineSwipe?.compressedSwipeSegments;
        compressedSwipeSegmentsList = usedLineSwipe?.compressedSwipeSegmentsList;
        GestureMessage("GestureLineSwipe");
    }
}
