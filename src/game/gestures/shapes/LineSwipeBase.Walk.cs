using static Farlane.Game.LineGesture;
using static Farlane.Game.SwipeGesture;

namespace Farlane.Game;

// Reads a stroke against the pattern in one direction, and merges runs of pieces where it has too many. Indices wrap around.
public partial class LineSwipeBase
{
    const int ScoreOfANeighbour = 3;

    /// <summary>Of the last walk: grows with each segment that only accepted a neighbouring direction.</summary>
    int matchScore;

    /// <summary>Where the walk begins again on a compressed copy.</summary>
    int compressedStartIndex;

    /// <summary>What becomes of a piece behind a run.</summary>
    enum Verdict
    {
        Merge,

        /// <summary>The run ends with it. The merge then fails by its direction as a whole.</summary>
        MergeAsLast,
        LeaveToNext,
        Refuse,
    }

    /// <summary>Pieces of a stroke from one on, as a walk reads them that began at WalkStart.</summary>
    readonly record struct Run(SwipeSegmentList Stroke, int First, int WalkStart, bool IsForward)
    {
        public int IndexAt(int steps) => incIndex(First, steps, IsForward, Stroke.Count);

        public SwipeSegment PieceAt(int steps) => Stroke[IndexAt(steps)];
    }

    static int incIndex(int index, int numberOfTimes, bool isForward, int indexEnd)
        => ((index + (isForward ? numberOfTimes : -numberOfTimes)) % indexEnd + indexEnd) % indexEnd;

    /// <summary>The direction from where one piece begins to where another ends, both as they are read.</summary>
    static SwipeDirection Span(SwipeSegment first, SwipeSegment last, bool isForward)
        => FingerControl.GetSwipeDirection(first.StartWhenRead(isForward), last.EndWhenRead(isForward));

    bool Accepts(Segment segment, SwipeSegment piece, bool isForward) => segment.CompareDirection(identificationUsed, piece.direction, isForward);

    /// <summary>For a direction that has been turned into the reading direction already.</summary>
    bool Accepts(Segment segment, SwipeDirection direction) => segment.CompareDirectionForward(identificationUsed, direction);

    bool CompareDirectionFor(SwipeSegmentList swipeSegmentsIn, int startIndex, bool isForward)
    {
        isForwardUsed = swipeSegmentsIn.isForwardUsed = isForward;
        compressedSwipeSegments = null;
        SwipeSegmentList stroke = swipeSegmentsIn;
        while (FirstMisfit(stroke, startIndex, isForward) is int misfit)
        {
            if (stroke.Count <= PiecesWanted || !CompressAround(misfit, stroke, startIndex, isForward))
                return false;
            stroke = compressedSwipeSegments!;
            startIndex = compressedStartIndex;
        }
        if (stroke.Count != PiecesWanted)
            return false;
        matchedSegments = [.. sourceSegments.Select((_, steps) => stroke[incIndex(startIndex, steps, isForward, stroke.Count)])];
        return CheckLengths(stroke);
    }

    /// <summary>The first segment that does not accept its piece, or the last one when pieces are left over; null when all fit.</summary>
    int? FirstMisfit(SwipeSegmentList stroke, int startIndex, bool isForward)
    {
        matchScore = 0;
        foreach ((int i, Segment segment) in sourceSegments.Index())
        {
            SwipeSegment piece = stroke[incIndex(startIndex, i, isForward, stroke.Count)];
            if (!Accepts(segment, piece, isForward) || i == sourceSegments.Count - 1 && stroke.Count > PiecesWanted)
                return i;
            if (!segment.CompareDirection(LineIdentification.Clean, piece.direction, isForward))
                matchScore += ScoreOfANeighbour;
        }
        return null;
    }

    /// <summary>Merges pieces into the segment before the one that did not fit, or else into that one.</summary>
    bool CompressAround(int misfit, SwipeSegmentList stroke, int startIndex, bool isForward)
    {
        return TryFor(misfit - 1) || TryFor(misfit);

        bool TryFor(int segment) => TryToCompessSegments(segment, stroke, startIndex, incIndex(startIndex, segment, isForward, stroke.Count), isForward);
    }

    bool TryToCompessSegments(int sourceSegmentsIndex, SwipeSegmentList swipeSegments, int startIndex, int currentIndex, bool isForward)
    {
        int extras = swipeSegments.Count - PiecesWanted;
        int count = LookForwardForCompress(sourceSegmentsIndex, swipeSegments, startIndex, currentIndex, isForward, extras);
        if (count <= 1)
            return false;
        int[] run = [.. Enumerable.Range(0, count).Select(steps => incIndex(currentIndex, steps, isForward, swipeSegments.Count))];
        SwipeSegment last = swipeSegments[run[^1]];
        SwipeDirection direction = Span(swipeSegments[currentIndex], last, isForward);
        if (!Accepts(sourceSegments[sourceSegmentsIndex], direction))
            return false;

        List<int> kept = [.. Enumerable.Range(0, swipeSegments.Count).Except(run.Skip(1))];
        compressedSwipeSegments = new SwipeSegmentList { isForwardUsed = isForward };
        foreach (int index in kept)
        {
            var copy = new SwipeSegment(compressedSwipeSegments.LastOrDefault());
            copy.Copy(swipeSegments[index]);
            if (index == currentIndex)
                copy.CombineToSingleAfter(isForward, GetDirection(isForward, direction), last);
            compressedSwipeSegments.Add(copy);
        }
        compressedStartIndex = kept.IndexOf(run.Contains(startIndex) ? currentIndex : startIndex);
        return true;
    }

    /// <summary>How many pieces from currentIndex on may be merged into the segment; 0 when they may not.</summary>
    /// <param name="extras">How many pieces the stroke has too many.</param>
    int LookForwardForCompress(int sourceSegmentsIndex, SwipeSegmentList swipeSegments, int startIndex, int currentIndex, bool isForward, int extras)
    {
        if (sourceSegmentsIndex < 0 || extras == 0 || !Accepts(sourceSegments[sourceSegmentsIndex], swipeSegments[currentIndex], isForward))
            return 0;
        var run = new Run(swipeSegments, currentIndex, startIndex, isForward);
        int count = 1;
        Verdict verdict = Verdict.Merge;
        while (verdict == Verdict.Merge && count <= extras && run.IndexAt(count) != startIndex)
        {
            verdict = Judge(sourceSegmentsIndex, run, count, extras);
            if (verdict is Verdict.Merge or Verdict.MergeAsLast)
                count++;
        }

        if (sourceSegmentsIndex == sourceSegments.Count - 1 && count <= extras)
            return Refuse($"Unable to match source segments on segment {startIndex}", force: false);
        if (SegmentAfter(sourceSegmentsIndex) is { } next && count == extras && !Accepts(next, run.PieceAt(extras), isForward))
            return Refuse($"Unable to match source segments on segment {startIndex} ending with matching end", force: true);
        return verdict == Verdict.Refuse ? 0 : count;
    }

    /// <summary>Of the piece that would be merged next, behind so many others.</summary>
    Verdict Judge(int sourceSegmentsIndex, Run run, int count, int extras)
    {
        if (--m_stepsLeft < 0)
            return Verdict.Refuse;
        Segment segment = sourceSegments[sourceSegmentsIndex];
        Segment? next = SegmentAfter(sourceSegmentsIndex);
        SwipeSegment piece = run.PieceAt(count);
        if (next is not null && Accepts(next, piece, run.IsForward) && NextCanTakeOver())
            return Verdict.LeaveToNext;

        bool isLong = piece.distance > SegmentMaxDistanceIgnore;
        SwipeDirection direction = GetDirection(run.IsForward, piece.direction);
        if (!Accepts(segment, direction) && !IsNearlyAccepted(segment, direction))
        {
            if (!isLong)
                return Verdict.Merge;
            SetError($"Parsing source direction failure {direction} does not match {segment.DebugStringDirections(true)}", force: true);
            return Verdict.Refuse;
        }

        SwipeDirection span = Span(run.PieceAt(0), piece, run.IsForward);
        if (isLong && !Accepts(segment, span))
        {
            SetError($"Parsing calulated direction failure {span} does not match {segment.DebugStringDirections(true)}", force: true);
            return Verdict.MergeAsLast;
        }
        if (next is not null && count == extras && !Accepts(next, run.PieceAt(count + 1), run.IsForward))
            return Verdict.Refuse;
        return Verdict.Merge;

        bool NextCanTakeOver()
            => LookForwardForCompress(IndexAfter(sourceSegmentsIndex), run.Stroke, run.WalkStart, run.IndexAt(count), run.IsForward, extras + 1 - count) > 0;
    }

    int IndexAfter(int segment) => (segment + 1) % sourceSegments.Count;

    /// <summary>Null after the last one, except in a closed shape.</summary>
    Segment? SegmentAfter(int segment) => IndexAfter(segment) > 0 || closed ? sourceSegments[IndexAfter(segment)] : null;

    /// <summary>In a sloppy drawing, a piece within a run may be two directions off.</summary>
    bool IsNearlyAccepted(Segment segment, SwipeDirection direction)
        => identificationUsed == LineIdentification.Sloppy
            && FingerControl.GetFriendlyDirections(segment.direction).Concat(FingerControl.GetFriendlyDirections(segment.optionalDirection))
                .Any(neighbour => FingerControl.FriendlySwipeDirections(neighbour, direction));

    int Refuse(string reason, bool force)
    {
        SetError(reason, force);
        return 0;
    }
}
