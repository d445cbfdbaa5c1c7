/*
 * Decides whether a match that already fits by direction also fits by length. CheckLengths runs
 * once matchedSegments is filled, joins the halves of a side that FindSplitSide reports, derives a
 * unit length and puts the segments to FindWrongLength in turn. The first broken rule is recorded
 * through Fail and ends the check.
 */
using static Farlane.Game.Segment;

namespace Farlane.Game;

// Holds the matched pieces to the size rules of their segments.
public partial class LineSwipeBase
{
    public static float getDistance(SwipeSegment swipeSegment) => swipeSegment.Length;

    bool CheckLengths(SwipeSegmentList stroke)
    {
        if (!doCompareLengths)
            return true;
        // matchedSegments is in pattern order, so lengths[i] belongs to sourceSegments[i].
        float[] lengths = [.. matchedSegments.Select(getDistance)];
        (int half, float otherHalf) = FindSplitSide(stroke);
        float longest = lengths.Where((_, index) => index != half).DefaultIfEmpty().Max();
        if (half >= 0)
            lengths[half] += otherHalf;
        float shortest = lengths.Min();
        int smallestSize = sourceSegments.Select(segment => segment.relativeSize).Where(size => size > 0).DefaultIfEmpty(1).Min();
        // Sizes are multiples of this unit. Lengths 100 and 210 with sizes 1 and 2 give 100 / 1 =
        // 100, so the second piece is held against 200.
        float unit = overRideUnitSize > 0 ? overRideUnitSize : shortest / smallestSize;
        for (int i = 0; i < lengths.Length; i++)
            if (FindWrongLength(sourceSegments[i], lengths[i], unit, shortest, longest) is { } reason)
                return Fail($"{reason} on {i}");
        return true;
    }

    /// <summary>For a side that was drawn as the first and the last piece: which segment has one half, and how long the other is. Else -1.</summary>
    (int Segment, float OtherHalf) FindSplitSide(SwipeSegmentList stroke)
    {
        int first = Array.IndexOf(matchedSegments, stroke[0]);
        int last = Array.IndexOf(matchedSegments, stroke[^1]);
        // Just one of the two ends may be among the matched pieces. With five pieces for four
        // segments, read forwards from piece 0, piece 4 is left over and its length goes to
        // segment 0.
        if (!firstLastMatch || first >= 0 == last >= 0)
            return (-1, 0);
        return first >= 0 ? (first, stroke[^1].Length) : (last, stroke[0].Length);
    }

    string? FindWrongLength(Segment segment, float length, float unit, float shortest, float longest)
    {
        int size = segment.relativeSize;
        // Null means that the length fits. The Ratio tolerance is a share of one unit, whatever
        // the size.
        return segment.sizeSpec switch
        {
            SizeSpec.Ratio when size >= 1 && Math.Abs(length - unit * size) > unit * segment.getMatchLengthDiffPercent(identificationUsed, matchLengthDiffPercent)
                => $"Segment length ratio {size} check",
            SizeSpec.Bigger when length < unit * size => $"Bigger segmentthan {size} failed check",
            SizeSpec.Smaller when length > unit * size => $"Smaller segment than {size} failed check",
            SizeSpec.Smallest when length > shortest => "Smallest segment check failed  failed",
            SizeSpec.Biggest when length < longest => "Biggest segment check failed  failed",
            _ => null,
        };
    }
}
