using static Farlane.Game.LineGesture;
using static Farlane.Game.SwipeGesture;

namespace Farlane.Game;

/// <summary>
/// The definition of a shape, and the comparison of one stroke with a pattern. A stroke has pieces, a pattern has segments. The public
/// results describe the last comparison until the next one.
/// </summary>
public partial class LineSwipeBase(string nameIn)
{
    /// <summary>A piece of at most so many pixels may be merged whichever way it runs.</summary>
    public const float SegmentMaxDistanceIgnore = 30;
    public const float matchPositionDiffSloppyMultiplier = 4;
    public const float matchLengthDiffPercentSloppyMultiplier = 3;

    const float UsualCloseness = 60;

    // Bounds on the work for a scribble. The search for merges grows exponentially, and no shape needs a tenth of either.
    const int MostPieces = 200;
    const int MostSteps = 10_000;

    /// <summary>Why the last comparison of any shape failed.</summary>
    public static string lastError = "";

    public readonly string name = nameIn;

    /// <summary>Its last segment leads back to its first.</summary>
    public bool closed;

    /// <summary>A closed shape may be begun at any piece.</summary>
    public bool startAnywhere = true;
    public bool doCompareLengths = true;

    /// <summary>It may be drawn backwards.</summary>
    public bool biDirectional = true;
    public bool maintainAspectRatio = true;

    public LineIdentification identificationUsed;
    public LineSwipeDirection restrictLineSwipeDirectionUsed;
    public bool isForwardUsed = true;

    /// <summary>The piece for each segment.</summary>
    public SwipeSegment[] matchedSegments = [];

    /// <summary>A copy of the stroke with its surplus pieces merged, if it had any; for several strokes, one for each.</summary>
    public SwipeSegmentList? compressedSwipeSegments;
    public SwipeSegmentList?[]? compressedSwipeSegmentsList;

    /// <summary>The stroke that it took within a shape of several.</summary>
    public SwipeSegmentList? matchedSwipeSegments;

    protected float matchPositionDiff;

    SegmentList sourceSegments = [];
    float matchLengthDiffPercent;
    float overRideUnitSize = -1;
    int m_stepsLeft;

    /// <summary>A closed stroke began in the middle of a side, so that its first and last pieces are one side.</summary>
    bool firstLastMatch;

    int extraSegment => firstLastMatch ? 1 : 0;

    /// <summary>How many pieces a stroke must come down to.</summary>
    int PiecesWanted => sourceSegments.Count + extraSegment;

    bool MayReadForwards => restrictLineSwipeDirectionUsed != LineSwipeDirection.Backward;
    bool MayReadBackwards => restrictLineSwipeDirectionUsed != LineSwipeDirection.Forward && biDirectional;

    /// <summary>With all strokes of a drawing.</summary>
    public virtual bool Compare(
        List<SwipeSegmentList> swipeList, LineSwipeDirection restrictLineSwipeDirection, float positionDiff, float lengthDiffPercent, LineIdentification lineIdentification)
        => false;

    /// <summary>With one stroke.</summary>
    public virtual bool Compare(
        SwipeSegmentList? swipeSegments, LineSwipeDirection restrictLineSwipeDirection, float positionDiff, float lengthDiffPercent, LineIdentification lineIdentification)
        => false;

    public virtual bool IsCompound() => false;

    public virtual int Count() => 1;

    public virtual int GetMaxSegment() => 1;

    /// <summary>The definition that has matched: itself, or one of its alternatives.</summary>
    public virtual LineSwipeBase? GetUsedLineSwipe() => this;

    /// <summary>A fixed length in place of the shortest piece's.</summary>
    public void SetOverRideUnitSize(float size) => overRideUnitSize = size;

    /// <summary>Without force an earlier reason stays.</summary>
    public void SetError(string str, bool force)
    {
        if (force || lastError == "")
            lastError = str == "" ? "" : $"{name} ({identificationUsed}) - {str}";
    }

    public float GetMatchPositionDiff(LineIdentification identification, float defaultValue)
    {
        if (matchPositionDiff <= 0)
            matchPositionDiff = defaultValue;
        return matchPositionDiff * (identification == LineIdentification.Sloppy ? matchPositionDiffSloppyMultiplier : 1);
    }

    public bool CloseEnough(float value1, float value2) => Math.Abs(value1 - value2) < GetMatchPositionDiff(identificationUsed, UsualCloseness);

    /// <summary>Piece by piece, without any merging.</summary>
    public static bool DirectionsMatch(LineIdentification identification, SegmentList sourceList, SwipeSegmentList swipeSegments, bool isForward)
        => swipeSegments.Count == sourceList.Count
            && sourceList.Zip(InReadingOrder(swipeSegments, isForward)).All(pair => pair.First.CompareDirection(identification, pair.Second.direction, isForward));

    public bool CompareDirections(LineIdentification identification, SwipeSegmentList swipeSegments, bool isForward)
        => DirectionsMatch(identification, sourceSegments, swipeSegments, isForward);

    /// <summary>Logs a stroke as the matcher reads it, with a remark at two of its pieces.</summary>
    public void DebugSwipeListDirection(string title, SwipeSegmentList swipeSegments, bool isForward, int index1, string text1, int index2, string text2)
    {
        foreach (SwipeSegment piece in InReadingOrder(swipeSegments, isForward))
        {
            int index = swipeSegments.IndexOf(piece);
            string remark = (index == index1 ? $" {text1}" : "") + (index == index2 ? $" {text2}" : "");
            Log.Info($"{title}{(isForward ? " -FORWARD- " : " -BACKWARD- ")}{name} segment {index} {GetDirection(isForward, piece.direction)}{remark}");
        }
    }

    protected bool CompareSwipeList(
        SwipeSegmentList? swipeSegmentsIn, SegmentList sourceSegmentsIn, LineSwipeDirection restrictLineSwipeDirection, float positionDiff, float lengthDiffPercent,
        LineIdentification lineIdentification)
    {
        bool isSloppy = lineIdentification == LineIdentification.Sloppy;
        sourceSegments = sourceSegmentsIn;
        identificationUsed = lineIdentification;
        restrictLineSwipeDirectionUsed = restrictLineSwipeDirection;
        matchedSwipeSegments = null;
        firstLastMatch = false;
        matchPositionDiff = isSloppy ? positionDiff * 3 : positionDiff;
        matchLengthDiffPercent = isSloppy ? lengthDiffPercent * 2 : lengthDiffPercent;
        m_stepsLeft = MostSteps;
        SetError("", force: true);
        if (swipeSegmentsIn is not { Count: > 0 })
            return Fail("Swipe is empty");
        if (swipeSegmentsIn.Count > MostPieces)
            return FailByCount(swipeSegmentsIn);
        return closed ? CompareClosed(swipeSegmentsIn) : CompareOpen(swipeSegmentsIn);
    }

    protected void ForgetCompressions()
    {
        compressedSwipeSegments = null;
        compressedSwipeSegmentsList = null;
    }

    /// <summary>Records the reason and answers false.</summary>
    protected bool Fail(string reason, bool force = true)
    {
        SetError(reason, force);
        return false;
    }

    static IEnumerable<SwipeSegment> InReadingOrder(SwipeSegmentList stroke, bool isForward) => isForward ? stroke : Enumerable.Reverse(stroke);

    bool FailByCount(SwipeSegmentList stroke) => Fail($"Swipe count {stroke.Count} does not match source {sourceSegments.Count}");

    /// <summary>Surplus pieces may be merged.</summary>
    bool tryHarder() => identificationUsed != LineIdentification.Precise;

    /// <summary>Of a forward and a backward reading, the one that needed fewer neighbouring directions wins; forward in a tie.</summary>
    bool CompareOpen(SwipeSegmentList stroke)
    {
        if (stroke.Count < sourceSegments.Count || stroke.Count > sourceSegments.Count && !tryHarder())
            return FailByCount(stroke);
        bool fitsForwards = MayReadForwards && CompareDirectionFor(stroke, 0, isForward: true);
        if (fitsForwards && matchScore == 0)
            return true;
        int forwardScore = matchScore;
        SwipeSegmentList? forwardCopy = compressedSwipeSegments;
        SwipeSegment[] forwardPieces = matchedSegments;
        if (MayReadBackwards && CompareDirectionFor(stroke, stroke.Count - 1, isForward: false) && (!fitsForwards || matchScore < forwardScore))
            return true;
        if (!fitsForwards)
            return false;
        compressedSwipeSegments = forwardCopy;
        matchedSegments = forwardPieces;
        isForwardUsed = stroke.isForwardUsed = true;
        return true;
    }

    bool CompareClosed(SwipeSegmentList stroke)
    {
        int surplus = stroke.Count - sourceSegments.Count;
        if (surplus != 0 && !tryHarder() && !(startAnywhere && surplus == 1))
            return false;
        firstLastMatch = surplus > 0 && stroke[0].direction == stroke[^1].direction;
        Vector2 gap = Vector2.Abs(stroke[0].startPosition - stroke[^1].endPosition);
        if (gap.X > matchPositionDiff || gap.Y > matchPositionDiff)
            return Fail("Close line end points to not match ");
        int starts = startAnywhere && restrictLineSwipeDirectionUsed == LineSwipeDirection.Anywhere ? stroke.Count : 1;
        for (int start = 0; start < starts; start++)
            if (MayReadForwards && CompareDirectionFor(stroke, start, isForward: true) || MayReadBackwards && CompareDirectionFor(stroke, start, isForward: false))
                return true;
        return false;
    }
}
