/*
 * Holds the segments of one stroke and leaves the matching to CompareSwipeList; the list form of
 * Compare accepts exactly one stroke and hands it to the other form, which CompoundLineSwipe calls
 * directly for each of its lines.
 */
using static Farlane.Game.LineGesture;

namespace Farlane.Game;

/// <summary>A shape of one stroke.</summary>
public sealed class LineSwipe(string nameIn) : LineSwipeBase(nameIn)
{
    public readonly SegmentList segments = [];

    public void AddSegment(Segment segment) => segments.Add(segment);

    public Segment? GetSegment(int index) => segments.ElementAtOrDefault(index);

    public override int Count() => segments.Count;

    public override int GetMaxSegment() => Count();

    public override bool Compare(
        List<SwipeSegmentList> swipeList, LineSwipeDirection restrictLineSwipeDirection, float positionDiff, float lengthDiffPercent, LineIdentification lineIdentification)
        => swipeList is [var only] && Compare(only, restrictLineSwipeDirection, positionDiff, lengthDiffPercent, lineIdentification);

    public override bool Compare(
        SwipeSegmentList? swipeSegments, LineSwipeDirection restrictLineSwipeDirection, float positionDiff, float lengthDiffPercent, LineIdentification lineIdentification)
    {
        // Clears copies from an earlier stroke first, since CompoundLineSwipe reads
        // compressedSwipeSegments after a success and must find only this stroke's.
        ForgetCompressions();
        if (CompareSwipeList(swipeSegments, segments, restrictLineSwipeDirection, positionDiff, lengthDiffPercent, lineIdentification))
            return true;
        ForgetCompressions();
        return false;
    }
}
